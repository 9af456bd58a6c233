// What a won run is worth, by the mode of its level.
#pragma once

#include "profile/records.h"
#include "scene/score.h"

#include <functional>

class Game;

struct VictoryParams {
    CurrentPosition place;
    Mode gameMode;
    Score loot;
    std::vector<const Loot*> chestContents; ///< one for each chest of the level, taken or not
    LevelProgress currentProgress;          ///< before this run
    std::function<void()> restart;
};

struct PlayerScore {
    LevelResult result; ///< its gold not doubled yet
    int oRank = 1;      ///< 1 to 4: "notBad", "great", "awesome", "perfect"
    int gold = 0;       ///< of gold tiles
    int chests = 0;
};

PlayerScore calculatePoints(const VictoryParams& win);
/// Counts the win in the player's statistics.
void saveStats(Game& game, const VictoryParams& win, const PlayerScore& score);
