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

#include "core/mapFile.h"

#include <optional>
#include <string>
#include <string_view>

/// Nothing for a text with a fault, which `fault` then tells with its line.
std::optional<DrawnLevel> readDrawnLevel(std::string_view text, std::string& fault);
std::string writeDrawnLevel(const DrawnLevel& drawn);
