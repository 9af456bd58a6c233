/*
 * Puts an occupant into the grid and takes it out again at its present cell, and shakes its
 * picture. A shake runs on timers of its own and remembers where the picture was, so that it can
 * be broken off at any moment. Cancelling all timers goes through that same way back.
 */
#include "world/occupant.h"

#include "core/game.h"
#include "scene/rewindManager.h"
#include "scene/scene.h"

Occupant::Occupant(Scene& scene, GridCell start)
    : Place{.posX = start.x, .posY = start.y},
      startX(start.x),
      startY(start.y),
      scene(scene),
      timers(scene.game.tnt),
      lasting(scene.game.tnt),
      shake(scene.game.tnt) {}

Occupant::~Occupant() {
    if (graphic) graphic->removeSelf();
}

void Occupant::enterGrid() {
    inGrid = true;
    scene.grid->placeEntity({.gridX = posX, .gridY = posY, .object = *this});
}

// Call it before posX or posY change, since they tell the grid which cell to clear.
void Occupant::leaveGrid() {
    inGrid = false;
    scene.grid->removeEntity({.gridX = posX, .gridY = posY, .object = *this});
}

const GridInfo* Occupant::neighbour(int columns, int rows) const {
    return scene.grid->getGridInfo(cell().beside(columns).below(rows));
}

int Occupant::sortOrder() const { return scene.grid->twoDToOneD(cell()); }

void Occupant::keepForUndo() { scene.rewindManager->watch(*this); }

void Occupant::cancelAllTimers() {
    timers.cancelAll();
    lasting.cancelAll();
    cancelJitter();
}

double Occupant::jitter(int times, std::function<void()> onDone) {
    constexpr double pass = 200;
    constexpr double swing = 5; // units
    constexpr double turn = 3;  // degrees
    // A second shake would take the swung picture for its place at rest.
    if (isJitter || !graphic) return 1;
    isJitter = true;
    jitterX = graphic->x;
    jitterRotation = graphic->rotation;
    keepForUndo();
    const double tilt = shakesUpright() ? 0 : turn;
    for (int i = 0; i < times; ++i) {
        const auto lean = [&](double delay, double side) {
            shake.newTransition(graphic, {.time = 30,
                                          .delay = pass * i + delay,
                                          .x = jitterX + swing * side,
                                          .rotation = jitterRotation + tilt * side});
        };
        lean(60, -1);
        lean(120, 1);
        lean(200, 0);
    }
    // For one shake this comes at 225 ms, just before the last tween would end at 230, and
    // `cancelJitter` sets the exact place. `isJitter` is false by then, so `onDone` may start
    // another shake.
    shake.newTimer(jitterTime(times), [this, onDone = std::move(onDone)] {
        cancelJitter();
        if (onDone) onDone();
    });
    return 60 + pass * times;
}

// The timer that calls `onDone` goes too, so a shake broken off early ends without that call.
void Occupant::cancelJitter() {
    if (!isJitter) return;
    isJitter = false;
    shake.cancelAll();
    graphic->x = jitterX;
    graphic->rotation = jitterRotation;
}
