/*
 * Answers questions about the device and converts content coordinates into native ones. Most
 * answers come from the bridge if it exists and offers the operation; otherwise they are worked
 * out from the engine's screen, the platform flags and the device facts, or left empty.
 */
#include "ads/qvNativeInfo.h"

#include "ads/adLibrary.h"
#include "ports/adsPort.h"

namespace {

constexpr const char* androidUserAgent =
    "Mozilla/5.0 (Linux; U; Android 2.2; en-us; Nexus One Build/FRF91) AppleWebKit/533.1 (KHTML, like Gecko) "
    "Version/4.0 Mobile Safari/533.1";
constexpr const char* iPhoneUserAgent =
    "Mozilla/5.0 (iPhone; U; CPU iPhone OS 4_2 like Mac OS X; en) AppleWebKit/533.17.9 (KHTML, like Gecko) "
    "Version/5.0.2 Mobile/8F190 Safari/6533.18.5";

constexpr double finestPlainScale = 0.3; // units per pixel; below it an iPad has two pixels to the point
constexpr double plainDensity = 160;     // dots per inch at which Android's native unit is a pixel

} // namespace

QVNativeInfo::QVNativeInfo(AdLibrary& library) : library(library), bridge(library.findBridge("QVNNativeInfo")) {}

bool QVNativeInfo::bridgeOffers(std::string_view operation) const { return bridge && bridge->offers(operation); }

// Without a bridge the iPhone text is returned on every platform. The platform decides only when a
// bridge is there but answers with an empty string.
std::string QVNativeInfo::getUserAgent() const {
    if (!bridge) return iPhoneUserAgent;
    const auto answer = bridge->call("getUserAgent", {}).as<std::string>();
    if (!answer.empty()) return answer;
    return library.platform.android ? androidUserAgent : iPhoneUserAgent;
}

std::optional<std::string> QVNativeInfo::getAdvertisingId() const {
    if (!bridgeOffers("getAdvertisingId")) return {};
    return bridge->call("getAdvertisingId", {}).as<std::optional<std::string>>();
}

std::optional<std::string> QVNativeInfo::getDeviceId() const {
    if (bridgeOffers("getDeviceId")) return bridge->call("getDeviceId", {}).as<std::optional<std::string>>();
    // The fallback serves iOS alone, and an empty id is reported as no id.
    const std::string& id = library.engine.ports.device->facts.deviceId;
    if (!library.platform.ios || id.empty()) return {};
    return id;
}

bool QVNativeInfo::hasAppInstalled(const std::string& bundleId) const {
    if (!bridgeOffers("hasAppInstalled")) return false;
    // Comparing with true makes any other answer, such as an empty value, count as not installed.
    return bridge->call("hasAppInstalled", Value::Record{{"bundleId", bundleId}}) == true;
}

Point QVNativeInfo::calculateContentToNativeScale() const {
    const QVDevices& platform = library.platform;
    // iOS devices that are not tablets skip the screen scale altogether.
    if (platform.ios && !platform.tablet) return {1, 1};

    const ScreenSize& screen = library.engine.screen;
    const double density = library.engine.ports.device->facts.dotsPerInch;
    double factor = 1;
    // An iPad at 0.25 units per pixel is below 0.3, so the factor 2 gives a scale of 0.5. The
    // horizontal scale alone decides, but the factor applies to both axes.
    if (platform.iPad && screen.contentScaleX < finestPlainScale) factor *= 2;
    // At 240 dots per inch the factor is 1.5, which turns a content scale of 0.5 into 0.75. An
    // unknown density of 0 leaves the factor at 1 instead of making the scale zero.
    if (platform.android && density > 0) factor *= density / plainDensity;
    return {screen.contentScaleX * factor, screen.contentScaleY * factor};
}

Size QVNativeInfo::convertContentSizeToNative(Size size) const {
    const Point scale = calculateContentToNativeScale();
    return {size.width * scale.x, size.height * scale.y};
}

Point QVNativeInfo::convertContentPointToNative(Point point) const {
    // The bridge's answer is taken as it is, without the shift and scaling below.
    if (bridgeOffers("convertContentPointToNative")) {
        const Value native = bridge->call("convertContentPointToNative", Value::Record{{"x", point.x}, {"y", point.y}});
        return {native["x"].as<double>(), native["y"].as<double>()};
    }
    const Point scale = calculateContentToNativeScale();
    const Box& visible = library.engine.screen.visible;
    // Native positions count from the visible corner, so its offset is taken off first. With x at
    // 30, the left edge at -30 and a scale of 0.75, the result is 60 / 0.75 = 80.
    return {(point.x - visible.left) / scale.x, (point.y - visible.top) / scale.y};
}
