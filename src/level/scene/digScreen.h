// Where things are in the stretch of a dig level below a checkpoint.
#pragma once

#include "core/levelData.h"
#include "world/grid.h"

#include <algorithm>

/// The level's y at the top of the screen: a row above the checkpoint, and so much more that the buttons up there don't
/// cover the digger's helmet.
constexpr double topOfDigScreen(const CameraObject& checkpoint) { return cellSize * (checkpoint.posY - 2) - 24; }

/// The row in which the flags of a checkpoint stand, near the end of its stretch.
inline int flagRow(const LevelData& level, int checkpointRow) {
    constexpr int farthest = 8; // rows below the checkpoint
    const auto next = std::ranges::upper_bound(level.camera, checkpointRow, {}, &CameraObject::posY);
    const int end = next == level.camera.end() ? level.height : next->posY;
    return std::min(checkpointRow + farthest, end - 1);
}
