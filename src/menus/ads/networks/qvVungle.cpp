/*
 * Offers one video to the interstitial and the rewarded placement at the same time. The member
 * video is the shared state: it is set while a video is on offer, and comparing an ad with it
 * tells whether that ad is still current. The bridge's reports and the readiness checks set or
 * clear it, and showing the video in either placement withdraws it from the other.
 */
#include "ads/networks/qvVungle.h"

#include "ads/adLibrary.h"
#include "ads/protectedCall.h"

#include <stdexcept>

QVVungle::QVVungle(AdLibrary& library) : BridgedAdapter(library, library.findBridge("QVNVungle")) {}

void QVVungle::readParams(const Value& networkParams) {
    appId = textParam(networkParams, "appId");
    if (!appId) throw std::runtime_error("QVVungle - missing app info");
}

void QVVungle::setUpBridge() {
    // Registers a listener only where the bridge offers the operation. The closed callback below
    // is registered without this check.
    const auto listenIfOffered = [this](std::string_view operation, AdBridge::Listener listener) {
        if (offers(operation)) listen(operation, std::move(listener));
    };
    call("init", {ids({{"appId", appId}})});
    registerVideoCallbacks();
    listenIfOffered("registerInterstitialInvalidatedCallback", [this](const Value&) { takeFromBoth(); });
    listen("registerIncentivizedInterstitialClosedCallback", [this](const Value& report) { finishVideo(report); });
    listenIfOffered("registerIncentivizedInterstitialAvailabilityChangedCallback",
                    [this](const Value& report) { onAvailabilityChanged(report["available"] == true); });
}

LoadedAd QVVungle::findVideo() {
    // An ad that is already held is returned again without asking the bridge, so both placements
    // get the same one.
    if (!video && call("hasInterstitialReady") == true) video = newAd();
    return video;
}

void QVVungle::prepare(PrepareCallback callback) {
    // The video is looked up now, but the answer waits for the timer, so the callback does not run
    // inside prepare().
    timers.newTimer(0, [this, found = findVideo(), callback = std::move(callback)] {
        // A video that has gone since the last frame must not be announced: nothing would take it back again.
        if (!found || found != video) return callback(nullptr);
        // A video found for an interstitial is announced to the rewarded placement too, since it
        // can serve there as well.
        rewardedCallbacks.available(found);
        callback(found);
    });
}

void QVVungle::onAvailabilityChanged(bool isThere) {
    if (!isThere) return takeFromBoth();
    if (!video) video = newAd();
    rewardedCallbacks.available(LoadedAd(video));
}

void QVVungle::displayInterstitial(const LoadedAd& ad, const std::string& screen) {
    // The test for an empty video is needed because an empty ad would compare equal to it. A stale
    // ad is reported as closed at once.
    if (!video || ad != video) return protectedCall(interstitialCallbacks.close);
    call("showInterstitial", {{"screen", screen}});
    takeFromRewarded();
}

bool QVVungle::validateCache(const LoadedAd&) {
    // The bridge is asked only while a video is held. If it no longer has that video, the rewarded
    // placement loses it too.
    if (!video || call("hasInterstitialReady") == true) return true;
    takeFromRewarded();
    return false;
}

void QVVungle::showIncentivizedInterstitial(const LoadedAd& ad, RewardCallback callback) {
    if (!video || ad != video) return refuseLater(timers, std::move(callback));
    // Stored before the bridge is asked to show the video, so that it is in place when the closing
    // is reported.
    closeCallback = std::move(callback);
    library.signals.notify(kQVWillBlockUI);
    call("showIncentivizedInterstitial");
    takeFromBoth();
}

/// The interstitial placement drops by itself what it shows, or what fails its validation.
void QVVungle::takeFromRewarded() { rewardedCallbacks.invalidate(std::exchange(video, nullptr)); }

void QVVungle::takeFromBoth() {
    // The member is emptied before the placements are told, so a nested or repeated call finds
    // nothing and returns.
    const LoadedAd gone = std::exchange(video, nullptr);
    if (!gone) return;
    interstitialCallbacks.invalidate(gone);
    rewardedCallbacks.invalidate(gone);
}
