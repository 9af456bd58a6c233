// Searches any level, also one that never rests, by restart and replay (replayer.h). It takes the states in the order
// of game time, so the first way that it finds is among the quickest. New situations come first. Only when there is
// none left, a hurried search turns to the other moments of those that it knows.
#pragma once

#include "checker/replayer.h"

#include <chrono>

using Seconds = std::chrono::duration<double>;

/// The processor time that this thread has used, so that a busy machine gives the same answers as an idle one.
Seconds processorTime();

struct Quest {
    Aim aim;
    Pace pace = Pace::calm;
    Seconds deadline{};  ///< in processor time
    bool goesOn = false; ///< after the first way, until every situation is tried
};

struct Findings {
    Pace pace;
    std::optional<std::string> way{};
    Graph graph = Graph(start);                         ///< of the situations
    std::vector<int> layouts = std::vector<int>(start); ///< for each of them, a number that those of one layout share
    bool triedAllSituations = false;
    /// Every moment was tried, in a hurry. If no way was found, a player who needs 250 ms to react has none.
    bool isExhaustive = false;
};

Findings searchWay(const Files& resources, const LevelData& level, const Quest& quest);
