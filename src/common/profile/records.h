// The records that the profile stores and returns. Each record names its fields as the saved boxes spell them.
#pragma once

#include "base/json.h"
#include "core/levelData.h"

#include <map>
#include <optional>

/// A stored table of values by name. A set is stored as the keys of such a table.
using Table = std::map<std::string, Value>;

/// The player's best results in a level.
struct LevelProgress {
    bool unlocked = false;
    int stars = 0; ///< In coin and artifact levels a fourth star is the crown.
    int highScore = 0;
    bool passed = false;
    bool isPerfect = false;
    // These lists mark what was collected in any run so far.
    std::vector<bool> keysFound = std::vector<bool>(4);
    std::vector<bool> coinsFound{}, diamondsFound{};
    std::optional<int> sessionToBeat{};
    std::optional<int> sessionsToBeat{}; ///< the wins of a coin or artifact level until it was perfect
    static void fields(auto& self, auto&& each) {
        each("unlocked", self.unlocked), each("stars", self.stars), each("highScore", self.highScore);
        each("passed", self.passed), each("isPerfect", self.isPerfect), each("keysFound", self.keysFound);
        each("coinsFound", self.coinsFound), each("diamondsFound", self.diamondsFound);
        each("sessionToBeat", self.sessionToBeat), each("sessionsToBeat", self.sessionsToBeat);
    }
    bool operator==(const LevelProgress&) const = default;
};

/// The result of a won run, scored by the rules of the level's mode.
struct LevelResult {
    int gold = 0; ///< paid for the run
    int diamonds = 0;
    int stars = 0;
    bool isPerfect = false;
    std::vector<bool> keysFound = std::vector<bool>(4);
    std::vector<bool> coinsFound{}, diamondsFound{}; ///< earlier runs included
};

/// What a win changed, kept until the map has shown it.
struct Updates {
    bool clearLevel = false, awardStars = false, awardCrown = false;
    bool giveArtifact = false, doArtifactFound = false, doScrollFound = false;
    std::string levelJustPassed{};
    int world = 1, area = 1;
    std::string levelToGrab{}; ///< the key of the level's record
    LevelProgress newProgress{};
    CurrentPosition place() const { return {.world = world, .area = area, .level = levelJustPassed}; }
    static void fields(auto& self, auto&& each) {
        each("clearLevel", self.clearLevel), each("awardStars", self.awardStars);
        each("awardCrown", self.awardCrown), each("giveArtifact", self.giveArtifact);
        each("doArtifactFound", self.doArtifactFound), each("doScrollFound", self.doScrollFound);
        each("levelJustPassed", self.levelJustPassed), each("world", self.world), each("area", self.area);
        each("levelToGrab", self.levelToGrab), each("newProgress", self.newProgress);
    }
};

/// An unlock that the map has not shown yet. Its type is "artifact", or "scroll" for the next area.
struct GameUnlocks {
    std::string type;
    int world = 1, area = 1;
    std::string level{};
    static void fields(auto& self, auto&& each) {
        each("type", self.type), each("world", self.world), each("area", self.area), each("level", self.level);
    }
};

/// The latest level, in the order of all levels, that the player has ever chosen.
struct FurthestLevel {
    std::string name = "1-1"; ///< area and level
    double value = 101;       ///< its place in the order of levels
    static void fields(auto& self, auto&& each) { each("name", self.name), each("value", self.value); }
};

constexpr int usualEnergyCap = 5;

struct EnergyStatus {
    int energyPointsCurrent, energyPointsCap;
    int timeLeft; ///< seconds until the next point; 0 at the cap
    int timeTotal, timePassed;
};

struct Price {
    int gold = 0, diamonds = 0;
};

/// Sets the amount to `total`, or adds `change` to it. A change never takes the amount below 0.
struct PurseChange {
    std::optional<int> total{}, change{};
    bool dontUpdateValue = false; ///< Sends no event, for callers that animate the counter themselves.
};

struct Options {
    bool sound, music;
    std::string language, controls;
};

/// Only the options that are given change.
struct OptionsChange {
    std::optional<bool> sound{}, music{};
    std::optional<std::string> language{}, controls{};
};
