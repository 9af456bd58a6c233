// The play grid: the occupants of each cell and their merged cell info. Cells count from 1 at the top left. The grid
// calls the hooks of a cell's occupants when another enters it, or when the cell above or below opens.
#pragma once

#include "world/gridInfo.h"

#include <functional>
#include <vector>

class Occupant;
class Scene;

constexpr double cellSize = 90;
constexpr double cellCentre(int cell) { return cellSize * (cell - 1) + cellSize / 2; }

struct GridCell {
    int x = 0, y = 0;
    constexpr GridCell above(int rows = 1) const { return {x, y - rows}; }
    constexpr GridCell below(int rows = 1) const { return {x, y + rows}; }
    constexpr GridCell beside(int columns) const { return {x + columns, y}; } ///< to the right, if positive
    bool operator==(const GridCell&) const = default;
};

struct Placement {
    int gridX;
    int gridY;
    Occupant& object;
    bool doNotCheck = false; ///< leaving opens the cell without telling its neighbours
    GridCell cell() const { return {gridX, gridY}; }
};

/// A cell's index runs row by row, from 1 at the top left of a grid of this width.
constexpr int freeSize_twoDToOneD(GridCell cell, int width) { return (cell.y - 1) * width + cell.x; }
constexpr GridCell freeSize_oneDToTwoD(int index, int width) {
    return {(index - 1) % width + 1, (index - 1) / width + 1};
}

/// Something of a cell and of its four neighbours. Each is null outside the grid.
template <class Content> struct Adjacent {
    const Content *center = nullptr, *down = nullptr, *up = nullptr, *left = nullptr, *right = nullptr;
};

class Grid {
public:
    Grid(Scene& scene, int width, int height);

    const int width;
    const int height;
    bool isInside(GridCell cell) const;
    int twoDToOneD(GridCell cell) const { return freeSize_twoDToOneD(cell, width); }
    GridCell oneDToTwoD(int index) const { return freeSize_oneDToTwoD(index, width); }
    /// The depth order of what is drawn at a place, in units of the play field.
    int orderAt(double x, double y) const;

    /// Adds the occupant to a cell. Nothing changes if it is there already.
    void placeEntity(const Placement& placement);
    /// Adds the occupant even if it is there already, and calls no hooks.
    void setEntity(const Placement& placement);
    void removeEntity(const Placement& placement);
    /// For an occupant that has changed its own properties.
    void updateGridInfo(GridCell cell, bool doNotCheck = false);

    /// Null outside the grid.
    const GridInfo* getGridInfo(GridCell cell) const;
    /// Empty outside the grid.
    const std::vector<Occupant*>& getGrid(GridCell cell) const;
    /// Around a cell outside the grid there is nothing.
    Adjacent<GridInfo> getAdjacentGridInfos(GridCell cell) const;
    Adjacent<std::vector<Occupant*>> getAdjacentGrids(GridCell cell) const;

    /// Calls every occupant of the cell, in the order in which they came. One that has left by its turn is skipped.
    template <class Call> void forEach(GridCell cell, Call&& call) {
        if (!isInside(cell) || at(cell).occupants.empty()) return;
        const Round round(*this, cell);
        for (std::size_t i = round.first; i < round.last; ++i) {
            if (Occupant* occupant = present(calls[i], cell)) call(*occupant);
        }
    }

private:
    struct Cell {
        std::vector<Occupant*> occupants;
        GridInfo info;
    };
    /// A copy of a cell's occupants, since a hook may change the cell. Rounds nest like calls.
    struct Round {
        Round(Grid& grid, GridCell cell);
        ~Round() { grid.calls.resize(first); }
        Grid& grid;
        std::size_t first, last;
    };
    Cell& at(GridCell cell) { return cells[std::size_t(twoDToOneD(cell) - 1)]; }
    const Cell& at(GridCell cell) const { return cells[std::size_t(twoDToOneD(cell) - 1)]; }
    template <class Content> Adjacent<Content> around(GridCell cell, Content Cell::* content) const;
    Occupant* present(Occupant* occupant, GridCell cell) const;
    void tileOpenUpdate(GridCell cell);

    Scene& scene;
    std::vector<Cell> cells;
    std::vector<Occupant*> calls;
};
