/*
 * Draws the top bar of the menus and keeps its readings current. The constructor builds the bar,
 * hangs a shoulder from either end and leaves the whole above the screen; `initialize` then reads
 * energy and experience once and subscribes to the events that refresh the numbers. While energy
 * is short of its cap, a timer renews itself to move that bar on. When the experience for a rank
 * is complete, a repeating timer shakes the badge, which a popup may borrow until `returnBadge`
 * fetches it. Parts in the outfit's colour are gathered in `tinted` as they are built, so that
 * `changeSkin` can recolour them together.
 */
#include "hud/upperHudBar.h"

#include "core/colorUtilities.h"
#include "core/spineHelper.h"
#include "hud/livesIcon.h"
#include "profile/earnedExperience.h"
#include "profile/language.h"
#include "profile/playerRankManager.h"
#include "profile/profileManager.h"
#include "profile/totals.h"
#include "sprites/hudSheets.h"
#include "sprites/spriteLoader.h"

namespace {

// Heights count down from the top edge of the screen.
constexpr double barBottom = 60, stripTop = 53;
constexpr double iconY = 43, livesY = 49, capsuleY = 87, counterY = 31;
constexpr double sideMargin = 10, sideWidth = 115, sideMiddle = 56, shoulderWidth = 102;

constexpr Colour energyPink = rgb(255, 153, 178);

/// Of the two numbers together.
double counterRoom(Game& game) {
    // The two sides with their margins take 2 * (115 + 10) = 250 of the width, and 15 more stay
    // free.
    return game.screen.visible.width() - 2 * (sideWidth + sideMargin) - 15 -
           CurrencyCounter::widthBesideText(game, Currency::gold) -
           CurrencyCounter::widthBesideText(game, Currency::diamonds);
}
// Diamonds get two fifths of the room but at least 70, and gold gets the rest and 10 more, up to
// 120. A room of 180 gives 72 and 118; a room of 150 gives 70 and 90.
double diamondTextWidth(Game& game) { return std::max(70.0, std::floor(0.4 * counterRoom(game))); }
double goldTextWidth(Game& game) { return std::min(120.0, counterRoom(game) - diamondTextWidth(game) + 10); }

} // namespace

// The fill hangs by its left edge, at half its width left of the middle, so that scaling it in x
// makes it grow to the right. The mask lies over the stroke, and the number over both.
UpperHudBar::Capsule::Capsule(Game& game, const Colour& colour, double fontSize)
    : masked(std::make_shared<MaskedGroup>(game.textures.get("assets/images/fe/capsuleBarMask.png"))),
      fill(std::make_shared<Rectangle>(0, 0)),
      label(game, "", {.y = -2, .fontSize = fontSize, .shadowOffsetX = 1, .shadowOffsetY = 2}) {
    const Ref<Image> stroke = newPiece(game.spriteLoader->get(sprites::gameHud), "capsuleBarStroke");
    stroke->fill = {0.6, 0.6, 0.6};
    fill->rectWidth = stroke->imageWidth - 18; // as wide as the inside of the mask
    fill->rectHeight = stroke->imageHeight;
    fill->anchorX = 0;
    fill->x = -fill->rectWidth / 2;
    fill->fill = colour;
    masked->insert(fill);
    view->insert(stroke);
    view->insert(masked);
    view->insert(label.view);
}

// A part of 1.1 is cut to a full bar. Zero and negative parts leave a sliver too thin to see, so
// the scale stays above zero.
void UpperHudBar::Capsule::setProgress(double part) { fill->xScale = part > 0 ? std::min(part, 1.0) : 0.00001; }

// The counters are declared before the members `host` and `game`, so their widths must come from
// the parameter. In the same way `feedback` needs `levelBar` to stand before it in the class. In
// the body, `badgePlace` has to be set before `returnBadge` reads it, and `changeSkin` has to
// follow the calls that fill `tinted`.
UpperHudBar::UpperHudBar(HudHost& host)
    : gold(host, Currency::gold, goldTextWidth(host.game)),
      diamonds(host, Currency::diamonds, diamondTextWidth(host.game)),
      host(host),
      game(host.game),
      visible(game.screen.visible),
      energyBar(game, energyPink, 32),
      levelBar(game, experienceGreen, 42),
      feedback(game, levelBar.masked),
      timers(game.timeline),
      shakeTweens(game.timeline),
      listeners(game.bus) {
    createBar();
    createSide(*energy, -1);
    createSide(*level, 1);

    energyBar.view->x = visible.left + sideMiddle;
    const Ref<SpineHelper> energyIcon = newLivesIcon(game);
    energyIcon->x = energyBar.view->x;
    energyIcon->y = visible.top + livesY;
    energy->insert(energyIcon);
    energy->insert(energyBar.view);

    const std::string badge = "Idle_" + std::to_string(game.profileManager->getPlayerCurrentRank());
    levelBadge = std::make_shared<SpineHelper>(game, SpineParams{.spineJson = "data/spine/rankBadge/skeleton.json",
                                                                 .spriteData = sprites::rankBadge,
                                                                 .animationName = badge,
                                                                 .animLoop = false});
    badgePlace = {visible.right - sideMiddle, visible.top + iconY};
    levelBar.view->x = badgePlace.x;
    levelBar.view->y = energyBar.view->y = visible.top + capsuleY;
    levelBarMasked = levelBar.masked;
    returnBadge();
    showRank();

    placeCounters();
    changeSkin();
    view->y = viewY.offScreen;
}

