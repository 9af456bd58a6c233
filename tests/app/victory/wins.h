// Won runs to score, pay and show.
#pragma once

#include "victory/scoring.h"

#include <algorithm>

inline Bucket bucketOf(const std::vector<bool>& taken, int value = 0) {
    const int total = int(taken.size());
    return {total, int(std::ranges::count(taken, true)), std::vector<int>(total, value), taken};
}

/// `taken` tells of the keys, coins or chests, by the mode. Every chest holds a ruby, and every coin is worth 5.
inline VictoryParams winOf(Mode mode, const std::vector<bool>& taken) {
    VictoryParams win;
    win.gameMode = mode;
    if (mode == Mode::artifact) {
        win.loot.key = bucketOf(taken);
    } else if (mode == Mode::coin) {
        win.loot.coin = bucketOf(taken, 5);
    } else {
        win.loot.chest = bucketOf(taken);
        win.chestContents.assign(taken.size(), &pointValues::perLoot[1]);
    }
    win.loot.gold = {.total = 5, .collected = 5};
    win.loot.goldChunks = 30;
    win.loot.timeTotal = 60;
    win.loot.dig = {.total = 18, .collected = 4};
    win.camera = {{.type = 8}, {.type = 5}, {.type = 5}};
    return win;
}
