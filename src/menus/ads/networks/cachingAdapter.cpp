/*
 * Keeps loaded interstitials by slot and at most one rewarded video, and matches the bridge's
 * reports to the callers that wait for them. A prepare call answers at once from what is held, or
 * with null if nothing can be loaded; otherwise it stores the callback and asks the bridge. The
 * load report fills the storage and then answers, and showing an ad takes it out again. The
 * subclass must register the listeners during its set-up, or no report arrives.
 */
#include "ads/networks/cachingAdapter.h"

#include "ads/protectedCall.h"

namespace {

/// Takes a copy, since the call may replace the pending callback.
void answer(PrepareCallback pending, const LoadedAd& ad) {
    if (pending) protectedCall([&] { pending(ad); });
}

} // namespace

CachingAdapter::CachingAdapter(AdLibrary& library, AdBridge* bridge, const Traits& traits)
    : BridgedAdapter(library, bridge), traits(traits) {}

// Interstitials

void CachingAdapter::registerInterstitialLoadedCallback() {
    listen("registerInterstitialLoadedCallback", [this](const Value& report) { onInterstitialLoaded(report); });
}

CachingAdapter::Slot CachingAdapter::slotOf(const std::string& screen) const {
    // Without an interstitial per screen, all screens share the empty slot, so an ad loaded for
    // one is found for any other.
    return traits.hasInterstitialPerScreen ? Slot(screen) : std::nullopt;
}

Value::Record CachingAdapter::argumentsOf(const Slot& slot) {
    return slot ? Value::Record{{"screen", *slot}} : Value::Record();
}

LoadedAd CachingAdapter::getPreparedInterstitial(const std::string& screen) {
    const auto held = interstitials.find(slotOf(screen));
    return held == interstitials.end() ? nullptr : held->second;
}

void CachingAdapter::prepareInterstitial(const std::string& screen, PrepareCallback callback) {
    const LoadedAd held = getPreparedInterstitial(screen);
    if (held || !isAvailable() || !hasIdFor(AdType::interstitial)) return callback(held);
    // A further request before the report replaces this callback, and the report then answers only
    // the later one.
    pendingInterstitialCallback = std::move(callback);
    call("cacheInterstitial", argumentsOf(slotOf(screen)));
}

void CachingAdapter::onInterstitialLoaded(const Value& report) {
    LoadedAd ad;
    if (report["loaded"] == true) {
        ad = newAd(slotOf(report["screen"].as<std::string>()));
        // A new ad replaces the one in the same slot. A failed load leaves the slot as it was and
        // answers with null.
        interstitials[ad->screen] = ad;
    }
    answer(pendingInterstitialCallback, ad);
}

void CachingAdapter::displayInterstitial(const LoadedAd& ad, const std::string&) {
    const auto held = interstitials.find(ad->screen);
    if (held == interstitials.end()) return;
    // In the shared slot the ad itself must still be the held one. With a slot per screen, the
    // screen alone decides, so an older ad of that screen shows what is held now.
    if (!traits.hasInterstitialPerScreen && held->second != ad) return;
    call("showInterstitial", argumentsOf(ad->screen));
    interstitials.erase(ad->screen);
}

bool CachingAdapter::validateCache(const LoadedAd& ad) {
    if (!isAvailable() || call("hasInterstitialReady", argumentsOf(ad->screen)) == true) return true;
    // An ad that the bridge no longer has is dropped, so the next prepare call asks for a new one.
    interstitials.erase(ad->screen);
    return false;
}

// Rewarded videos

void CachingAdapter::registerRewardedCallbacks() {
    listen("registerIncentivizedInterstitialLoadedCallback", [this](const Value& report) { onVideoLoaded(report); });
    listen("registerIncentivizedInterstitialClosedCallback", [this](const Value& report) { onVideoClosed(report); });
}

void CachingAdapter::simulateAutoCache(AdType type) {
    if (!traits.offersAutoCache || type != AdType::incentivizedInterstitial) return;
    autoCachesVideos = true;
    autoCache();
}

void CachingAdapter::autoCache() {
    // The callback can be empty because `onVideoLoaded` announces the video to the placement by
    // itself.
    if (autoCachesVideos) prepareIncentivizedInterstitial([](const LoadedAd&) {});
}

void CachingAdapter::prepareIncentivizedInterstitial(PrepareCallback callback) {
    if (video || !isAvailable() || !hasIdFor(AdType::incentivizedInterstitial)) return callback(video);
    pendingVideoCallback = std::move(callback);
    call("cacheIncentivizedInterstitial");
}

void CachingAdapter::onVideoLoaded(const Value& report) {
    const LoadedAd loaded = report["loaded"] == true ? newAd() : nullptr;
    if (loaded) {
        // The new video is announced before the old one is taken back, so the placement never sees an empty storage.
        rewardedCallbacks.available(loaded);
        // There is an old video if, for example, two requests were sent before the first report,
        // since a request is not sent while a video is held.
        if (const LoadedAd replaced = std::exchange(video, loaded)) rewardedCallbacks.invalidate(replaced);
    }
    answer(pendingVideoCallback, loaded);
}

void CachingAdapter::showIncentivizedInterstitial(const LoadedAd& ad, RewardCallback callback) {
    // Only the video held now can be shown; one that was replaced or already shown is refused.
    if (!video || ad != video) return refuseLater(timers, std::move(callback));
    // The storage is empty before the placement hears of it, so a prepare call made from there
    // asks for a new video instead of getting this one.
    rewardedCallbacks.invalidate(std::exchange(video, nullptr));
    closeCallback = std::move(callback);
    call("showIncentivizedInterstitial");
}

void CachingAdapter::onVideoClosed(const Value& report) {
    finishVideo(report);
    // The reward is handed over first. The caller may show or request a video in its callback, and
    // a video held by then makes this request end without a bridge call.
    autoCache();
}
