/*
 * Turns records of the configuration into adapters that are ready to serve. initializeNetwork()
 * checks the record against the modules, gets the adapter from getInstance(), lets it initialize,
 * and then stores its rank and an entry in the list of its ad type, from which the later lookups
 * answer. Adapters are made at their first use and shared between ad types, so one adapter may be
 * initialized once for each type.
 */
#include "ads/networkLoader.h"

#include "ads/networks/modules.h"
#include "ads/protectedCall.h"
#include "base/log.h"

namespace {

// Cuts off a hyphen with digits after it: "abc-12" becomes "abc". "abc-", "abc2" and a name of
// digits alone stay whole, since each lacks the hyphen or the number.
std::string_view withoutNumber(std::string_view name) {
    const std::size_t hyphen = name.find_last_not_of("0123456789");
    const bool hasNumber = hyphen != name.npos && name[hyphen] == '-' && hyphen + 1 < name.size();
    return hasNumber ? name.substr(0, hyphen) : name;
}

// The type's own value comes first, then the weight of the whole record, then 0. More games skips
// the record's weight and falls back on 1, without a backfill priority.
NetworkRank rankWithDefaults(const NetworkRecord& record, AdType type) {
    const NetworkRank own = record.forType(type).rank;
    if (type == AdType::moreGames) return {.weight = own.weight.value_or(1)};
    return {.weight = own.weight.value_or(record.weight.value_or(0)),
            .backfillPriority = own.backfillPriority.value_or(type == AdType::native ? 1 : kDefaultBackfillPriority)};
}

std::string warningOf(AdType type, const std::string& name, const std::string& error) {
    const std::string warning = " :: Warning :: Network '" + name + "': Couldn't load module or failed to initialize";
    if (type == AdType::banner) return "QVAds - QVBanner" + warning + ".";
    if (type == AdType::moreGames) return "QVAds - QVAdsMoreGames" + warning + ".";
    if (type == AdType::native) return "QVAds - QVNativeAd" + warning + ". " + error;
    return "QVAds" + warning + ": " + error;
}

} // namespace

NetworkLoader::NetworkLoader(AdLibrary& library) : library(library), modules(networkModules()) {}

const NetworkModule* NetworkLoader::findModule(const std::string& name) const {
    const auto found = std::ranges::find(modules, withoutNumber(name), &NetworkModule::name);
    return found == modules.end() ? nullptr : &*found;
}

bool NetworkLoader::isNetworkOfType(const std::string& name, AdType type) const {
    const NetworkModule* module = findModule(name);
    return module && std::ranges::count(module->types, type) > 0;
}

std::vector<std::string> NetworkLoader::availableNetworksOfType(AdType type) const {
    std::vector<std::string> names;
    for (const NetworkModule& module : modules) {
        if (isNetworkOfType(module.name, type)) names.push_back(module.name);
    }
    return names;
}

NetworkAdapter* NetworkLoader::getInstance(const std::string& name) {
    // A name that is already known returns here, so it doesn't rename an adapter that it shares
    // with a newer name.
    if (const auto known = instances.find(name); known != instances.end()) return known->second;
    const NetworkModule* module = findModule(name);
    if (!module) return nullptr;

    // With an instance per name, "abc-1" and "abc-2" get an adapter each; otherwise both share the
    // one stored under the module's name.
    std::unique_ptr<NetworkAdapter>& adapter = adapters[module->hasInstancePerName ? name : module->name];
    if (!adapter) protectedCall([&] { adapter = module->make(library); });
    // A failed make() leaves the entry null and the name unknown, so the next call tries again.
    if (!adapter) return nullptr;
    adapter->name = name;
    return instances[name] = adapter.get();
}

NetworkAdapter* NetworkLoader::initializeNetwork(const NetworkRecord& record, const AdCallbacks& callbacks) {
    const AdType type = callbacks.type;
    if (!record.enabled || !isNetworkOfType(record.name, type)) return nullptr;
    NetworkAdapter* network = getInstance(record.name);
    if (!network) return nullptr;
    // Whatever init() or simulateAutoCache() throws ends in a log line and null, before a rank or
    // an entry is stored, so one bad record doesn't stop the others.
    try {
        const bool canServe = network->init(record.networkParams, callbacks);
        if (!canServe && type != AdType::native) return nullptr; // The answer of a native network is not used.
        if (record.forType(type).simulateAutoCache) network->simulateAutoCache(type);
    } catch (const std::exception& error) {
        logLine(warningOf(type, record.name, error.what()));
        return nullptr;
    }
    network->addConfiguration(type, rankWithDefaults(record, type));
    // Initializing the same name again replaces its rank above but adds no second entry. The
    // entries keep the order in which the networks were first initialized.
    if (!isInitializedForType(record.name, type)) initialized[std::size_t(type)].push_back({record.name, network});
    return network;
}

NetworkAdapter* NetworkLoader::findInitialized(const std::string& name, AdType type) const {
    const auto found = std::ranges::find(initializedFor(type), name, &Initialized::name);
    return found == initializedFor(type).end() ? nullptr : found->network;
}

// Entries go by name, so an adapter that serves two names of this type appears twice.
NetworkList NetworkLoader::getInitializedNetworkOfType(AdType type) const {
    NetworkList networks;
    for (const Initialized& entry : initializedFor(type)) networks.push_back(entry.network);
    return networks;
}
