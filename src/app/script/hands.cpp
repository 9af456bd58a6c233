/*
 * Works through a string of letters, one at a time, and moves on only when give() says a letter is
 * done with. A press is given when the digger can take it and is counted as refused once waiting
 * longer has no point. Waits and double presses span several updates, so their state is kept in
 * members between calls.
 */
#include "script/hands.h"

#include "controls/uiManager.h"
#include "core/game.h"
#include "scene/scene.h"

namespace {

constexpr double secondTap = 180; // ms from the first of two quick taps

} // namespace

Button buttonOf(char letter) {
    // Any letter other than L or R, in either case, means down.
    const int capital = std::toupper(letter);
    return capital == 'L' ? Button::left : capital == 'R' ? Button::right : Button::down;
}

void touchButton(const Scene& scene, Timers& timers, Button button, double time) {
    const int finger = 2 + int(button); // The first one taps and swipes.
    const Point place = scene.uiManager->placeOf(button);
    Touches& touches = scene.game.touches;
    touches.add(Phase::began, finger, place);
    timers.newTimer(time, [=, &touches] { touches.add(Phase::ended, finger, place); });
}

void Hands::update() {
    while (next < way.size() && scene.playTime >= nextTap && give(way[next])) ++next;
}

bool Hands::isDone() const { return next == way.size() && scene.playTime >= nextTap; }

bool Hands::give(char letter) {
    if (letter == '_') return scene.isAtRest();
    if (letter == '~') return awaitChange();
    Digger& digger = *scene.digger;
    const Button button = buttonOf(letter);
    if ((isHalfGiven ? digger.comboReady : digger.isReady()) && digger.actionOf(button)) {
        // A small letter needs two passes: the first sets the flag and keeps the letter, the
        // second clears it and moves on.
        isHalfGiven = !isHalfGiven && std::islower(letter);
        if (tap) {
            tap(button);
            nextTap = scene.playTime + (isHalfGiven ? secondTap : tapTime + frameTime);
        } else {
            digger.press(button);
        }
        return !isHalfGiven;
    }
    // A first press is given up when everything rests and it still isn't taken, a second one when
    // the digger is ready again and the chance of a combo has passed.
    if (isHalfGiven ? !digger.isReady() : !scene.isAtRest()) return false;
    isHalfGiven = false;
    ++refused;
    return true;
}

bool Hands::Sighting::isOutdated() const {
    return place != static_cast<const Place&>(*occupant) || isClosed != occupant->gridInfo.isClosedTop;
}

/// Only what has a letter counts, so the collapse wall doesn't end the wait for a gear.
bool Hands::awaitChange() {
    constexpr double longestWait = 3000, reaction = 300; // ms
    if (!watch) {
        if (!scene.digger->isReady()) return false;
        watch = Watch{.end = scene.playTime + longestWait + reaction};
        for (const auto& one : scene.occupants) {
            if (one->inGrid && one->letter()) watch->sightings.push_back({one.get(), *one, one->gridInfo.isClosedTop});
        }
    }
    if (std::ranges::any_of(watch->sightings, &Sighting::isOutdated)) {
        // The new watch has no sightings, so later changes don't prolong it. A wait begun at 1000
        // ends at 4300 at the latest. A change at 2000 brings that down to 2300.
        watch = Watch{.end = std::min(watch->end, scene.playTime + reaction)};
    }
    if (scene.playTime < watch->end) return false;
    watch.reset();
    return true;
}
