// What every ad network offers to the placements. An adapter overrides the operations of the ad types that it serves;
// the others answer that there is no ad.
#pragma once

#include "ads/remoteAdConfig.h"
#include "base/geometry.h"

#include <functional>
#include <memory>

class NetworkAdapter;
class Timers;

/// One loaded ad. Only its identity counts.
struct AdObject {
    NetworkAdapter& network;
    const std::optional<std::string> screen; ///< Without one it serves every screen of its network.
    const int number;                        ///< among the ads of its network, for traces

    std::string text() const;
};
using LoadedAd = std::shared_ptr<const AdObject>;

/// Gets null if no ad could be loaded.
using PrepareCallback = std::function<void(const LoadedAd&)>;
using RewardCallback = std::function<void(bool completed)>;
using BannerCallback = std::function<void(bool loaded)>;

/// How a network reaches the placement of one ad type.
struct AdCallbacks {
    AdType type;
    std::function<void()> blockUI = [] {}; ///< A banner is about to cover the interface.
    std::function<void()> close = [] {};   ///< An interstitial or the more-games page was closed.
    std::function<void()> fail = [] {};    ///< The more-games page cannot be shown.
    std::function<void(const LoadedAd&)> available = [](const LoadedAd&) {};  ///< A rewarded video was loaded.
    std::function<void(const LoadedAd&)> invalidate = [](const LoadedAd&) {}; ///< An ad was used or has gone.
};

/// In content units.
struct BannerPlace {
    Point position{};
    BannerAnchor anchor{};

    Point topLeftOf(Size size) const {
        return {position.x - anchor.dx * size.width, position.y - anchor.dy * size.height};
    }
};
constexpr Size phoneBannerSize{320, 50};

/// Answers false, 10 ms later, for a video that cannot be shown.
void refuseLater(Timers& timers, RewardCallback callback);

class NetworkAdapter {
public:
    NetworkAdapter() = default;
    NetworkAdapter(const NetworkAdapter&) = delete;
    virtual ~NetworkAdapter() = default;

    /// Called once for each ad type. Returns whether the network can serve, and throws if a parameter is missing.
    virtual bool init(const Value& networkParams, const AdCallbacks& callbacks) = 0;
    virtual bool isAvailable() const { return true; }
    /// Asks the network to keep itself filled.
    virtual void simulateAutoCache(AdType) {}

    virtual void showBanner(const BannerPlace&, BannerCallback callback) { callback(false); }
    virtual void hideBanner() {}

    virtual void prepareInterstitial(const std::string& /*screen*/, PrepareCallback callback) { callback(nullptr); }
    virtual void displayInterstitial(const LoadedAd&, const std::string& /*screen*/) {}
    virtual LoadedAd getPreparedInterstitial(const std::string& /*screen*/) { return nullptr; }
    /// Returns whether the ad can still be shown. If not, the adapter forgets it.
    virtual bool validateCache(const LoadedAd&) { return true; }

    virtual void prepareIncentivizedInterstitial(PrepareCallback callback) { callback(nullptr); }
    virtual void showIncentivizedInterstitial(const LoadedAd&, RewardCallback) {}

    virtual void showMoreGames() {}
    virtual void enableMoreGamesCache() {}

    virtual void prepareNative(const std::string& /*screen*/, PrepareCallback callback) { callback(nullptr); }
    /// Returns what the caller needs to draw the ad.
    virtual Value createNative(const LoadedAd&, const std::string& /*screen*/, const Value& /*params*/) { return {}; }

    void addConfiguration(AdType type, const NetworkRank& rank) { configuration[type] = rank; }
    void addExtraConfiguration(AdType type, const std::string& screen, const NetworkRank& rank);
    /// The screen's own value, even 0, hides that of the type.
    std::optional<double> getConfigurationField(AdType type, const std::string& screen,
                                                std::optional<double> NetworkRank::* field) const;

    std::string name; ///< An adapter that serves several names has the newest.

protected:
    LoadedAd newAd(std::optional<std::string> screen = {});

private:
    std::map<AdType, NetworkRank> configuration;
    std::map<std::pair<AdType, std::string>, NetworkRank> extraConfiguration;
    int adCount = 0;
};

using NetworkList = std::vector<NetworkAdapter*>;
