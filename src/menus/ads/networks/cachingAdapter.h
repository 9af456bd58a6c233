// The base of the networks that load an ad when they are asked, and hold it until it is shown. Their bridges report
//
//     {"loaded": flag, "screen": tag}   of a load; only a network with an interstitial for each screen tells the screen
//     {"giveReward": flag}              at the end of a rewarded video
//     {"isPlaying": flag}               when any video starts or stops
#pragma once

#include "ads/networks/bridgedAdapter.h"

class CachingAdapter : public BridgedAdapter {
public:
    void simulateAutoCache(AdType type) override;

    void prepareInterstitial(const std::string& screen, PrepareCallback callback) override;
    void displayInterstitial(const LoadedAd& ad, const std::string& screen) override;
    LoadedAd getPreparedInterstitial(const std::string& screen) override;
    bool validateCache(const LoadedAd& ad) override;

    void prepareIncentivizedInterstitial(PrepareCallback callback) override;
    void showIncentivizedInterstitial(const LoadedAd& ad, RewardCallback callback) override;

protected:
    struct Traits {
        bool hasInterstitialPerScreen = false; ///< Otherwise one interstitial serves all screens.
        bool offersAutoCache = false;
    };
    CachingAdapter(AdLibrary& library, AdBridge* bridge, const Traits& traits);

    /// Whether the network has the id that it needs to load an ad of that type.
    virtual bool hasIdFor(AdType) const { return true; }
    void registerInterstitialLoadedCallback();
    void registerRewardedCallbacks();

private:
    using Slot = std::optional<std::string>; ///< the screen of an interstitial, if it has one

    Slot slotOf(const std::string& screen) const;
    static Value::Record argumentsOf(const Slot& slot);
    void onInterstitialLoaded(const Value& report);
    void onVideoLoaded(const Value& report);
    void onVideoClosed(const Value& report);
    void autoCache();

    const Traits traits;
    std::map<Slot, LoadedAd> interstitials;
    LoadedAd video;
    // Each belongs to the latest caller that had to ask the bridge, and stays after it was answered.
    PrepareCallback pendingInterstitialCallback, pendingVideoCallback;
    bool autoCachesVideos = false;
};
