/*
 * Keeps ads in order of arrival in a single list, and answers questions about networks with
 * filtered copies of it, so a result doesn't follow later changes.
 */
#include "ads/adObjectStorage.h"

#include <algorithm>

void AdObjectStorage::add(const LoadedAd& ad) {
    // Pointers are compared, so only the very same ad object counts as a duplicate.
    if (std::ranges::count(ads, ad) == 0) ads.push_back(ad);
    for (const Callback& callback : callbacks.add) callback(*this, ad);
}

void AdObjectStorage::remove(const LoadedAd& ad) {
    std::erase(ads, ad);
    for (const Callback& callback : callbacks.remove) callback(*this, ad);
}

std::vector<LoadedAd> AdObjectStorage::getStorageForNetwork(const NetworkAdapter& network) const {
    std::vector<LoadedAd> found = ads;
    std::erase_if(found, [&](const LoadedAd& ad) { return &ad->network != &network; });
    return found;
}

NetworkList AdObjectStorage::getNetworksSetWithStorageFromArray(NetworkList networks) const {
    std::erase_if(networks, [this](const NetworkAdapter* network) { return isNetworkEmpty(*network); });
    return networks;
}

LoadedAd AdObjectStorage::firstAdOf(const NetworkList& networks) const {
    const NetworkList stocked = getNetworksSetWithStorageFromArray(networks);
    // The order of `networks` decides before age does: a newer ad of the first network wins over
    // an older one of the second. front() is valid because `stocked` holds only networks with an
    // ad.
    return stocked.empty() ? nullptr : getStorageForNetwork(*stocked.front()).front();
}
