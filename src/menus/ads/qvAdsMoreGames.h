// Opens a network's page of the publisher's other games.
#pragma once

#include "ads/networkOrdering.h"
#include "display/timeline.h"

class AdLibrary;

class QVAdsMoreGames {
public:
    explicit QVAdsMoreGames(AdLibrary& library);

    void setConfiguration(const MoreGamesConfig& config);
    void addNetwork(const NetworkRecord& record);

    void showMoreGames();
    // Builds the weighted list on each call, so the answer can change as networks are added.
    bool hasMoreGamesNetwork() const { return !weightedNetworks().empty(); }

private:
    std::vector<WeightedNetwork> weightedNetworks() const;

    AdLibrary& library;
    // Holds the delayed cache request, whose callback uses this object.
    Timers timers;
};
