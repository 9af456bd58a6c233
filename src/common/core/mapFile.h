// Levels as the map editor (Tiled) opens and saves them. What a level's maker notes about it travels in the properties
// of the map.
#pragma once

#include "base/json.h"
#include "core/drawnLevel.h"

/// Nothing for a map that can't be played. The log tells what is wrong with the file.
std::optional<DrawnLevel> readMap(const Value& map, const std::string& file);
/// In the folder of an area.
std::string writeMap(const DrawnLevel& drawn);

/// The picture that the editor shows for each letter of the alphabet, in its order.
struct TilePicture {
    static constexpr std::string_view path = "data/levels/tiles.png";
    static constexpr int tile = 50, columns = 8; ///< pixels, pictures
};
