/*
 * Keeps the ad dates, the wait between rewarded ads and the count of videos in three saved boxes.
 * The constructor lays down the defaults, so the static `layDownDefaults` need only make a
 * temporary object.
 */
#include "services/dormant/adRecords.h"

#include "core/game.h"

AdRecords::AdRecords(Game& game)
    : calendar(game.calendar),
      settings(game.boxes.box("settings")),
      profile(game.boxes.box("profile")),
      criticalSave(game.boxes.box("criticalSave")) {
    settings.layDownDefaults(calendar);
    profile.layDownDefaults(calendar);
    criticalSave.layDownDefaults(calendar);
}

void AdRecords::setLastShownAdsDate() { profile.set("lastShownAds_date", calendar.now()); }

Date AdRecords::getLastShownAdsDate() const { return profile.get<Date>("lastShownAds_date"); }

void AdRecords::setLastShownRewardedAdsDate() { profile.set("lastShownRewardedAds_date", calendar.now()); }

Date AdRecords::getLastShownRewardedAdsDate() const { return profile.get<Date>("lastShownRewardedAds_date"); }

// Returns the whole stored wait, 300 at first, and not a countdown.
// `AdService::timeUntilRewardedAd` subtracts the time already gone.
double AdRecords::getSecondsUntilNextAd() const { return settings.get<double>("timeBetweenRewardedAds"); }

void AdRecords::setSecondsUntilNextAd(double seconds) { settings.set("timeBetweenRewardedAds", seconds); }

void AdRecords::addCountVideoRewards() { criticalSave.add("videoReward_timesWatched"); }
