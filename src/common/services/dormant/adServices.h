// Wrappers of three single ad networks. No screen uses them. Each starts its network when it is made, and sends
// `FinishedShowingAdd` when an ad has ended. Where the network's bridge is missing, its calls go nowhere.
#pragma once

#include "services/dormant/adRecords.h"
#include "services/dormant/lifeline.h"

class AdBridge;

struct TimeRemaining {
    int minutes, seconds;
    bool operator==(const TimeRemaining&) const = default;
};

/// What the three wrappers share.
class AdService {
public:
    virtual ~AdService() = default;

protected:
    AdService(Game& game, std::string_view provider, const Value& settings);

    /// The bridge's reports come here, always after the call that caused them.
    virtual void onReport(const Value& report) = 0;
    void call(std::string_view name, const Value& params = {});
    /// Whether an interstitial may be shown: the web can be reached, the gap has passed and the player is playing.
    bool isInterstitialReady();
    bool hasRewardedGapPassed() const;
    TimeRemaining timeUntilRewardedAd() const;
    void finishInterstitial();
    void finishRewardedAd();

    Game& game;
    AdRecords records;
    bool isPlaying = false;
    bool hasGapPassed = false; ///< since the last interstitial; only the end of an ad clears it

private:
    AdBridge* const bridge;
    Lifeline lifeline;
};

class AdmobService : public AdService {
public:
    explicit AdmobService(Game& game);

    void setCurrentProvider() { call("setCurrentProvider", "admob"); }
    bool checkIfReady() { return isInterstitialReady(); }
    void showAd();
    void userIsPlaying();

private:
    void onReport(const Value& report) override;

    bool isLoaded = false;
};

class VungleService : public AdService {
public:
    explicit VungleService(Game& game);

    void setCurrentProvider() { call("setCurrentProvider", "vungle"); }
    bool checkIfReady();
    void showAd();
    TimeRemaining timeRemainingForNextAd() const { return timeUntilRewardedAd(); }

private:
    void onReport(const Value& report) override;

    bool isReady = false;
};

class FuseService : public AdService {
public:
    explicit FuseService(Game& game);

    bool checkIfReadyNonRewarded() { return isInterstitialReady(); }
    void showAdNonRewarded();
    void userIsPlaying() { isPlaying = true; }
    bool checkIfReadyRewarded();
    void showAdRewarded();
    TimeRemaining timeRemainingForNextAdRewarded() const { return timeUntilRewardedAd(); }

private:
    void onReport(const Value& report) override;
    void show(bool isRewarded);

    bool isRewardedReady = false;
    bool isShowingRewarded = false;
};
