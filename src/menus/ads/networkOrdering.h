// The order in which a placement asks its networks: one that is drawn by weight, then the others as backfills.
#pragma once

#include "ads/networkAdapter.h"
#include "base/random.h"

struct WeightedNetwork {
    NetworkAdapter* number;
    double freq;
};

/// Each entry is chosen with its share of all weights. An empty distribution gives null.
NetworkAdapter* drawNumberFromDistribution(const std::vector<WeightedNetwork>& distribution, Random& random);

/// For traces.
std::string textOf(const NetworkList& networks);

class NetworkOrdering {
public:
    struct Setup {
        AdType networkType;
        std::string screenName;
        NetworkList networks;
    };
    /// Sorts the networks by backfill priority, once. Equal ones keep their order.
    NetworkOrdering(Random& random, Setup setup);

    const NetworkList& generateNewOrderedNetworkList();
    /// The list that was generated last.
    const NetworkList& getOrderedNetworkList();
    NetworkList generateOrderedNetworkListWithOnly(const NetworkList& wanted) const;

    /// Those whose weight is above 0.
    std::vector<WeightedNetwork> distribution() const { return distributionOf(setup.networks); }
    /// All of them, by backfill priority.
    const NetworkList& networks() const { return setup.networks; }
    /// Its position among them, counted from 1.
    std::optional<int> hasNetwork(const NetworkAdapter& network) const;
    bool isBackfill(const NetworkAdapter& network) const;
    std::optional<double> getNetworkField(const NetworkAdapter& network,
                                          std::optional<double> NetworkRank::* field) const;

private:
    std::vector<WeightedNetwork> distributionOf(const NetworkList& list) const;
    NetworkList order(NetworkList list) const;

    Random& random;
    Setup setup;
    std::optional<NetworkList> lastOrderedNetworkList;
};
