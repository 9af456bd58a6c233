// What the profile keeps and hands out. Each record names its fields as the saved boxes spell them.
#pragma once

#include "core/levelData.h"

#include <optional>

/// What the player has made of a level.
struct LevelProgress {
    bool unlocked = false;
    int stars = 0; ///< best; the fourth, of coin and artifact levels, is the crown
    int highScore = 0;
    bool passed = false;
    bool isPerfect = false;
    // Taken in any run. Who was found stays found.
    std::vector<bool> keysFound = std::vector<bool>(4);
    std::vector<bool> coinsFound{}, diamondsFound{};
    std::optional<int> sessionToBeat{};
    static void fields(auto& self, auto&& each) {
        each("unlocked", self.unlocked), each("stars", self.stars), each("highScore", self.highScore);
        each("passed", self.passed), each("isPerfect", self.isPerfect), each("keysFound", self.keysFound);
        each("coinsFound", self.coinsFound), each("diamondsFound", self.diamondsFound);
        each("sessionToBeat", self.sessionToBeat);
    }
    bool operator==(const LevelProgress&) const = default;
};

/// A run that was won, as its mode counts it.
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
    static void fields(auto& self, auto&& each) {
        each("clearLevel", self.clearLevel), each("awardStars", self.awardStars);
        each("awardCrown", self.awardCrown), each("giveArtifact", self.giveArtifact);
        each("doArtifactFound", self.doArtifactFound), each("doScrollFound", self.doScrollFound);
        each("levelJustPassed", self.levelJustPassed), each("world", self.world), each("area", self.area);
        each("levelToGrab", self.levelToGrab), each("newProgress", self.newProgress);
    }
};

/// What the map's unlock popup has still to show: "artifact", or "scroll" for the way to the next area.
struct GameUnlocks {
    std::string type;
    int world = 1, area = 1;
    std::string level{};
    static void fields(auto& self, auto&& each) {
        each("type", self.type), each("world", self.world), each("area", self.area), each("level", self.level);
    }
};

/// Of all levels ever chosen the one farthest down the road.
struct FurthestLevel {
    std::string name = "1-1"; ///< area and level
    double value = 101;       ///< its place in the order of levels
    static void fields(auto& self, auto&& each) { each("name", self.name), each("value", self.value); }
};

struct EnergyStatus {
    int energyPointsCurrent, energyPointsCap;
    int timeLeft; ///< s until the next point; 0 at the cap
    int timeTotal, timePassed;
};

/// Sets to the total, or adds the change, never below 0.
struct PurseChange {
    std::optional<int> total{}, change{};
    bool dontUpdateValue = false; ///< for those who count it up on the screen themselves
};

struct Options {
    bool sound, music;
    std::string language, controls;
};

/// Only what is given changes.
struct OptionsChange {
    std::optional<bool> sound{}, music{};
    std::optional<std::string> language{}, controls{};
};

/// One flag for each type of notification.
struct NotificationBools {
    bool museum = false, dailyRewards = false, energy = false, weekly = false;
    static void fields(auto& self, auto&& each) {
        each("museum", self.museum), each("dailyRewards", self.dailyRewards);
        each("energy", self.energy), each("weekly", self.weekly);
    }
};
