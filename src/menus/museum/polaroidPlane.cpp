/*
 * Flies a skeleton whose animations are chosen by a prefix and the area's number, and adds a
 * random sway by moving the skeleton itself around its resting point. arrive() plays the entry,
 * then a timer switches to the idle loop and starts swayAfter(), which keeps rearming itself with
 * the time that sway() returns. leave() reads the skeleton's present animation to decide whether
 * to go now, later or not at all. The area is read at the moment of use, so a change takes effect
 * with the next animation or sway.
 */
#include "museum/polaroidPlane.h"

#include "base/centre.h"
#include "core/loaderService.h"
#include "museum/drawRange.h"
#include "sprites/polaroidSheets.h"

namespace {

constexpr double arrivalTime = 1000; // ms, as the skeleton's animations last

/// Times in ms, offsets in units, turns in degrees.
struct Jitter {
    DrawRange timeStart{600, 1800}, oTime1{800, 1200};
    DrawRange moveXRight{15, 40}, moveXLeft{-50, -20};
    DrawRange rotateRight{2, 6}, rotateLeft{-5, -2};
    DrawRange moveYUp{2, 8}, moveYDown{-30, -12};
    double dogHeight = 100; ///< above the plane's middle, in the area's own pose
};
// Rows follow the areas, so area 1 is at index 0, and a row names just what differs from the
// defaults above.
constexpr Jitter planeJitter[areaCount] = {
    {},
    {.dogHeight = 120},
    {.oTime1 = {1200, 1800}, .moveXRight = {20, 45}, .moveXLeft = {-30, -10}, .dogHeight = 120},
    {.timeStart = {100, 200},
     .oTime1 = {500, 800},
     .moveXRight = {8, 20},
     .moveXLeft = {-20, -8},
     .rotateRight = {0, 3},
     .rotateLeft = {-2, 0},
     .moveYUp = {15, 40},
     .moveYDown = {-30, -20}},
    {.oTime1 = {1200, 1800}},
};

} // namespace

PolaroidPlane::PolaroidPlane(Game& game, int area)
    : skeleton(std::make_shared<SpineHelper>(game, SpineParams{.spineJson = "data/spine/airplane/skeleton.json",
                                                               .spriteData = sprites::airplane,
                                                               .animationName = "Offscreen"})),
      area(area),
      game(game),
      rest{centreOf(game.screen.visible).x - 20, game.screen.visible.height() / 3.5 + 30},
      timers(game.timeline) {
    skeleton->x = rest.x;
    skeleton->y = rest.y;
    skeleton->xScale = skeleton->yScale = 0.8;
    // The engine has a track of its own, so it keeps running when play() changes the flight
    // animation.
    skeleton->changeAnimation({.newAnimation = "Engine", .track = 1});
}

// y grows downward, so the negative moveYDown lifts the plane. With rest.y at 430 the defaults
// give 430 - 30 - 100 = 300.
double PolaroidPlane::top() const {
    const Jitter& jitter = planeJitter[area - 1];
    return rest.y + jitter.moveYDown.least - jitter.dogHeight;
}

void PolaroidPlane::play(const std::string& animation, bool loop) {
    skeleton->changeAnimation({.newAnimation = animation + std::to_string(area), .loop = loop});
}

void PolaroidPlane::arrive() {
    play("Arrive_", false);
    // The handle is kept for leave(). If this timer still fired after a departure, idling would
    // replace the way out.
    arrival = timers.newTimer(arrivalTime, [this] {
        idle();
        swayAfter(planeJitter[area - 1].timeStart.whole(game.looks));
    });
}

void PolaroidPlane::idle() { play("Idle_", true); }

void PolaroidPlane::leave() {
    // Its way out begins in the middle of the screen, to which it must not jump.
    if (skeleton->animation() == "Offscreen") return;
    // A looping animation is the idle one, which can be left at once. An arrival that is 400 ms
    // old still needs 1000 - 400 = 600 ms.
    const double wait = skeleton->isLooping() ? 0 : arrivalTime - skeleton->time();
    arrival.cancel();
    timers.newTimer(wait, [this] { play("Leave_", false); });
}

void PolaroidPlane::swayAfter(double wait) {
    timers.newTimer(wait, [this] { swayAfter(sway()); });
}

double PolaroidPlane::sway() {
    const Jitter& jitter = planeJitter[area - 1];
    Random& looks = game.looks;
    double delay = 10, motion = 0;
    for (int moves = looks.whole(1, 3); moves > 0; --moves) {
        const double outTime = jitter.oTime1.whole(looks), backTime = std::round(outTime / 1.5);
        // Just a drawn 1 sends the plane right, so moves to the left are more frequent.
        const bool isRight = looks.whole(-1, 1) == 1;
        const double x = (isRight ? jitter.moveXRight : jitter.moveXLeft).whole(looks);
        const double y = (isRight ? jitter.moveYUp : jitter.moveYDown).whole(looks);
        const double turn = (isRight ? jitter.rotateRight : jitter.rotateLeft).whole(looks);
        timers.newTransition(skeleton, {.time = outTime,
                                        .delay = delay,
                                        .x = rest.x + x,
                                        .y = rest.y + y,
                                        .rotation = turn,
                                        .transition = outQuad});
        // The way back ends with a slight opposite tilt: a turn of 4 degrees out becomes -2 at
        // rest.
        timers.newTransition(skeleton, {.time = backTime,
                                        .delay = delay + outTime,
                                        .x = rest.x,
                                        .y = rest.y,
                                        .rotation = -turn / 2,
                                        .transition = inOutQuad});
        // An outTime of 900 gives a backTime of 600. The next move starts 1800 ms after this one,
        // which leaves a pause of 300 ms at rest.
        delay += 2 * outTime;
        motion += outTime + backTime;
    }
    return motion;
}
