/*
 * Offers one rewarded video at a time and keeps a stock of loaded ones. Networks push videos into
 * the storage through the callbacks given in addNetwork, and setup builds the ordering that both
 * choosing and filling read, so networks have to be added before it. A show takes the first
 * stocked video in that order and ends in finishShow, by the network's report or by a timer. The
 * storage is refilled after setup, after a show and when its last video goes, but not while a fill
 * or a show is running. Refusals and videos end in the same user callback.
 */
#include "ads/qvIncentivizedInterstitial.h"

#include "ads/adLibrary.h"
#include "ads/networks/modules.h"
#include "ads/qvInterstitial.h"

#include <iomanip>
#include <sstream>

namespace {

constexpr AdType type = AdType::incentivizedInterstitial;
constexpr double autoResetTime = 60'000; // ms after which a video that never reports its end counts as not watched

// The numbers are truncated first because fixed output with precision 0 would round: a weight of
// 2.7 is logged as 2, not 3. Each std::setw holds for one value, so it is set again for every
// column.
std::string describe(const NetworkRecord& record) {
    const NetworkRank rank = record.forType(type).rank;
    std::ostringstream line;
    line << std::fixed << std::setprecision(0) << "addNetwork - name: " << std::setw(30) << record.name;
    line << "; weight: " << std::setw(3) << std::trunc(rank.weight.value_or(0));
    line << "; backfill: " << std::setw(3) << std::trunc(rank.backfillPriority.value_or(kDefaultBackfillPriority));
    return line.str();
}

} // namespace

// The storage callbacks capture this, so the object has to stay at the address where it was built.
QVIncentivizedInterstitial::QVIncentivizedInterstitial(AdLibrary& library, QVInterstitial& interstitial)
    : library(library),
      interstitial(interstitial),
      loader(library, {.timeToTryNext = 30'000, .prepareTimeLimit = 240'000, .networkType = type, .isTraced = true}),
      timers(library.engine.timeline) {
    storage.callbacks.add.push_back([this](const AdObjectStorage&, const LoadedAd& video) { onAdded(video); });
    storage.callbacks.remove.push_back([this](const AdObjectStorage&, const LoadedAd& video) { onRemoved(video); });
}

// Configuring

void QVIncentivizedInterstitial::setDebugMode(bool enabled) {
    // The check keeps a second call from registering the placeholder again. Networks accepted
    // before the switch stay registered, and switching the mode off does not remove the
    // placeholder.
    if (enabled && !library.networkLoader.isInitializedForType(dummyIncentivizedInterstitial, type)) {
        addNetwork(placeholderRecord(dummyIncentivizedInterstitial, type));
    }
    debugMode = enabled;
}

void QVIncentivizedInterstitial::setConfiguration() const { logLine("Nothing for now"); }

void QVIncentivizedInterstitial::addNetwork(const NetworkRecord& record) {
    if (debugMode && record.name != dummyIncentivizedInterstitial) return;
    trace(describe(record));
    // The network keeps the storage up to date by itself: it adds a video when one becomes
    // available and removes it when it is no longer valid. Both events reach onAdded and onRemoved
    // through the storage's callbacks.
    library.networkLoader.initializeNetwork(record,
                                            {.type = type,
                                             .available = [this](const LoadedAd& video) { storage.add(video); },
                                             .invalidate = [this](const LoadedAd& video) { storage.remove(video); }});
}

void QVIncentivizedInterstitial::setup() {
    // The ordering is given the networks that are initialised by now. Until it exists,
    // reasonToRefuse turns offers down and fillCache returns at once. Another call replaces the
    // ordering.
    screenOrdering.emplace(library.engine.looks,
                           NetworkOrdering::Setup{.networkType = type,
                                                  .screenName = "IncentivizedScreen",
                                                  .networks = library.networkLoader.getInitializedNetworkOfType(type)});
    fillCache();
}

// Showing

std::optional<std::string_view> QVIncentivizedInterstitial::reasonToRefuse() const {
    if (videoOnScreen) return "Incentivized interstitial currently on screen, ignoring call";
    if (interstitial.isOnScreen()) return "Interstitial currently on screen, ignoring call";
    if (!screenOrdering) return "Incentivzed interstitial not configured, ignoring call";
    return {};
}

