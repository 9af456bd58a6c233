/*
 * Runs banner requests one at a time and decides what follows each answer. showBanner() locks the
 * chosen network, and the lock stays until that network answers or the time runs out. Hiding the
 * banner only marks the lock as canceled, and a request made meanwhile waits in nextRequest. A
 * wanted banner that loads starts the cycle timer, while a failure leads to the waiting request or
 * to the next backfill network.
 */
#include "ads/qvBanner.h"

#include "ads/adLibrary.h"
#include "ads/networks/modules.h"

namespace {

constexpr AdType type = AdType::banner;
constexpr double loadTimeOut = 15'000; // ms
constexpr double failureDelay = 1;     // ms; a network may fail inside the request

} // namespace

QVBanner::QVBanner(AdLibrary& library) : library(library), timers(library.engine.timeline) {
    logLine(">>---> QVADS_PLUGIN - QVBanner");
}

void QVBanner::setDebugMode(bool enabled) {
    // The placeholder has to be added before the flag is set, because addNetwork() ignores records
    // in debug mode.
    if (enabled) addNetwork(placeholderRecord(dummyBanner, type, 1));
    debugMode = enabled;
}

void QVBanner::addNetwork(const NetworkRecord& record) {
    if (!debugMode) library.networkLoader.initializeNetwork(record, {.type = type, .blockUI = [this] { blockUI(); }});
}

NetworkOrdering QVBanner::ordering() const {
    return {library.engine.looks,
            {.networkType = type,
             .screenName = "BannerScreen",
             .networks = library.networkLoader.getInitializedNetworkOfType(type)}};
}

/// Gives an empty name if no network has a weight.
std::string QVBanner::drawNetwork() const {
    const NetworkAdapter* network = drawNumberFromDistribution(ordering().distribution(), library.engine.looks);
    return network ? network->name : "";
}

void QVBanner::showBanner(const std::optional<std::string>& networkName) {
    const std::string wanted = networkName ? *networkName : drawNetwork();
    // Even a canceled request counts as being out until it is answered. Only the newest waiting
    // name is kept.
    if (!locks.empty()) {
        nextRequest = wanted;
        return;
    }
    currentNetwork = debugMode ? dummyBanner : wanted;
    NetworkAdapter* network = library.networkLoader.findInitialized(currentNetwork, type);
    if (!network) {
        return logLine("QVAds :: Warning : Trying to display banner from unavailable network or no network enabled");
    }
    // The name is copied, since currentNetwork may have changed by the time the answer comes.
    const auto answer = [this, name = currentNetwork](bool loaded) { bannerLoadedCallback(loaded, name); };
    // The lock and the timer are in place before the network is asked, because it may answer
    // inside the request.
    locks[currentNetwork] = Lock::waiting;
    // Silence for 15 seconds is handled like a failure.
    timeOutTimer = timers.newTimer(loadTimeOut, [answer] { answer(false); });
    activeBanner = network;
    network->showBanner(place, answer);
}

void QVBanner::hideBanner() {
    // The locks are kept, not erased, because the requests are still out and their answers have to
    // find them.
    for (auto& [network, lock] : locks) lock = Lock::canceled;
    cycleTimer.cancel();
    if (NetworkAdapter* network = std::exchange(activeBanner, nullptr)) network->hideBanner();
    nextRequest.reset();
}

std::optional<QVBanner::Lock> QVBanner::lockOf(const std::string& network) const {
    const auto found = locks.find(network);
    return found == locks.end() ? std::nullopt : std::optional(found->second);
}

void QVBanner::bannerLoadedCallback(bool loaded, const std::string& network) {
    timeOutTimer.cancel();
    // A failure is handled a moment later, so that a network that fails inside showBanner() can
    // return first. The lock is read now, before anything else changes it.
    if (loaded) onLoaded(network);
    else timers.newTimer(failureDelay, [this, network, lock = lockOf(network)] { onFailed(network, lock); });
}

void QVBanner::onLoaded(const std::string& network) {
    const std::optional<Lock> lock = lockOf(network);
    usedBackfill.clear();
    locks.erase(network);
    if (!lock) {
        logLine("QVBanner :: Warning :: Somehow reached an unreachable state (late response)");
    } else if (lock == Lock::canceled) {
        // Copied first, because hideBanner() clears nextRequest.
        const auto request = nextRequest;
        hideBanner();
        if (request) showBanner(request);
    } else if (cycleInterval > 0) {
        cycleTimer.cancel();
        // The interval is in seconds and the timer takes milliseconds, so 30 becomes 30000. An
        // interval of 0 turns cycling off.
        cycleTimer = timers.newTimer(cycleInterval * 1000, [this] { cycle(); });
    }
}

/// `lock` is the one that the network had when it answered.
void QVBanner::onFailed(const std::string& network, std::optional<Lock> lock) {
    const auto request = nextRequest;
    hideBanner();
    if (!lock) return;
    // The lock has to go before the next request, which would otherwise only be queued. A canceled
    // request with nothing waiting ends here without backfill.
    locks.erase(network);
    if (request) showBanner(request);
    else if (lock == Lock::waiting) displayBackFillNetwork();
}

// Asks one network per failure and remembers it in usedBackfill. Suppose D is drawn and has no
// backfill priority, while A and B have one. When D fails A is asked, and when A fails B is asked.
// If B fails too, none is left and the list is cleared for the next round.
void QVBanner::displayBackFillNetwork() {
    const NetworkOrdering byPriority = ordering();
    for (const NetworkAdapter* network : byPriority.networks()) {
        const bool isUsed = network->name == currentNetwork || std::ranges::count(usedBackfill, network->name) > 0;
        if (isUsed || !byPriority.isBackfill(*network)) continue;
        usedBackfill.push_back(network->name);
        return showBanner(network->name);
    }
    usedBackfill.clear();
}

void QVBanner::cycle() {
    hideBanner();
    // Without a name the network is drawn again, so the same one may come back.
    showBanner();
}

void QVBanner::blockUI() {
    // The banner is not replaced from here on. Cycling starts again when another wanted banner has
    // loaded.
    cycleTimer.cancel();
    library.signals.notify(kQVWillBlockUI);
}
