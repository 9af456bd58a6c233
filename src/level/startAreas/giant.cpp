/*
 * Moves the pieces of the giant in answer to two events. `PushGiant` raises dust and starts a
 * lurch, or the shove once two lurches are used up; `RestoreGiant` puts him at rest in either end
 * state. The movements are measured from places read at construction, so repeated pushes do not
 * add up to a drift.
 */
#include "startAreas/giant.h"

#include "core/game.h"
#include "scene/fxManager.h"
#include "scene/scene.h"
#include "tiles/pushGiant.h"

struct Giant::Puff {
    double delay;                   ///< ms
    sprites::Keys offsetX, offsetY; ///< from his body
};

namespace {

constexpr int lurchCount = 2;
constexpr double reactionTime = 100; // ms from a push until he moves
constexpr double lurchWay = 10;      // units
constexpr double limbDelay = 50;     // ms by which head and arms follow the body in a lurch

constexpr double glowScale = 1.2, risenGlowScale = 2;
constexpr double glowRise = 50; // units

constexpr Tint dust{149, 159, 164};

} // namespace

// `limbs` takes the images out of `pieces` and reads their places, so it has to be declared after
// it. The head must stay last, because `shove` looks for it there.
Giant::Giant(Scene& scene, Pieces all)
    : scene(scene),
      timers(scene.game.tnt),
      listeners(scene.game.bus),
      pieces(std::move(all)),
      limbs{{{pieces.body, 150, 1000, 0},
             {pieces.armBack, 200, 800, 75},
             {pieces.armFront, 200, 800, 75},
             {pieces.head, 150, 750, 150}}} {
    pieces.glow->yScale = glowScale;
    listeners.listen<PushGiant>([this](const PushGiant&) { takePush(); });
    listeners.listen<RestoreGiant>([this](const RestoreGiant& event) { show(event.isAside); });
}

void Giant::show(bool isAside) {
    // Ends transitions and waiting reactions, which would otherwise move him out of the state set
    // here.
    timers.cancelAll();
    pushCount = isAside ? lurchCount + 1 : 0;
    for (const Limb& limb : limbs) limb.image->x = limb.restX + (isAside ? limb.way : 0);
    pieces.glow->alpha = isAside ? 1 : 0;
    pieces.glow->xScale = isAside ? risenGlowScale : glowScale;
    pieces.glow->y = glowY - (isAside ? glowRise : 0);
}

void Giant::takePush() {
    static constexpr Puff ofEveryPush[] = {
        {20, {-210, -20}, {100, 0}},
        {100, {-160, -20}, {120, 0}},
        {170, {-170, -25}, {140, 0}},
    };
    static constexpr Puff ofTheShove[] = {
        {20, {-200, 0}, {120, 0}},    {225, {-175, -30}, {120, 0}}, {400, {-115, -20}, {100, 0}},
        {450, {-105, -30}, {120, 0}}, {550, {-80, -25}, {140, 0}},
    };
    if (pushCount > lurchCount) return;
    raiseDust(ofEveryPush);
    // The first two pushes find the counter at 0 and 1 and lurch. The third finds 2, leaves 3 and
    // shoves, and any further push returns above.
    if (pushCount++ < lurchCount) {
        timers.newTimer(reactionTime, [this] { lurch(lurchWay, 70, outQuad, [this] { lurch(0, 100, inOutQuad); }); });
        return;
    }
    raiseDust(ofTheShove);
    timers.newTimer(reactionTime, [this] { shove(); });
}

void Giant::raiseDust(std::span<const Puff> puffs) const {
    for (const Puff& puff : puffs) {
        scene.fxManager->spawnFX({.preset = "landLeft",
                                  .x = pieces.body->x,
                                  .y = pieces.body->y,
                                  .delay = puff.delay,
                                  .tint = dust,
                                  .offsetX = puff.offsetX,
                                  .offsetY = puff.offsetY,
                                  .alpha = sprites::Keys{0.8, 0.2}});
    }
}

/// Moves all of him to so many units from his place. `onEnd` is called when the head has arrived.
void Giant::lurch(double way, double time, Ease ease, std::function<void()> onEnd) {
    // `onEnd` hangs on the head alone, so that it comes once and not four times. In a push the
    // body is out after 70 ms and the head after 120; only then do they go back, the head arriving
    // 150 ms later.
    for (const Limb& limb : limbs) {
        timers.newTransition(limb.image, {.time = time,
                                          .delay = limb.image == pieces.body ? 0 : limbDelay,
                                          .x = limb.restX + way,
                                          .transition = ease,
                                          .onEnd = limb.image == pieces.head ? onEnd : nullptr});
    }
}

void Giant::shove() {
    for (const Limb& limb : limbs) {
        timers.newTransition(
            limb.image, {.time = limb.time, .delay = limb.delay, .x = limb.restX + limb.way, .transition = outQuad});
    }
    // The glow starts when the head has arrived, at 150 + 750 = 900 ms, while the body still
    // slides until 1000. It ends with the values that `show(true)` sets.
    const Limb& head = limbs.back();
    timers.newTransition(pieces.glow, {.time = 400,
                                       .delay = head.delay + head.time,
                                       .y = glowY - glowRise,
                                       .xScale = risenGlowScale,
                                       .alpha = 1,
                                       .transition = outQuad});
}
