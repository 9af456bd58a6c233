/*
 * Turns the rank and experience that the profile holds into the numbers that screens show, by
 * means of a fixed table of thresholds and rewards. It keeps no progress of its own: each question
 * reads the profile again, and added experience is handed straight to it.
 */
#include "profile/playerRankManager.h"

#include "profile/profileManager.h"

#include <algorithm>

namespace {

struct Rank {
    int threshold; ///< the total experience that reaches this rank
    int gold;      ///< the reward for leaving it
};

// Ordered by rank with rising thresholds; rank 1 is the first row.
constexpr Rank ranks[] = {
    {0, 500},      {350, 600},    {1100, 700},   {1850, 800},   {3000, 900},   {4400, 1000},  {5800, 1100},
    {7700, 1200},  {9800, 1300},  {11900, 1400}, {14600, 1500}, {17300, 1700}, {20200, 1900}, {23700, 2100},
    {27200, 2300}, {30800, 2500}, {34500, 2700}, {38500, 2900}, {42700, 3100}, {47300, 3300}, {52200, 3500},
};
static_assert(std::size(ranks) == PlayerRankManager::levelLimit);

// Ranks outside 1 to 21 take the nearest row, so 0 reads the first and 22 the last.
const Rank& rankNumber(int rank) { return ranks[std::clamp(rank, 1, PlayerRankManager::levelLimit) - 1]; }

} // namespace

int PlayerRankManager::getXpValues(XpSource source) {
    switch (source) {
    case XpSource::path:
        return 10;
    case XpSource::stageUnlock:
        return 30;
    case XpSource::star:
        return 50;
    case XpSource::crown:
        return 100;
    case XpSource::artifact:
        return 200;
    }
    // Reached only by a value that is not in the enum.
    return 0;
}

RankReward PlayerRankManager::getReward(int rank) { return {.type = "gold", .value = rankNumber(rank).gold}; }

void PlayerRankManager::addExperience(int amount) { profile.setPlayerExperience(amount); }

int PlayerRankManager::getPlayerCurrentLevel() const { return profile.getPlayerCurrentRank(); }

std::string PlayerRankManager::getPlayerNextLevel() const {
    return isAtTop() ? "MAX" : std::to_string(getPlayerCurrentLevel() + 1);
}

int PlayerRankManager::getNecessaryExpForNextLevel() const {
    // The threshold is a total counted from the start, not from the current rank: rank 2 gives
    // 1100.
    return isAtTop() ? 0 : rankNumber(getPlayerCurrentLevel() + 1).threshold;
}

int PlayerRankManager::getPlayerTotalExperience() const { return profile.getPlayerExperience(); }

int PlayerRankManager::getPlayerExpLeftForNextLevel() const {
    return getNecessaryExpForNextLevel() - getPlayerTotalExperience();
}

ExpNumbers PlayerRankManager::getExpNumbersForLevelPanel() const {
    const int left = getPlayerExpLeftForNextLevel();
    // No further rank exists to measure a span to, so the top rank returns early.
    if (isAtTop()) return {.current = left, .next = left};
    // At rank 2 with 500 experience, 600 are missing out of 1100 - 350 = 750, so the bar is one
    // fifth full.
    return {.current = left, .next = getNecessaryExpForNextLevel() - rankNumber(getPlayerCurrentLevel()).threshold};
}
