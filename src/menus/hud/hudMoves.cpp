/*
 * Turns named moves of the HUD into transitions and timers. The moves fill the gaps in their
 * timing with `usually` and end in `start`, directly or through `slide`, which cancels the running
 * move of the same object and field before adding its own. Transitions run on `timers`, but
 * completions go through `after`, which uses `stateTimers` unless an exit is under way. An exit
 * can therefore drop what a state still had to do without halting the parts on the screen.
 */
#include "hud/hudMoves.h"

#include "core/spineHelper.h"
#include "sound/audioManager.h"
#include "sound/menuAudio.h"

namespace {

constexpr double shrunk = 0.0001;
constexpr double liftedBarY = -250;

/// The timing, with the figures that it leaves out filled in.
Timing usually(Timing timing, double time, Ease transition, double delay = 0) {
    // Figures already present win, so a timing may pass through twice: `showButton` fills in 400
    // and `outBack`, and `slide` then finds nothing left to set.
    timing.time = timing.time.value_or(time);
    timing.delay = timing.delay.value_or(delay);
    if (!timing.transition) timing.transition = transition;
    return timing;
}

/// For the second of two parts that move together.
Timing withoutCompletion(Timing timing) {
    // Both parts get the same figures and end together, so a callback left on both would run
    // twice.
    timing.onComplete = nullptr;
    return timing;
}

} // namespace

HudMoves::HudMoves(HudHost& host)
    : host(host),
      game(host.game),
      visible(game.screen.visible),
      colorCard(std::make_shared<Rectangle>(visible.width(), visible.height())),
      lowerHud(host),
      upperHud(host),
      timers(game.timeline),
      stateTimers(game.timeline) {
    colorCard->x = centre().x;
    colorCard->y = centre().y;
    colorCard->fill = rgb(18, 8, 26);
    colorCard->alpha = 0;
    colorCard->isVisible = false;
    view->insert(colorCard);
    view->insert(lowerHud.view);
    view->insert(upperHud.view);
    view->insert(newsArrowsGroup);
}

HudMoves::~HudMoves() = default;

Handle HudMoves::after(double delay, std::function<void()> callback) {
    return (isExiting ? timers : stateTimers).newTimer(delay, std::move(callback));
}

void HudMoves::beginExit() {
    // Only the callbacks waiting in `stateTimers` go. From here until `endExit`, `after` uses
    // `timers`, which this call doesn't touch.
    stateTimers.cancelAll();
    isExiting = true;
}

void HudMoves::stop(const DisplayObject& object, Field field) {
    for (Running& move : running) {
        if (move.object == &object && move.field == field) move.tween.cancel();
    }
    // Also clears out finished moves of other objects, which keeps the list short. The stored
    // object pointers are only compared, never followed, so an entry may outlast its object.
    std::erase_if(running, [](const Running& move) { return !move.tween.isPending(); });
}

// The time and delay must be set, since they are read without a check; the callers see to this
// with `usually`.
void HudMoves::start(const Ref<DisplayObject>& object, Field field, Transition transition, Timing timing) {
    stop(*object, field);
    transition.time = *timing.time;
    transition.delay = *timing.delay;
    transition.transition = timing.transition;
    running.push_back({object.get(), field, timers.newTransition(object, std::move(transition))});
    // A timer apart from the transition, so replacing the move doesn't cancel it. A delay of 200
    // and a time of 300 make it due after 500 ms.
    if (timing.onComplete) after(*timing.delay + *timing.time, std::move(timing.onComplete));
}

void HudMoves::slide(const Ref<DisplayObject>& object, Field field, double end, Timing timing) {
    timing = usually(std::move(timing), 400, linear);
    // Written at once so that code reading the position straight afterwards, such as
    // `isDiggerHome`, sees the new value. The transition below is started all the same, which
    // stops an older move and keeps the completion working.
    if (timing.time == 0 && timing.delay == 0) (field == Field::x ? object->x : object->y) = end;
    Transition transition;
    (field == Field::x ? transition.x : transition.y) = end;
    start(object, field, std::move(transition), std::move(timing));
}

void HudMoves::slideX(const Ref<DisplayObject>& object, double x, Timing timing) {
    slide(object, Field::x, x, std::move(timing));
}

void HudMoves::slideY(const Ref<DisplayObject>& object, double y, Timing timing) {
    slide(object, Field::y, y, std::move(timing));
}

