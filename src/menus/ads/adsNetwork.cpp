/*
 * Puts the ad library together for the game: the shared AdLibrary first, then QVAds, which works
 * on it, and last the request for the configuration that fits the platform.
 */
#include "ads/adsNetwork.h"

#include "ads/qvAds.h"
#include "core/settings.h"

bool AdsNetwork::isSupported(const Engine& engine) {
    const std::string& platform = engine.ports.device->facts.platform;
    return platform == "iPhone OS" || platform == "Android";
}

AdsNetwork::AdsNetwork(Engine& engine) {
    logLine(">>---> QVAds3.0");
    library = std::make_unique<AdLibrary>(engine, ConfigQV{.appstoreID = getSetting(engine, "ads/appstoreID"),
                                                           .androidBundle = getSetting(engine, "ads/androidBundle"),
                                                           .publisherSite = getSetting(engine, "ads/publisherSite")});
    qvAds = std::make_unique<QVAds>(*library);
    const Setting address = library->platform.ios ? Setting("ads/iosConfiguration") : "ads/androidConfiguration";
    // The wipe's callers ask for no interstitial once the player has paid, so the library need not know.
    qvAds->init({.hasNoAds = false, .jsonURL = getSetting(engine, address)});
}

// Defined here because the header only declares both classes, and unique_ptr needs them complete
// to delete them. `qvAds` is destroyed before the library it refers to.
AdsNetwork::~AdsNetwork() = default;
