// The shortest way from cell to cell through solid ground.
#pragma once

#include "world/grid.h"

struct PathCell {
    int x, y;
    bool operator==(const PathCell&) const = default;
};

/// From the target back to the start, both included; empty if there is none. The start may lie in an open
/// cell.
std::vector<PathCell> pathFind(const Grid& grid, PathCell start, PathCell target);
