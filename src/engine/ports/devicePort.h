// The port to the device itself: its facts, its bars and its browser.
#pragma once

#include <string>
#include <vector>

/// What the device says of itself. An unknown fact is empty or 0.
struct DeviceFacts {
    std::string platform = "Linux"; ///< "iPhone OS", "Android", "Mac OS X", "Win" or "Linux"
    std::string targetStore{}, model{}, language{}, deviceId{};
    bool isSimulated = false;
    double widthInInches = 0, heightInInches = 0, dotsPerInch = 0;
};

class DevicePort {
public:
    virtual ~DevicePort() = default;
    DeviceFacts facts{};
    virtual void hideStatusBar() {}
    virtual void setImmersive() {}
    virtual void openUrl(const std::string& /*address*/) {}
    /// `stores` limits the stores that may show the page. An empty list allows any.
    virtual void openRatingPage(const std::vector<std::string>& /*stores*/) {}
};
