// Levels as people write them: an idea in words, drawn rows, then what letters can't tell, and ways to win.
//
//     Let the rock go first.
//
//     D...O..
//     ddd.dds
//     sssEsss
//
//     mode dig        unless normal
//     digs 1 12       row, digs granted from there on; the first at the top
//     4 7 index 2     column, row, property
//     win RRD_l       a way out
//     all RLD         one that takes everything
//     timed 400       the least time to react, ms
#pragma once

#include "core/levelData.h"

#include <optional>
#include <string>
#include <string_view>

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

/// Nothing for a text with a fault, which `fault` then tells with its line.
std::optional<DrawnLevel> readDrawnLevel(std::string_view text, std::string& fault);
std::string writeDrawnLevel(const DrawnLevel& drawn);