void HudMoves::showCard(double alpha, Timing timing) {
    colorCard->isVisible = true;
    start(colorCard, Field::alpha, {.alpha = alpha}, usually(timing, 400, outQuad));
}

void HudMoves::hideCard(Timing timing) {
    const auto hide = [this] { colorCard->isVisible = false; };
    // `hide` belongs to the transition and not to a timer of its own, so that a `showCard` which
    // replaces this move also does away with the hiding.
    start(colorCard, Field::alpha, {.alpha = 0, .onComplete = hide}, usually(timing, 300, outQuad));
}

void HudMoves::showButton(BarButton name, Timing timing) {
    if (lowerHud.find(name))
        slideY(button(name).view, lowerHud.positionsOf(name).onScreen, usually(timing, 400, outBack));
}

void HudMoves::hideButton(BarButton name, Timing timing) {
    if (lowerHud.find(name))
        slideY(button(name).view, lowerHud.positionsOf(name).offScreen, usually(timing, 400, inBack));
}

void HudMoves::hideButtonsInTurn(std::initializer_list<BarButton> names, double time) {
    double delay = 10;
    for (const BarButton name : names) {
        hideButton(name, {.time = time, .delay = delay});
        // The delay grows even when the bar lacks the button: if the second of three is missing,
        // the others leave at 10 and 110 ms.
        delay += 50;
    }
}

void HudMoves::placeButton(BarButton name, bool isOnScreen) {
    if (isOnScreen) showButton(name, {.time = 0});
    else hideButton(name, {.time = 0});
}

void HudMoves::showWallet(Timing timing) {
    slideY(lowerHud.museumBarGroup, lowerHud.museumBarY.onScreen, usually(timing, 400, outBack));
}

void HudMoves::hideWallet(Timing timing) {
    slideY(lowerHud.museumBarGroup, lowerHud.museumBarY.offScreen, usually(timing, 400, inBack));
}

void HudMoves::showBar(Bar bar, Timing timing) {
    const Positions& y = bar == Bar::upper ? UpperHudBar::viewY : LowerHudBar::viewY;
    slideY(viewOf(bar), y.onScreen, usually(timing, 400, outBack));
}

void HudMoves::hideBar(Bar bar, Timing timing) {
    const Positions& y = bar == Bar::upper ? UpperHudBar::viewY : LowerHudBar::viewY;
    slideY(viewOf(bar), y.offScreen, usually(timing, 300, inBack));
}

void HudMoves::liftUpperBar(Timing timing) { slideY(upperHud.view, liftedBarY, usually(timing, 400, inBack)); }

void HudMoves::showTopSides(Timing timing) {
    // Filled in before it is copied, so that both sides share one delay and duration even when the
    // caller gives neither.
    timing = usually(timing, 300, outQuad, 200);
    slideX(upperHud.energy, UpperHudBar::energyX.onScreen, withoutCompletion(timing));
    slideX(upperHud.level, UpperHudBar::levelX.onScreen, timing);
}

void HudMoves::hideTopSides(Timing timing) {
    timing = usually(timing, 300, inExpo);
    slideX(upperHud.energy, UpperHudBar::energyX.offScreen, withoutCompletion(timing));
    slideX(upperHud.level, UpperHudBar::levelX.offScreen, timing);
}

void HudMoves::diggerAway(Timing timing) {
    timing = usually(timing, 300, inQuad, 200);
    slideX(lowerHud.barGroup, LowerHudBar::diggerX.offScreen, withoutCompletion(timing));
    slideX(lowerHud.portrait, LowerHudBar::diggerX.offScreen, timing);
}

void HudMoves::diggerHome(Timing timing) {
    timing = usually(timing, 300, outQuad, 100);
    slideX(lowerHud.barGroup, LowerHudBar::diggerX.onScreen, withoutCompletion(timing));
    slideX(lowerHud.portrait, LowerHudBar::diggerX.onScreen, timing);
}

void HudMoves::raiseDigger(Timing timing) {
    timing = usually(timing, 350, inOutQuad);
    slideY(lowerHud.portrait, LowerHudBar::tallY, withoutCompletion(timing));
    slideY(lowerHud.portraitFrame, LowerHudBar::tallY, timing);
}

void HudMoves::lowerDigger(Timing timing) {
    timing = usually(timing, 500, inOutBack);
    slideY(lowerHud.portrait, LowerHudBar::shortY, withoutCompletion(timing));
    slideY(lowerHud.portraitFrame, LowerHudBar::shortY, timing);
}

