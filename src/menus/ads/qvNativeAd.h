// Hands out native ads, which the caller draws himself. None of the known networks serves them.
#pragma once

#include "ads/screenCaches.h"

#include <set>

class QVNativeAd {
public:
    explicit QVNativeAd(AdLibrary& library);

    void addNetwork(const NetworkRecord& record);
    /// Starts caching all screens, side by side.
    void addScreensInfo(const std::vector<ScreenRecord>& records);

    /// Returns the network's ad, or nothing. Either way the screen is cached again.
    Value createNative(const std::string& screen, const Value& params);

private:
    void cacheScreen(const std::string& screen);

    AdLibrary& library;
    ScreenCaches caches;
    std::set<std::string> cacheOnProgress;
};
