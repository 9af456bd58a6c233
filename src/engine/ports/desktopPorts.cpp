#include "ports/desktopPorts.h"

#include "base/log.h"
#include "engine/engine.h"
#include "ports/analyticsPort.h"
#include "ports/notificationScheduler.h"
#include "ports/webClient.h"

#include <SDL.h>

namespace {

class Device final : public DevicePort {
public:
    Device() {
        const std::string system = SDL_GetPlatform();
        facts.platform = system == "Windows" ? "Win" : system;
        const std::unique_ptr<SDL_Locale, decltype(&SDL_free)> wanted(SDL_GetPreferredLocales(), SDL_free);
        if (wanted && wanted->language) facts.language = wanted->language;
        float dots = 0;
        SDL_DisplayMode mode{};
        if (SDL_GetDisplayDPI(0, &dots, nullptr, nullptr) != 0 || SDL_GetDesktopDisplayMode(0, &mode) != 0) return;
        facts.dotsPerInch = dots;
        facts.widthInInches = mode.w / dots;
        facts.heightInInches = mode.h / dots;
    }

    void openUrl(const std::string& address) override {
        if (!address.starts_with("https://") || SDL_OpenURL(address.c_str()) != 0) logLine("cannot open " + address);
    }
};

/// A desktop shows nothing outside the game, so the log tells what a phone would show.
class Notifications final : public NotificationsPort {
public:
    explicit Notifications(Engine& engine) : scheduler(engine) {}

    std::string schedule(double seconds, const NotificationOptions& options) override {
        const std::string id = scheduler.schedule(seconds, options);
        logLine("notification " + id + " in " + encode(seconds) + " s: " + options.alert);
        return id;
    }

    void cancel(const std::string& id) override {
        scheduler.cancel(id);
        logLine("notification " + id + " is cancelled");
    }

private:
    NotificationScheduler scheduler;
};

class Analytics final : public AnalyticsPort {
public:
    explicit Analytics(Inbox& inbox) : inbox(inbox) {}

    void init(const std::string&, const AnalyticsOptions& options) override {
        if (options.listener) inbox.add(std::bind(options.listener, "init"));
    }

    void logEvent(std::string_view name, const Params& params) override {
        std::string line = "analytics: " + std::string(name);
        for (const auto& [key, value] : params) line += ", " + key + " = " + value;
        logLine(line);
    }

private:
    Inbox& inbox;
};

} // namespace

void useDesktopPorts(Engine& engine) {
    engine.ports.device = std::make_unique<Device>();
    engine.ports.notifications = std::make_unique<Notifications>(engine);
    engine.ports.analytics = std::make_unique<Analytics>(engine.inbox);
    engine.ports.web = newWebClient(engine.inbox);
}
