// The dots that mark an open way, and the order in which they appear.
#pragma once

#include "base/geometry.h"
#include "core/stageMap.h"

struct PathDots {
    std::string_view spriteType;
    int count;
    Point places[6]; ///< from the top left corner of a cell of 100 × 100

    /// The step, from 0, at which a dot appears when the cell is entered by its first, second or third open side.
    constexpr int stepOf(int dot, int entry) const {
        constexpr int ofBend[2][4] = {{0, 1, 2, 3}, {3, 2, 1, 0}};
        constexpr int ofFork[3][6] = {{0, 1, 2, 3, 2, 3}, {3, 2, 1, 0, 2, 3}, {3, 2, 2, 3, 1, 0}};
        return count == 4 ? ofBend[entry][dot] : ofFork[entry][dot];
    }
};

inline constexpr PathDots pathDots[] = {
    {"topLeft", 4, {{46, 15}, {48, 42}, {35, 63}, {11, 59}}},
    {"topRight", 4, {{44, 15}, {48, 43}, {62, 61}, {86, 60}}},
    {"leftBot", 4, {{12, 47}, {38, 46}, {52, 63}, {58, 88}}},
    {"rightBot", 4, {{80, 45}, {56, 47}, {44, 67}, {48, 92}}},
    {"topBot_a", 4, {{46, 26}, {40, 49}, {37, 70}, {44, 89}}},
    {"topBot_b", 4, {{49, 14}, {54, 37}, {56, 64}, {46, 90}}},
    {"leftRight_a", 4, {{13, 48}, {35, 39}, {62, 43}, {86, 55}}},
    {"leftRight_b", 4, {{16, 48}, {38, 61}, {62, 61}, {84, 50}}},
    {"topLeftBot", 6, {{50, 15}, {48, 39}, {29, 52}, {2, 52}, {52, 67}, {46, 91}}},
    {"topRightBot", 6, {{34, 14}, {32, 37}, {52, 49}, {79, 51}, {34, 65}, {38, 92}}},
    {"topLeftRight", 6, {{47, 17}, {48, 38}, {34, 58}, {12, 54}, {61, 52}, {84, 44}}},
    {"leftRightBot", 6, {{3, 51}, {28, 43}, {55, 45}, {78, 51}, {43, 64}, {41, 92}}},
};