void HudMoves::showDigger() { lowerHud.diggerPortrait->isVisible = true; }

void HudMoves::animateDigger(const PortraitAnimation& animation, const DiggerAnimation& how) {
    if (how.delay > 0) {
        // The second call carries no delay, so it goes straight on to play. Until then a follow-up
        // set earlier stays due, as it is cancelled only below.
        after(how.delay, [=, this] { animateDigger(animation, {.then = how.then, .thenAfter = how.thenAfter}); });
        return;
    }
    // Otherwise the follow-up of the previous animation would cut into this one.
    followingAnimation.cancel();
    lowerHud.diggerPortrait->changeAnimation({.newAnimation = animation.name, .loop = animation.frames == 0});
    if (!how.then) return;
    // `next` is played with default options and so has no follow-up itself: the chain ends after
    // two animations.
    followingAnimation =
        after(how.thenAfter.value_or(animation.time()), [this, next = *how.then] { animateDigger(next); });
}

void HudMoves::enterMood(Mood mood, double delay) {
    const portrait::MoodAnimations& animations = portrait::of(mood);
    if (animations.fromIdle) animateDigger(*animations.fromIdle, {.delay = delay, .then = animations.loop});
    else animateDigger(animations.loop, {.delay = delay});
}

void HudMoves::leaveMood(Mood mood, bool playIdle) {
    const std::optional<PortraitAnimation>& wayBack = portrait::of(mood).toIdle;
    // `playIdle` counts only for a mood with a way back. Without one nothing is started, and the
    // current animation carries on.
    if (wayBack) animateDigger(*wayBack, {.then = playIdle ? std::optional(portrait::idle) : std::nullopt});
}

void HudMoves::addPanel(const Ref<DisplayObject>& panel) {
    view->insert(panel);
    panel->x = centre().x;
    panel->y = centre().y;
    panel->xScale = panel->yScale = shrunk;
}

void HudMoves::grow(const Ref<DisplayObject>& panel, PanelMove move) {
    panel->isVisible = true;
    // Position and scale share the one field `scale`, so growing replaces a shrink as a whole. A
    // `slideX` or `slideY` of the same panel counts as a separate move and is not stopped by this.
    start(panel, Field::scale, {.x = move.x, .y = move.y.value_or(bandMiddle()), .xScale = 1, .yScale = 1},
          usually({.time = move.time, .delay = move.delay, .onComplete = move.onComplete}, 400, outBack, 200));
}

// The default time and delay, `shrinkTime` and 0, must match those in `shrinkAndRelease`, which
// works out from them when to destroy the panel.
void HudMoves::shrink(const Ref<DisplayObject>& panel, PanelMove move) {
    const double y = move.y ? *move.y : visible.top + panel->height() / 2;
    const auto hide = [&panel = *panel] { panel.isVisible = false; };
    start(panel, Field::scale, {.x = move.x, .y = y, .xScale = shrunk, .yScale = shrunk, .onComplete = hide},
          usually({.time = move.time, .delay = move.delay, .onComplete = move.onComplete}, shrinkTime, inBack));
}

void HudMoves::releaseAfter(double delay, std::shared_ptr<void> panel) {
    // The timer knows the panel only by its address and `leavingPanels` does the owning, so if
    // `releasePanels` has emptied the list first, this finds nothing to erase. It runs on `timers`
    // so that the exit of a state can't cancel the release.
    timers.newTimer(delay, [this, leaving = panel.get()] {
        std::erase_if(leavingPanels, [leaving](const std::shared_ptr<void>& held) { return held.get() == leaving; });
    });
    leavingPanels.push_back(std::move(panel));
}

void HudMoves::toFront(std::initializer_list<Ref<DisplayObject>> objects) {
    for (const Ref<DisplayObject>& object : objects) object->toFront();
}

void HudMoves::woosh(const Woosh& woosh) {
    // Captured by value, because the caller's argument may be a temporary that is gone when the
    // timer fires.
    timers.newTimer(woosh.delay, [this, woosh] {
        const Cue& cue = woosh.isFast ? gameHud_AudioData::wooshFast : gameHud_AudioData::wooshAppear;
        game.audioManager->playSound({.cue = cue, .volume = woosh.volume, .pitch = woosh.pitch});
    });
}
