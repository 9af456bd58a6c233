// The remote configuration: which networks take part, with which weights, for which ad types and screens.
//
//     {"configs": {"debug": false, "interstitial": {"cutOffTimer": 60, "showAfterCalls": 2}},
//      "networks": [{"name": "chartboost", "enabled": true, "type": ["interstitial"], "weight": 3,
//                    "interstitialBackfillPriority": 1, "networkParams": {"appId": "…", "appSignature": "…"}}],
//      "types": {"interstitials": {"Post-Game": {"prob": 0.5}}}}
#pragma once

#include "ads/adConstants.h"
#include "base/json.h"

#include <map>

/// The weight is a network's chance to be asked first. The others follow by their backfill priority, smallest first;
/// a network whose priority is 0 or less never follows.
struct NetworkRank {
    std::optional<double> weight{}, backfillPriority{};
};

struct NetworkRecord {
    /// The fields whose keys begin with the name of an ad type.
    struct ForType {
        NetworkRank rank{};
        bool simulateAutoCache = false;
    };

    std::string name;
    bool enabled = false;
    std::vector<std::string> type{}; ///< names of ad types, "alert" and "sound"
    Value networkParams{};           ///< It holds the game's keys, so it is never logged.
    std::optional<double> weight{};
    std::map<AdType, ForType> byType{};

    bool lists(std::string_view typeName) const;
    ForType forType(AdType adType) const;
};

/// A screen is the tag under which a caller asks for an interstitial or a native ad.
struct ScreenRecord {
    struct Network {
        std::string name;
        std::optional<NetworkRank> rank{}; ///< on this screen alone
    };

    std::string name;
    std::optional<std::vector<Network>> networks{};

    // Only interstitials have these.
    double prob = 1;
    double initialLoadPriority = std::numeric_limits<double>::infinity(); ///< smallest first; negative: not at all
    bool ignoreCutOff = false;
};

struct BannerConfig {
    double cyclingPeriod = 30; ///< seconds; 0 or less: never
};

struct InterstitialConfig {
    double cutOffTimer = -1;   ///< least seconds between two interstitials
    double showAfterCalls = 0; ///< So many first calls are skipped.
};

struct MoreGamesConfig {
    bool cache = false;
    double delayCacheFor = 0; ///< ms
};

struct RemoteAdConfig {
    bool debug = false;
    std::optional<BannerConfig> banner;
    std::optional<InterstitialConfig> interstitial;
    bool hasIncentivizedInterstitial = false;
    std::optional<MoreGamesConfig> moreGames;
    std::vector<NetworkRecord> networks;
    std::optional<std::vector<ScreenRecord>> interstitialScreens, nativeScreens;
};

/// A value of the wrong type counts as absent, and a network without a name or types is skipped. Each fault is logged
/// with its key, never with its value. Names lose their control characters, so that none can forge a line of the log.
RemoteAdConfig readRemoteAdConfig(const Value& file);
