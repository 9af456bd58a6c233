/*
 * Picks an initialised more-games network at random by weight and has it open its page. The
 * weighted list is built anew for each use, so networks that were added meanwhile take part.
 * Preloading goes to every network in the list.
 */
#include "ads/qvAdsMoreGames.h"

#include "ads/adLibrary.h"

QVAdsMoreGames::QVAdsMoreGames(AdLibrary& library) : library(library), timers(library.engine.timeline) {}

void QVAdsMoreGames::setConfiguration(const MoreGamesConfig& config) {
    if (!config.cache) return;
    // The list is read when the delay is over, not now, so networks added in between are also told
    // to cache.
    timers.newTimer(config.delayCacheFor, [this] {
        for (const WeightedNetwork& entry : weightedNetworks()) entry.number->enableMoreGamesCache();
    });
}

void QVAdsMoreGames::addNetwork(const NetworkRecord& record) {
    const auto notifyClosed = [this] { library.signals.notify(kMoreGamesClosedNotification); };
    // A failure sends the same notification as a closing, so whoever waits for the page to close
    // hears of both.
    library.networkLoader.initializeNetwork(record,
                                            {.type = AdType::moreGames, .close = notifyClosed, .fail = notifyClosed});
}

void QVAdsMoreGames::showMoreGames() {
    NetworkAdapter* network = drawNumberFromDistribution(weightedNetworks(), library.engine.looks);
    // With no network to draw nothing opens, and no notification is sent from here.
    if (network) network->showMoreGames();
}

std::vector<WeightedNetwork> QVAdsMoreGames::weightedNetworks() const {
    const NetworkList networks = library.networkLoader.getInitializedNetworkOfType(AdType::moreGames);
    const NetworkOrdering ordering(
        library.engine.looks,
        {.networkType = AdType::moreGames, .screenName = "MoreGamesScreen", .networks = networks});
    return ordering.distribution();
}
