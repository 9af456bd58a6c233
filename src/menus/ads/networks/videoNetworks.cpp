/*
 * Sets up two networks on top of the shared caching adapter, which gets their differences as
 * options. Each setUpBridge() calls init on the bridge before it registers callbacks. The second
 * network also handles the callbacks of its more-games page itself.
 */
#include "ads/networks/videoNetworks.h"

#include "ads/adLibrary.h"

#include <stdexcept>

QVAppLovin::QVAppLovin(AdLibrary& library)
    : CachingAdapter(library, library.findBridge("QVNAppLovin"), {.offersAutoCache = true}) {}

void QVAppLovin::setUpBridge() {
    call("init");
    registerVideoCallbacks();
    registerInterstitialLoadedCallback();
    registerRewardedCallbacks();
}

QVChartboost::QVChartboost(AdLibrary& library)
    : CachingAdapter(library, library.findBridge("QVNChartboost"),
                     {.hasInterstitialPerScreen = true, .offersAutoCache = true}) {}

void QVChartboost::registerCallbacks(const AdCallbacks& callbacks) {
    if (callbacks.type != AdType::moreGames) return CachingAdapter::registerCallbacks(callbacks);
    listen("registerMoreGamesClosedCallback", [close = callbacks.close](const Value&) { close(); });
    listen("registerMoreGamesFailCallback", [this, fail = callbacks.fail](const Value&) {
        // Clearing the flag as it is read lets one request report at most one failure. A failure
        // that comes while the flag is false is dropped.
        if (std::exchange(reportsMoreGamesFailure, false)) fail();
    });
}

void QVChartboost::readParams(const Value& networkParams) {
    appId = textParam(networkParams, "appId");
    appSignature = textParam(networkParams, "appSignature");
    // Both values are required, since setUpBridge() passes them to init.
    if (!appId || !appSignature) throw std::runtime_error("QVChartboost - missing app info");
}

void QVChartboost::setUpBridge() {
    call("init", {ids({{"appId", appId}, {"appSignature", appSignature}})});
    registerVideoCallbacks();
    registerInterstitialLoadedCallback();
    registerRewardedCallbacks();
}

void QVChartboost::showMoreGames() {
    // Set before the call, because the bridge may report a failure while the call is still
    // running.
    reportsMoreGamesFailure = true;
    call("showMoreGames");
}

void QVChartboost::enableMoreGamesCache() {
    if (offers("enableMoreGamesCache")) call("enableMoreGamesCache");
}
