/*
 * Moves a mover's picture and keeps its cell in step with it. Timed moves only shift the picture,
 * while falling, bouncing and sliding advance it frame by frame and change the cell when the
 * picture crosses a border. Each of these updates calls keepForUndo first, then tests the cells
 * ahead, and hands over to settle when the way is barred. Entering a cell runs the hooks of
 * others, which may end the motion or take the mover out of the grid, so flags are read again
 * afterwards.
 */
#include "world/mover.h"

#include "core/game.h"
#include "scene/scene.h"
#include "scene/worldManager.h"

#include <cmath>

namespace {

constexpr double maxFallSpeed = 30; // units a frame
constexpr double minBounceSpeed = 5;
constexpr double frozenShift = 10; // units
/// A long frame is taken in strides of at most this many units, so that no cell is skipped.
constexpr double longestStride = 30;

// An order of 0 on either side never wins: 3 beats 2 but not 0, and 2 against 2 passes only if
// equals are let in.
bool isStronger(int order, int other, bool letsEqualIn) {
    return order && other && (order > other || (order == other && letsEqualIn));
}

/// The farthest cell on the way from one to another, both in a row, that can be entered.
template <class CanEnter> int reach(int from, int to, int direction, CanEnter canEnter) {
    while ((to - from) * direction > 0 && canEnter(from + direction)) from += direction;
    return from;
}

} // namespace

Mover::Mover(Scene& scene, GridCell start)
    : Occupant(scene, start), lastPosX(posX), lastPosY(posY), moving(scene.game.tnt), settling(scene.game.tnt) {}

Point Mover::posToPixel(GridCell cell) const {
    return {cellCentre(cell.x) + offsetX + defOffsetX, cellCentre(cell.y) + offsetY + defOffsetY};
}

Point Mover::getAdjustedPosition() const {
    return {graphic->x - offsetX - defOffsetX, graphic->y - offsetY - defOffsetY};
}

GridCell Mover::pixelToPos(double furtherX, double furtherY) const {
    const Point point = getAdjustedPosition();
    // Without offsets, column 1 reaches from 2.5 to 92.5 and row 1 from 0 to 90. Rounding down
    // also holds left of the grid or above it, where a plain cast would round towards zero.
    return {int(std::floor((point.x + furtherX + 42.5) / cellSize + 0.5)),
            int(std::floor((point.y + furtherY + 45) / cellSize + 0.5))};
}

/// Without a delay it sets out in this very frame: a press is felt.
void Mover::move(const MoveParams& params) {
    moving.cancelAll();
    // The target is tested when the mover sets out, not when the move is asked for, as the cell
    // may change during the delay. Params are copied because the timer outlasts this call.
    const auto setOut = [this, params] {
        const GridInfo* target = scene.grid->getGridInfo({params.gridX, params.gridY});
        const bool isElsewhere = params.gridX != posX || params.gridY != posY;
        const bool isRefused = target && isElsewhere &&
                               (params.gridX == posX ? target->isClosedTop : target->isClosedTo(params.gridX - posX));
        if (isRefused) {
            // A refused move still reports back, but through a timer, so cancelling the movement
            // drops the callback too.
            moving.newTimer(0, params.callback);
            return;
        }
        keepForUndo();
        const Point place = posToPixel({params.gridX, params.gridY});
        moving.newTransition(graphic, {.time = params.speed,
                                       .x = isFrozen ? place.x - frozenShift : place.x,
                                       .y = place.y,
                                       .transition = params.transition,
                                       .onComplete = params.callback});
    };
    if (params.delay > 0) moving.newTimer(params.delay, setOut);
    else setOut();
}

void Mover::roll(const MoveParams& params) {
    moving.cancelAll();
    moving.newTimer(params.delay, [this, params] {
        keepForUndo();
        const Point place = posToPixel({params.gridX, params.gridY});
        // The picture ends upright on the next whole turn in its direction: from 90 degrees it
        // goes to 360 on the way right and to 0 on the way left. From an upright start it makes
        // one full turn.
        const double turns = graphic->rotation / 360;
        moving.newTransition(graphic,
                             {.time = params.speed,
                              .x = place.x,
                              .y = place.y,
                              .rotation = 360 * (place.x < graphic->x ? std::ceil(turns) - 1 : std::floor(turns) + 1),
                              .transition = params.transition,
                              .onComplete = params.callback});
    });
}

void Mover::sinkTo(double depth, double time) {
    keepForUndo();
    // Neither a new move nor cancelMovements stops this, since it does not run in their timers.
    lasting.newTransition(graphic, {.time = time, .y = posToPixel(cell()).y + depth});
}

void Mover::changeCell(GridCell cell) {
    leaveGrid();
    posX = cell.x;
    posY = cell.y;
    enterGrid();
}

void Mover::changeGridPosition(GridCell cell) {
    leaveGrid();
    inGrid = true;
    scene.grid->placeEntity({.gridX = cell.x, .gridY = cell.y, .object = *this});
    // The hooks ran while posX and posY still named the old cell, unlike in changeCell, so the new
    // cell is named here to take the entry out again.
    if (!inGrid) scene.grid->removeEntity({.gridX = cell.x, .gridY = cell.y, .object = *this}); // somebody took it
    posX = cell.x;
    posY = cell.y;
}

// Clearing the flag first ends the stride loop of the caller; onStop waits until the picture is at
// rest. The speed divides the longer of the two distances, so it must not be 0.
void Mover::settle(bool& isUnderWay, double speed, const std::function<void()>& onStop) {
    isUnderWay = false;
    Point rest = posToPixel(cell());
    rest.y += depthInFloor();
    const double way = std::max(std::abs(rest.x - graphic->x), std::abs(rest.y - graphic->y));
    settling.newTransition(graphic, {.time = way / speed, .x = rest.x, .y = rest.y, .onComplete = onStop});
}