// The callback is moved exactly once: into the show if a video was chosen, otherwise into
// refuseLater, for a refusal as well as for an empty stock.
void QVIncentivizedInterstitial::showIncentivizedInterstitial(RewardCallback userCallback) {
    if (const auto reason = reasonToRefuse()) {
        logLine("QVAds :: WARNING :: " + std::string(*reason));
    } else if (const LoadedAd video = chooseVideo()) {
        return show(video, std::move(userCallback));
    }
    refuseLater(timers, std::move(userCallback));
}

// Needs screenOrdering, which reasonToRefuse has checked for the caller. The networks are first
// cut down to those with a stored video, so that a network without stock does not take a place in
// the order.
LoadedAd QVIncentivizedInterstitial::chooseVideo() const {
    const NetworkList stocked = storage.getNetworksSetWithStorageFromArray(screenOrdering->networks());
    const NetworkList ordered = screenOrdering->generateOrderedNetworkListWithOnly(stocked);
    trace("choosing a video from " + textOf(ordered));
    return storage.firstAdOf(ordered);
}

void QVIncentivizedInterstitial::show(const LoadedAd& video, RewardCallback userCallback) {
    trace("Will show incentivized interstitial for network: " + video->network.name);
    // A display that QVInterstitial has put off would otherwise still come up over the video,
    // because its displayScreen does not ask whether a video is running.
    interstitial.ignorePendingInterstitial();
    const int number = ++showCount;
    const Handle autoReset = timers.newTimer(autoResetTime, [this, number] { finishShow(number, false); });
    // The show is recorded before the network is called, so that a report made from inside that
    // call already finds its number here.
    videoOnScreen.emplace(Show{number, video->network, std::move(userCallback), autoReset});
    video->network.showIncentivizedInterstitial(video,
                                                [this, number](bool completed) { finishShow(number, completed); });
}

/// A network may report the end of a video twice, or after the reset. Only the first end of a show counts.
void QVIncentivizedInterstitial::finishShow(int number, bool completed) {
    // If show 1 was ended by the timer and show 2 is running, a late report for show 1 carries
    // number 1, does not match 2 and is dropped.
    if (!videoOnScreen || videoOnScreen->number != number) return;
    // The record is moved out and cleared before the user's callback runs. That callback may then
    // ask for another video without being refused because of this one.
    Show ended = std::move(*videoOnScreen);
    videoOnScreen.reset();
    trace("QVAds :: Received incentivized interstitial callback from '" + ended.network.name + "' with " +
          encode(completed) + "'");
    ended.autoReset.cancel();
    fillCacheLater();
    ended.userCallback(completed);
}

// Filling the storage

void QVIncentivizedInterstitial::fillCache() {
    // A fill asked for during a show is dropped here, and finishShow asks again once the show is
    // over. An empty network list leaves loadingInProgress false, so later calls can try again.
    if (!screenOrdering || loadingInProgress || videoOnScreen) return;
    const NetworkList& networks = screenOrdering->generateNewOrderedNetworkList();
    trace("filling the storage from " + textOf(networks));
    if (networks.empty()) return logLine("QVAds :: WARNING :: No networks configured for incentivizedInterstitial");

    // The videos themselves come through each network's `available` callback.
    loadingInProgress = true;
    loader.prepareNetwork({.networks = networks,
                           .prepareAdObject = &NetworkAdapter::prepareIncentivizedInterstitial,
                           .callback = [this](const LoadedAd&) { loadingInProgress = false; }});
}

// The timer lets the storage or network callback that asked for the fill return first. Several
// requests in a row do no harm, since fillCache returns while a load is running.
void QVIncentivizedInterstitial::fillCacheLater() {
    timers.newTimer(0, [this] { fillCache(); });
}

void QVIncentivizedInterstitial::onAdded(const LoadedAd& video) {
    trace("stored " + video->text());
    // Only the first video after an empty stock is announced. With the flag starting as true,
    // adding three videos in a row sends one signal.
    if (std::exchange(wasStorageEmpty, false)) library.signals.notify(kQVAdsIncentivizedInterstitialLoaded);
}

void QVIncentivizedInterstitial::onRemoved(const LoadedAd& video) {
    trace("removed " + video->text());
    // Removing one of two videos leaves the flag false and sends nothing. Removing the last one
    // sets it, so that the next added video is announced again.
    wasStorageEmpty = storage.isEmpty();
    if (!wasStorageEmpty) return;
    library.signals.notify(kQVAdsIncentivizedInterstitialUnavailable);
    fillCacheLater();
}

void QVIncentivizedInterstitial::trace(const std::string& line) const {
    library.trace({"QVIncentivizedInterstitial", line, ""});
}
