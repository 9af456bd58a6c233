/*
 * Builds the energy, rank, gold and portrait displays of the bottom bar and animates them. The
 * energy display refreshes itself through the clock that it starts, while the rank and the gold
 * share one folding routine: the base class keeps the state and its end timer, and each subclass
 * supplies the moves. Those moves run on the same `timers`, so a new fold can cancel the old one
 * as a whole. The order in which pieces are added decides what covers what.
 */
#include "stageSelect/panels.h"

#include "art/stageSelect_data.h"
#include "core/spineHelper.h"
#include "hud/portraitAnimations.h"
#include "profile/playerRankManager.h"
#include "profile/profileManager.h"
#include "sprites/outfits.h"
#include "sprites/stageSelect_colorData.h"
#include "victory/showKit.h"

namespace older {

namespace {

constexpr Size energySize{130, 80}, levelSize{90, 80}, nextLevelSize{70, 60};
constexpr Point titlePlace{0, 40};
constexpr double barInset = 2; // of the fill

Ref<Rectangle> addBackdrop(Group& parent, Size size, double cornerRadius = 10) {
    return putInto(parent, newRectangle(size, rgb(15, 255, 230), cornerRadius));
}

LabelStyle titleOn(Size backdrop) { return {.size = 35, .room = backdrop.width + 4}; }
LabelStyle numberOn(Size backdrop, double size = 50) { return {.size = size, .room = backdrop.width - 10}; }

} // namespace

EnergyPanel::EnergyPanel(Game& game, std::function<void()> openBuyEnergyOverlay)
    : game(game),
      openBuyEnergyOverlay(std::move(openBuyEnergyOverlay)),
      backdrop(addBackdrop(*view, energySize)),
      clock_timer(game),
      energy(game, *view, "0/0", {}, numberOn(energySize)),
      title(game, *view, "ENERGY", titlePlace, titleOn(energySize)),
      touch(putInto(*view, newTouchArea(energySize))),
      name(game, "energy", touch) {
    const View& clock = clock_timer.view;
    // The last one sent to the back lies lowest, so the clock ends up above the backdrop but below
    // the labels.
    putInto<Group>(*view, clock, {clock->width() / 2, -clock->height() - 10})->toBack();
    backdrop->toBack();
}

void EnergyPanel::initialize() {
    updateValues();
    touch->onTouch = [this](const Touch& event) {
        if (event.phase == Phase::ended) openBuyEnergyOverlay();
        return true;
    };
}

// This is also the clock's callback, and it may run while the clock is going: the clock then takes
// the new time and isn't started twice. At 3/5 the clock runs, and at 5/5 or 6/5 it is hidden and
// stopped.
void EnergyPanel::updateValues() {
    const EnergyStatus status = game.profileManager->getEnergyPointsAndTimer();
    energy.setText(std::to_string(status.energyPointsCurrent) + '/' + std::to_string(status.energyPointsCap));
    if (status.energyPointsCurrent < status.energyPointsCap) {
        clock_timer.setClock(status.timeLeft);
        if (!clock_timer.isActive) clock_timer.startClock(-1, [this] { updateValues(); });
    } else {
        clock_timer.view->isVisible = false;
        if (clock_timer.isActive) clock_timer.stopClock();
    }
}

FoldingPanel::FoldingPanel(Game& game, bool isCollapsed) : isCollapsed(isCollapsed), timers(game.tnt) {}

void FoldingPanel::fold(bool shallCollapse) {
    // Cancelling also drops the end timer of an unfinished fold, which would otherwise set
    // `isCollapsed` in the middle of the new one. Since that flag changes at the end, a second
    // `onTouch` during the first one's fold repeats its direction instead of reversing it.
    timers.cancelAll();
    isBusy = true;
    move(shallCollapse);
    timers.newTimer(foldTime, [this, shallCollapse] {
        isBusy = false;
        isCollapsed = shallCollapse;
    });
}

LevelPanel::LevelPanel(Game& game, double width)
    : FoldingPanel(game, true),
      expBarFill(newRectangle({width - 115 - 2 * barInset, 30}, white)),
      touch(newTouchArea(levelSize)),
      game(game),
      expandedX(width - nextLevelSize.width / 2),
      backdropNext(addBackdrop(*levelNextGroup, nextLevelSize, 8)),
      backdrop(addBackdrop(*view, levelSize)),
      levelNext(game, *levelNextGroup, "2", {}, numberOn(nextLevelSize, 45)),
      level(game, *view, "1", {}, numberOn(levelSize)),
      title(game, *view, "LEVEL", titlePlace, titleOn(levelSize)),
      name(game, "level", touch) {
    // With a `width` of 400 the bar is 285 wide and runs from 45, the edge of the level box, to
    // 330. The box of the next level is 70 wide around 365, so its left edge meets the bar's end.
    constexpr double barLeft = levelSize.width / 2;
    const Size barSize{expBarFill->width() + 2 * barInset, 40};
    putInto(*expBarGroup, newRectangle(barSize, rgb(50, 50, 50)), {barLeft, 0})->anchorX = 0;
    putInto(*expBarGroup, expBarFill, {barLeft + barInset, 0})->anchorX = 0;
    expBarGroup->xScale = foldedScale;
    levelNextGroup->isVisible = false;
    view->insert(touch);
}

void LevelPanel::initializeValues() {
    const PlayerRankManager& ranks = *game.profileManager->playerRankManager;
    level.setText(std::to_string(ranks.getPlayerCurrentLevel()));
    levelNext.setText(ranks.getPlayerNextLevel());
    const auto [missing, span] = ranks.getExpNumbersForLevelPanel();
    // A `missing` of 50 in a `span` of 200 fills 0.75 of the bar. A span of zero counts as full,
    // which avoids the division, and the lower limit keeps the scale above zero.
    expBarFill->xScale = span == 0 ? 1 : std::clamp(double(span - missing) / span, foldedScale, 1.0);
}

void LevelPanel::move(bool shallCollapse) {
    // A folded panel has this group hidden, so it must show before it slides out. On the way back
    // it is hidden once it has slid behind the level box.
    levelNextGroup->isVisible = true;
    timers.newTransition(expBarGroup, {.time = 250, .xScale = shallCollapse ? foldedScale : 1, .transition = outQuad});
    timers.newTransition(levelNextGroup,
                         {.time = foldTime,
                          .x = shallCollapse ? 0 : expandedX,
                          .transition = outQuad,
                          .onComplete = [this, shallCollapse] { levelNextGroup->isVisible = !shallCollapse; }});
}

MoneyPanel::MoneyPanel(Game& game, double room)
    : FoldingPanel(game, false),
      playerGold(game, *textView, std::to_string(game.profileManager->getGoldTotal()), {-45, -5},
                 {.size = 50, .room = room - 45, .color = yellow, .shadow = brown, .anchorX = 1}),
      moneyStack(putInto(*view, stageSelect_data::newSprite(game, "coinStack_01"), {}, 0.75)) {}

void MoneyPanel::move(bool shallCollapse) {
    const double alpha = shallCollapse ? 0 : 1;
    // The group is squeezed about its origin, the middle of the stack, which draws the amount in
    // towards the coins as it fades.
    timers.newTransition(
        textView, {.time = 275, .xScale = shallCollapse ? foldedScale : 1, .alpha = alpha, .transition = outQuad});
    timers.newTransition(moneyStack, {.time = foldTime, .alpha = alpha, .transition = outQuad});
}

PortraitPanel::PortraitPanel(Game& game)
    : portraitPositionX(game.screen.visible.right - maskX / 2 + 75 - offsetX),
      portraitPositionY(game.screen.visible.bottom - maskY / 2 - 10),
      timers(game.tnt) {
    const Point centre{portraitPositionX + 50, portraitPositionY + 15};
    const std::string skin = game.profileManager->getSkinSpine();
    // The layers follow the order of insertion: the digger covers the top rim and the bottom rim
    // covers him, which makes him seem to rise out of the ring.
    const auto backFill = putInto(*view, std::make_shared<Circle>(stageSelect_data::ringRadius), centre);
    if (const SkinColors* colors = stageSelect_colorData::getColors(skin)) backFill->fill = colors->circle;
    rimLeft = centre.x - putInto(*view, stageSelect_data::newSprite(game, "portrait_topRim"), centre)->width() / 2;

    digger = std::make_shared<SpineHelper>(game, SpineParams{.spineJson = "data/spine/player/skeleton.json",
                                                             .spriteData = sprites::outfit(skin),
                                                             .skin = skin,
                                                             .animationName = portrait::appear.name,
                                                             .animLoop = false});
    constexpr double feetBelowCentre = 180; // so that his face sits between the rims
    const Ref<Group> portraitGroup = putInto(*view, stageSelect_data::newPortraitMask(game, centre));
    putInto(*portraitGroup, digger, {centre.x, centre.y + feetBelowCentre}, 0.65);
    putInto(*view, stageSelect_data::newSprite(game, "portrait_btmRim"), centre);
}

void PortraitPanel::enterPanel() {
    // Pending timers of an earlier call would restart him or set him idling too soon. He is held
    // at the start of his appearance for 2000 ms and gets 1500 ms to play it, so idling begins
    // 3500 ms after the call.
    timers.cancelAll();
    animate(portrait::appear.name, false);
    digger->pauseAnimation();
    digger->putAnimationAtStart();
    timers.newTimer(2000, [this] {
        digger->resumeAnimation();
        animate(portrait::appear.name, false);
        timers.newTimer(1500, [this] { animate(portrait::idle.name, true); });
    });
}

void PortraitPanel::animate(std::string_view animation, bool loop) {
    digger->changeAnimation({.newAnimation = animation, .loop = loop});
}

} // namespace older
