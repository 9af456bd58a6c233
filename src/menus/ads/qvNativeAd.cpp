/*
 * Keeps native ads cached by screen and gives each request the ready one, if there is any. A
 * request uses up its ad and starts the next caching pass, with cacheOnProgress allowing one pass
 * per screen at a time.
 */
#include "ads/qvNativeAd.h"

#include "ads/adLibrary.h"
#include "ads/protectedCall.h"

namespace {

constexpr const char* warning = "QVAds - QVNativeAd :: WARNING :: ";

void prepareNative(NetworkAdapter& network, const std::string& screen, PrepareCallback callback) {
    logLine(">>---> network " + network.name);
    network.prepareNative(screen, std::move(callback));
}

} // namespace

QVNativeAd::QVNativeAd(AdLibrary& library)
    : library(library), caches(library, {.type = AdType::native, .warningPrefix = warning, .prepare = prepareNative}) {}

void QVNativeAd::addNetwork(const NetworkRecord& record) {
    library.networkLoader.initializeNetwork(record, {.type = AdType::native});
}

void QVNativeAd::addScreensInfo(const std::vector<ScreenRecord>& records) {
    for (const ScreenRecord& record : records) {
        // A record without networks gets an empty list; unlike QVInterstitial, nothing is filled
        // in for it.
        caches.configure(record.name, record.networks.value_or(std::vector<ScreenRecord::Network>()));
        cacheScreen(record.name);
    }
}

Value QVNativeAd::createNative(const std::string& screen, const Value& params) {
    // An unknown screen returns an empty value and starts no caching.
    if (!caches.has(screen)) {
        logLine(warning + ("Unknown screen " + screen));
        return {};
    }
    Value native;
    if (const LoadedAd ad = caches.readyAd(screen)) {
        protectedCall([&] { native = ad->network.createNative(ad, screen, params); });
        // Removed once it was handed over, so that the next request does not get the same ad.
        caches.remove(ad);
    }
    cacheScreen(screen);
    return native;
}

void QVNativeAd::cacheScreen(const std::string& screen) {
    // Inserted before the pass starts, so that an answer given at once finds the entry to erase.
    if (!cacheOnProgress.insert(screen).second) return;
    caches.cacheScreen(screen, [this, screen](bool) { cacheOnProgress.erase(screen); });
}
