// The facade of the ad library. It fetches the remote configuration once and hands its sections to the five placements.
// Until then, and after a failed download, every request is refused.
#pragma once

#include "ads/adLibrary.h"
#include "ads/qvAdsMoreGames.h"
#include "ads/qvBanner.h"
#include "ads/qvIncentivizedInterstitial.h"
#include "ads/qvInterstitial.h"
#include "ads/qvNativeAd.h"

class QVAds {
public:
    static constexpr BannerAnchor topLeft{0, 0}, topCenter{0.5, 0}, topRight{1, 0};
    static constexpr BannerAnchor centerLeft{0, 0.5}, center{0.5, 0.5}, centerRight{1, 0.5};
    static constexpr BannerAnchor bottomLeft{0, 1}, bottomCenter{0.5, 1}, bottomRight{1, 1};

    struct InitParams {
        /// No banner, interstitial or native network is set up, and the calls that end in "IfNoCredits" do nothing.
        bool hasNoAds = false;
        std::string jsonURL{}; ///< If it is empty, nothing is fetched.
    };

    explicit QVAds(AdLibrary& library);
    void init(const InitParams& params);
    bool hasNoAdsCredits() const { return hasNoAds; }

    /// Hides the banner. Returns true if an ad was shown, or if its display was put off.
    bool showInterstitial(const std::string& screenTag);
    bool showInterstitialIfNoCredits(const std::string& screenTag) { return !hasNoAds && showInterstitial(screenTag); }
    void ignorePendingInterstitial() { interstitial.ignorePendingInterstitial(); }
    LoadedAd hasInterstitialReadyForScreen(const std::string& tag) { return interstitial.hasInterstitialReady(tag); }

    /// The callback is called exactly once and later, and what it throws is ignored. An offer of another type than
    /// `kQVAdsIncentivizedInterstitialType` is never answered.
    void showIncentivizedOffer(RewardCallback callback, std::string_view offerType);
    std::vector<std::string_view> getIncentivizedOfferTypesAvaible() const;
    bool hasIncentivizedOfferAvailable() const { return rewarded.hasOfferAvailable(); }

    void showBanner();
    void showBannerIfNoCredits();
    void hideBanner();
    /// In content units. A banner that is up is replaced by a new one.
    void setBannerPosition(Point position);
    void setBannerAnchorPoint(BannerAnchor anchor) { banner.setAnchorPoint(anchor); }
    bool isShowingBanner() const { return showingBanner; }

    void showMoreGames() { moreGames.showMoreGames(); }
    bool hasMoreGamesNetwork() const { return moreGames.hasMoreGamesNetwork(); }

    Value createNative(const std::string& screenTag, const Value& params = Value::Record());
    Value createNativeIfNoCredits(const std::string& screenTag, const Value& params = Value::Record());

    void printDebugInformation() const { interstitial.printDebugInformation(); }

private:
    void hearDownload(bool isError, const std::string& body);
    void applyConfigs(const RemoteAdConfig& config);
    void addNetwork(const NetworkRecord& record);

    AdLibrary& library;
    QVBanner banner;
    QVInterstitial interstitial;
    QVAdsMoreGames moreGames;
    QVIncentivizedInterstitial rewarded;
    QVNativeAd native;
    Listeners listeners;
    bool hasNoAds = false, showingBanner = false;
};
