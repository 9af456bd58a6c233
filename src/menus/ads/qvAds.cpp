/*
 * Passes requests on to the ad placements and feeds them from one downloaded configuration. init()
 * starts the download, and hearDownload() decodes the answer, applies the settings, adds the
 * networks and then hands over the screens. Two flags are kept here: hasNoAds limits which
 * networks are added, and showingBanner records that a banner was requested, not that one has
 * loaded.
 */
#include "ads/qvAds.h"

#include "ads/protectedCall.h"
#include "ports/webPort.h"

#include <stdexcept>

QVAds::QVAds(AdLibrary& library)
    : library(library),
      banner(library),
      interstitial(library, [this] { return rewarded.isOnScreen(); }),
      moreGames(library),
      rewarded(library, interstitial),
      native(library),
      listeners(library.engine.bus) {
    listeners.listen<System>([this](const System& event) {
        // This also clears showingBanner, so a later showBanner() makes a new request.
        if (event.type == "applicationSuspend") hideBanner();
    });
}

// Configuring

void QVAds::init(const InitParams& params) {
    // Stored before the download starts because addNetwork() reads it. It also holds when the URL
    // is empty.
    hasNoAds = params.hasNoAds;
    if (params.jsonURL.empty()) return;
    library.engine.ports.web->get(params.jsonURL,
                                  [this](bool isError, const std::string& body) { hearDownload(isError, body); });
}

void QVAds::hearDownload(bool isError, const std::string& body) {
    if (isError || body.empty()) return logLine("QVAds :: Error ::  Download of ads information failed");
    std::string fault = "it holds nothing";
    // A failed decoding becomes an empty value, so the next test covers it together with a file
    // that holds nothing.
    const Value file = decode(body, fault).value_or(Value());
    if (!file) {
        logLine("QVAds :: Error :: Ad info response contained invalid json");
        return logLine("ad configuration: " + fault);
    }

    const RemoteAdConfig config = readRemoteAdConfig(file);
    // This has to precede the networks: in debug mode the banner placement ignores the records
    // that are added afterwards.
    applyConfigs(config);
    for (const NetworkRecord& record : config.networks) addNetwork(record);
    if (config.interstitialScreens) interstitial.addScreensInfo(*config.interstitialScreens);
    rewarded.setup();
    if (config.nativeScreens) native.addScreensInfo(*config.nativeScreens);
}

void QVAds::applyConfigs(const RemoteAdConfig& config) {
    // Placeholder ads need the debug flag of both the remote and the local configuration. On the
    // simulator disableDummyOnSimulator can still rule them out.
    const bool isDummyDisabled = library.platform.simulator && library.configQV.disableDummyOnSimulator;
    if (config.debug && library.configQV.debug && !isDummyDisabled) {
        logLine("QVAds :: Warning ::  Using Dummy Ads !!!");
        banner.setDebugMode(true);
        interstitial.setDebugMode(true);
        rewarded.setDebugMode(true);
    }
    if (config.banner) banner.setConfiguration(*config.banner);
    if (config.interstitial) interstitial.setConfiguration(*config.interstitial);
    if (config.hasIncentivizedInterstitial) rewarded.setConfiguration();
    if (config.moreGames) moreGames.setConfiguration(*config.moreGames);
}

void QVAds::addNetwork(const NetworkRecord& record) {
    // One record may list several types and is then added to each matching placement. With
    // hasNoAds the more-games and rewarded placements still get their networks.
    const auto lists = [&](AdType type) { return record.lists(nameOf(type)); };
    if (lists(AdType::banner) && !hasNoAds) banner.addNetwork(record);
    if (lists(AdType::interstitial) && !hasNoAds) interstitial.addNetwork(record);
    if (lists(AdType::moreGames)) moreGames.addNetwork(record);
    if (lists(AdType::incentivizedInterstitial)) rewarded.addNetwork(record);
    if (lists(AdType::native) && !hasNoAds) native.addNetwork(record);
    if (record.lists("alert")) logLine("alert network");
    if (record.lists("sound")) logLine("sound network");
}

// Full-screen ads

bool QVAds::showInterstitial(const std::string& screenTag) {
    // The banner goes even if no interstitial is shown in the end.
    hideBanner();
    return interstitial.showInterstitial(screenTag);
}

void QVAds::showIncentivizedOffer(RewardCallback callback, std::string_view offerType) {
    if (!callback) {
        throw std::invalid_argument("QVAds :: Error :: showIncentivizedInterstitial requires a callback function");
    }
    if (offerType.empty()) throw std::invalid_argument("QVAds :: Error must specify and incentivedOffer type");
    if (offerType != kQVAdsIncentivizedInterstitialType) return;
    // The wrapper keeps a copy of the callback, since the answer may come after this method has
    // returned. An exception derived from std::exception does not reach the rewarded placement.
    rewarded.showIncentivizedInterstitial([callback](bool completed) { protectedCall([&] { callback(completed); }); });
}

std::vector<std::string_view> QVAds::getIncentivizedOfferTypesAvaible() const {
    if (!hasIncentivizedOfferAvailable()) return {};
    return {kQVAdsIncentivizedInterstitialType};
}

// Banners

void QVAds::showBanner() {
    // Only the call that turns the flag on reaches the placement, so repeated calls do not start
    // further requests.
    if (!std::exchange(showingBanner, true)) banner.showBanner();
}

void QVAds::showBannerIfNoCredits() {
    if (!hasNoAds) showBanner();
}

void QVAds::hideBanner() {
    if (std::exchange(showingBanner, false)) banner.hideBanner();
}

void QVAds::setBannerPosition(Point position) {
    // The position is stored first because the new request below reads it. The banner has to be
    // hidden in between, as showBanner() does nothing while the flag is set.
    banner.setBannerPosition(position);
    if (!showingBanner) return;
    hideBanner();
    showBanner();
}

// Native ads

Value QVAds::createNative(const std::string& screenTag, const Value& params) {
    return native.createNative(screenTag, params);
}

Value QVAds::createNativeIfNoCredits(const std::string& screenTag, const Value& params) {
    // Without ads the caller gets an empty value.
    return hasNoAds ? Value() : createNative(screenTag, params);
}
