// The port for local notifications and push messages.
#pragma once

#include "base/json.h"

#include <functional>

struct NotificationOptions {
    std::string alert;
    std::string sound{}; ///< a path without extension
    Value custom{};      ///< whose `alertType` tells the start what was opened
    static void fields(auto& self, auto&& each) {
        each("alert", self.alert), each("sound", self.sound), each("custom", self.custom);
    }
};

/// One that arrives while the game runs shows nothing: it is sent on the bus.
struct Notification {
    Value custom;

    static constexpr std::string_view name = "notification";
    static void fields(auto& self, auto&& each) { each("custom", self.custom); }
};

class NotificationsPort {
public:
    virtual ~NotificationsPort() = default;
    /// The id can be saved, and still cancels after a restart. Empty when nothing was scheduled.
    virtual std::string schedule(double /*seconds*/, const NotificationOptions&) { return {}; }
    virtual void cancel(const std::string& /*id*/) {}
    virtual void initPush(const std::string& /*applicationId*/, const std::string& /*senderNumber*/,
                          std::function<void(std::string message, Value data)> /*handler*/) {}
};
