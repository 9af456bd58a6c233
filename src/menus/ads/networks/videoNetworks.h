// Two networks of interstitials and rewarded videos.
#pragma once

#include "ads/networks/cachingAdapter.h"

class QVAppLovin final : public CachingAdapter {
public:
    explicit QVAppLovin(AdLibrary& library);

private:
    void setUpBridge() override;
};

/// It holds an interstitial for each screen, and also has a more-games page.
class QVChartboost final : public CachingAdapter {
public:
    explicit QVChartboost(AdLibrary& library);

    void showMoreGames() override;
    void enableMoreGamesCache() override;

private:
    void registerCallbacks(const AdCallbacks& callbacks) override;
    void readParams(const Value& networkParams) override;
    void setUpBridge() override;

    Value appId, appSignature;
    bool reportsMoreGamesFailure = false; ///< The bridge also reports failures of loads that nobody waits for.
};
