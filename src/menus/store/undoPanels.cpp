/*
 * Lays out the three undo offers and carries out their purchases for both panels of play. A press
 * on a button pays or shows a video, puts the undos into the profile and then calls
 * leaveWithUndos(), where the two panels differ: one goes back and has the undo opened, the other
 * sends the HUD away and resumes the game. A payment that fails gives nothing and leads to the
 * shop of the currency that was short. The pause panel builds the rows only when it is told that
 * it has offers.
 */
#include "store/undoPanels.h"

#include "core/game.h"
#include "hud/gameHud.h"
#include "profile/analyticsRecords.h"
#include "profile/language.h"
#include "profile/profileManager.h"
#include "sprites/interfaceSheets.h"
#include "sprites/spriteLoader.h"
#include "store/storeManager.h"
#include "wipe/transitionManager.h"

namespace {

constexpr int goldForThree = 500, diamondsForUnlimited = 950;
// Rows are placed by their middles, so 141 between two rows of 140 leaves a gap of 1.
constexpr double rowHeight = 140, rowDistance = rowHeight + 1;
constexpr double artX = -174, buttonX = 166;
constexpr double resumeDelay = 600; // ms in which the HUD leaves

} // namespace

SlicedButton& UndoOffers::addOffers(double top, double lastRowHeight) {
    const SpriteData tokens = game.spriteLoader->get(sprites::undoAssets);
    const SpriteData icons = game.spriteLoader->get(sprites::gameIcons);

    // From here on y is the middle of a row, while top is the upper edge of the first one.
    double y = top + rowHeight / 2;
    addRow(y, rowHeight, "refill_1_undo");
    add(tokens.newImage("shop_blueUndo"), {artX, y});
    SlicedButton& video = addButton({.name = "free",
                                     .sizeX = 140,
                                     .sizeY = 100,
                                     .text = text({"free"}),
                                     .textSize = 30,
                                     .textOffsetY = 21,
                                     .iconSheet = &icons,
                                     .icon = "watchAdIcon_01",
                                     .iconScale = scaleForHeight(icons, "watchAdIcon_01", 38),
                                     .iconOffsetY = -11,
                                     .iconOff = "watchAdIcon_01"},
                                    {buttonX, y});
    video.onRelease([this] { watchVideo(); });
    // An offer is switched off unless the whole of it fits under the limit. With two tokens fewer
    // than the limit the video can still be had, but the three for gold cannot.
    if (profile.getUndoTokens() + 1 > savedKeys::mostUndoTokens) video.deactivate();

    y += rowDistance;
    addRow(y, rowHeight, "refill_3_undo");
    for (const double x : {33, 3, -27}) add(tokens.newImage("shop_blueUndo", 0.95), {artX + x, y});
    SlicedButton& three = addPriceButton("buyUndos", formatNumber(profile, goldForThree), "goldIcon", {buttonX, y});
    three.onRelease([this] { buyThree(); });
    if (profile.getUndoTokens() + 3 > savedKeys::mostUndoTokens) three.deactivate();

    // Half of the extra height goes above the middle, which keeps the gap of 1. For a last row of
    // 155 the step is 141 + 7.5 = 148.5, so its upper edge lies 71 below the middle of the row
    // before, whose lower edge lies at 70.
    y += rowDistance + (lastRowHeight - rowHeight) / 2;
    addRow(y, lastRowHeight, "unlimited_undo");
    add(tokens.newImage("shop_goldUndo"), {artX, y});
    addPriceButton("buyUnlimited", formatNumber(profile, diamondsForUnlimited), "diamondIcon", {buttonX, y},
                   lastRowHeight > rowHeight ? 100 : 90)
        .onRelease([this] { buyUnlimited(); });
    return video;
}

void UndoOffers::addRow(double y, double height, const char* textKey) {
    addHole({0, y}, {contentWidth, height});
    addLabel(text({textKey}), {-2, y - 1}, {.room = 164, .mayBreak = true});
}

