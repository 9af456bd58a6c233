/*
 * Builds the panel that sells the coin doubler and the removal of ads as one pack, and carries a
 * tap through to the claim. The constructor only lays things out; the clock, the turning shines
 * and the buy button come to life in initialize, which the owner calls when the panel has grown. A
 * tap waits for the store, then showBought builds the overlay and swaps it in. Claiming sends an
 * event and leaves for the next map update or the main menu.
 */
#include "store/starterPanel.h"

#include "hud/gameHud.h"
#include "sprites/spriteLoader.h"
#include "sprites/storeSheets.h"
#include "store/doubler.h"
#include "store/storeEvents.h"

namespace {

constexpr double doublerX = -130, noAdsX = 126;
constexpr double holeHeight = 376;
constexpr double ribbonTextSize = 32;
constexpr double shineTurnTime = 6000; // ms

} // namespace

StarterPanel::StarterPanel(GameHud& hud, Size size, double timeStampExpire)
    : ShopPanel(hud, size),
      countdown(
          game,
          {.targetTimeStamp = timeStampExpire, .hasHour = true, .size = ribbonTextSize, .color = rgb(255, 224, 138)}),
      wait(hud) {
    const Point hole{0, card.top + 206};
    const double goodsY = card.top + 150;
    addHole(hole, {contentWidth, holeHeight});
    // Added before the goods, so that the shines lie behind them.
    addShines(hole, goodsY);
    addGoods(*this, goodsY, 1);
    addRibbon(card.top + 426);
    add(game.spriteLoader->get(sprites::specialOffer).newImage("diggerGift"), {-136, card.bottom - 121});
    buyButton = &addButton(
        {.name = "buy", .sizeX = 160, .sizeY = 100, .text = priceText(game, products::starterPack), .textSize = 38},
        {noAdsX, card.bottom - 104});
    addDog(text({"getStarterPack"}));
}

/// They are cut off at the rim of the hole.
void StarterPanel::addShines(Point holeCentre, double y) {
    constexpr double side = 286;
    const Ref<Window> window = add(std::make_shared<Window>(contentWidth - 16, holeHeight - 20), {0, holeCentre.y + 3});
    const auto addShine = [&](double x) {
        const Ref<Image> shine = game.newImage("images/item_shine.png", Size{side, side});
        shine->x = x;
        // Inside the window, positions count from the window's own. It stands at card.top + 209
        // and the goods at card.top + 150, which gives -59.
        shine->y = y - window->y;
        window->insert(shine);
        return shine;
    };
    doublerShine = addShine(doublerX);
    noAdsShine = addShine(noAdsX);
}

/// The two pictures about `y`, with a plus between them and their names below.
void StarterPanel::addGoods(PanelBoard& board, double y, double scale) {
    // Serves both the panel at scale 1 and the claim overlay at 0.86, so offsets have to be
    // multiplied by `scale` too.
    const SpriteData sheet = game.spriteLoader->get(sprites::specialOffer);
    board.add(sheet.newImage("Multiplier_Shop", scale), {doublerX * scale, y + 6 * scale});
    board.add(sheet.newImage("No_Ads", scale), {noAdsX * scale, y});
    board.addLabel("+", {5 * scale, y}, {.size = 120 * scale, .room = 60 * scale});
    // The letters keep their size at any scale. Only the room shrinks, to 190 * 0.86 = 163.4 on
    // the overlay, where a long name may break.
    const LabelStyle name{.size = 40, .room = 190 * scale, .mayBreak = true};
    board.addLabel(text({"coinDoubler"}), {doublerX * scale, y + 166 * scale}, name);
    board.addLabel(text({"noAds"}), {noAdsX * scale, y + 166 * scale}, name);
}

/// The digits differ in width, so the clock gets the room of the widest and stands at its left.
void StarterPanel::addRibbon(double y) {
    constexpr double gap = 12, margin = 18;
    std::string widest = countdown.displayCounter.textObject->text(); // Its hours may have more than two digits.
    // For example, 23:59:59 is measured as 00:00:00.
    std::ranges::replace_if(widest, [](char letter) { return letter != ':'; }, '0');
    const double clockWidth = DropShadowText(game, widest, {.fontSize = ribbonTextSize}).view->width();
    const Ref<Group> words = addLabel(text({"offerExpires"}), {-(clockWidth + gap) / 2, y - 1},
                                      {.size = ribbonTextSize, .room = contentWidth - clockWidth - 100});
    // Words and clock are centred as a pair. With words of 200 and a clock of 100 the width is
    // 312: the words stand about -56 and reach from -156 to 44, and the clock starts at 156 - 100
    // = 56, after the gap of 12.
    const double width = words->drawnWidth() + gap + clockWidth;
    add(newRibbon(game, width + 2 * margin, 0.72), {0, y});
    // The ribbon's width depends on the words, so it is added after them and would cover them
    // without this.
    words->toFront();
    countdown.displayCounter.setAnchor(0, 0.5);
    add(Ref<Group>(countdown.view), {width / 2 - clockWidth, y - 1});
}

void StarterPanel::initialize(bool isInUpdateSequence) {
    isUpdateSequence = isInUpdateSequence;
    countdown.start();
    timers.newTransition(doublerShine, {.time = shineTurnTime, .rotation = -360, .cycle = forever});
    timers.newTransition(noAdsShine, {.time = shineTurnTime, .rotation = 360, .cycle = forever});
    buyButton->onRelease([this] { buy(); });
}

void StarterPanel::buy() {
    // Once the doubler is owned the pack has been given, so a tap then opens the overlay without a
    // second purchase.
    if (!ownsDoubler(game))
        return wait.start({products::starterPack, std::string(products::starterPack), [this] { showBought(); }});
    // The store has answered an earlier tap after its time-out.
    hud.hideButton(BarButton::back, {.time = 300});
    showBought();
}

void StarterPanel::showBought() {
    constexpr double goodsScale = 0.86, goodsY = -46;
    createPurchaseOverlay(
        {.size = {size.width - 40, 500}, .holeHeight = 300, .prize = {-200, -130, 200, 130}, .hideTime = 300});
    addGoods(*overlay, overlay->centre.y + goodsY, goodsScale);
    overlay->claim.onRelease([this] {
        hud.hudIsBusy(true);
        // Sent before the state changes, because SpecialOfferState drops its listener for this
        // event on exit.
        game.bus.send(PurchaseClaimed{});
        // The map exists in this case, since SpecialOfferState clears the flag when there is none.
        if (isUpdateSequence) hud.host.map->nextUpdate();
        else hud.changeState(hudState::MainMenu{});
    });
    showSubPanel();
}
