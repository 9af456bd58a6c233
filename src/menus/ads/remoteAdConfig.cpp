/*
 * Turns the parsed configuration into a RemoteAdConfig, keeping what is usable and logging the
 * faults it meets. The walk starts at a root Entry, which pairs a value with the keys that led to
 * it, so that a complaint can name its place. The read functions take such entries and fill plain
 * records, whose defaults stand where a field is absent or of another kind. An Entry only refers
 * to its value, so the file must outlive the walk.
 */
#include "ads/remoteAdConfig.h"

#include "base/log.h"

#include <algorithm>

namespace {

constexpr std::string_view textParams[] = {"appId",
                                           "appSignature",
                                           "bannerId",
                                           "interstitialId",
                                           "tabletBannerSize",
                                           "phoneBannerId",
                                           "phoneInterstitialId",
                                           "phoneIncentivizedInterstitialId",
                                           "tabletBannerId",
                                           "tabletInterstitialId",
                                           "tabletIncentivizedInterstitialId"};

// The letter is taken as unsigned because a signed char would make the bytes of non-ASCII UTF-8
// text negative, hence smaller than a space, and replace them too.
std::string printable(std::string text) {
    std::ranges::replace_if(text, [](unsigned char letter) { return letter < ' ' || letter == 0x7f; }, '?');
    return text;
}

/// A value of the file, with the keys that lead to it.
class Entry {
public:
    Entry(const Value& value, std::string path) : value(value), path(std::move(path)) {}

    Entry operator[](std::string_view key) const { return child(value[key], key); }
    // The root has an empty path and adds no dot, so the steps to a name read "networks",
    // "networks.1", "networks.1.name". A key may come from the file itself, as a screen's tag
    // does, so it is made printable before it can reach the log.
    Entry child(const Value& held, std::string_view key) const {
        return {held, (path.empty() ? "" : path + ".") + printable(std::string(key))};
    }

    /// Null if the value is absent or of another kind. The second is logged.
    template <class Kind> const Kind* get() const {
        const Kind* held = value.get<Kind>();
        if (value && !held) complain("has the wrong type");
        return held;
    }
    template <class Kind> const Kind* require() const {
        // An absent value is logged once, because `get` complains only of a value that is there.
        if (!value) complain("is missing");
        return get<Kind>();
    }
    // Like `get`, it logs a value of another kind, so a call can serve for the log alone.
    bool isRecord() const { return get<Value::Record>(); }
    void readInto(double& number) const { assign<double>(number); }
    void readInto(std::optional<double>& number) const { assign<double>(number); }
    void readInto(bool& flag) const { assign<bool>(flag); }

    std::vector<Entry> items() const {
        std::vector<Entry> entries;
        for (const Value& item : value.list()) entries.push_back(child(item, std::to_string(entries.size() + 1)));
        return entries;
    }

    const Value& value;

private:
    // After a failed read the destination keeps what it held, which is how the records' defaults
    // survive.
    template <class Kind> void assign(auto& destination) const {
        if (const Kind* held = get<Kind>()) destination = *held;
    }
    void complain(const std::string& fault) const { logLine("ad configuration: " + path + " " + fault); }