void Mover::fallUpdate(double dt, const std::function<void()>& onStop) {
    keepForUndo();
    fallSpeed = std::min(fallSpeed + fallAccel, maxFallSpeed);
    // At a speed of 30 and a dt of 2.5 the 75 units are taken as 30, 30 and 15. A landing or a
    // hook that clears isFalling drops the remaining strides.
    for (double way = fallSpeed * dt; way > 0 && isFalling; way -= longestStride) {
        fallBy(std::min(way, longestStride), onStop);
    }
}

void Mover::fallBy(double step, const std::function<void()>& onStop) {
    const auto isOpen = [this](int gridY) {
        const GridInfo* cell = scene.grid->getGridInfo({posX, gridY});
        return cell && !cell->isClosedTop && !hasArrived();
    };
    const int target = reach(posY, pixelToPos(0, step).y, 1, isOpen);
    // It lands only when the step would carry it past its resting height. With a closed cell below
    // and a rest at 135, a step of 10 from 120 still moves it, and the next one from 130 settles
    // it.
    if (target == posY && !isOpen(posY + 1) && graphic->y + step > posToPixel(cell()).y) {
        return settle(isFalling, step, onStop);
    }
    graphic->y += step;
    if (target == posY) return;
    lastPosX = posX;
    lastPosY = posY;
    changeCell({posX, target});
    countWay();
}

// Returns false, with nothing moved, when the mover has to stop. Two tests are needed: isOpen
// decides whether it may pass the middle of its cell, canEnter whether it may cross the border.
template <class CanEnter, class IsOpen> bool Mover::advance(double step, CanEnter canEnter, IsOpen isOpen) {
    const int direction = step > 0 ? 1 : -1;
    const int wanted = pixelToPos(step).x;
    const int target = reach(posX, wanted, direction, canEnter);
    if (target == posX) {
        const bool isPastCentre = (graphic->x + step - posToPixel(cell()).x) * direction > 0;
        const bool isPastCell = (wanted - posX) * direction > 0;
        if (isPastCell || (isPastCentre && !isOpen(posX + direction))) return false;
    }
    graphic->x += step;
    if (target != posX) changeCell({target, posY});
    return true;
}

void Mover::bounceUpdate(int direction, const std::function<void()>& onStop) {
    keepForUndo();
    bounceSpeed = std::max(bounceSpeed - bounceDecel, minBounceSpeed);
    // Beside the grid nothing stops it. It swings out of the last column and back.
    const auto isOpen = [=, this](int gridX) {
        if (hasArrived()) return false;
        const GridInfo* cell = scene.grid->getGridInfo({gridX, posY});
        return !cell || !cell->isClosedTo(direction) ||
               isStronger(infoIn({posX, posY}).bounceOrder, cell->bounceOrder, cell->isPassableThrown);
    };
    // A column outside the grid is open but cannot be entered, so the picture may pass the middle
    // of the last cell while the mover stays in it. At the border advance fails and settle brings
    // it back.
    const auto canEnter = [&](int gridX) { return scene.grid->isInside({gridX, posY}) && isOpen(gridX); };
    if (!advance(bounceSpeed * direction, canEnter, isOpen)) settle(isBouncing, minBounceSpeed, onStop);
}

void Mover::slideUpdate(int direction, double dt, const std::function<void()>& onStop, double minSpeed) {
    keepForUndo();
    slideSpeed = std::max(slideSpeed - slideDecel, minSpeed);
    for (double way = slideSpeed * dt; way > 0 && isSliding; way -= longestStride) {
        if (!slideBy(std::min(way, longestStride) * direction)) return settle(isSliding, minSpeed, onStop);
    }
}

bool Mover::slideBy(double step) {
    const int direction = step > 0 ? 1 : -1;
    const int order = infoIn(cell()).slideOrder;
    const GridInfo* floor = neighbour(0, 1);
    // Off the ice, or once it has arrived, both tests below refuse every cell, so it glides on to
    // the middle of its cell and stops there.
    const bool isOnIce = floor && floor->isSliding && !hasArrived();
    const auto isOpen = [=, this](int gridX) {
        const GridInfo* cell = scene.grid->getGridInfo({gridX, posY});
        return isOnIce && cell &&
               (!cell->isClosedTo(direction) || isStronger(order, cell->slideOrder, cell->isSlideOpen));
    };
    // Someone stronger in an open cell stops it as well, though only at his door.
    const auto canEnter = [=, this](int gridX) {
        const GridInfo* cell = scene.grid->getGridInfo({gridX, posY});
        if (!isOnIce || !cell) return false;
        if (!cell->slideOrder) return !cell->isClosedTo(direction);
        // With order 2 it passes its own middle towards an open cell of order 3, but is turned
        // back at the border unless that cell is isSlideOpen.
        return order && (order > cell->slideOrder || cell->isSlideOpen);
    };
    const int before = posX;
    if (!advance(step, canEnter, isOpen)) return false;
    // The hooks of the new cell may have taken it out of the grid; then it neither counts the way
    // nor steps on the floor.
    if (posX == before || !inGrid) return true;
    countWay();
    const GridInfo* newFloor = neighbour(0, 1);
    if (newFloor && newFloor->isStepTrigger) scene.worldManager->stepOn(cell().below(), *this);
    return true;
}

void Mover::cancelMovements() {
    moving.cancelAll();
    settling.cancelAll();
    // The timer that ends a ride runs in settling and has just been cancelled, so riding must be
    // reset here.
    riding = Riding::no;
}

void Mover::cancelAllTimers() {
    Occupant::cancelAllTimers();
    cancelMovements();
}
