// The ways out of the game: store, ads, notifications, analytics, the game service, the device and the web.
// Each class here is the port that is absent: it says that it is inactive, and ignores calls. The start-up puts
// real or scripted ones in their places. No answer comes inside the call that asked for it.
#pragma once

#include "base/json.h"

#include <functional>
#include <memory>
#include <span>
#include <string>
#include <vector>

struct Product {
    std::string productIdentifier, title, localizedPrice;
    double priceAmountMicros = 0;
    static void fields(auto& self, auto&& each) {
        each("productIdentifier", self.productIdentifier), each("title", self.title);
        each("localizedPrice", self.localizedPrice), each("priceAmountMicros", self.priceAmountMicros);
    }
};

/// Comes again at the next start until it is finished.
struct Transaction {
    std::string productIdentifier;
    std::string state; ///< "purchased", "restored", "refunded", "cancelled", "failed" or "consumed"
    Value details{};   ///< the store's other fields
    static void fields(auto& self, auto&& each) {
        each("productIdentifier", self.productIdentifier), each("state", self.state);
        each("details", self.details);
    }
};

class StorePort {
public:
    using Products = std::function<void(std::vector<Product> found, std::vector<std::string> unknown)>;

    virtual ~StorePort() = default;
    virtual void init(std::function<void(const Transaction&)> /*listener*/) {}
    virtual bool isActive() const { return false; }
    virtual bool canLoadProducts() const { return false; }
    virtual bool canMakePurchases() const { return false; }
    virtual void loadProducts(std::vector<std::string> /*ids*/, Products /*answer*/) {}
    virtual void purchase(const std::string& /*id*/) {}
    virtual void consume(const std::string& /*id*/) {}
    virtual void finish(const Transaction&) {}
    virtual void restore() {}
};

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

struct NotificationOptions {
    std::string alert;
    std::string sound{}; ///< a path without extension
    Value custom{};      ///< whose `alertType` tells the start what was opened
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

class AnalyticsPort {
public:
    using Params = std::vector<std::pair<std::string, std::string>>;

    virtual ~AnalyticsPort() = default;
    /// The listener hears later that all is ready.
    virtual void init(const std::string& /*key*/, std::function<void()> /*listener*/) {}
    virtual void logEvent(std::string_view /*name*/, const Params&) {}
};

struct Achievement {
    std::string id;
    bool isCompleted = false;
};

class GameServicePort {
public:
    virtual ~GameServicePort() = default;
    virtual void init(std::function<void(bool isSignedIn)> /*listener*/) {}
    virtual void unlock(const std::string& /*id*/, bool /*showBanner*/) {}
    virtual void loadAchievements(std::function<void(std::vector<Achievement>)> /*answer*/) {}
    virtual void show() {}
};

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
    virtual void openRatingPage() {}
};

class WebPort {
public:
    using Answer = std::function<void(bool isError, std::string body)>;

    virtual ~WebPort() = default;
    /// One answer within 30 s.
    virtual void get(const std::string& /*url*/, Answer) {}
    /// Blocks for at most so many ms.
    virtual bool canConnect(const std::string& /*host*/, int /*port*/, double /*ms*/) { return false; }
    /// The same beside the game. The flag is false until it has found out.
    virtual void checkInternet(const std::string& /*host*/, int /*port*/, double /*ms*/) {}
    bool isReachable = false;
};

struct Ports {
    std::unique_ptr<StorePort> store = std::make_unique<StorePort>();
    std::unique_ptr<AdsPort> ads = std::make_unique<AdsPort>();
    std::unique_ptr<NotificationsPort> notifications = std::make_unique<NotificationsPort>();
    std::unique_ptr<AnalyticsPort> analytics = std::make_unique<AnalyticsPort>();
    std::unique_ptr<GameServicePort> gameService = std::make_unique<GameServicePort>();
    std::unique_ptr<DevicePort> device = std::make_unique<DevicePort>();
    std::unique_ptr<WebPort> web = std::make_unique<WebPort>();
};
