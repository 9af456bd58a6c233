// Places rewarded videos. It keeps those that the networks have loaded, loads more in the background, and answers every
// offer exactly once.
#pragma once

#include "ads/adObjectLoader.h"
#include "ads/adObjectStorage.h"
#include "ads/networkOrdering.h"

class QVInterstitial;

class QVIncentivizedInterstitial {
public:
    QVIncentivizedInterstitial(AdLibrary& library, QVInterstitial& interstitial);

    /// In debug mode only the placeholder network is accepted.
    void setDebugMode(bool enabled);
    void setConfiguration() const;
    void addNetwork(const NetworkRecord& record);
    /// Orders the networks that were added, and starts the first fill. Until then every offer is refused.
    void setup();

    /// The answer comes in a later frame, and after a minute at most.
    void showIncentivizedInterstitial(RewardCallback userCallback);
    bool hasOfferAvailable() const { return screenOrdering && !storage.isEmpty(); }
    bool isOnScreen() const { return videoOnScreen.has_value(); }

private:
    struct Show {
        int number;
        const NetworkAdapter& network;
        RewardCallback userCallback;
        Handle autoReset;
    };

    std::optional<std::string_view> reasonToRefuse() const;
    LoadedAd chooseVideo() const;
    void show(const LoadedAd& video, RewardCallback userCallback);
    void finishShow(int number, bool completed);
    void fillCache();
    void fillCacheLater();
    void onAdded(const LoadedAd& video);
    void onRemoved(const LoadedAd& video);
    void trace(const std::string& line) const;

    AdLibrary& library;
    QVInterstitial& interstitial;
    AdObjectLoader loader;
    AdObjectStorage storage;
    Timers timers;

    std::optional<NetworkOrdering> screenOrdering;
    std::optional<Show> videoOnScreen;
    int showCount = 0;
    bool debugMode = false, loadingInProgress = false, wasStorageEmpty = true;
};
