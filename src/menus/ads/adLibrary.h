// What all modules of the ad library share. The library runs on the engine's timeline, which play never pauses, and
// draws from `looks`, so that an ad never changes a level.
#pragma once

#include "ads/networkLoader.h"
#include "ads/qvDevices.h"
#include "ads/qvNativeInfo.h"
#include "ads/qvNotification.h"
#include "base/log.h"
#include "engine/engine.h"

struct ConfigQV {
    bool debug = true; ///< logs traces, and lets the remote configuration choose the placeholder networks
    bool disableDummyOnSimulator = false;
    bool forKids = true;
    std::string appstoreID{}, androidBundle{};
    std::string publisherSite{};                 ///< A touch on a placeholder opens it.
    std::string libAssetsFolder = "images/ads/"; ///< where the placeholders' close button lies
};

class AdLibrary {
public:
    AdLibrary(Engine& engine, ConfigQV config);

    /// Null if the system has no such bridge, which is logged once.
    AdBridge* findBridge(const std::string& name);
    /// Made at its first use, so that only a game with banner networks looks for its bridge.
    const QVNativeInfo& nativeInfo();
    /// Logs the lines if `debug` is set.
    void trace(std::initializer_list<std::string> lines) const;

    Engine& engine;
    const ConfigQV configQV;
    const QVDevices platform;
    QVNotification signals;
    NetworkLoader networkLoader;

private:
    std::optional<QVNativeInfo> loadedNativeInfo;
    Complaints complaints;
};
