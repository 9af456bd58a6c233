#include "world/grid.h"

#include "scene/scene.h"
#include "world/occupant.h"

#include <algorithm>

void GridInfo::merge(const GridInfo& other) {
    for (const auto flag :
         {&GridInfo::isClosedTop, &GridInfo::isClosedLeft, &GridInfo::isClosedRight, &GridInfo::isDiggable,
          &GridInfo::isStepTrigger, &GridInfo::isUnstable, &GridInfo::showInvalid, &GridInfo::isWater,
          &GridInfo::isSliding, &GridInfo::isDeadly, &GridInfo::isDeadly_burn, &GridInfo::isPushable,
          &GridInfo::isStaticPushable, &GridInfo::isEatable, &GridInfo::isPassableThrown, &GridInfo::isSlideOpen,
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

int Grid::orderAt(double x, double y) const {
    const auto cell = [](double place) { return int(std::floor(place / cellSize)); };
    return cell(y) * width + std::clamp(cell(x), 0, width - 1) + 1;
}

bool Grid::isInside(int gridX, int gridY) const {
    return gridX >= 1 && gridX <= width && gridY >= 1 && gridY <= height;
}

void Grid::placeEntity(const Placement& placement) {
    Occupant& object = placement.object;
    const std::vector<Occupant*>& occupants = getGrid(placement.gridX, placement.gridY);
    if (std::ranges::count(occupants, &object)) return;
    setEntity(placement);
    if (scene.isInUndo || occupants.size() <= 1) return;
    forEach(placement.gridX, placement.gridY, [&](Occupant& other) {
        if (&other != &object) object.announceTo(other);
    });
}

void Grid::setEntity(const Placement& placement) {
    if (!isInside(placement.gridX, placement.gridY)) return;
    Cell& cell = at(placement.gridX, placement.gridY);
    cell.occupants.push_back(&placement.object);
    cell.info.merge(placement.object.infoIn(placement.gridX, placement.gridY));
}

void Grid::removeEntity(const Placement& placement) {
    if (!isInside(placement.gridX, placement.gridY)) return;
    std::erase(at(placement.gridX, placement.gridY).occupants, &placement.object);
    updateGridInfo(placement.gridX, placement.gridY, placement.doNotCheck);
}

void Grid::updateGridInfo(int gridX, int gridY, bool doNotCheck) {
    if (!isInside(gridX, gridY)) return;
    Cell& cell = at(gridX, gridY);
    const bool wasClosed = cell.info.isClosedTop;
    cell.info = {};
    for (const Occupant* occupant : cell.occupants) cell.info.merge(occupant->infoIn(gridX, gridY));
    if (wasClosed && !cell.info.isClosedTop && !doNotCheck) tileOpenUpdate(gridX, gridY);
}

/// Tells the occupants below an opened cell, and those above it up to the first that closes its own cell.
void Grid::tileOpenUpdate(int gridX, int gridY) {
    if (scene.isInUndo) return;
    forEach(gridX, gridY + 1, [](Occupant& occupant) { occupant.tileOpenAbove(); });
    for (int y = gridY - 1; y >= 1; --y) {
        forEach(gridX, y, [=](Occupant& occupant) { occupant.tileOpenBelow(gridX, y); });
        if (at(gridX, y).info.isClosedTop) return;
    }
}

const GridInfo* Grid::getGridInfo(int gridX, int gridY) const {
    return isInside(gridX, gridY) ? &at(gridX, gridY).info : nullptr;
}

const std::vector<Occupant*>& Grid::getGrid(int gridX, int gridY) const {
    static const std::vector<Occupant*> none;
    return isInside(gridX, gridY) ? at(gridX, gridY).occupants : none;
}

template <class Content> Adjacent<Content> Grid::around(int gridX, int gridY, Content Cell::*content) const {
    if (!isInside(gridX, gridY)) return {};
    const auto of = [&](int x, int y) { return isInside(x, y) ? &(at(x, y).*content) : nullptr; };
    return {.center = of(gridX, gridY),
            .down = of(gridX, gridY + 1),
            .up = of(gridX, gridY - 1),
            .left = of(gridX - 1, gridY),
            .right = of(gridX + 1, gridY)};
}

Adjacent<GridInfo> Grid::getAdjacentGridInfos(int gridX, int gridY) const { return around(gridX, gridY, &Cell::info); }

Adjacent<std::vector<Occupant*>> Grid::getAdjacentGrids(int gridX, int gridY) const {
    return around(gridX, gridY, &Cell::occupants);
}

Grid::Round::Round(Grid& grid, int gridX, int gridY) : grid(grid), first(grid.calls.size()) {
    const Cell& cell = grid.at(gridX, gridY);
    grid.calls.insert(grid.calls.end(), cell.occupants.begin(), cell.occupants.end());
    last = grid.calls.size();
}

Occupant* Grid::present(Occupant* occupant, int gridX, int gridY) const {
    return std::ranges::count(at(gridX, gridY).occupants, occupant) ? occupant : nullptr;
}
