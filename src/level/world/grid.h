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

struct Placement {
    int gridX;
    int gridY;
    Occupant& object;
    bool doNotCheck = false; ///< leaving opens the cell without telling its neighbours
};

struct GridCell {
    int x = 0, y = 0;
    bool operator==(const GridCell&) const = default;
};

/// A cell's index runs row by row, from 1 at the top left of a grid of this width.
constexpr int freeSize_twoDToOneD(int gridX, int gridY, int width) { return (gridY - 1) * width + gridX; }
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
    bool isInside(int gridX, int gridY) const;
    int twoDToOneD(int gridX, int gridY) const { return freeSize_twoDToOneD(gridX, gridY, width); }
    GridCell oneDToTwoD(int index) const { return freeSize_oneDToTwoD(index, width); }
    /// The depth order of what is drawn at a place, in units of the play field.
    int orderAt(double x, double y) const;

    /// Adds the occupant to a cell. Nothing changes if it is there already.
    void placeEntity(const Placement& placement);
    /// Adds the occupant even if it is there already, and calls no hooks.
    void setEntity(const Placement& placement);
    void removeEntity(const Placement& placement);
    /// For an occupant that has changed its own properties.
    void updateGridInfo(int gridX, int gridY, bool doNotCheck = false);

    /// Null outside the grid.
    const GridInfo* getGridInfo(int gridX, int gridY) const;
    /// Empty outside the grid.
    const std::vector<Occupant*>& getGrid(int gridX, int gridY) const;
    /// Around a cell outside the grid there is nothing.
    Adjacent<GridInfo> getAdjacentGridInfos(int gridX, int gridY) const;
    Adjacent<std::vector<Occupant*>> getAdjacentGrids(int gridX, int gridY) const;

    /// Calls every occupant of the cell, in the order in which they came. One that has left by its turn is skipped.
    template <class Call> void forEach(int gridX, int gridY, Call&& call) {
        if (!isInside(gridX, gridY) || at(gridX, gridY).occupants.empty()) return;
        const Round round(*this, gridX, gridY);
        for (std::size_t i = round.first; i < round.last; ++i) {
            if (Occupant* occupant = present(calls[i], gridX, gridY)) call(*occupant);
        }
    }

private:
    struct Cell {
        std::vector<Occupant*> occupants;
        GridInfo info;
    };
    /// A copy of a cell's occupants, since a hook may change the cell. Rounds nest like calls.
    struct Round {
        Round(Grid& grid, int gridX, int gridY);
        ~Round() { grid.calls.resize(first); }
        Grid& grid;
        std::size_t first, last;
    };
    Cell& at(int gridX, int gridY) { return cells[std::size_t(twoDToOneD(gridX, gridY) - 1)]; }
    const Cell& at(int gridX, int gridY) const { return cells[std::size_t(twoDToOneD(gridX, gridY) - 1)]; }
    template <class Content> Adjacent<Content> around(int gridX, int gridY, Content Cell::*content) const;
    Occupant* present(Occupant* occupant, int gridX, int gridY) const;
    void tileOpenUpdate(int gridX, int gridY);

    Scene& scene;
    std::vector<Cell> cells;
    std::vector<Occupant*> calls;
};
