/*
 * Holds what the ad modules share, and does the costly or noisy parts only once: the native info
 * is built at its first use and then kept.
 */
#include "ads/adLibrary.h"

#include "ports/adsPort.h"

// Members are initialized in the order of the header: `signals` reads `configQV`, and
// `networkLoader` comes last because it receives this library.
AdLibrary::AdLibrary(Engine& engine, ConfigQV config)
    : engine(engine),
      configQV(std::move(config)),
      platform(engine.ports.device->facts),
      signals(configQV.debug),
      networkLoader(*this) {}

AdBridge* AdLibrary::findBridge(const std::string& name) {
    AdBridge* bridge = engine.ports.ads->find(name);
    if (!bridge) complaints.logOnce("QVAds :: Warning :: The native bridge " + name + " is missing");
    return bridge;
}

const QVNativeInfo& AdLibrary::nativeInfo() {
    if (!loadedNativeInfo) loadedNativeInfo.emplace(*this);
    return *loadedNativeInfo;
}

void AdLibrary::trace(std::initializer_list<std::string> lines) const {
    if (!configQV.debug) return;
    for (const std::string& line : lines) logLine(line);
}
