/*
 * Draws one network by weight and puts it ahead of the backfills, which keep the priority order
 * that the constructor fixed. `order` works on a copy, so no draw changes the setup's list. The
 * full list that was generated last is kept for later reads, while a restricted list is drawn
 * afresh and not kept.
 */
#include "ads/networkOrdering.h"

#include <algorithm>

NetworkAdapter* drawNumberFromDistribution(const std::vector<WeightedNetwork>& distribution, Random& random) {
    double sum = 0;
    for (const WeightedNetwork& entry : distribution) sum += entry.freq;
    // With weights 30 and 70 and a fraction of 0.5, `remaining` starts at 50. The first entry is
    // too small and leaves 20, which the 70 of the second covers.
    double remaining = sum * random.fraction();
    for (const WeightedNetwork& entry : distribution) {
        // The test for a positive weight matters when `remaining` is 0, which an entry of weight 0
        // would otherwise match.
        if (entry.freq > 0 && entry.freq >= remaining) return entry.number;
        remaining -= entry.freq;
    }
    return nullptr;
}

std::string textOf(const NetworkList& networks) {
    std::string text = "{ ";
    for (const NetworkAdapter* network : networks) text += network->name + ", ";
    return text + "}";
}

NetworkOrdering::NetworkOrdering(Random& random, Setup given) : random(random), setup(std::move(given)) {
    std::ranges::stable_sort(setup.networks, {}, [this](const NetworkAdapter* network) {
        // A network without a priority sorts behind all finite ones.
        return getNetworkField(*network, &NetworkRank::backfillPriority).value_or(HUGE_VAL);
    });
}

const NetworkList& NetworkOrdering::generateNewOrderedNetworkList() {
    // This overwrites the kept list, so a caller that needs the earlier order must have copied it.
    return lastOrderedNetworkList.emplace(order(setup.networks));
}

const NetworkList& NetworkOrdering::getOrderedNetworkList() {
    return lastOrderedNetworkList ? *lastOrderedNetworkList : generateNewOrderedNetworkList();
}

NetworkList NetworkOrdering::generateOrderedNetworkListWithOnly(const NetworkList& wanted) const {
    NetworkList list = setup.networks;
    // The result follows the setup's order, not that of `wanted`, and a wanted network that is not
    // in the setup is ignored.
    std::erase_if(list, [&](NetworkAdapter* network) { return std::ranges::count(wanted, network) == 0; });
    return order(std::move(list));
}

std::optional<int> NetworkOrdering::hasNetwork(const NetworkAdapter& network) const {
    const auto found = std::ranges::find(setup.networks, &network);
    if (found == setup.networks.end()) return {};
    return int(found - setup.networks.begin()) + 1;
}

bool NetworkOrdering::isBackfill(const NetworkAdapter& network) const {
    // An absent priority compares as less than 0, so it means no backfill, as does a priority of
    // 0.
    return getNetworkField(network, &NetworkRank::backfillPriority) > 0;
}

std::optional<double> NetworkOrdering::getNetworkField(const NetworkAdapter& network,
                                                       std::optional<double> NetworkRank::* field) const {
    return network.getConfigurationField(setup.networkType, setup.screenName, field);
}

std::vector<WeightedNetwork> NetworkOrdering::distributionOf(const NetworkList& list) const {
    std::vector<WeightedNetwork> weighted;
    for (NetworkAdapter* network : list) {
        const double weight = getNetworkField(*network, &NetworkRank::weight).value_or(0);
        if (weight > 0) weighted.push_back({network, weight});
    }
    return weighted;
}

NetworkList NetworkOrdering::order(NetworkList list) const {
    NetworkAdapter* first = drawNumberFromDistribution(distributionOf(list), random);
    // If B and C have priorities 1 and 2 and C is drawn, the list becomes C, B. A network that was
    // neither drawn nor has a priority drops out. Without a drawn network only the backfills
    // remain.
    std::erase_if(list, [&](NetworkAdapter* network) { return network == first || !isBackfill(*network); });
    if (first) list.insert(list.begin(), first);
    return list;
}
