// Writes a level as a map file for the Tiled editor. core/mapFile.h reads it.
#pragma once

#include "core/mapFile.h"

/// The text of a file that lies in the folder of an area.
std::string writeMap(const DrawnLevel& drawn);

/// The editor's palette: a picture for each letter of the alphabet, at the letter's number.
struct TilePicture {
    static constexpr std::string_view path = "data/levels/tiles.png";
    static constexpr int tile = mapCell; ///< pixels
    static constexpr int columns = 8;
};
