// Tiles that sound by themselves are heard from nearby only, and not all at once.
#pragma once

#include "scene/camera.h"
#include "world/occupant.h"

#include <algorithm>
#include <cmath>
#include <vector>

/// Drops those that are too far from the cell that the camera looks at, and puts the nearest first.
template <class Tile> void keepAudible(std::vector<Tile*>& tiles, const Camera& camera) {
    constexpr double radius = 500; // units
    const auto [gridX, gridY] = camera.getTargetGrid();
    const Point listener{cellCentre(gridX), cellCentre(gridY)};
    const auto across = [&](const Tile* tile) { return std::abs(tile->graphic->x - listener.x); };
    const auto down = [&](const Tile* tile) { return std::abs(tile->graphic->y - listener.y); };
    std::erase_if(tiles, [&](const Tile* tile) { return std::hypot(across(tile), down(tile)) > radius; });
    std::ranges::sort(tiles, {}, [&](const Tile* tile) { return across(tile) * 1.1 + down(tile); });
}
