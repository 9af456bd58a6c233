// Three networks without a bridge, which stand in for the real ones in debug mode. Their loads never fail.
#pragma once

#include "ads/networkAdapter.h"
#include "ads/networks/placeholderViews.h"

#include <list>

class QVDummyBanner final : public NetworkAdapter {
public:
    explicit QVDummyBanner(AdLibrary& library) : library(library) {}

    bool init(const Value&, const AdCallbacks&) override { return true; }
    /// Answers within the call.
    void showBanner(const BannerPlace& place, BannerCallback callback) override;
    void hideBanner() override { banner.reset(); }

private:
    const AdLibrary& library;
    std::optional<PlaceholderBanner> banner;
};

class QVDummyInterstitial final : public NetworkAdapter {
public:
    explicit QVDummyInterstitial(AdLibrary& library);

    bool init(const Value&, const AdCallbacks& newCallbacks) override;
    void prepareInterstitial(const std::string& screen, PrepareCallback callback) override;
    void displayInterstitial(const LoadedAd& ad, const std::string& screen) override;
    LoadedAd getPreparedInterstitial(const std::string& screen) override;
    /// No placeholder survives it.
    bool validateCache(const LoadedAd& ad) override;

private:
    const AdLibrary& library;
    AdCallbacks callbacks{AdType::interstitial};
    std::map<std::string, LoadedAd> prepared; ///< by screen
    /// One that is left open for long no longer counts as on screen, so another may come above it.
    std::list<PlaceholderInterstitial> shown;
    Timers timers;
};

class QVDummyIncentivizedInterstitial final : public NetworkAdapter {
public:
    explicit QVDummyIncentivizedInterstitial(AdLibrary& library);

    bool init(const Value& networkParams, const AdCallbacks& newCallbacks) override;
    void simulateAutoCache(AdType type) override;
    void prepareIncentivizedInterstitial(PrepareCallback callback) override;
    void showIncentivizedInterstitial(const LoadedAd& ad, RewardCallback callback) override;

private:
    static constexpr double defaultDownloadDelay = 2000; // ms

    void finishDownload();
    void autoCache();

    AdLibrary& library;
    AdCallbacks callbacks{AdType::incentivizedInterstitial};
    double downloadDelay = defaultDownloadDelay;
    bool autoCaches = false;
    LoadedAd storage;
    std::vector<PrepareCallback> pendingDownloadCallbacks; ///< empty unless a load is running
    std::list<PlaceholderVideo> shown;
    Timers timers;
};
