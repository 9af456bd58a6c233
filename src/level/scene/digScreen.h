// What the screen of a dig level shows while the camera rests below a checkpoint.
#pragma once

#include "core/levelData.h"
#include "world/grid.h"

/// The level's y at the top of the screen: a row above the checkpoint, and so much more that the buttons up there don't
/// cover the digger's helmet.
constexpr double topOfDigScreen(const CameraObject& checkpoint) { return cellSize * (checkpoint.posY - 2) - 24; }
