// Levels as the map editor (Tiled) opens and saves them. What a level's maker notes about it travels in the properties
// of the map.
#pragma once

#include "base/json.h"
#include "core/levelData.h"

#include <optional>

constexpr int mapCell = 50; ///< pixels of a cell in the editor

// Whoever reads a level takes its numbers down to these, so that no sum overflows and no count lasts for ever.
constexpr int maxNumber = 9999;
constexpr int maxDigs = 99; ///< of a checkpoint
/// An amount that the level gives as 0. The record's own 0 means that it gives none.
constexpr int noAmmount = -1;

/// A level with its maker's notes.
/// A way is a list of presses: L, R, D, quick double ones l, r, d, and _ for waiting until all rests.
struct DrawnLevel {
    std::string idea;
    LevelData level;
    std::string win;
    std::string all;
    int timed = 0;
    /// All but the level.
    static void fields(auto& self, auto&& each) {
        each("idea", self.idea), each("win", self.win), each("all", self.all), each("timed", self.timed);
    }
};

/// Nothing for a map that can't be played. The log tells what is wrong with the file.
std::optional<DrawnLevel> readMap(const Value& map, const std::string& file);
