// The shortest way from cell to cell through solid ground.
#pragma once

#include "world/grid.h"

/// From the target back to the start, both included; empty if there is none. The start may lie in an open
/// cell.
std::vector<GridCell> pathFind(const Grid& grid, GridCell start, GridCell target);
