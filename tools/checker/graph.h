// All that can come of a level: its states, and which press leads from one to another.
#pragma once

#include "base/files.h"
#include "core/levelData.h"

struct Edge {
    char press;
    bool waits; ///< something still moved when he could have gone on
    int to;
};

/// For each state the ways out of it. The first three are always the same.
using Graph = std::vector<std::vector<Edge>>;
constexpr int dead = 0, won = 1, start = 2;

enum class Pace {
    calm,   ///< all comes to rest after each press
    hurried ///< he may also go on as soon as he can
};

/// Nothing if there is no end to it.
std::optional<Graph> explore(const Files& resources, const LevelData& level, Pace pace);
