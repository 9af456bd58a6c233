// What the wrappers of single ad networks remember between runs.
#pragma once

#include "base/keyedBox.h"

class Game;

namespace savedKeys {
inline constexpr KeyRow adSettings[] = {{.key = "timeBetweenRewardedAds", .initial = 300, .least = 0}}; // seconds
inline constexpr KeyRow ads[] = {
    {.key = "lastShownAds_date", .initial = now},
    {.key = "lastShownRewardedAds_date", .initial = now},
};
inline constexpr KeyRow adRewards[] = {{.key = "videoReward_timesWatched", .initial = 0, .least = 0}};
} // namespace savedKeys

class AdRecords {
public:
    explicit AdRecords(Game& game);
    /// The start-up calls this, so that both dates begin as that of the first run.
    static void layDownDefaults(Game& game) { AdRecords{game}; }

    void setLastShownAdsDate(); ///< to now
    Date getLastShownAdsDate() const;
    void setLastShownRewardedAdsDate(); ///< to now
    Date getLastShownRewardedAdsDate() const;

    /// The time from one rewarded ad to the next.
    double getSecondsUntilNextAd() const;
    void setSecondsUntilNextAd(double seconds);
    void addCountVideoRewards();

private:
    const Calendar& calendar;
    KeyedBox<savedKeys::adSettings> settings;
    KeyedBox<savedKeys::ads> profile;
    KeyedBox<savedKeys::adRewards> criticalSave;
};
