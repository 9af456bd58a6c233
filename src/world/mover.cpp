/*
 * Moves a graphic between grid cells in two ways. move() glides it to a cell and leaves the grid
 * as it is, while fallUpdate() lowers it step by step and changes its cell row by row until a
 * closed top stops it. posToPixel() and getAdjustedPosition() add and remove the same offsets, so
 * they must change together.
 */
#include "world/mover.h"

#include "core/game.h"
#include "play/scene.h"

#include <cmath>

namespace {

constexpr double maxFallSpeed = 30; // units a frame

// A cell without info counts as closed, so a fall ends above it. move() takes such a cell as open.
bool isClosedTop(const GridInfo* info) { return !info || info->isClosedTop; }

} // namespace

Mover::Mover(Scene& scene, int posX, int posY)
    : Occupant(scene, posX, posY), lastPosX(posX), lastPosY(posY), moving(scene.game.tnt), settling(scene.game.tnt) {}

Point Mover::posToPixel(int gridX, int gridY) const {
    return {cellCentre(gridX) + offsetX + defOffsetX, cellCentre(gridY) + offsetY + defOffsetY};
}

Point Mover::getAdjustedPosition() const {
    return {graphic->x - offsetX - defOffsetX, graphic->y - offsetY - defOffsetY};
}

// Rounds to the nearest cell. floor() keeps this right below zero: -0.7 cells gives -1, where a
// plain cast of -0.2 would give 0.
Mover::Cell Mover::pixelToPos(double furtherX, double furtherY) const {
    const Point point = getAdjustedPosition();
    return {int(std::floor((point.x + furtherX + 42.5) / cellSize + 0.5)),
            int(std::floor((point.y + furtherY + 45) / cellSize + 0.5))};
}

void Mover::move(const MoveParams& params) {
    moving.cancelAll();
    moving.newTimer(params.delay, [this, params] {
        // Looked up when the delay is over, so the target counts as it is then and not as it was
        // at the call.
        const GridInfo* target = scene.grid->getGridInfo(params.gridX, params.gridY);
        const bool isClosed = target && (params.gridX < posX   ? target->isClosedRight
                                         : params.gridX > posX ? target->isClosedLeft
                                                               : target->isClosedTop);
        if (isClosed) {
            // A blocked move reports its end too, so a caller that waits for the callback can go
            // on.
            if (params.callback) params.callback();
            return;
        }
        const Point place = posToPixel(params.gridX, params.gridY);
        moving.newTransition(graphic, {.time = params.speed,
                                       .x = place.x,
                                       .y = place.y,
                                       .transition = outQuad,
                                       .onComplete = params.callback});
    });
}

void Mover::changeCell(int gridX, int gridY) {
    leaveGrid();
    posX = gridX;
    posY = gridY;
    enterGrid();
}

void Mover::changeGridPosition(int gridX, int gridY) {
    leaveGrid();
    inGrid = true;
    scene.grid->placeEntity({.gridX = gridX, .gridY = gridY, .object = *this});
    posX = gridX;
    posY = gridY;
}

void Mover::fallUpdate(double dt, const std::function<void()>& onStop) {
    fallSpeed = std::min(fallSpeed + fallAccel, maxFallSpeed);
    const double step = fallSpeed * dt;
    const Cell target = pixelToPos(0, step);
    const Point rest = posToPixel(posX, posY);
    if (target.y != posY && !isClosedTop(neighbour(0, 1))) {
        graphic->y += step;
        lastPosX = posX;
        lastPosY = posY;
        return changeCell(posX, posY + 1);
    }
    // Above a closed cell it falls only as far as its resting place. With rest at 100, a graphic
    // at 95 and a step of 4 goes to 99; a next step of 5 would pass 100, so the transition below
    // takes it there instead.
    if (target.y == posY && (!isClosedTop(neighbour(0, 1)) || graphic->y + step <= rest.y)) {
        graphic->y += step;
        return;
    }
    isFalling = false;
    settling.newTransition(graphic, {.time = std::abs(rest.y - graphic->y) / step,
                                     .x = rest.x,
                                     .y = rest.y,
                                     .onComplete = onStop});
}

void Mover::cancelMovements() {
    moving.cancelAll();
    settling.cancelAll();
}

void Mover::cancelAllTimers() {
    Occupant::cancelAllTimers();
    cancelMovements();
}
