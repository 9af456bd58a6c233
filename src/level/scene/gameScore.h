// What the tally hears: how much of a thing there is in the level, and what was taken of it, or given back.
#pragma once

#include "base/names.h"

#include <string>

enum class ScoreType { gold, chest, key, coin, diamond, time, dig };
constexpr Names<7> namesOf(ScoreType) { return {"gold", "chest", "key", "coin", "diamond", "time", "dig"}; }

/// A thing reports to `total` once, when it is made, and to `collected` whenever it is taken or given back. Coins and
/// diamonds report to `total` before every run.
enum class ScoreOwner { total, collected };
constexpr Names<2> namesOf(ScoreOwner) { return {"total", "collected"}; }

struct GameScore {
    ScoreType type;
    ScoreOwner owner;
    int ammount = 0;
    int quality = 0;  ///< the grade of a chest, the value of a coin or diamond
    int numIndex = 0; ///< which one that is collected, from 1 in the order they were made
    int chunks = 0;   ///< of a gold tile; negative when they are given back
    int lap = 0;      ///< s that a won time level took
    bool dontCount = false;
    bool collected = false;  ///< a coin or diamond that an earlier win has found
    std::string chestType{}; ///< of a chest that is taken or given back
    static constexpr std::string_view name = "gameScore";
    static void fields(auto& self, auto&& each) {
        each("type", self.type), each("owner", self.owner), each("ammount", self.ammount);
        each("quality", self.quality), each("numIndex", self.numIndex), each("chunks", self.chunks);
        each("lap", self.lap), each("dontCount", self.dontCount);
        each("collected", self.collected), each("chestType", self.chestType);
    }
};