// A popup may hold the badge at this moment, in a group that does not go with the bar, so it is
// taken out by hand.
UpperHudBar::~UpperHudBar() { levelBadge->removeSelf(); }

void UpperHudBar::createBar() {
    constexpr double beyondTop = 50; // shows when the bar overshoots
    // The bar is 110 high and starts 50 above the screen, which brings its lower edge to 60. The
    // strip begins at 53 and so overlaps it by 7.
    const auto bar = std::make_shared<Rectangle>(visible.width(), barBottom + beyondTop);
    bar->y = visible.top - beyondTop;
    const Ref<Image> strip = newPiece(game.spriteLoader->get(sprites::gameHudStretch), "topFrame_slice");
    strip->imageWidth = visible.width();
    strip->y = visible.top + stripTop;
    for (const Ref<Picture>& part : {Ref<Picture>(bar), Ref<Picture>(strip)}) {
        part->x = (visible.left + visible.right) / 2;
        part->anchorY = 0;
        view->insert(part);
        tinted.push_back(part);
    }
    view->insert(energy);
    view->insert(level);
}

/// The shoulder that hangs from the bar. `side` is -1 on the left and 1 on the right.
void UpperHudBar::createSide(Group& group, double side) {
    const Ref<Image> corner = newPiece(game.spriteLoader->get(sprites::gameHud), "topFrame_corner");
    const Ref<Image> strip = newPiece(game.spriteLoader->get(sprites::gameHudStretch), "topFrame_slice");
    strip->imageWidth = shoulderWidth;
    const auto add = [&](const Ref<Picture>& part, Point fromCorner) {
        part->anchorX = part->anchorY = 0;
        part->xScale = -side;
        // `fromCorner` counts inwards on both sides. With an x of 100 the left part starts at 100
        // from the left edge and runs right; the right part starts at 100 from the right edge and,
        // being mirrored, runs left.
        part->x = (side < 0 ? visible.left : visible.right) - side * fromCorner.x;
        part->y = visible.top + stripTop + fromCorner.y;
        group.insert(part);
        tinted.push_back(part);
    };
    add(std::make_shared<Rectangle>(shoulderWidth, corner->imageHeight - 5), {});
    add(strip, {0, corner->imageHeight - strip->imageHeight});
    // The corner starts 2 units before the strip ends, so that no seam shows between them.
    add(corner, {shoulderWidth - 2, 0});
}

void UpperHudBar::placeCounters() {
    const double middle = (visible.left + visible.right) / 2, halfGold = gold.view->width() / 2;
    // Gold ends 5 left of the middle unless the energy side is in the way, which reaches 56 + 57.5
    // = 113.5 into the screen. On a screen from 0 to 640, a counter 180 wide stands at 225, since
    // the side asks for no more than 203.5.
    gold.view->x = std::max(middle - halfGold - 5, visible.left + sideMiddle + sideWidth / 2 + halfGold);
    diamonds.view->x = middle + diamonds.view->width() / 2 + 5;
    for (const CurrencyCounter* counter : {&gold, &diamonds}) {
        counter->view->y = visible.top + counterY;
        view->insert(counter->view);
    }
}

void UpperHudBar::initialize() {
    // The listeners report later changes, so the present values are read here first.
    updateEnergy();
    updateExp();
    listeners.listen<GoldValueChanged>(
        [this](const GoldValueChanged& change) { gold.update(change.value, change.time); });
    listeners.listen<DiamondsValueChanged>(
        [this](const DiamondsValueChanged& change) { diamonds.update(change.value, change.time); });
    // No new value comes with a change of language; the counters just write their present one
    // afresh.
    listeners.listen<LanguageChanged>([this](const LanguageChanged&) {
        gold.update();
        diamonds.update();
    });
    listeners.listen<EnergyValueChanged>([this](const EnergyValueChanged&) { updateEnergy(); });
    listeners.listen<XpValueChanged>([this](const XpValueChanged&) { updateExp(); });
    listeners.listen<XpRankUpClaimed>([this](const XpRankUpClaimed&) {
        showRank();
        updateExp();
    });
    listeners.listen<CreateFeedback>([this](const CreateFeedback& request) { feedback.createFeedback(request); });
}

