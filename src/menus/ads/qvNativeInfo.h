// Converts content units into those of the networks' native views, and tells what they may want to know of the
// device. The optional bridge "QVNNativeInfo" answers where it can.
#pragma once

#include "base/geometry.h"
#include "base/json.h"

class AdBridge;
class AdLibrary;

class QVNativeInfo {
public:
    explicit QVNativeInfo(AdLibrary& library);

    std::string getUserAgent() const; ///< never empty
    std::optional<std::string> getAdvertisingId() const;
    std::optional<std::string> getDeviceId() const;
    bool hasAppInstalled(const std::string& bundleId) const;

    Point calculateContentToNativeScale() const;
    /// A size is multiplied by the scale, but a point is divided by it. The banner networks rely on both.
    Size convertContentSizeToNative(Size size) const;
    Point convertContentPointToNative(Point point) const;

private:
    bool bridgeOffers(std::string_view operation) const;

    const AdLibrary& library;
    AdBridge* const bridge;
};