    const std::string path;
};

// For interstitials the keys are interstitialWeight and interstitialBackfillPriority. An absent
// key leaves its half of the rank empty, not zero.
NetworkRank readRank(const Entry& record, AdType type) {
    const std::string prefix(nameOf(type));
    NetworkRank rank;
    record[prefix + "Weight"].readInto(rank.weight);
    record[prefix + "BackfillPriority"].readInto(rank.backfillPriority);
    return rank;
}

/// The adapters take a parameter of the wrong type as absent; this only tells of it.
void checkParams(const Entry& params) {
    for (const std::string_view key : textParams) params[key].get<std::string>();
    params["autorefresh"].get<bool>();
    params["downloadDelay"].get<double>();
}

std::optional<NetworkRecord> readNetwork(const Entry& entry) {
    if (!entry.require<Value::Record>()) return {};
    const auto* name = entry["name"].require<std::string>();
    if (!name || !entry["type"].require<Value::List>()) return {};

    NetworkRecord network{.name = printable(*name)};
    entry["enabled"].readInto(network.enabled);
    entry["weight"].readInto(network.weight);
    for (const Entry& item : entry["type"].items()) {
        if (const auto* typeName = item.get<std::string>()) network.type.push_back(*typeName);
    }
    // Ad types that the network does not list get an entry too. The names come from the enum
    // itself, so the result of `named` is used unchecked.
    for (const std::string_view typeName : namesOf(AdType{})) {
        const AdType type = *named<AdType>(typeName);
        network.byType[type].rank = readRank(entry, type);
        entry[std::string(typeName) + "SimulateAutoCache"].readInto(network.byType[type].simulateAutoCache);
    }
    if (const Entry params = entry["networkParams"]; params.isRecord()) {
        checkParams(params);
        // The parameters are taken whole, with those that `checkParams` complained of.
        network.networkParams = params.value;
    }
    return network;
}

std::vector<ScreenRecord::Network> readScreenNetworks(const Entry& list, AdType type) {
    std::vector<ScreenRecord::Network> networks;
    for (const Entry& item : list.items()) {
        // This asks the bare value and not the Entry, since a plain name is as good as a record
        // here and must not be logged as a wrong type.
        const bool isRecord = item.value.get<Value::Record>();
        const auto* name = (isRecord ? item["name"] : item).require<std::string>();
        if (!name) continue;
        networks.push_back({.name = printable(*name)});
        // A plain name leaves the rank empty, while a record sets it even if it holds nothing but
        // a name.
        if (isRecord) networks.back().rank = readRank(item, type);
    }
    return networks;
}

// An absent section gives no list and a section without screens gives an empty one, so the caller
// can tell them apart. The same holds for the networks of a screen.
std::optional<std::vector<ScreenRecord>> readScreens(const Entry& section, AdType type) {
    if (!section.isRecord()) return {};
    std::vector<ScreenRecord> screens;
    for (const auto& [tag, value] : section.value.record()) {
        const Entry entry = section.child(value, tag);
        if (!entry.isRecord()) continue;
        ScreenRecord& screen = screens.emplace_back(ScreenRecord{.name = printable(tag)});
        if (entry["networks"].get<Value::List>()) screen.networks = readScreenNetworks(entry["networks"], type);
        if (type != AdType::interstitial) continue;
        entry["prob"].readInto(screen.prob);
        entry["initialLoadPriority"].readInto(screen.initialLoadPriority);
        entry["ignoreCutOff"].readInto(screen.ignoreCutOff);
    }
    return screens;
}

void readConfigs(const Entry& configs, RemoteAdConfig& config) {
    configs["debug"].readInto(config.debug);
    if (const Entry banner = configs["banner"]; banner.isRecord()) {
        // The record's presence is enough: an empty one still gives a BannerConfig, with its
        // cyclingPeriod of 30.
        banner["cyclingPeriod"].readInto(config.banner.emplace().cyclingPeriod);
    }
    if (const Entry interstitial = configs["interstitial"]; interstitial.isRecord()) {
        config.interstitial.emplace();
        interstitial["cutOffTimer"].readInto(config.interstitial->cutOffTimer);
        interstitial["showAfterCalls"].readInto(config.interstitial->showAfterCalls);
    }
    config.hasIncentivizedInterstitial = configs["incentivizedInterstitial"].isRecord();
    if (const Entry moreGames = configs["moreGames"]; moreGames.isRecord()) {
        config.moreGames.emplace();
        moreGames["cache"].readInto(config.moreGames->cache);
        moreGames["delayCacheFor"].readInto(config.moreGames->delayCacheFor);
    }
    configs["native"].isRecord(); // It has no fields.
}

} // namespace

bool NetworkRecord::lists(std::string_view typeName) const { return std::ranges::count(type, typeName) > 0; }

NetworkRecord::ForType NetworkRecord::forType(AdType adType) const {
    const auto found = byType.find(adType);
    return found == byType.end() ? ForType() : found->second;
}

RemoteAdConfig readRemoteAdConfig(const Value& file) {
    const Entry root(file, "");
    RemoteAdConfig config;
    if (root["configs"].isRecord()) readConfigs(root["configs"], config);
    // The result is dropped, for the call is there to log an absent or mistyped list.
    root["networks"].require<Value::List>();
    for (const Entry& entry : root["networks"].items()) {
        if (auto network = readNetwork(entry)) config.networks.push_back(std::move(*network));
    }
    if (const Entry types = root["types"]; types.require<Value::Record>()) {
        config.interstitialScreens = readScreens(types["interstitials"], AdType::interstitial);
        config.nativeScreens = readScreens(types["native"], AdType::native);
    }
    return config;
}
