/*
 * Carries out the set-up that all adapters with a native bridge share, and forwards their calls
 * and listeners to it. `init` registers the callbacks first, then lets the subclass read its
 * parameters and set up the bridge, which succeeds only once per adapter. Calls without a bridge
 * give an empty value.
 */
#include "ads/networks/bridgedAdapter.h"

#include "ads/adLibrary.h"

BridgedAdapter::BridgedAdapter(AdLibrary& library, AdBridge* bridge)
    : library(library), timers(library.engine.timeline), bridge(bridge) {}

bool BridgedAdapter::init(const Value& networkParams, const AdCallbacks& callbacks) {
    // This comes before the early return because one adapter can be initialized for several ad
    // types, each with its own callbacks.
    if (bridge) registerCallbacks(callbacks);
    if (isInitialized) return true;
    // Parameters are read even without a bridge, so a missing required one throws in that case
    // too.
    readParams(networkParams);
    if (!bridge) return false;
    setUpBridge();
    // Set only after the set-up went through, so an exception leaves the next `init` to try again.
    isInitialized = true;
    return true;
}

void BridgedAdapter::registerCallbacks(const AdCallbacks& callbacks) {
    if (callbacks.type == AdType::banner) {
        listen("registerBlockInterface", [blockUI = callbacks.blockUI](const Value&) { blockUI(); });
    } else if (callbacks.type == AdType::interstitial) {
        interstitialCallbacks = callbacks;
        listen("registerInterstitialClosedCallback", [close = callbacks.close](const Value&) { close(); });
    } else if (callbacks.type == AdType::incentivizedInterstitial) {
        rewardedCallbacks = callbacks;
    }
}

Value BridgedAdapter::call(std::string_view operation, Value::Record arguments) const {
    return bridge ? bridge->call(operation, std::move(arguments)) : Value();
}

void BridgedAdapter::listen(std::string_view operation, AdBridge::Listener listener) const {
    if (bridge) bridge->listen(operation, std::move(listener));
}

void BridgedAdapter::registerVideoCallbacks() const {
    listen("registerVideoCallbacks", [this](const Value& report) {
        library.signals.notify(report["isPlaying"] == true ? kQVAdsWillStartVideo : kQVAdsDidStopVideo);
    });
}

void BridgedAdapter::finishVideo(const Value& report) const {
    const RewardCallback callback = closeCallback; // A copy, since the call may show the next video.
    callback(report["giveReward"] == true);
}

Value BridgedAdapter::textParam(const Value& networkParams, const Key& key) {
    return networkParams[key].get<std::string>() ? networkParams[key] : Value();
}

Value::Field BridgedAdapter::ids(Value::Record named) {
    // With a banner id but no interstitial id, "ids" holds the banner id alone.
    std::erase_if(named, [](const Value::Field& field) { return !field.second; });
    return {"ids", std::move(named)};
}
