/*
 * Keeps an ordering of networks and a store of loaded ads for each configured screen. A caching
 * pass draws a new order, lets the loader ask the networks in it, and stores what arrives;
 * `readyAd` then picks from the store by that same order. `configure` must come first, since the
 * other lookups use `at`, which throws for an unknown screen.
 */
#include "ads/screenCaches.h"

#include "ads/adLibrary.h"

ScreenCaches::ScreenCaches(AdLibrary& library, Setup given)
    : library(library),
      setup(std::move(given)),
      loader(library, {.timeToTryNext = 5000, .prepareTimeLimit = 15'000, .networkType = setup.type}) {}

void ScreenCaches::configure(const std::string& screen, const std::vector<ScreenRecord::Network>& networks) {
    NetworkList instances;
    for (const auto& [name, rank] : networks) {
        NetworkAdapter* network = library.networkLoader.findInitialized(name, setup.type);
        if (!network) continue;
        if (rank) network->addExtraConfiguration(setup.type, screen, *rank);
        if (std::ranges::count(instances, network) == 0) instances.push_back(network);
    }
    if (!has(screen)) screenNames.push_back(screen);
    const NetworkOrdering::Setup ordering{.networkType = setup.type, .screenName = screen, .networks = instances};
    // Only the ordering is replaced. It is filled wherever a screen is created, so the other
    // methods dereference it unchecked.
    screens[screen].ordering.emplace(library.engine.looks, ordering).generateNewOrderedNetworkList();
}

void ScreenCaches::cacheScreen(const std::string& screen, std::function<void(bool)> callback) {
    const NetworkList& networks = screens.at(screen).ordering->generateNewOrderedNetworkList();
    if (networks.empty()) {
        logLine(setup.warningPrefix + "No networks configured for " + screen);
        return callback(false);
    }
    const auto ask = [this, screen](NetworkAdapter& network, PrepareCallback answer) {
        setup.prepare(network, screen, std::move(answer));
    };
    const auto hear = [this, callback = std::move(callback)](const LoadedAd& ad) mutable {
        if (ad) add(ad);
        // The loader may report again after the first answer. The exchange empties the callback,
        // so a late ad is stored but not announced.
        if (const auto firstTime = std::exchange(callback, nullptr)) firstTime(ad != nullptr);
    };
    loader.prepareNetwork({.networks = networks, .screen = screen, .prepareAdObject = ask, .callback = hear});
}

const NetworkList& ScreenCaches::orderedNetworks(const std::string& screen) {
    return screens.at(screen).ordering->getOrderedNetworkList();
}

LoadedAd ScreenCaches::readyAd(const std::string& screen) {
    return screens.at(screen).cache.firstAdOf(orderedNetworks(screen));
}

void ScreenCaches::add(const LoadedAd& ad) {
    // An ad bound to a screen goes there alone; an unbound one is shared by the screens that use
    // its network.
    if (ad->screen) return screens.at(*ad->screen).cache.add(ad);
    for (auto& [name, screen] : screens) {
        if (screen.ordering->hasNetwork(ad->network)) screen.cache.add(ad);
    }
}

void ScreenCaches::remove(const LoadedAd& ad) {
    for (auto& [name, screen] : screens) screen.cache.remove(ad);
}
