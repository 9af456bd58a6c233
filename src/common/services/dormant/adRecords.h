// What the wrappers of single ad networks remember between runs.
#pragma once

#include "base/boxes.h"
#include "base/calendar.h"

class Game;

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
    SavedBox &settings, &profile, &criticalSave;
};
