/*
 * Shows full-screen ads by screen name and caches them ahead through a queue that works on one
 * screen at a time. A request passes the refusal checks and the cut-off time, then takes a cached
 * ad, then one that a network has prepared, and otherwise marks the screen to be displayed once
 * its caching pass succeeds. While an ad is up the queue rests, and didClose sets it going again.
 * The screens map and the caches are filled together in configureScreen, and the other methods
 * rely on both knowing the same names.
 */
#include "ads/qvInterstitial.h"

#include "ads/adLibrary.h"
#include "ads/networks/modules.h"
#include "ads/protectedCall.h"

namespace {

constexpr AdType type = AdType::interstitial;
constexpr const char* defaultScreen = "defaultScreen";
constexpr const char* warning = "QVAds :: WARNING :: ";

constexpr double autoResetTime = 15'000;          // ms after which an ad that never reports its end counts as gone
constexpr double closingSuspension = 30;          // seconds away after which a shown ad counts as closed
constexpr double validatingSuspension = 8 * 3600; // seconds away after which cached ads may have expired

} // namespace

// Starting suspendTime at the present means that a resume without an earlier suspend is measured
// from construction.
QVInterstitial::QVInterstitial(AdLibrary& library, std::function<bool()> isVideoOnScreen)
    : library(library),
      isVideoOnScreen(std::move(isVideoOnScreen)),
      caches(library, {.type = type, .warningPrefix = warning, .prepare = &NetworkAdapter::prepareInterstitial}),
      timers(library.engine.timeline),
      listeners(library.engine.bus),
      suspendTime(library.engine.calendar.time) {
    listeners.listen<System>([this](const System& event) { hear(event); });
}

// Configuring

void QVInterstitial::setDebugMode(bool enabled) {
    if (enabled && !library.networkLoader.isInitializedForType(dummyInterstitial, type)) {
        addNetwork(placeholderRecord(dummyInterstitial, type, 1));
    }
    debugMode = enabled;
}

void QVInterstitial::setConfiguration(const InterstitialConfig& newConfig) {
    config = newConfig;
    for (auto& [name, screen] : screens) screen.cutOffTimer = config.cutOffTimer;
}

void QVInterstitial::addNetwork(const NetworkRecord& record) {
    if (debugMode && record.name != dummyInterstitial) return;
    library.networkLoader.initializeNetwork(
        record, {.type = type,
                 .close = [this] { didClose(); },
                 .invalidate = [this](const LoadedAd& ad) { invalidateInterstitialAndCache(ad); }});
}

// Networks have to be added before this call, since configureScreen reads the ones initialised so
// far for a record that lists none. The default screen comes first, so a record of the same name
// overrides its values.
void QVInterstitial::addScreensInfo(const std::vector<ScreenRecord>& records) {
    configureScreen({.name = defaultScreen, .prob = 0.3, .initialLoadPriority = -1});
    for (const ScreenRecord& record : records) configureScreen(record);

    const auto priorityOf = [this](const std::string& name) { return screens.at(name).initialLoadPriority; };
    std::vector<std::string> names = caches.names();
    // Lower numbers are cached first, and equal ones keep the order of the caches. Priorities 2,
    // -1, 0 are sorted to -1, 0, 2; the screen with -1 is left out here and is cached when it is
    // first needed.
    std::ranges::stable_sort(names, {}, priorityOf);
    for (const std::string& name : names) {
        if (priorityOf(name) >= 0) queuedCacheScreen(name);
    }
}

void QVInterstitial::configureScreen(const ScreenRecord& record) {
    std::vector<ScreenRecord::Network> networks;
    if (record.networks) {
        networks = *record.networks;
    } else { // A numbered name, such as "adx-2", serves only the screens that list it.
        const std::vector<std::string> known = library.networkLoader.availableNetworksOfType(type);
        for (const auto& entry : library.networkLoader.initializedFor(type)) {
            if (std::ranges::count(known, entry.name) > 0) networks.push_back({.name = entry.name});
        }
    }
    if (debugMode) networks.push_back({.name = dummyInterstitial});
    caches.configure(record.name, networks);

    // Creates the entry or updates the one there is. The lookups with screens.at elsewhere depend
    // on it, because they throw for a name that was not configured.
    Screen& screen = screens[record.name];
    screen.probability = record.prob;
    screen.initialLoadPriority = record.initialLoadPriority;
    // A cut-off of -1 switches the waiting time off, since the time since the last ad is not below
    // it.
    screen.cutOffTimer = record.ignoreCutOff ? -1 : config.cutOffTimer;
}

