// The measures of a treasure map on this screen, in units.
#pragma once

#include "base/geometry.h"
#include "core/stageMap.h"

struct MapLayout {
    MapLayout(double screenWidth, int rows)
        : cellSize(screenWidth > 740 ? 105 : 100),
          contentScale(cellSize / 100),
          sideSpacing(std::max(20.0, (screenWidth - 6 * cellSize) / 2)),
          finalHeight((rows + 2) / cellsPerBorder * cellsPerBorder + cellsPerBorder) {}

    static constexpr int columns = 5, cellsPerBorder = 4;

    const double cellSize;
    const double contentScale; ///< of all that is drawn on the paper, but for the levels' buttons
    const double sideSpacing;  ///< between the screen's sides and the ends of a roll
    const int finalHeight;     ///< of the paper, in cells

    // Places count from the middle of the paper's width, at the top edge of row 1.
    double paperTop() const { return -3 * cellSize; }
    double paperHeight() const { return finalHeight * cellSize; }
    /// Whole columns and rows give the centre of a cell.
    Point gridToPixel(double column, double row) const { return {(column - 3) * cellSize, (row - 0.5) * cellSize}; }
    Point centreOf(MapCell cell) const { return gridToPixel(cell.gridX, cell.gridY); }
};
