// The counters of the box "analytics", one row each. Code names a counter by its key, and the compiler checks the key:
//
//     analyticsManager.add("totalGoldViaChest", 250);
#pragma once

#include "base/tableRow.h"

#include <optional>
#include <string_view>

/// What happens after a counter has been added to. A chain passes on the counter's new total, not the amount.
enum class Chain {
    none,
    toGoldTotals,   ///< adds to "totalGoldPerDay" and "totalGoldPerSession"
    toDiamondTotal, ///< adds to "totalDiamondPerSession"
    goldMilestones,
    diamondMilestones,
    videoOffered, ///< adds 1 to "rewardedVideosOffer"
    videoWatched, ///< adds 1 to "offersPerRewardedVideoWatched"
    dayLogged,    ///< sets "lastDayLogged" to now
};

struct CounterRow {
    std::string_view key;
    std::optional<int> initial = 0; ///< its default in a new box
    int step = 1;                   ///< what is added when no amount is given
    /// The sum is rounded down to hundreds, and then the amount is added a second time.
    bool isFloored = false;
    Chain chain = Chain::none;
};

inline constexpr CounterRow counterRows[] = {
    // Sessions and days
    {.key = "numberOfSessions", .chain = Chain::dayLogged},
    {.key = "sessionsPerAnalyticsSpent"},
    {.key = "sessionsPerDiamondSpent"},
    {.key = "sessionsPerGoldSpent"},
    {.key = "sessionsWhenDoubled", .initial = 1},
    {.key = "sessionsWhenCollected", .initial = 1},
    {.key = "daysSinceInstall"},
    {.key = "longestStreak"},
    {.key = "lastLongestStreak"},
    {.key = "longestStreakMilestone", .initial = 5, .step = 5},

    // Purchases
    {.key = "buyNumber"},
    {.key = "numberOfBuys", .initial = 1}, // the number of the next purchase with money
    {.key = "totalMoneySpent"},
    {.key = "numberOfDiamondBuys"},
    {.key = "totalDiamondPurchased", .chain = Chain::toDiamondTotal},
    {.key = "numberOfGoldBuys"},
    {.key = "totalGoldGained"}, // from gold packs

    // Spending
    {.key = "totalDiamondSpent"},
    {.key = "totalGoldSpent"},
    {.key = "totalGoldSpentWithUndo"},
    {.key = "totalGoldSpentWithSkin"},
    {.key = "totalUndosBoughtWithGold"},

    // Sources of gold
    {.key = "totalGoldPerSession", .chain = Chain::goldMilestones},
    {.key = "totalGoldPerDay"},
    {.key = "totalGoldPerLevelUp", .chain = Chain::toGoldTotals},
    {.key = "totalGoldViaDailyBonus", .chain = Chain::toGoldTotals},
    {.key = "totalGoldViaCoinAttack", .chain = Chain::toGoldTotals},
    {.key = "totalGoldViaSpecialStages", .chain = Chain::toGoldTotals},
    {.key = "totalGoldViaChest", .isFloored = true},
    {.key = "totalGoldViaMuseum", .isFloored = true},
    {.key = "totalGoldViaTiles", .isFloored = true},
    {.key = "totalGoldViaRankUp", .isFloored = true},
    {.key = "totalGoldViaDigs", .isFloored = true},
    {.key = "totalGoldViaCoins", .isFloored = true},
    {.key = "totalGoldViaAds", .isFloored = true},

    // Sources of diamonds
    {.key = "totalDiamondPerSession", .chain = Chain::diamondMilestones},
    {.key = "totalDiamondViaCoinAttack"}, // of coin levels and dig levels
    {.key = "totalDiamondViaRankUp", .isFloored = true, .chain = Chain::toDiamondTotal},
    {.key = "totalDiamondViaDaily"},
    {.key = "totalDiamondViaAds", .initial = std::nullopt},

    // Ads
    {.key = "interstitialsPerSession"},
    {.key = "rewardedVideosOffer"},
    {.key = "museumRewardedVideosOffer", .chain = Chain::videoOffered},
    {.key = "dailyRewardedVideosOffer", .chain = Chain::videoOffered},
    {.key = "rankUpRewardedVideosOffer", .chain = Chain::videoOffered},
    {.key = "offersPerRewardedVideoWatched"},
    {.key = "offersPerMuseumRewardedVideoWatched", .chain = Chain::videoWatched},
    {.key = "offersPerDailyRewardedVideoWatched", .chain = Chain::videoWatched},
    {.key = "offersPerRankUpRewardedVideoWatched", .chain = Chain::videoWatched},

    // Lives
    {.key = "livesPerSession"},
    {.key = "victoriesPerLivesSpent"},
    {.key = "livesSpentPolaroid1"},
    {.key = "livesSpentPolaroid2"},
    {.key = "livesSpentPolaroid3"},
    {.key = "livesSpentPolaroid4"},
    {.key = "livesSpentPolaroid5"},
    {.key = "currentPolaroid", .initial = 1},
};

using Counter = TableRow<counterRows>;
