// The port to the ad networks.
#pragma once

#include "base/json.h"

#include <functional>

/// A native bridge to one ad network.
class AdBridge {
public:
    virtual ~AdBridge() = default;
    virtual void init(const Value& /*settings*/, std::function<void(const Value& report)> /*listener*/) {}
    virtual void call(std::string_view /*name*/, const Value& /*params*/) {}
};

class AdsPort {
public:
    virtual ~AdsPort() = default;
    /// Null when this system has none of that name.
    virtual AdBridge* find(std::string_view /*name*/) { return nullptr; }
};
