// The tiles that the map editor shows for the treasure maps in data/stageMaps.
#pragma once

#include "render/pixels.h"

class Files;

constexpr std::string_view stagePalettePath = "data/stageMaps/tiles.png";

/// Ways and rooms in the order of `sprites::pathNames`, the two badges, the decorations, and the same mirrored.
Pixels paintStagePalette(const Files& resources);
