/*
 * Imitates ad networks with views drawn by the program and timers in place of downloads. Banners
 * appear at once, interstitials are prepared for each screen after a random delay, and rewarded
 * videos share one storage and one running download. Preparing fills the storage and showing
 * empties it, as with the bridged networks. Views on screen stay in lists until they report that
 * they were closed.
 */
#include "ads/networks/placeholderNetworks.h"

#include "ads/adLibrary.h"

namespace {

constexpr double shortestInterstitialLoad = 1500, longestInterstitialLoad = 2500; // ms

} // namespace

void QVDummyBanner::showBanner(const BannerPlace& place, BannerCallback callback) {
    // The phone size applies on tablets too, and a banner that is still shown is replaced.
    banner.emplace(library, place.topLeftOf(phoneBannerSize));
    callback(true);
}

// Interstitials

QVDummyInterstitial::QVDummyInterstitial(AdLibrary& library) : library(library), timers(library.engine.timeline) {}

bool QVDummyInterstitial::init(const Value&, const AdCallbacks& newCallbacks) {
    callbacks = newCallbacks;
    return true;
}

LoadedAd QVDummyInterstitial::getPreparedInterstitial(const std::string& screen) {
    const auto held = prepared.find(screen);
    return held == prepared.end() ? nullptr : held->second;
}

void QVDummyInterstitial::prepareInterstitial(const std::string& screen, PrepareCallback callback) {
    if (const LoadedAd held = getPreparedInterstitial(screen)) return callback(held);
    const int loadTime = library.engine.looks.whole(shortestInterstitialLoad, longestInterstitialLoad);
    // Each request without a held ad starts its own timer. Two for the same screen make two ads,
    // of which the later one stays in the map.
    timers.newTimer(loadTime, [this, screen, callback] {
        const LoadedAd ad = newAd(screen);
        prepared[screen] = ad;
        callback(ad);
    });
}

void QVDummyInterstitial::displayInterstitial(const LoadedAd&, const std::string& screen) {
    // The screen alone decides what is used up; the ad passed in is not compared.
    prepared.erase(screen);
    // List iterators stay valid while other elements come and go, so each view can later remove
    // exactly itself.
    const auto interstitial = shown.emplace(shown.end(), library, screen);
    interstitial->onClose = [this, interstitial] {
        shown.erase(interstitial);
        callbacks.close();
    };
}

bool QVDummyInterstitial::validateCache(const LoadedAd& ad) {
    // The screen can be read without a test because `prepareInterstitial` gives one to each ad it
    // makes.
    prepared.erase(*ad->screen);
    return false;
}

// Rewarded videos

QVDummyIncentivizedInterstitial::QVDummyIncentivizedInterstitial(AdLibrary& library)
    : library(library), timers(library.engine.timeline) {}

bool QVDummyIncentivizedInterstitial::init(const Value& networkParams, const AdCallbacks& newCallbacks) {
    callbacks = newCallbacks;
    downloadDelay = networkParams["downloadDelay"].as(defaultDownloadDelay);
    return true;
}

void QVDummyIncentivizedInterstitial::simulateAutoCache(AdType type) {
    if (type != AdType::incentivizedInterstitial) return;
    autoCaches = true;
    autoCache();
}

void QVDummyIncentivizedInterstitial::autoCache() {
    if (autoCaches) prepareIncentivizedInterstitial([](const LoadedAd&) {});
}

void QVDummyIncentivizedInterstitial::prepareIncentivizedInterstitial(PrepareCallback callback) {
    if (storage) return callback(storage);
    // Only the first waiting caller starts the timer. Three requests within the default 2000 ms
    // are all answered by the same download.
    if (pendingDownloadCallbacks.empty()) timers.newTimer(downloadDelay, [this] { finishDownload(); });
    pendingDownloadCallbacks.push_back(std::move(callback));
}

void QVDummyIncentivizedInterstitial::finishDownload() {
    // The list is emptied before any callback runs. A callback that shows the ad and asks again
    // thus starts a new download, and does not add to the list being walked.
    const std::vector<PrepareCallback> waiting = std::exchange(pendingDownloadCallbacks, {});
    const LoadedAd ad = newAd();
    // Stored before it is announced, so the placement can show the ad from within `available`.
    storage = ad;
    callbacks.available(ad);
    for (const PrepareCallback& callback : waiting) callback(ad);
}

void QVDummyIncentivizedInterstitial::showIncentivizedInterstitial(const LoadedAd& ad, RewardCallback callback) {
    if (!storage || ad != storage) return refuseLater(timers, std::move(callback));
    callbacks.invalidate(std::exchange(storage, nullptr));

    const auto video = shown.emplace(shown.end(), library);
    video->onClose = [this, video, callback] {
        // `watched` is read now and captured by value, because the view is erased below and the
        // timer's function must not touch it.
        timers.newTimer(0, [this, callback, watched = video->watched()] {
            // The next download starts before the caller is answered, so a request made in the
            // callback joins it.
            autoCache();
            callback(watched);
        });
        shown.erase(video);
    };
    library.signals.notify(kQVWillBlockUI);
}
