// The port to the ad networks.
#pragma once

#include "base/json.h"

#include <functional>

/// A native bridge to one ad network, or to what the device knows about itself. Its reports always come in a later
/// frame, never inside a call.
class AdBridge {
public:
    using Listener = std::function<void(const Value& report)>;

    virtual ~AdBridge() = default;
    /// Whether it has an operation that a bridge may lack.
    virtual bool offers(std::string_view operation) const = 0;
    /// Returns what the operation answers at once, if anything. The arguments are a record. Its field "ids" holds
    /// whatever identifies the game to the network, and is never printed. A factory answers "new" with the name of a
    /// fresh bridge.
    virtual Value call(std::string_view operation, const Value& arguments) = 0;
    /// Calls an operation that registers a listener, which replaces the one that it registered before.
    virtual void listen(std::string_view operation, Listener listener) = 0;
};

class AdsPort {
public:
    virtual ~AdsPort() = default;
    /// Null when this system has none of that name.
    virtual AdBridge* find(std::string_view /*name*/) { return nullptr; }
};
