// What a run of a level has brought so far, and what each of it is worth.
#pragma once

#include "profile/statistics.h"

#include <string>
#include <string_view>
#include <vector>

/// The tally of one type of thing.
struct Bucket {
    int total = 0;           ///< in the level
    int collected = 0;       ///< in this run, without what undo gave back
    std::vector<int> list{}; ///< the quality of each, in the order they were made
    std::vector<bool> collectedList{};
    int valueFound = 0; ///< of the coins or diamonds that earlier wins have found
    int valueInLevel() const;
};

struct Score {
    Bucket gold, chest, key, coin, diamond, time, dig;
    int goldChunks = 0;
    int timeTotal = 0;         ///< s that the level clock ran
    std::string sessionTime{}; ///< how long the run took, roughly: "1-2m"

    int timeLeft() const { return 10 * time.collected - timeTotal; }
};

/// What comes out of a chest, from the rarest down.
struct Loot {
    std::string_view name;
    double roll;              ///< the loot comes at any roll below this, unless a rarer one does
    int points;               ///< in gold
    Statistic total, jackpot; ///< how many were taken, and how often three in one level
};

namespace pointValues {
inline constexpr int perGold = 5, perCoin = 5, perDig = 50, perDiamond = 100, perKey = 100, perPar = 200;
inline constexpr int perSecond = 5, perArtifact = 500, perChest = 0, overNightPerArtifact = 100; ///< No win pays these.
inline constexpr Loot perLoot[] = {
    {"diamond", 1, 500, "diamond_total", "diamond_jackpot_total"},
    {"ruby", 3, 400, "ruby_total", "ruby_jackpot_total"},
    {"emerald", 7, 300, "emerald_total", "emerald_jackpot_total"},
    {"goldStack", 14, 200, "goldStack_total", "goldStack_jackpot_total"},
    {"silverStack", 25, 150, "silverStack_total", "silverStack_jackpot_total"},
    {"goldBar", 40, 80, "goldBar_total", "goldBar_jackpot_total"},
    {"silverBar", 60, 50, "silverBar_total", "silverBar_jackpot_total"},
    {"junk", 300, 10, "junk_total", "junk_jackpot_total"},
};
} // namespace pointValues
