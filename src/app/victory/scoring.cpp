/*
 * Works out stars, gold and rank from the loot of a run and the progress before it.
 * calculatePoints first sorts coins and diamonds into earlier and new finds, for coin and dig
 * levels, and then hands over to one scorer chosen by mode. That order matters, since scoreCoins
 * reads the finds. Nothing outside the returned score is changed, so it can be called again with
 * the same result.
 */
#include "victory/scoring.h"

#include <algorithm>
#include <numeric>

namespace {

/// Each that was found in this run or any before.
std::vector<bool> foundIn(const Bucket& bucket, std::vector<bool> found) {
    // Grows to the longer of the two lists, with false for the added places, so neither a short
    // record nor a short run loses flags.
    found.resize(std::max(found.size(), bucket.collectedList.size()));
    for (std::size_t i = 0; i < bucket.collectedList.size(); ++i) found[i] = found[i] || bucket.collectedList[i];
    return found;
}

Finds findsIn(const Bucket& bucket, const std::vector<bool>& foundBefore) {
    Finds finds{.inLevel = bucket.valueInLevel()};
    for (std::size_t i = 0; i < bucket.list.size(); ++i) {
        // Something found before counts as earlier even if it was picked up again, so it is not
        // paid twice. Values {5, 10, 20} with the first found before and the first two taken now
        // give before = 5 and fresh = {10}.
        if (i < foundBefore.size() && foundBefore[i]) finds.before += bucket.list[i];
        else if (bucket.collectedList[i]) finds.fresh.push_back(bucket.list[i]);
    }
    return finds;
}

int lootIn(const VictoryParams& win) {
    int value = 0;
    for (std::size_t i = 0; i < win.chestContents.size(); ++i) {
        if (win.loot.chest.collectedList[i]) value += win.chestContents[i]->points;
    }
    return value;
}

void scoreKeys(const VictoryParams& win, PlayerScore& score) {
    const auto countOf = [](const std::vector<bool>& keys) { return int(std::ranges::count(keys, true)); };
    std::vector<bool> before = win.currentProgress.keysFound;
    before.resize(keyCount);
    score.earlierKeys = countOf(before);
    score.result.keysFound = foundIn(win.loot.key, before);
    score.result.keysFound.resize(keyCount);
    score.result.stars = countOf(score.result.keysFound);
    // Only new keys pay: one from before and three in all give 2 * perKey, though the stars count
    // all three.
    score.result.gold = pointValues::perKey * (score.result.stars - score.earlierKeys);
    score.result.isPerfect = score.result.stars == keyCount;
    score.oRank = std::max(1, score.result.stars);
}

void scoreCoins(const VictoryParams& win, PlayerScore& score) {
    const Finds &coins = score.coins, &diamonds = score.diamonds;
    score.result.gold = pointValues::perCoin * coins.freshValue();
    // Stars come from everything found so far, while the gold above pays only for new coins. A
    // share of 0.45 passes 0.1 and 0.4 and gives 2 stars; the crown's goal counts too, so stars
    // can reach 4.
    const double share =
        shareOfLevel(win.loot, coins.before + coins.freshValue(), diamonds.before + diamonds.freshValue());
    score.result.stars = int(std::ranges::count_if(victoryGoals, [=](double goal) { return share >= goal; }));
    score.result.isPerfect = score.result.stars == int(std::size(victoryGoals));
    score.oRank = std::max(1, score.result.stars);
}

void scoreChests(const VictoryParams& win, PlayerScore& score) {
    const Score& loot = win.loot;
    const bool isTimed = win.gameMode == Mode::time, countsDigs = win.gameMode == Mode::dig;
    const bool countsGold = !isTimed && !countsDigs;
    // Capped at 3, so a fourth chest adds its loot to the gold but no star.
    const int stars = score.result.stars = std::min(loot.chest.collected, chestCount);
    score.chests = lootIn(win);
    score.gold = countsGold ? loot.goldChunks * pointValues::perGold : 0;
    score.digs = countsDigs ? loot.dig.collected * pointValues::perDig : 0;
    score.result.gold = score.chests + score.gold + score.digs + (isTimed ? pointValues::perPar : 0);
    score.result.isPerfect = stars == chestCount && (!countsGold || loot.gold.collected == loot.gold.total);
    // Only a perfect win ranks 4. With tile gold, 0 or 1 stars rank 1 and 3 stars with gold missed
    // rank 3; in the other modes 0 chests rank 1 and 2 chests rank 3.
    score.oRank = score.result.isPerfect ? 4 : countsGold ? std::max(1, stars) : stars + 1;
}

} // namespace

int Finds::freshValue() const { return std::accumulate(fresh.begin(), fresh.end(), 0); }

double shareOfLevel(const Score& loot, int coinValue, int diamondValue) {
    using namespace pointValues;
    // Built like the sum in the next line, so when all values are found the two are equal and the
    // share is exactly 1, as the last goal demands.
    const double all = perCoin * loot.coin.valueInLevel() + perDiamond * loot.diamond.valueInLevel();
    return all > 0 ? (perCoin * coinValue + perDiamond * diamondValue) / all : 1;
}

PlayerScore calculatePoints(const VictoryParams& win) {
    PlayerScore score;
    if (win.gameMode == Mode::coin || win.gameMode == Mode::dig) {
        const Score& loot = win.loot;
        score.result.coinsFound = foundIn(loot.coin, win.currentProgress.coinsFound);
        score.result.diamondsFound = foundIn(loot.diamond, win.currentProgress.diamondsFound);
        score.coins = findsIn(loot.coin, win.currentProgress.coinsFound);
        score.diamonds = findsIn(loot.diamond, win.currentProgress.diamondsFound);
        score.result.diamonds = score.diamonds.freshValue();
    }
    if (win.gameMode == Mode::artifact) scoreKeys(win, score);
    else if (win.gameMode == Mode::coin) scoreCoins(win, score);
    else scoreChests(win, score);
    return score;
}