void UpperHudBar::setIsBusy(bool isBusy) {
    gold.button.toggle(!isBusy);
    diamonds.button.toggle(!isBusy);
}

void UpperHudBar::changeSkin() {
    for (const Ref<Picture>& part : tinted) part->fill = host.skinColors.bar;
}

void UpperHudBar::showPurse() {
    gold.catchUp();
    diamonds.catchUp();
}

void UpperHudBar::updateEnergy() {
    // The reading may credit a point and so call this function again; the ticker is replaced after it.
    const EnergyStatus status = game.profileManager->getEnergyPointsAndTimer();
    // A nested call may have started a ticker of its own. Cancelling before the reading would miss
    // it, and two tickers would then run side by side.
    energyTicker.cancel();
    energyBar.label.setText(std::to_string(status.energyPointsCurrent) + '/' + std::to_string(status.energyPointsCap));
    // At the cap no ticker is started; the next `EnergyValueChanged` brings the count back to
    // life.
    if (status.energyPointsCurrent >= status.energyPointsCap) return energyBar.setProgress(1);

    // The bar shows the way to the next point, not the share of points: with 75 left of 300 it
    // stands at 0.75.
    energyBar.setProgress(double(status.timeTotal - status.timeLeft) / status.timeTotal);
    energyTicker = timers.newTimer(1000, [this] { updateEnergy(); });
}

void UpperHudBar::updateExp() {
    const ProfileManager& profile = *game.profileManager;
    const ExpNumbers numbers = profile.playerRankManager->getExpNumbersForLevelPanel();
    // `current` is what the rank still lacks, and experience not yet shown counts as lacking too.
    // With 50 lacking, 30 hidden and 200 for the rank, 80 are missing and the bar stands at 120 /
    // 200 = 0.6. A `next` of 0 would divide by zero and leaves the bar empty.
    const int missing = numbers.current + hiddenExperience(game);
    levelBar.setProgress(numbers.next == 0 ? 0 : double(numbers.next - missing) / numbers.next);
    if (missing <= 0 && !profile.hasLevelUpBeenClaimed()) prepRankUp();
    // The fill drops to the default colour and turns green again within 400 ms, so that an update
    // catches the eye.
    levelBar.fill->fill = {};
    levelTint = transitionTint(
        timers, {.object = levelBar.fill, .targetColor = experienceGreen, .time = 400, .timerHandle = levelTint});
}

void UpperHudBar::showRank() { levelBar.label.setText(std::to_string(game.profileManager->getPlayerCurrentRank())); }

void UpperHudBar::prepRankUp() {
    // `updateExp` calls this on each update while a rank waits to be claimed; without the check
    // the shakes would pile up.
    if (!shaking.isPending()) shaking = timers.newTimer(1000, forever, [this] { shakeBadge(); });
}

void UpperHudBar::endPrepForRankUp() {
    shaking.cancel();
    settleBadge();
}

void UpperHudBar::returnBadge() {
    level->insert(levelBadge);
    // The bar is inserted again after the badge, to lie in front of it.
    level->insert(levelBar.view);
    levelBadge->xScale = levelBadge->yScale = badgeScale;
    settleBadge();
}

void UpperHudBar::settleBadge() {
    // Steps that are still waiting would carry the badge off its place again. The shake has timers
    // of its own, so that this leaves the energy ticker, the tint and the repeating shake alone.
    shakeTweens.cancelAll();
    levelBadge->x = badgePlace.x;
    levelBadge->y = badgePlace.y;
    levelBadge->rotation = 0;
}

void UpperHudBar::shakeBadge() {
    struct Step {
        double start, time;
        int leastTurn, mostTurn;
        double shift;
        Ease easing;
    };
    // The steps are 10 ms apart and end after 280 + 60 = 340 ms, well before the next shake.
    // Shifts count from `badgePlace` and not from the step before, and the last step has neither
    // shift nor turn, so the badge does not drift.
    constexpr Step steps[] = {
        {0, 100, -6, -3, -8, outQuad},
        {110, 80, 3, 6, 8, inOutQuad},
        {200, 70, -3, -1, -4, inOutCirc},
        {280, 60, 0, 0, 0, outBack},
    };
    // `badgePlace` holds for the group `level` and would misplace the badge in another one.
    if (levelBadge->parentGroup() != level.get()) return; // A popup has it.
    settleBadge();
    for (const Step& step : steps) {
        shakeTweens.newTransition(levelBadge, {.time = step.time,
                                               .delay = step.start,
                                               .x = badgePlace.x + step.shift,
                                               .rotation = game.looks.whole(step.leastTurn, step.mostTurn),
                                               .transition = step.easing});
    }
}
