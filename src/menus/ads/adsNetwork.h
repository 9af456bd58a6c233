// The game's bridge to the ad library. It owns the whole library, and starts it with the game's settings.
#pragma once

#include <memory>

class AdLibrary;
class Engine;
class QVAds;

class AdsNetwork {
public:
    /// Only phones show ads.
    static bool isSupported(const Engine& engine);

    /// Asks for the remote configuration, and does not wait for it.
    explicit AdsNetwork(Engine& engine);
    ~AdsNetwork();

    std::unique_ptr<AdLibrary> library;
    std::unique_ptr<QVAds> qvAds;
};