// Showing

std::string QVInterstitial::screenFor(const std::string& tag) const { return caches.has(tag) ? tag : defaultScreen; }

LoadedAd QVInterstitial::hasInterstitialReady(const std::string& tag) {
    const std::string screen = screenFor(tag);
    // The second check matters before addScreensInfo has run, when even the default screen is
    // unknown.
    return caches.has(screen) ? caches.readyAd(screen) : nullptr;
}

std::optional<std::string_view> QVInterstitial::reasonToRefuse(const std::string& screen) const {
    // The current call is already counted. With showAfterCalls at 2, calls 1 and 2 are refused and
    // call 3 is the first to go on.
    if (showCount <= config.showAfterCalls) return "Still skipping calls";
    if (interstitialOnScreen) return "Interstitial currently on screen, ignoring call";
    if (isVideoOnScreen()) return "Incentivized interstitial currently on screen, ignoring call";
    if (!caches.has(screen)) return "Unknown screen, QVInterstitial not configurated";
    return {};
}

bool QVInterstitial::showInterstitial(const std::string& tag) {
    const std::string screen = screenFor(tag);
    ++showCount;
    if (const auto reason = reasonToRefuse(screen)) {
        logLine(warning + std::string(*reason));
        return false;
    }
    // This entry is the permission that displayScreen looks for, now or after a later caching
    // pass. ignorePendingInterstitial withdraws it by emptying the set.
    canDisplayInterstitial.insert(screen);
    // The engine's milliseconds are turned into seconds. With a cut-off of 60 and the last ad at
    // 100 s, a call at 130 s is refused and one at 160 s passes. Before the first ad the
    // difference is infinite, so nothing is refused.
    if (library.engine.time() / 1000 - lastTimeShown < screens.at(screen).cutOffTimer) return false;
    if (caches.readyAd(screen)) return displayScreen(screen);

    for (NetworkAdapter* network : caches.orderedNetworks(screen)) {
        if (const LoadedAd ad = network->getPreparedInterstitial(screen)) {
            displayInterstitialObject(ad, screen);
            return true;
        }
    }
    // finishPass reads this flag at the end of the pass, so it also works when the screen is
    // already queued or being cached and queuedCacheScreen adds no second entry.
    screens.at(screen).displaysWhenCached = true;
    queuedCacheScreen(screen);
    return true;
}

bool QVInterstitial::displayScreen(const std::string& screen) {
    if (!canDisplayInterstitial.contains(screen)) {
        logLine(warning + std::string("Display aborted due to ignore pending"));
        return false;
    }
    // With a probability of 0.3, a fraction of 0.25 lets the ad through and 0.3 does not. The
    // check for another ad is repeated because a put-off display arrives by timer, long after
    // showInterstitial made its own checks.
    if (interstitialOnScreen || library.engine.looks.fraction() >= screens.at(screen).probability) return false;
    if (const LoadedAd ad = caches.readyAd(screen)) displayInterstitialObject(ad, screen);
    return true;
}

void QVInterstitial::displayInterstitialObject(const LoadedAd& ad, const std::string& screen) {
    library.trace({"QVAds :: Will show interstitial for network: " + ad->network.name});
    library.signals.notify(kQVWillBlockUI);
    // Set before the network is called, so that a close reported from inside the call is not
    // overwritten afterwards.
    setOnScreen(&ad->network);
    protectedCall([&] { ad->network.displayInterstitial(ad, screen); });
    lastTimeShown = library.engine.time() / 1000;
    caches.remove(ad);
    // The ad just used has left the caches, so its screen and the other empty ones are queued. As
    // long as the ad is up, runQueue starts nothing, and the loading waits for didClose.
    queuedCacheScreen(screen);
    cacheAllEmptyScreens();
}

