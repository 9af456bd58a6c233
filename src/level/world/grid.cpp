/*
 * Holds for every cell the list of its occupants and one GridInfo merged from what they report.
 * Adding an occupant merges its info into the cell, but taking one away means building the info
 * anew, since a merged flag doesn't tell who set it. When a closed cell opens, occupants below and
 * above it are told, and they may fall or move in answer. Cells count from 1; outside there is no
 * info and an empty list. During undo the lists and infos change as usual, but nobody is told.
 */
#include "world/grid.h"

#include "scene/scene.h"
#include "world/occupant.h"

#include <algorithm>

// A flag is set if any occupant sets it, and of orders and colour channels the highest wins, so
// the sequence of occupants doesn't matter. Tints of red 40, green 90 and red 70, green 20 give
// red 70, green 90. A new field of GridInfo has to be listed here to be merged.
void GridInfo::merge(const GridInfo& other) {
    for (const auto flag : {&GridInfo::isClosedTop,    &GridInfo::isClosedLeft,     &GridInfo::isClosedRight,
                            &GridInfo::isDiggable,     &GridInfo::isStepTrigger,    &GridInfo::isUnstable,
                            &GridInfo::showInvalid,    &GridInfo::isWater,          &GridInfo::isSliding,
                            &GridInfo::isDeadly,       &GridInfo::isDeadly_burn,    &GridInfo::isTrapped,
                            &GridInfo::isRisky,        &GridInfo::isPushable,       &GridInfo::isStaticPushable,
                            &GridInfo::isEatable,      &GridInfo::isPassableThrown, &GridInfo::isSlideOpen,
                            &GridInfo::isBumpableLeft, &GridInfo::isBumpableRight}) {
        this->*flag |= other.*flag;
    }
    for (const auto order : {&GridInfo::moveOrder, &GridInfo::slideOrder, &GridInfo::bounceOrder}) {
        this->*order = std::max(this->*order, other.*order);
    }
    for (const auto tint : {&GridInfo::fxTint, &GridInfo::surfaceTint}) {
        for (const auto channel : {&Tint::red, &Tint::green, &Tint::blue}) {
            int& value = this->*tint.*channel;
            value = std::max(value, other.*tint.*channel);
        }
    }
}

Grid::Grid(Scene& scene, int width, int height)
    : width(width), height(height), scene(scene), cells(std::size_t(width * height)) {}

// Orders run from left to right and then down: with a width of 10, the fifth column of the third
// row gives 2 * 10 + 4 + 1 = 25. The column is clamped, so that something beyond the side doesn't
// get an order of another row. The floor keeps places just above the top out of the first row.
int Grid::orderAt(double x, double y) const {
    const auto cell = [](double place) { return int(std::floor(place / cellSize)); };
    return cell(y) * width + std::clamp(cell(x), 0, width - 1) + 1;
}

bool Grid::isInside(GridCell cell) const { return cell.x >= 1 && cell.x <= width && cell.y >= 1 && cell.y <= height; }

void Grid::placeEntity(const Placement& placement) {
    Occupant& object = placement.object;
    const std::vector<Occupant*>& occupants = getGrid(placement.cell());
    // Placing an object twice in a cell neither lists it twice nor announces it again.
    if (std::ranges::count(occupants, &object)) return;
    setEntity(placement);
    // `occupants` refers to the live list, so it counts the new object by now. Outside the grid it
    // is the empty list, and the call ends here too.
    if (scene.isInUndo || occupants.size() <= 1) return;
    forEach(placement.cell(), [&](Occupant& other) {
        if (&other != &object) object.announceTo(other);
    });
}

void Grid::setEntity(const Placement& placement) {
    if (!isInside(placement.cell())) return;
    auto& [occupants, info] = at(placement.cell());
    occupants.push_back(&placement.object);
    info.merge(placement.object.infoIn(placement.cell()));
}

void Grid::removeEntity(const Placement& placement) {
    if (!isInside(placement.cell())) return;
    std::erase(at(placement.cell()).occupants, &placement.object);
    // The object must be off the list by now, or its info would be merged in again. With
    // doNotCheck the neighbours don't hear of an opening.
    updateGridInfo(placement.cell(), placement.doNotCheck);
}

void Grid::updateGridInfo(GridCell cell, bool doNotCheck) {
    if (!isInside(cell)) return;
    auto& [occupants, info] = at(cell);
    // Read before the info is cleared: only the change from closed to open is passed on, not every
    // update of an open cell.
    const bool wasClosed = info.isClosedTop;
    info = {};
    for (const Occupant* occupant : occupants) info.merge(occupant->infoIn(cell));
    if (wasClosed && !info.isClosedTop && !doNotCheck) tileOpenUpdate(cell);
}

/// Tells the occupants below an opened cell, and those above it up to the first that closes its own cell.
void Grid::tileOpenUpdate(GridCell cell) {
    if (scene.isInUndo) return;
    forEach(cell.below(), [](Occupant& occupant) { occupant.tileOpenAbove(); });
    for (GridCell above = cell.above(); above.y >= 1; above = above.above()) {
        forEach(above, [=](Occupant& occupant) { occupant.tileOpenBelow(above); });
        // Asked after the call, so the occupants of the closing cell still hear of it. What counts
        // is the cell as their answer has left it.
        if (at(above).info.isClosedTop) return;
    }
}

const GridInfo* Grid::getGridInfo(GridCell cell) const { return isInside(cell) ? &at(cell).info : nullptr; }

const std::vector<Occupant*>& Grid::getGrid(GridCell cell) const {
    // Gives callers an empty list to refer to for cells outside the grid.
    static const std::vector<Occupant*> none;
    return isInside(cell) ? at(cell).occupants : none;
}

// The pointers lead to the live contents of the cells, not to copies. A neighbour beyond the edge
// is null; if the cell itself is outside, no neighbour is looked up.
template <class Content> Adjacent<Content> Grid::around(GridCell cell, Content Cell::* content) const {
    if (!isInside(cell)) return {};
    const auto of = [&](GridCell one) { return isInside(one) ? &(at(one).*content) : nullptr; };
    return {.center = of(cell),
            .down = of(cell.below()),
            .up = of(cell.above()),
            .left = of(cell.beside(-1)),
            .right = of(cell.beside(1))};
}

Adjacent<GridInfo> Grid::getAdjacentGridInfos(GridCell cell) const { return around(cell, &Cell::info); }

Adjacent<std::vector<Occupant*>> Grid::getAdjacentGrids(GridCell cell) const { return around(cell, &Cell::occupants); }

// Copies the occupants to the end of a shared list, because a call to one of them may change the
// cell's own list. A round begun within another adds its part behind. Indices mark the part, as
// they stay valid when the list grows and moves.
Grid::Round::Round(Grid& grid, GridCell cell) : grid(grid), first(grid.calls.size()) {
    const std::vector<Occupant*>& occupants = grid.at(cell).occupants;
    grid.calls.insert(grid.calls.end(), occupants.begin(), occupants.end());
    last = grid.calls.size();
}

// Tells whether an occupant copied for a round is still in the cell. It only compares the pointer
// and doesn't look into the object.
Occupant* Grid::present(Occupant* occupant, GridCell cell) const {
    return std::ranges::count(at(cell).occupants, occupant) ? occupant : nullptr;
}
