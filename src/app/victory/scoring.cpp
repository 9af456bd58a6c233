#include "victory/scoring.h"

#include "core/game.h"
#include "profile/achievementManager.h"

#include <map>

namespace {

constexpr int chestCount = 3, keyCount = 4;
constexpr double goals[] = {0.1, 0.4, 0.7, 1}; // of all that a coin level is worth: three stars and the crown

/// Each that was found in this run or any before.
std::vector<bool> foundIn(const Bucket& bucket, std::vector<bool> found) {
    found.resize(std::max(found.size(), bucket.collectedList.size()));
    for (std::size_t i = 0; i < bucket.collectedList.size(); ++i) found[i] = found[i] || bucket.collectedList[i];
    return found;
}

int valueOfThose(const Bucket& bucket, const std::vector<bool>& chosen) {
    int value = 0;
    for (std::size_t i = 0; i < std::min(bucket.list.size(), chosen.size()); ++i) value += chosen[i] * bucket.list[i];
    return value;
}

int lootIn(const VictoryParams& win) {
    int value = 0;
    for (std::size_t i = 0; i < win.chestContents.size(); ++i) {
        if (win.loot.chest.collectedList[i]) value += win.chestContents[i]->points;
    }
    return value;
}

void scoreKeys(const VictoryParams& win, PlayerScore& score) {
    const auto& before = win.currentProgress.keysFound;
    score.result.keysFound = foundIn(win.loot.key, before);
    const auto countOf = [](const std::vector<bool>& keys) { return int(std::ranges::count(keys, true)); };
    score.result.stars = countOf(score.result.keysFound);
    score.result.gold = pointValues::perKey * (score.result.stars - countOf(before));
    score.result.isPerfect = score.result.stars >= keyCount;
    score.oRank = std::max(1, score.result.stars);
}

void scoreCoins(const VictoryParams& win, PlayerScore& score) {
    using namespace pointValues;
    const Score& loot = win.loot;
    score.result.gold = perCoin * valueOfThose(loot.coin, loot.coin.collectedList);
    const double all = perCoin * loot.coin.valueInLevel() + perDiamond * loot.diamond.valueInLevel();
    const double found = perCoin * valueOfThose(loot.coin, score.result.coinsFound) +
                         perDiamond * valueOfThose(loot.diamond, score.result.diamondsFound);
    score.result.stars = int(std::ranges::count_if(goals, [=](double goal) { return found >= goal * all; }));
    score.result.isPerfect = score.result.stars == int(std::size(goals));
    score.oRank = std::max(1, score.result.stars);
}

void scoreChests(const VictoryParams& win, PlayerScore& score) {
    const Score& loot = win.loot;
    const bool isTimed = win.gameMode == Mode::time, countsDigs = win.gameMode == Mode::dig;
    const bool countsGold = !isTimed && !countsDigs;
    const int stars = score.result.stars = loot.chest.collected;
    score.chests = lootIn(win);
    score.gold = countsGold ? loot.goldChunks * pointValues::perGold : 0;
    score.result.gold = score.chests + score.gold + (isTimed ? pointValues::perPar : 0) +
                        (countsDigs ? loot.dig.collected * pointValues::perDig : 0);
    score.result.isPerfect = stars == chestCount && (!countsGold || loot.gold.collected == loot.gold.total);
    score.oRank = score.result.isPerfect ? 4 : countsGold ? std::max(1, stars) : stars + 1;
}

} // namespace

PlayerScore calculatePoints(const VictoryParams& win) {
    PlayerScore score;
    if (win.gameMode == Mode::coin || win.gameMode == Mode::dig) {
        const Score& loot = win.loot;
        score.result.coinsFound = foundIn(loot.coin, win.currentProgress.coinsFound);
        score.result.diamondsFound = foundIn(loot.diamond, win.currentProgress.diamondsFound);
        score.result.diamonds = valueOfThose(loot.diamond, loot.diamond.collectedList);
    }
    if (win.gameMode == Mode::artifact) scoreKeys(win, score);
    else if (win.gameMode == Mode::coin) scoreCoins(win, score);
    else scoreChests(win, score);
    return score;
}

void saveStats(Game& game, const VictoryParams& win, const PlayerScore& score) {
    AchievementManager& stats = *game.achievementManager;
    const auto add = [&](const std::string& category) {
        stats.recordStats({.category = category, .type = "total", .value = 1});
    };
    const LevelResult& result = score.result;
    stats.recordStats({.category = "levelStats",
                       .type = "table",
                       .value = Value::List{true, result.stars, result.gold, result.isPerfect},
                       .index = {win.place.world, win.place.area, win.place.level},
                       .valueName = {"completed", "stars", "highScore", "perfect"},
                       .valueType = {"bool", "max", "max", "bool"}});
    if (win.gameMode == Mode::normal || win.gameMode == Mode::collapse || win.gameMode == Mode::scroll) {
        for (const char* type : {"total", "max"}) {
            stats.recordStats({.category = std::string("gold_") + type, .type = type, .value = score.gold});
        }
    }
    std::map<std::string, int> taken;
    for (std::size_t i = 0; i < win.chestContents.size(); ++i) {
        if (!win.loot.chest.collectedList[i]) continue;
        const std::string name(win.chestContents[i]->name);
        add("chestsCollected_total");
        add(name + "_total");
        if (++taken[name] == chestCount) add(name + "_jackpot_total");
    }
    if (taken.contains("diamond") && taken.contains("emerald") && taken.contains("ruby")) add("gems_jackpot_total");
    add("levelsPlayed_total");
    stats.saveStats();
}
