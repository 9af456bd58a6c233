// The play grid: who stands in each cell, and what that makes of it. Cells count from 1 at the top left. It
// tells occupants of each other: who was there hears who comes, and who rests above a cell hears that it has
// opened.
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

class Grid {
public:
    Grid(Scene& scene, int width, int height);

    const int width;
    const int height;
    bool isInside(int gridX, int gridY) const;
    /// The depth order of what is drawn at a place, in units of the play field.
    int orderAt(double x, double y) const;

    /// Who is there already stays as he is.
    void placeEntity(const Placement& placement);
    void removeEntity(const Placement& placement);
    /// For an occupant that has changed its own properties.
    void updateGridInfo(int gridX, int gridY, bool doNotCheck = false);

    /// Null outside the grid.
    const GridInfo* getGridInfo(int gridX, int gridY) const;
    /// Empty outside the grid.
    const std::vector<Occupant*>& getGrid(int gridX, int gridY) const;

    /// Calls everyone who stands in the cell now, in the order they came. Who has left by his turn is left
    /// out.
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
    /// Those to call, kept apart from the cell, which a call may change. Rounds nest like calls.
    struct Round {
        Round(Grid& grid, int gridX, int gridY);
        ~Round() { grid.calls.resize(first); }
        Grid& grid;
        std::size_t first, last;
    };
    Cell& at(int gridX, int gridY) { return cells[std::size_t((gridY - 1) * width + gridX - 1)]; }
    const Cell& at(int gridX, int gridY) const { return cells[std::size_t((gridY - 1) * width + gridX - 1)]; }
    Occupant* present(Occupant* occupant, int gridX, int gridY) const;
    void tileOpenUpdate(int gridX, int gridY);

    Scene& scene;
    std::vector<Cell> cells;
    std::vector<Occupant*> calls;
};
