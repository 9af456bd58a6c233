// The base of every adapter that drives a native bridge. Without its bridge an adapter calls nothing and has no ads.
#pragma once

#include "ads/networkAdapter.h"
#include "display/timeline.h"
#include "ports/adsPort.h"

class AdLibrary;

class BridgedAdapter : public NetworkAdapter {
public:
    /// Every call registers the placement's callbacks. The first one that finds a bridge then sets the bridge up.
    bool init(const Value& networkParams, const AdCallbacks& callbacks) final;
    bool isAvailable() const final { return bridge; }

protected:
    BridgedAdapter(AdLibrary& library, AdBridge* bridge);

    /// Called only with a bridge.
    virtual void registerCallbacks(const AdCallbacks& callbacks);
    /// Throws if a required parameter is missing.
    virtual void readParams(const Value& /*networkParams*/) {}
    virtual void setUpBridge() = 0;

    Value call(std::string_view operation, Value::Record arguments = {}) const;
    void listen(std::string_view operation, AdBridge::Listener listener) const;
    bool offers(std::string_view operation) const { return bridge && bridge->offers(operation); }
    void registerVideoCallbacks() const;
    /// Hands the report of a video's end to `closeCallback`.
    void finishVideo(const Value& report) const;

    /// Nothing unless the parameter is a text.
    static Value textParam(const Value& networkParams, const Key& key);
    /// The argument of a call that is kept out of every log. Absent ids are left out.
    static Value::Field ids(Value::Record named);

    AdLibrary& library;
    Timers timers;
    // Each does nothing until its placement has added this network.
    AdCallbacks interstitialCallbacks{AdType::interstitial}, rewardedCallbacks{AdType::incentivizedInterstitial};
    RewardCallback closeCallback = [](bool) {}; ///< of the latest rewarded show

private:
    AdBridge* const bridge;
    bool isInitialized = false;
};
