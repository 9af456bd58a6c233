/*
 * Assembles the interface around the stage select and moves it as the host switches between the
 * map and the polaroid. The bar with its panels and the two area buttons wait below their places;
 * entering slides the bar up to y 0 and a button up to its `startY`. The bar, the buttons, the
 * fades and the delayed map entry each keep a handle, which is cancelled before a new move starts,
 * so that a late one can't work against its successor. The host's `isScreenUpdating` gates the
 * taps on play and exit, and releasing play sets it.
 */
#include "stageSelect/stageSelectHud.h"

#include "art/stageSelect_data.h"
#include "base/centre.h"
#include "sound/audioManager.h"
#include "sprites/stageSelect_colorData.h"
#include "victory/showKit.h"

namespace older {

namespace {

constexpr double waitingDepth = 500; // below their places, where the bar and the buttons wait
constexpr Size buttonSize{240, 100};
constexpr double buttonOutline = 4;
constexpr double barDelay = 400, barTime = 600; // ms

Size grown(Size size, double scale, double margin = 0) {
    return {size.width * scale + 2 * margin, size.height * scale + 2 * margin};
}

Transition squash(double time) { return {.time = time, .xScale = 1.1, .yScale = 0.8, .transition = outQuad}; }
Transition unsquash() { return {.time = 250, .xScale = 1, .yScale = 1, .transition = inQuad}; }

} // namespace

StageSelectHud::AreaButton::AreaButton(StageSelectHost& host, Group& parent, const char* textKey, const Colour& colour,
                                       double top)
    : view(parent), startY(top + buttonSize.height * host.pScaleRatio) {
    const Size size = grown(buttonSize, host.pScaleRatio);
    view->insert(newRectangle(grown(size, 1, buttonOutline), black));
    view->insert(newRectangle(size, colour));
    constexpr Colour darkGreen = rgb(53, 110, 45);
    label.emplace(host.game, *view, host.game.profileManager->getText({textKey}), Point{},
                  LabelStyle{.size = std::round(60 * host.pScaleRatio),
                             .room = size.width - 24,
                             .shadow = darkGreen,
                             .stroke = darkGreen,
                             .shadowOffset = {2, 2}});
    view->x = centreOf(host.game.screen.visible).x;
    view->y = startY + waitingDepth;
}

StageSelectHud::StageSelectHud(StageSelectHost& host, double polaroidBottom)
    : host(host),
      game(host.game),
      visible(game.screen.visible),
      timers(game.tnt),
      squashes(game.tnt),
      playButton(host, *view, "play", rgb(78, 186, 64), polaroidBottom),
      lockedButton(host, *view, "locked", rgb(100, 100, 100), polaroidBottom),
      energyPanel(game, [&host] { host.openBuyEnergyOverlay(); }),
      portraitPanel(game),
      mapStats(game),
      exitButton(game.touches, "exit", stageSelect_data::newSprite(game, "button_Exit"),
                 stageSelect_data::newSprite(game, "button_Exit_pressed"),
                 [this](const Touch& touch) { hearExit(touch); }),
      exitName(game, exitButton.id, exitButton.view, [&host] { return !host.isScreenUpdating; }) {
    addBottomBar();
    addPanels();
    bottomHudGroup->y = waitingDepth;

    putInto<Group>(*view, mapStats.view, {centreOf(visible).x, visible.top + 75});
    // Both are needed: `fade` makes the group visible at once and then raises its alpha, which has
    // to start from 0.
    mapStats.view->isVisible = false;
    mapStats.view->alpha = 0;

    constexpr double exitScale = 0.85;
    const double inset = 15 + exitScale * exitButton.view->width() / 2;
    putInto<Group>(*navigationButtonGroup, exitButton.view, {visible.left + inset, visible.top + inset}, exitScale);
    view->insert(navigationButtonGroup);
}

void StageSelectHud::addBottomBar() {
    const auto addBar = [this](const Colour& colour, double height) {
        const Point place{centreOf(visible).x, visible.bottom - height};
        putInto(*bottomHudGroup, newRectangle({visible.width() + 20, 80}, colour, 10), place);
    };
    const SkinColors* colors = stageSelect_colorData::getColors(game.profileManager->getSkinSpine());
    // Each bar is 80 high and centred `height` above the screen's bottom. The black one thus
    // reaches 84 up and the coloured one over it 80, which leaves a black line of 4 along the top.
    // The 20 extra units of width push the rounded corners past the sides.
    addBar(black, 44);
    const Colour colour = colors ? colors->bar : white;
    addBar(colour, 40);
    addBar(colour, -20); // It lies below the screen, and shows only while the slide overshoots.
}

void StageSelectHud::addPanels() {
    energyPanel.initialize();
    const View& energy = energyPanel.view;
    const Point energyPlace{visible.left + energy->width() / 4, visible.bottom - energy->height() / 2 - 15};
    const Point levelPlace{energyPlace.x + 130, energyPlace.y};
    levelPanel.emplace(game, portraitPanel.rimLeft - levelPlace.x);
    levelPanel->initializeValues();

    const double moneyX = portraitPanel.portraitPositionX - PortraitPanel::maskX / 2 + 75;
    // The amount may grow left until 10 units from the level box: with the stack at 700 and the
    // level at 200 its room is 700 - 200 - 45 - 10 = 445, so it stops at 255, where the box ends
    // at 245.
    moneyPanel.emplace(game, moneyX - levelPlace.x - levelPanel->touch->width() / 2 - 10);

    putInto<Group>(*bottomHudGroup, energy, energyPlace);
    bottomHudGroup->insert(portraitPanel.view);
    putInto<Group>(*bottomHudGroup, moneyPanel->view, {moneyX, visible.bottom - moneyPanel->view->height() / 2 - 20});
    putInto<Group>(*bottomHudGroup, levelPanel->view, levelPlace);
}

void StageSelectHud::initializeHud() {
    levelPanel->touch->onTouch = [this](const Touch& touch) {
        // The rank starts folded and the gold open, so toggling both at the same tap keeps them
        // opposite, and the gold makes way for the experience bar. Checking `isBusy` on one is
        // enough here, as both folds start together and take the same time.
        if (touch.phase != Phase::ended || levelPanel->isBusy) return true;
        levelPanel->onTouch();
        moneyPanel->onTouch();
        return true;
    };
    energyPanel.initialize();

    const Size size = grown(buttonSize, host.pScaleRatio, buttonOutline);
    playTouch.emplace(game.touches, "play", newRectangle(size, clear), newRectangle(size, clear),
                      [this](const Touch& touch) { hearPlay(touch); });
    playButton.view->insert(playTouch->view);
    playName.emplace(game, playTouch->id, playTouch->view,
                     [this] { return !host.isScreenUpdating && playButton.isRaised; });
}

// A press squashes the button if play is allowed, and a release then goes on to `releasePlay`.
// Other cases, such as a release while the screen is updating, put the shape back to normal.
void StageSelectHud::hearPlay(const Touch& touch) {
    if (touch.phase == Phase::moved) return;
    const bool isOn = !host.isScreenUpdating && playButton.isRaised;
    if (touch.phase == Phase::ended && isOn) return releasePlay();
    squashes.cancelAll();
    squashes.newTransition(playButton.view, touch.phase == Phase::began && isOn ? squash(90) : unsquash());
}

void StageSelectHud::releasePlay() {
    constexpr double squashTime = 42, stretchTime = 210;
    // Set before anything moves, this makes a second release fall through to the unsquash, and it
    // silences the exit.
    host.isScreenUpdating = true;
    squashes.cancelAll();
    // These moves run on `timers` because a further touch cancels all of `squashes`, and the call
    // that enters the polaroid would go with them. The button is squashed for 42 ms and stretched
    // for 210, so the polaroid is entered after 252.
    timers.newTransition(playButton.view, squash(squashTime));
    // Play can be tapped while the button is still rising, so the rise gives way to a move that
    // ends at the same place.
    playButton.move.cancel();
    playButton.move = timers.newTransition(
        playButton.view, {.time = stretchTime, .delay = squashTime, .y = playButton.startY, .transition = inOutQuad});
    const auto enter = [this] {
        squashes.newTransition(playButton.view, unsquash());
        host.enterPolaroid();
    };
    timers.newTransition(playButton.view, {.time = stretchTime,
                                           .delay = squashTime,
                                           .xScale = 0.95,
                                           .yScale = 1.1,
                                           .transition = inOutQuad,
                                           .onComplete = enter});
}

void StageSelectHud::hearExit(const Touch& touch) {
    if (host.isScreenUpdating || touch.phase == Phase::moved) return;
    using namespace buttons_audioData;
    game.audioManager->playSound({.cue = touch.phase == Phase::began ? buttonPress : buttonRelease});
    if (touch.phase == Phase::ended) host.pressExit();
}

// Stars outside the map view are shown as the sum of all areas. Otherwise the count is that of the
// host's current area, even if `area` is another one.
void StageSelectHud::addMapStats(MapStat type, int area) {
    mapStats.add(type, area);
    const bool isSummed = type == MapStat::stars && !host.isInMapView;
    mapStats.draw(type, isSummed ? std::nullopt : std::optional(host.pCurrentIndex));
}

void StageSelectHud::fade(const Ref<Group>& group, Handle& running, bool isShown, std::function<void()> callback) {
    if (isShown) group->isVisible = true;
    const auto finish = [group, isShown, callback] {
        group->isVisible = isShown;
        if (callback) callback();
    };
    // Cancelling the running fade keeps an old fade-out from hiding a group that is being shown
    // again. The new fade goes on from the alpha reached so far.
    running.cancel();
    running = timers.newTransition(
        group, {.time = 400, .alpha = isShown ? 1 : 0, .transition = outQuad, .onComplete = finish});
}

void StageSelectHud::showMapStats(std::function<void()> callback) {
    fade(mapStats.view, statsFade, true, std::move(callback));
}

void StageSelectHud::hideMapStats(std::function<void()> callback) {
    fade(mapStats.view, statsFade, false, std::move(callback));
}

void StageSelectHud::showNavigationButtons() { fade(navigationButtonGroup, navigationFade, true); }

void StageSelectHud::hideNavigationButtons() { fade(navigationButtonGroup, navigationFade, false); }

void StageSelectHud::raiseBar() {
    barMove.cancel();
    barMove = timers.newTransition(bottomHudGroup, {.time = barTime, .delay = barDelay, .y = 0, .transition = outBack});
}

// `isRaised` is set before the delay, so the button already counts as raised while it waits or
// rises. A drop still under way has to be cancelled, or its end would hide the button again.
void StageSelectHud::raise(AreaButton& button, double time, double delay) {
    button.isRaised = true;
    button.view->isVisible = true;
    button.move.cancel();
    button.move =
        timers.newTransition(button.view, {.time = time, .delay = delay, .y = button.startY, .transition = outBack});
}

void StageSelectHud::drop(AreaButton& button) {
    button.isRaised = false;
    button.move.cancel();
    button.move = timers.newTransition(button.view, {.time = 300,
                                                     .y = visible.bottom + button.view->height() + 100,
                                                     .transition = inBack,
                                                     .onComplete = [&button] { button.view->isVisible = false; }});
}

void StageSelectHud::showMapHud() {
    raiseBar();
    mapHudEntry.cancel();
    // The counts and the exit wait for 400 + 600 = 1000 ms, until the bar is up. `hideMapHud`
    // cancels this timer, or they would appear after it.
    mapHudEntry = timers.newTimer(barDelay + barTime, [this] {
        showMapStats();
        showNavigationButtons();
    });
}

void StageSelectHud::hideMapHud() {
    mapHudEntry.cancel();
    hideMapStats();
    hideNavigationButtons();
}

void StageSelectHud::showPolaroidHud() {
    portraitPanel.enterPanel();
    raiseBar();
    showNavigationButtons();
    // Areas count from 1, so area 3 reads entry 2. The button that doesn't apply is dropped to
    // reset its state, and hidden at once so that its way down isn't seen.
    const bool isOpen = host.areaUnlocks.at(host.pCurrentIndex - 1);
    AreaButton& other = isOpen ? lockedButton : playButton;
    drop(other);
    other.view->isVisible = false;
    raise(isOpen ? playButton : lockedButton, 600, 200);
}

void StageSelectHud::hidePolaroidHud() {
    drop(playButton);
    drop(lockedButton);
}

void StageSelectHud::showPlayButton() {
    // The delay of 300 ms equals the time that `drop` takes, so the new button starts up when the
    // old one has gone.
    raise(playButton, 400, 300);
    drop(lockedButton);
}

void StageSelectHud::showLockedButton() {
    raise(lockedButton, 400, 300);
    drop(playButton);
}

} // namespace older
