// Keeps at most one banner on the screen, and replaces it now and then. One request is out at a time. When a network
// fails, the others are asked by their backfill priority.
#pragma once

#include "ads/networkOrdering.h"
#include "display/timeline.h"

class AdLibrary;

class QVBanner {
public:
    explicit QVBanner(AdLibrary& library);

    /// In debug mode every request goes to the placeholder network.
    void setDebugMode(bool enabled);
    void setConfiguration(const BannerConfig& config) { cycleInterval = config.cyclingPeriod; }
    void addNetwork(const NetworkRecord& record);

    /// Without a name the network is drawn by weight.
    void showBanner(const std::optional<std::string>& networkName = {});
    void hideBanner();
    // Both apply from the next request on.
    void setBannerPosition(Point position) { place.position = position; }
    void setAnchorPoint(BannerAnchor anchor) { place.anchor = anchor; }

private:
    /// A request is out, and its banner is wanted or no longer wanted.
    enum class Lock { waiting, canceled };

    NetworkOrdering ordering() const;
    std::string drawNetwork() const;
    std::optional<Lock> lockOf(const std::string& network) const;
    void bannerLoadedCallback(bool loaded, const std::string& network);
    void onLoaded(const std::string& network);
    void onFailed(const std::string& network, std::optional<Lock> lock);
    void displayBackFillNetwork();
    void cycle();
    void blockUI();

    AdLibrary& library;
    Timers timers;
    Handle cycleTimer, timeOutTimer;

    bool debugMode = false;
    double cycleInterval = BannerConfig().cyclingPeriod; ///< seconds
    BannerPlace place;

    std::map<std::string, Lock> locks;
    std::optional<std::string> nextRequest; ///< It came while a request was out.
    std::vector<std::string> usedBackfill;
    std::string currentNetwork;
    NetworkAdapter* activeBanner = nullptr; ///< the network that was asked last, until its banner is hidden
};
