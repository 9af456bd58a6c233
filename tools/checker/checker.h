// Tells whether a level can be won, how, and how it can be spoilt. It plays the real game on all cores, every press
// from every state, and takes each back with the game's own undo (graph.h). A level that never rests is restarted and
// played again for each press (waySearch.h).
#pragma once

#include "base/files.h"
#include "checker/waySearch.h"
#include "core/levelData.h"

struct Verdict {
    std::string whyNot{};             ///< it can't tell; empty if it can
    std::optional<std::string> way{}; ///< of the fewest presses; a quick one where the level never rests
    int presses = 0;
    /// No way is open to who lets all come to rest after each press. Else only such play was looked at.
    bool needsHurry = false;
    int states = 0;
    /// Every state was seen. Otherwise no way only means none within the limits, and the mistakes are unknown.
    bool isExhaustive = true;

    /// A press after which the level can't be won any more, though it could before.
    struct Mistake {
        std::string after; ///< the shortest way there
        char press;
        bool kills;
    };
    std::vector<Mistake> mistakes{}; ///< the nearest to the start first
};

/// Of processor time, for each search by replay. The two of a level together stay below 15 seconds.
constexpr Seconds usualPatience{7};

Verdict check(const Files& resources, const LevelData& level, Seconds patience = usualPatience);
Findings findWayToEverything(const Files& resources, const LevelData& level, Seconds patience = usualPatience);

/// A double press counts as two, and waiting as none.
int countPresses(std::string_view way);

/// Whether the way ends as well as it does in time, if any one of its presses comes so many ms late.
bool endsAlikeWhenLate(const Files& resources, const LevelData& level, std::string_view way, int lateBy);

/// How late any one press of a way may come, in ms, if it is to end as it does. Nothing where time is no matter.
std::optional<int> findTimeToSpare(const Files& resources, const LevelData& level, std::string_view way);