void QVInterstitial::setOnScreen(const NetworkAdapter* network) {
    interstitialOnScreen = network;
    // Without cancelling, the timer of an earlier ad could clear the record of a later one.
    autoReset.cancel();
    if (network) autoReset = timers.newTimer(autoResetTime, [this] { interstitialOnScreen = nullptr; });
}

// Reached by a network's close report and by hear after a long absence. The name is logged first
// because setOnScreen drops the pointer it is read from. The queue goes on by timer, after the
// caller has returned.
void QVInterstitial::didClose() {
    if (interstitialOnScreen) library.trace({"QVAds :: Received didClose for network: " + interstitialOnScreen->name});
    setOnScreen(nullptr);
    protectedCall([this] { library.signals.notify(kQVInterstitialClosedEvent); });
    timers.newTimer(0, [this] { runQueue(); });
}

// Caching

void QVInterstitial::queuedCacheScreen(const std::string& screen) {
    // The flag keeps a screen from standing in the queue twice; finishPass clears it.
    if (!std::exchange(screens.at(screen).isQueued, true)) queue.push_back(screen);
    runQueue();
}

void QVInterstitial::cacheAllEmptyScreens() {
    for (const std::string& screen : caches.names()) {
        if (!caches.readyAd(screen)) queuedCacheScreen(screen);
    }
}

void QVInterstitial::runQueue() {
    if (isCaching || queue.empty() || interstitialOnScreen) return;
    isCaching = true;
    // The end of a pass is put off by a timer even if the answer comes at once. Otherwise
    // finishPass and runQueue would call each other deeper with every queued screen. A screen with
    // probability 0 ends its pass as failed without loading.
    const auto finishLater = [this](bool success) { timers.newTimer(0, [this, success] { finishPass(success); }); };
    if (screens.at(queue.front()).probability == 0) finishLater(false);
    else caches.cacheScreen(queue.front(), finishLater);
}

void QVInterstitial::finishPass(bool success) {
    // A copy, because pop_front destroys the string in the queue while the name is still needed.
    const std::string name = queue.front();
    Screen& screen = screens.at(name);
    if (success && screen.displaysWhenCached) timers.newTimer(0, [this, name] { displayScreen(name); });
    // Cleared only after the flag was read above. A failed pass therefore forgets the put-off
    // display, and the screen is not queued again here.
    screen.isQueued = screen.displaysWhenCached = false;
    queue.pop_front();
    isCaching = false;
    runQueue();
}

void QVInterstitial::invalidateInterstitialAndCache(const LoadedAd& ad) {
    caches.remove(ad);
    // Looks at all screens because one ad may have served several of them.
    cacheAllEmptyScreens();
}

// Coming back after a suspension

void QVInterstitial::hear(const System& event) {
    const double now = library.engine.calendar.time;
    if (event.type == "applicationSuspend") suspendTime = now;
    if (event.type != "applicationResume") return;
    // Closing comes first, since the queue would not start for validateCaches with an ad still
    // recorded as up. After 40 seconds away a shown ad is closed but the caches are kept; after 9
    // hours, 32,400 seconds against 28,800, they are checked as well.
    if (now - suspendTime > closingSuspension && interstitialOnScreen) didClose();
    if (now - suspendTime > validatingSuspension) validateCaches();
}

void QVInterstitial::validateCaches() {
    AdObjectStorage cached; // It takes an ad that several screens share only once.
    for (const std::string& screen : caches.names()) {
        for (const LoadedAd& ad : caches.adsOf(screen)) cached.add(ad);
    }
    // The removals wait until the screens have been walked, so the caches do not change while they
    // are being read.
    for (const LoadedAd& ad : cached.all()) {
        if (!ad->network.validateCache(ad)) caches.remove(ad);
    }
    cacheAllEmptyScreens();
}

void QVInterstitial::printDebugInformation() const {
    logLine("screensCache");
    for (const std::string& screen : caches.names()) {
        logLine(screen + ": ");
        for (const LoadedAd& ad : caches.adsOf(screen)) {
            logLine("\t[" + ad->text() + " - " + ad->network.name + "/" + ad->screen.value_or("any screen") + "]");
        }
    }
}