void UndoOffers::watchVideo() {
    if (game.transitionManager->isBusy()) return; // It would ignore the request, and the HUD would stay busy.
    hud.hudIsBusy(true);
    // The wipe outlives the panel. The token is paid in any case.
    const auto reward = [this, &profile = profile, panel = Ref<Group>(view)] {
        // Uses the captured profile and not the member, since this may be gone when the wipe has
        // lifted.
        profile.addUndoTokens(1);
        // The captured Ref keeps the group alive so that it can be asked. Only a panel that still
        // stands may be reached through this.
        if (!panel->isRemoved()) leaveWithUndos();
    };
    game.transitionManager->cover({.showAd = ShowAd::undo, .uncoverParams = {reward}});
}

void UndoOffers::buyThree() {
    if (!profile.pay({.gold = goldForThree}, [this] { profile.addUndoTokens(3); }))
        return hud.changeState(hudState::BuyGoldMenu{});
    // The path is read before leaveWithUndos(), which changes the state of the HUD.
    game.bus.send(analytics::goldSink(analytics::SpendType::undo, {.spendPath = hud.host.getScreenPath() + "/3Undos",
                                                                   .spendValue = goldForThree,
                                                                   .spendRank = profile.getPlayerCurrentRank()}));
    leaveWithUndos();
}

void UndoOffers::buyUnlimited() {
    const auto give = [this] { profile.storePurchase("kv_undo_unlimited", Value::Record{}); };
    if (!profile.pay({.diamonds = diamondsForUnlimited}, give)) return hud.changeState(hudState::BuyDiamondMenu{});
    // Needed here because GetUndoPanel does not update the button when it leaves. The host may
    // have set no function, and calling an empty one would throw.
    if (hud.host.updateUndoButton) hud.host.updateUndoButton();
    game.bus.send(analytics::diamondSink({.spendPath = hud.host.getScreenPath() + "/unlimitedUndos",
                                          .spendValue = diamondsForUnlimited,
                                          .spendRank = profile.getPlayerCurrentRank()}));
    leaveWithUndos();
}

GetUndoPanel::GetUndoPanel(GameHud& hud, Size size) : UndoOffers(hud, size) {
    // Centres the rows on the card: they take 3 * 141 = 423, so a card 540 high has 58.5 above
    // them.
    addOffers(card.top + (card.height() - 3 * rowDistance) / 2, rowHeight);
    addDog(text({"getUndos"}), 90);
}

void GetUndoPanel::leaveWithUndos() {
    // Set before the way back starts, so that the flag already stands when the play takes over
    // again.
    hud.host.openUndo = true;
    hud.goBack();
}

PausePanel::PausePanel(GameHud& hud, Size size, bool hasOffers) : UndoOffers(hud, size, 120) {
    addTitle(text({"pause"}));
    const HudHost& host = hud.host;
    const double y = card.top + (hasOffers ? 82 : 112);
    if (!host.level.empty()) { // A level that is only a drawing has no place on the map.
        // World 2 and area 3 give the key "2-3".
        const std::string area = std::to_string(host.world) + "-" + std::to_string(host.area);
        addLabel(text({"areaNames", area}), {0, y}, {.room = contentWidth, .onPaper = hudColors::brown});
        addLabel(text({"level"}) + " " + host.level, {0, y + 40}, {.room = contentWidth, .onPaper = hudColors::clay});
    }
    if (!hasOffers) return;
    // The rows end 158 + 140 + 1 + 140 + 1 + 155 = 595 below the top of the card.
    SlicedButton& video = addOffers(card.top + 158, 155);
    if (!game.kv_storeManager->getCheckInternet()) video.deactivate();
}

void PausePanel::leaveWithUndos() {
    if (hud.host.updateUndoButton) hud.host.updateUndoButton();
    hud.changeState(hudState::Offscreen{});
    // The timer belongs to the HUD and gets the host's function, not a call on this panel, which
    // the change of state gives up for release.
    hud.timers.newTimer(resumeDelay, hud.host.resumeGame);
}
