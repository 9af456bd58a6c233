// A network that loads by itself. It has one video, which serves as an interstitial or as a rewarded video, but only
// once. Its bridge may report {"available": flag} whenever it likes.
#pragma once

#include "ads/networks/bridgedAdapter.h"

class QVVungle final : public BridgedAdapter {
public:
    explicit QVVungle(AdLibrary& library);

    void prepareInterstitial(const std::string&, PrepareCallback callback) override { prepare(std::move(callback)); }
    void displayInterstitial(const LoadedAd& ad, const std::string& screen) override;
    LoadedAd getPreparedInterstitial(const std::string&) override { return findVideo(); }
    bool validateCache(const LoadedAd&) override;

    void prepareIncentivizedInterstitial(PrepareCallback callback) override { prepare(std::move(callback)); }
    void showIncentivizedInterstitial(const LoadedAd& ad, RewardCallback callback) override;

private:
    void readParams(const Value& networkParams) override;
    void setUpBridge() override;

    LoadedAd findVideo();
    void prepare(PrepareCallback callback);
    void onAvailabilityChanged(bool isThere);
    void takeFromRewarded();
    void takeFromBoth();

    Value appId;
    LoadedAd video;
};
