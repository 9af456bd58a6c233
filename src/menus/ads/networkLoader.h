// The registry of ad networks. It knows which adapter serves a name and for which ad types, makes each adapter once,
// and sets it up from the records of the remote configuration. A name may end in a number, as in "adx-2".
#pragma once

#include "ads/networkAdapter.h"

class AdLibrary;

struct NetworkModule {
    std::string name;
    std::vector<AdType> types;
    std::function<std::unique_ptr<NetworkAdapter>(AdLibrary&)> make;
    bool hasInstancePerName = false; ///< Otherwise "name" and "name-2" are the same adapter.
};

class NetworkLoader {
public:
    struct Initialized {
        std::string name;
        NetworkAdapter* network;
    };

    /// It starts with the modules of networks/modules.h.
    explicit NetworkLoader(AdLibrary& library);
    void addModule(NetworkModule module) { modules.push_back(std::move(module)); }

    bool networkExists(const std::string& name) const { return findModule(name); }
    bool isNetworkOfType(const std::string& name, AdType type) const;
    std::vector<std::string> availableNetworksOfType(AdType type) const;

    /// Null if the name is unknown or its adapter cannot be made.
    NetworkAdapter* getInstance(const std::string& name);
    /// Sets the network up for the type of the callbacks. Returns null if the record does not fit or the network
    /// cannot serve.
    NetworkAdapter* initializeNetwork(const NetworkRecord& record, const AdCallbacks& callbacks);

    /// Null unless that name was set up for the type.
    NetworkAdapter* findInitialized(const std::string& name, AdType type) const;
    bool isInitializedForType(const std::string& name, AdType type) const { return findInitialized(name, type); }
    // Both are in the order in which the networks were set up.
    const std::vector<Initialized>& initializedFor(AdType type) const { return initialized[std::size_t(type)]; }
    NetworkList getInitializedNetworkOfType(AdType type) const;

private:
    const NetworkModule* findModule(const std::string& name) const;

    AdLibrary& library;
    std::vector<NetworkModule> modules;
    std::map<std::string, std::unique_ptr<NetworkAdapter>> adapters; ///< A shared one stands under its module's name.
    std::map<std::string, NetworkAdapter*> instances;                ///< by every name that was asked for
    std::array<std::vector<Initialized>, adTypeCount> initialized;
};
