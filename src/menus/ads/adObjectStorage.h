// Keeps loaded ads until they are shown.
#pragma once

#include "ads/networkAdapter.h"

class AdObjectStorage {
public:
    using Callback = std::function<void(const AdObjectStorage&, const LoadedAd&)>;

    // Both call their callbacks afterwards, also when nothing has changed.
    void add(const LoadedAd& ad);
    void remove(const LoadedAd& ad);

    // Both give the oldest first.
    const std::vector<LoadedAd>& all() const { return ads; }
    std::vector<LoadedAd> getStorageForNetwork(const NetworkAdapter& network) const;

    bool isEmpty() const { return ads.empty(); }
    bool isNetworkEmpty(const NetworkAdapter& network) const { return getStorageForNetwork(network).empty(); }
    /// Those of the networks that have an ad here.
    NetworkList getNetworksSetWithStorageFromArray(NetworkList networks) const;
    /// The oldest ad of the first network that has one, or null.
    LoadedAd firstAdOf(const NetworkList& networks) const;

    struct {
        std::vector<Callback> add, remove;
    } callbacks;

private:
    std::vector<LoadedAd> ads;
};
