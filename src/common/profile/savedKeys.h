// The keys under which the profile saves what it knows of the player. Those of other owners stand beside them:
// notifications, ads and friends (services), the museum, the analytics, the statistics.
#pragma once

#include "base/keyedBox.h"
#include "core/loaderService.h"
#include "profile/playerRankManager.h"
#include "profile/records.h"
#include "profile/skinShopData.h"

namespace savedKeys {

inline constexpr int packageVersion = 1;
inline constexpr int mostInPurse = 1'000'000'000, mostUndoTokens = 99, mostLuck = 1000;

/// Saved after every change.
inline constexpr KeyRow settings[] = {
    {.key = "sound", .initial = true},
    {.key = "music", .initial = true},
    {.key = "controls", .initial = "oneHanded"}, // or "touch"
    {.key = "packageVersion", .initial = packageVersion},
    {.key = "language", .initial = absent<std::string>}, // The first start chooses the device's.
};

inline Table noPurchases() { return {{"none", Value::Record()}}; }
inline std::vector<std::string> firstLevels() { return std::vector<std::string>(4, "1"); }
inline Value firstAreaOpen() { return Value::List{Value(Value::List{true, false, false, false})}; }
inline Table firstOutfit() { return {{std::string(skins[0].productID), true}}; }

/// Saved after every change.
inline constexpr KeyRow criticalSave[] = {
    {.key = "gold", .initial = 0, .least = 0, .most = mostInPurse},
    {.key = "diamonds", .initial = 0, .least = 0, .most = mostInPurse},
    {.key = "energyPointsCap", .initial = usualEnergyCap, .least = 1, .most = 1000},
    {.key = "energyPoints", .initial = usualEnergyCap, .least = 0, .most = 1000},
    {.key = "claimedLastLevelReward", .initial = true},
    {.key = "undoTokens", .initial = 5, .least = 0, .most = mostUndoTokens},
    {.key = "purchases", .initial = made<noPurchases>},    // by product id
    {.key = "paidTransactions", .initial = absent<Table>}, // by the store's own id
};

inline constexpr KeyRow profile[] = {
    // Place on the map
    {.key = "world", .initial = 1, .least = 1, .most = 1},
    {.key = "area", .initial = 1, .least = 1, .most = areaCount},
    {.key = "level", .initial = absent<std::string>},
    {.key = "levelByArea", .initial = made<firstLevels>},
    {.key = "unlocks", .initial = made<firstAreaOpen>}, // world, area

    // What the map has not shown yet
    {.key = "updates", .initial = absent<Updates>},
    {.key = "gameUnlocks", .initial = absent<GameUnlocks>},

    // Rank, outfits and luck
    {.key = "playerExperience", .initial = 0, .least = 0, .most = mostInPurse},
    {.key = "playerLevel", .initial = 1, .least = 1, .most = PlayerRankManager::levelLimit},
    {.key = "stars", .initial = 0},
    {.key = "currentSkin", .initial = "default"},
    {.key = "purchasedSkins", .initial = made<firstOutfit>}, // by product id
    {.key = "luck", .initial = 0, .least = -mostLuck, .most = mostLuck},
    {.key = "luckBonus", .initial = 0, .least = -mostLuck, .most = mostLuck},

    // Lives
    {.key = "lastTimeReceivedEnergyPoints", .initial = now},
    {.key = "energyShieldType", .initial = "startLevel"}, // or "lifeLost"
    {.key = "energyShieldStamp", .initial = absent<Date>},

    // What has happened
    {.key = "firstPlay", .initial = true},
    {.key = "isRated", .initial = false},
    {.key = "packageVersion", .initial = absent<int>},
    {.key = "lastTimePlayed", .initial = now},
    {.key = "timesEnteredInALevel", .initial = 0},
    {.key = "screenUpdates", .initial = fresh<Table>},   // the menus that have something new
    {.key = "screenTutorials", .initial = fresh<Table>}, // the tutorials that have been shown
};

/// Each level's `LevelProgress` is saved beside these, under its `progressKey`.
inline constexpr KeyRow progress[] = {
    {.key = "furthestLevel", .initial = fresh<FurthestLevel>},
    {.key = "artifacts", .initial = absent<Value>}, // world, area, level: whether its artifact is found
    {.key = "numberOfTriesToPassFirstStage", .initial = 0, .least = 0},
    {.key = "lastTryFirstStageTimeStamp", .initial = absent<Date>},
    {.key = "watchedVideo_newGame", .initial = false},
    {.key = "watchedVideo_title", .initial = false},
};

} // namespace savedKeys
