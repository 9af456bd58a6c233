// Tells whether a level can be won, how, and how it can be spoilt. It plays the real game on all cores, every press
// from every state, and takes each back with the game's own undo.
#pragma once

#include "base/files.h"
#include "core/levelData.h"

struct Verdict {
    std::string whyNot{};             ///< it can't tell; empty if it can
    std::optional<std::string> way{}; ///< of the fewest presses
    int presses = 0;
    /// No way is open to who lets all come to rest after each press. Else only such play was looked at.
    bool needsHurry = false;
    int states = 0;

    /// A press after which the level can't be won any more, though it could before.
    struct Mistake {
        std::string after; ///< the shortest way there
        char press;
        bool kills;
    };
    std::vector<Mistake> mistakes{}; ///< the nearest to the start first
};

Verdict check(const Files& resources, const LevelData& level);

/// How late any one press of a way may come, in ms, if it is to end as it does. Nothing where time is no matter.
std::optional<int> findTimeToSpare(const Files& resources, const LevelData& level, std::string_view way);
