/*
 * Serves banners and interstitials through two bridges that differ in their parameters and in the
 * arguments they take. During `init` each class reads its ids, hands them to the bridge and ends
 * with the shared set-up, which fixes the banner's native size and registers the listeners.
 * `showBanner` relies on that size for its position, and its answer arrives later through the
 * registered listener, unless it is refused at once.
 */
#include "ads/networks/bannerNetworks.h"

#include "ads/adLibrary.h"

#include <stdexcept>

namespace {

constexpr Size smallTabletBannerSize{480, 60}, largeTabletBannerSize{728, 90};
constexpr const char* smallBanner = "smallBanner";

AdBridge* newAdXBridge(AdLibrary& library) {
    // The factory's "new" answers with the name under which the new bridge can be found, hence the
    // second lookup. Without a factory the result is null and the adapter stays without a bridge.
    AdBridge* factory = library.findBridge("QVNAdXFactory");
    return factory ? library.findBridge(factory->call("new", {}).as<std::string>()) : nullptr;
}

} // namespace

BannerAdapter::BannerAdapter(AdLibrary& library, AdBridge* bridge)
    : CachingAdapter(library, bridge, {}), nativeInfo(library.nativeInfo()) {}

bool BannerAdapter::hasIdFor(AdType type) const {
    if (type == AdType::banner) return bool(bannerId);
    // Any type other than banner and interstitial is judged by the id for rewarded videos.
    return bool(type == AdType::interstitial ? interstitialId : incentivizedInterstitialId);
}

void BannerAdapter::finishSetUp(Size tabletSize) {
    // The size that is passed in counts only on tablets; a phone uses the phone size whatever the
    // network chose.
    nativeBannerSize = nativeInfo.convertContentSizeToNative(library.platform.tablet ? tabletSize : phoneBannerSize);
    call("setAutorefresh", {{"autorefresh", autorefresh}});
    listen("registerBannerLoadedCallback", [this](const Value& report) {
        const BannerCallback callback = bannerCallback; // A copy, since the call may ask for the next banner.
        callback(report["loaded"] == true);
    });
    registerInterstitialLoadedCallback();
}

void BannerAdapter::showBanner(const BannerPlace& place, BannerCallback callback) {
    // The anchor shifts a position in content units by a size in native units.
    const Point corner = nativeInfo.convertContentPointToNative(place.topLeftOf(nativeBannerSize));
    // Stored ahead of the bridge call, so that a report which comes during the call already
    // reaches this caller.
    bannerCallback = callback;
    if (!isAvailable() || !hasIdFor(AdType::banner)) return callback(false);
    Value::Record arguments = bannerArguments();
    // The position goes in front of the network's own arguments, so QVAdX sends x, y and size in
    // that order.
    arguments.insert(arguments.begin(), {{"x", corner.x}, {"y", corner.y}});
    call("showBanner", std::move(arguments));
}

QVAdX::QVAdX(AdLibrary& library) : BannerAdapter(library, newAdXBridge(library)) {}

void QVAdX::readParams(const Value& networkParams) {
    bannerId = textParam(networkParams, "bannerId");
    interstitialId = textParam(networkParams, "interstitialId");
    // One id is enough, and `hasIdFor` later refuses the type whose id is absent.
    if (!bannerId && !interstitialId) {
        throw std::runtime_error("QVAds :: Error :: QVAdX requires at least a bannerId or an interstitialId");
    }
    tabletBannerSize = networkParams["tabletBannerSize"].as<std::string>(smallBanner);
    autorefresh = networkParams["autorefresh"] == true;
}

void QVAdX::setUpBridge() {
    call("init", {ids({{"bannerId", bannerId}, {"interstitialId", interstitialId}})});
    // Any name other than "smallBanner" selects 728 by 60 plus 30, that is 728 by 90.
    finishSetUp(tabletBannerSize == smallBanner ? smallTabletBannerSize : largeTabletBannerSize);
}

Value::Record QVAdX::bannerArguments() const {
    return {{"size", library.platform.tablet ? tabletBannerSize : "phone"}};
}

QVMoPub::QVMoPub(AdLibrary& library) : BannerAdapter(library, library.findBridge("QVNMoPub")) {}

void QVMoPub::readParams(const Value& networkParams) {
    const auto id = [&](const std::string& key) { return textParam(networkParams, key); };
    // Ids for either device satisfy this check. A record with tablet ids alone is accepted on a
    // phone, where the ids below then stay empty and requests are refused.
    if (!id("phoneBannerId") && !id("phoneInterstitialId") && !id("tabletBannerId") && !id("tabletInterstitialId")) {
        throw std::runtime_error("QVAds :: Error :: QVMoPub requires at least one bannerId or one interstitialId");
    }
    const std::string device = library.platform.tablet ? "tablet" : "phone";
    // On a tablet this reads "tabletBannerId", on a phone "phoneBannerId".
    bannerId = id(device + "BannerId");
    interstitialId = id(device + "InterstitialId");
    // The rewarded id counts only beside an interstitial id, because the "init" that carries it is
    // sent only with one.
    if (interstitialId) incentivizedInterstitialId = id(device + "IncentivizedInterstitialId");
    autorefresh = networkParams["autorefresh"] == true;
}

void QVMoPub::setUpBridge() {
    // A set-up with only a banner needs no "init" here, since the banner's id travels with each
    // "showBanner".
    if (interstitialId) {
        call("init", {ids({{"interstitialId", interstitialId},
                           {"appstoreID", library.configQV.appstoreID},
                           {"incentivizedInterstitialId", incentivizedInterstitialId}})});
    }
    registerVideoCallbacks();
    finishSetUp(largeTabletBannerSize);
    registerRewardedCallbacks();
}

Value::Record QVMoPub::bannerArguments() const {
    return {ids({{"bannerId", bannerId}}), {"isPhone", !library.platform.tablet}};
}
