// The screens of the interstitial placement or of the native one. Each has its own networks and its own loaded ads.
#pragma once

#include "ads/adObjectLoader.h"
#include "ads/adObjectStorage.h"
#include "ads/networkOrdering.h"

class ScreenCaches {
public:
    struct Setup {
        AdType type;
        std::string warningPrefix;
        /// Asks one network for one ad.
        std::function<void(NetworkAdapter&, const std::string& screen, PrepareCallback)> prepare;
    };
    ScreenCaches(AdLibrary& library, Setup setup);

    /// Leaves out the networks that are not set up. A screen that is configured again keeps its ads.
    void configure(const std::string& screen, const std::vector<ScreenRecord::Network>& networks);
    bool has(const std::string& screen) const { return screens.contains(screen); }
    /// In the order in which they were configured.
    const std::vector<std::string>& names() const { return screenNames; }

    /// Starts a caching pass, which answers once, perhaps at once. A late ad of a slow network is cached all the same.
    void cacheScreen(const std::string& screen, std::function<void(bool success)> callback);
    /// In the order of the screen's latest pass.
    const NetworkList& orderedNetworks(const std::string& screen);
    /// The ad that would be shown now, or null.
    LoadedAd readyAd(const std::string& screen);
    const std::vector<LoadedAd>& adsOf(const std::string& screen) const { return screens.at(screen).cache.all(); }
    /// From all screens.
    void remove(const LoadedAd& ad);

private:
    struct Screen {
        std::optional<NetworkOrdering> ordering;
        AdObjectStorage cache;
    };
    void add(const LoadedAd& ad);

    AdLibrary& library;
    const Setup setup;
    AdObjectLoader loader;
    std::map<std::string, Screen> screens;
    std::vector<std::string> screenNames;
};
