// Searches any level, also one that never rests. Undo gives the player a moment to look around, so it does not bring
// back the beat of a gear or the step of a mole. This search therefore goes back by a restart and plays the way again.
// It takes the states in the order of game time, so the first way that it finds is among the quickest.
#pragma once

#include "checker/graph.h"

#include <chrono>

using Seconds = std::chrono::duration<double>;

enum class Aim { exit, everything };

struct Quest {
    Aim aim;
    /// A calm search tells moments apart only by what the grid shows; a hurried one also by steps of 250 ms.
    Pace pace;
    Seconds patience;    ///< of the wall clock
    bool goesOn = false; ///< after the first way, to complete the graph
};

struct Findings {
    std::optional<std::string> way;
    Graph graph = Graph(start);
    bool isExhaustive = false; ///< no state was left untried
};

Findings searchWay(const Files& resources, const LevelData& level, const Quest& quest);
