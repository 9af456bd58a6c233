#include "ads/adsNetwork.h"

#include "ads/qvAds.h"
#include "core/settings.h"

bool AdsNetwork::isSupported(const Engine& engine) {
    const std::string& platform = engine.ports.device->facts.platform;
    return platform == "iPhone OS" || platform == "Android";
}

AdsNetwork::AdsNetwork(Engine& engine) {
    logLine(">>---> QVAds3.0");
    const auto setting = [&](const char* key) { return getSetting(engine, {"ads", key}); };
    library = std::make_unique<AdLibrary>(engine, ConfigQV{.appstoreID = setting("appstoreID"),
                                                           .androidBundle = setting("androidBundle"),
                                                           .publisherSite = setting("publisherSite")});
    qvAds = std::make_unique<QVAds>(*library);
    // The wipe's callers ask for no interstitial once the player has paid, so the library need not know.
    qvAds->init(
        {.hasNoAds = false, .jsonURL = setting(library->platform.ios ? "iosConfiguration" : "androidConfiguration")});
}

AdsNetwork::~AdsNetwork() = default;
