// Places full-screen ads. It loads them ahead, for one screen at a time, and refuses a request that comes too early in
// the run, too soon after the last ad, or while another is up.
#pragma once

#include "ads/screenCaches.h"
#include "base/events.h"

#include <deque>
#include <set>

struct System;

class QVInterstitial {
public:
    QVInterstitial(AdLibrary& library, std::function<bool()> isVideoOnScreen);

    /// In debug mode only the placeholder network is accepted.
    void setDebugMode(bool enabled);
    void setConfiguration(const InterstitialConfig& newConfig);
    void addNetwork(const NetworkRecord& record);
    /// Also configures "defaultScreen", which serves all other tags, and starts the first caching passes.
    void addScreensInfo(const std::vector<ScreenRecord>& records);

    /// Returns true if an ad was shown, or if its display was put off until the screen is cached.
    bool showInterstitial(const std::string& tag);
    /// The ad that would be shown now, or null.
    LoadedAd hasInterstitialReady(const std::string& tag);
    /// Cancels every display that was put off.
    void ignorePendingInterstitial() { canDisplayInterstitial.clear(); }
    /// The network whose ad is up, or null.
    const NetworkAdapter* isOnScreen() const { return interstitialOnScreen; }
    void printDebugInformation() const;

private:
    struct Screen {
        double probability = 1, initialLoadPriority = 0;
        double cutOffTimer = -1; ///< seconds
        bool isQueued = false, displaysWhenCached = false;
    };

    void configureScreen(const ScreenRecord& record);
    std::string screenFor(const std::string& tag) const;
    std::optional<std::string_view> reasonToRefuse(const std::string& screen) const;
    bool displayScreen(const std::string& screen);
    void displayInterstitialObject(const LoadedAd& ad, const std::string& screen);
    void setOnScreen(const NetworkAdapter* network);
    void didClose();

    void queuedCacheScreen(const std::string& screen);
    void cacheAllEmptyScreens();
    void runQueue();
    void finishPass(bool success);
    void invalidateInterstitialAndCache(const LoadedAd& ad);

    void hear(const System& event);
    void validateCaches();

    AdLibrary& library;
    const std::function<bool()> isVideoOnScreen;
    ScreenCaches caches;
    Timers timers;
    Listeners listeners;

    bool debugMode = false;
    InterstitialConfig config;
    std::map<std::string, Screen> screens;
    std::set<std::string> canDisplayInterstitial;
    std::deque<std::string> queue; ///< of screens; the first stays in it while it is being cached
    bool isCaching = false;

    int showCount = 0; ///< Refused calls count too.
    const NetworkAdapter* interstitialOnScreen = nullptr;
    Handle autoReset;
    double lastTimeShown = -HUGE_VAL; ///< seconds on the game's clock
    double suspendTime;               ///< seconds on the calendar
};
