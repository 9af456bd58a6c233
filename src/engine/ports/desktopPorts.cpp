#include "ports/desktopPorts.h"

#include "base/log.h"
#include "engine/engine.h"
#include "ports/analyticsPort.h"
#include "ports/notificationScheduler.h"
#include "ports/webPort.h"

#include <SDL.h>
#include <curl/curl.h>
#include <future>
#include <list>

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

/// Each request has a thread of its own, which gives up when the game ends.
class Web final : public WebPort {
public:
    explicit Web(Inbox& inbox) : inbox(inbox) { curl_global_init(CURL_GLOBAL_DEFAULT); }
    ~Web() override { isEnding = true; }

    void get(const std::string& url, Answer answer) override {
        beside([=, this] {
            std::string body;
            const Request request = newRequest(url, patience);
            curl_easy_setopt(request.get(), CURLOPT_PROTOCOLS_STR, "https");
            curl_easy_setopt(request.get(), CURLOPT_FOLLOWLOCATION, 1L);
            curl_easy_setopt(request.get(), CURLOPT_FAILONERROR, 1L);
            curl_easy_setopt(request.get(), CURLOPT_WRITEFUNCTION, append);
            curl_easy_setopt(request.get(), CURLOPT_WRITEDATA, &body);
            const bool isError = curl_easy_perform(request.get()) != CURLE_OK;
            inbox.add(std::bind(answer, isError, std::move(body)));
        });
    }

    bool canConnect(const std::string& host, int port, double ms) override {
        const Request request = newRequest("http://" + host + ":" + std::to_string(port), ms);
        curl_easy_setopt(request.get(), CURLOPT_CONNECT_ONLY, 1L);
        curl_easy_setopt(request.get(), CURLOPT_PROXY, "");
        return curl_easy_perform(request.get()) == CURLE_OK;
    }

    void checkInternet(const std::string& host, int port, double ms, Reachability answer) override {
        beside([=, this] { inbox.add(std::bind(answer, canConnect(host, port, ms))); });
    }

private:
    static constexpr double patience = 30'000; // ms
    using Request = std::unique_ptr<CURL, decltype(&curl_easy_cleanup)>;

    Request newRequest(const std::string& url, double ms) {
        Request request(curl_easy_init(), curl_easy_cleanup);
        curl_easy_setopt(request.get(), CURLOPT_URL, url.c_str());
        curl_easy_setopt(request.get(), CURLOPT_TIMEOUT_MS, long(ms));
        curl_easy_setopt(request.get(), CURLOPT_NOSIGNAL, 1L);
        curl_easy_setopt(request.get(), CURLOPT_NOPROGRESS, 0L);
        curl_easy_setopt(request.get(), CURLOPT_XFERINFOFUNCTION, shallStop);
        curl_easy_setopt(request.get(), CURLOPT_XFERINFODATA, &isEnding);
        return request;
    }

    static std::size_t append(char* bytes, std::size_t, std::size_t count, void* body) {
        static_cast<std::string*>(body)->append(bytes, count);
        return count;
    }

    static int shallStop(void* isEnding, curl_off_t, curl_off_t, curl_off_t, curl_off_t) {
        return *static_cast<std::atomic<bool>*>(isEnding);
    }

    void beside(std::function<void()> work) {
        threads.remove_if(
            [](const auto& thread) { return thread.wait_for(std::chrono::seconds(0)) == std::future_status::ready; });
        threads.push_back(std::async(std::launch::async, std::move(work)));
    }

    Inbox& inbox;
    std::atomic<bool> isEnding = false;
    std::list<std::future<void>> threads;
};

} // namespace

void useDesktopPorts(Engine& engine) {
    engine.ports.device = std::make_unique<Device>();
    engine.ports.notifications = std::make_unique<Notifications>(engine);
    engine.ports.analytics = std::make_unique<Analytics>(engine.inbox);
    engine.ports.web = std::make_unique<Web>(engine.inbox);
}
