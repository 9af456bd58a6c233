// What a won run is worth, by the mode of its level.
#pragma once

#include "core/levelData.h"
#include "profile/records.h"
#include "scene/score.h"

#include <functional>

constexpr int chestCount = 3, keyCount = 4;
/// The three stars and the crown, as shares of all that a coin level is worth, and as places on the bar.
constexpr double victoryGoals[] = {0.1, 0.4, 0.7, 1};

struct VictoryParams {
    CurrentPosition place; ///< for a drawn level the place that it borrows, or one without a level
    Mode gameMode;
    Score loot;
    std::vector<const Loot*> chestContents; ///< one for each chest of the level, taken or not
    LevelProgress currentProgress;          ///< before this run
    std::function<void()> restart;
    int undosUsed = 0;                  ///< in this life
    std::vector<CameraObject> camera{}; ///< the checkpoints of a dig level
    bool isDrawn = false;               ///< A drawn level plays the show, but pays nothing.

    /// False too for a chest that the level lacks.
    bool hasChest(std::size_t index) const { return index < chestContents.size() && loot.chest.collectedList[index]; }
};

/// The values of a level's coins, or of its diamonds.
struct Finds {
    int before = 0; ///< found in earlier runs
    int inLevel = 0;
    std::vector<int> fresh{}; ///< each that is new in this run
    int freshValue() const;
};

/// The share of a coin level that these values make up. A level that is worth nothing is complete.
double shareOfLevel(const Score& loot, int coinValue, int diamondValue);

struct PlayerScore {
    LevelResult result; ///< its gold not doubled yet
    int oRank = 1;      ///< 1 to 4: "notBad", "great", "awesome", "perfect"
    int gold = 0;       ///< of gold tiles
    int chests = 0;
    int digs = 0; ///< gold for the digs left
    int earlierKeys = 0;
    Finds coins, diamonds;
};

PlayerScore calculatePoints(const VictoryParams& win);
