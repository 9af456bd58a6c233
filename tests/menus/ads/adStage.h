// The ad library on a bare engine, with scripted bridges and a configuration that arrives in the first frame.
#pragma once

#include "ads/qvAds.h"
#include "common/services/scriptedGame.h"
#include "core/namedButton.h"
#include "log.h"
#include "textsIn.h"

/// A report for a scripted bridge. `to` is the middle of the name of the operation that registers its listener.
inline std::string report(const std::string& on, double after, const std::string& to, const std::string& with = "{}", int call = 0) {
    // For example, report("showBanner", 100, "BannerLoaded", notLoaded, 1) becomes {'on':
    // 'showBanner', 'call': 1, 'after': 100, 'to': 'registerBannerLoadedCallback', 'with':
    // {'loaded': false}}. Without `on` the report waits for no call, and without a number it
    // answers each call of that name.
    return "{" + (on.empty() ? "" : "'on': '" + on + "', ") + (call ? "'call': " + encode(call) + ", " : "") + "'after': " + encode(after) +
           ", 'to': 'register" + to + "Callback', 'with': " + with + "}";
}
inline const std::string loaded = "{'loaded': true}", notLoaded = "{'loaded': false}", rewardEarned = "{'giveReward': true}";

// The items are joined as they are, without quotes, so each must already be a piece of the
// configuration text.
inline std::string listOf(const Lines& items) {
    std::string text;
    for (const std::string& item : items) text += (text.empty() ? "" : ", ") + item;
    return "[" + text + "]";
}
inline std::string bridge(const std::string& name, const Lines& reports = {}, const std::string& more = "") {
    return "'" + name + "': {" + (more.empty() ? "" : more + ", ") + "'reports': " + listOf(reports) + "}";
}
/// An enabled network with all the ids that any network needs.
inline std::string network(const std::string& name, const std::string& types, const std::string& more = "'weight': 1") {
    // The ids all contain the word secret, which the end of AdStage looks for in the log. Giving
    // `more` replaces the default weight, so a network that needs both must name both.
    return "{'name': '" + name + "', 'enabled': true, 'type': [" + types + "], 'networkParams': {'appId': 'secret1', 'appSignature': 'secret2', " +
           "'bannerId': 'secret3', 'interstitialId': 'secret4', 'phoneInterstitialId': 'secret5'}, " + more + "}";
}

// Starts the library with its ports scripted before anything uses them. Configuration and reports
// arrive as the engine steps, so most tests wait before they ask for an ad.
struct AdStage {
    struct Setup {
        Lines networks{};
        std::string configs = "{}";
        std::string types = "{'interstitials': {'Post-Game': {}}}";
        std::string bridges{};
        DeviceFacts facts{.platform = "iPhone OS"};
        bool hasNoAds = false;
        std::optional<std::string> body{}; ///< in place of the first three
    };

    explicit AdStage(const Setup& setup)
        : engine({.resources = RESOURCES, .screenWidth = 640, .screenHeight = 1136, .prepare = [&](Engine& made) { prepare(made, setup); }}) {
        // Writes each call to a port as one line: the bridge if there is one, the operation, its
        // value and its ids. Double quotes become single ones to keep the expected texts readable.
        listeners.listen<PortCall>([this](const PortCall& made) {
            const std::string from = made.bridge ? std::string(*made.bridge) + " " : "";
            calls.push_back(from + std::string(made.call) + (made.value ? " " + encode(made.value) : "") + (made.ids ? " " + encode(made.ids) : ""));
            std::ranges::replace(calls.back(), '"', '\'');
        });
        for (const auto signal : {kQVWillBlockUI, kQVInterstitialClosedEvent, kQVAdsWillStartVideo, kQVAdsDidStopVideo, kMoreGamesClosedNotification,
                                  kQVAdsIncentivizedInterstitialLoaded, kQVAdsIncentivizedInterstitialUnavailable}) {
            library.signals.registerListener(signal, SignalFunction([this, signal](const auto&) { signals.emplace_back(signal); }));
        }
        ads.init({.hasNoAds = setup.hasNoAds, .jsonURL = "config"});
        // Forgets what starting up has called, so that a test sees what follows.
        calls.clear();
    }
    /// The library traces its work, so the log is never empty.
    ~AdStage() { EXPECT_EQ(takeLog().find("secret"), std::string::npos); }

    static std::string fileOf(const Setup& setup) {
        return "{'configs': " + setup.configs + ", 'networks': " + listOf(setup.networks) + ", 'types': " + setup.types + "}";
    }
    // Works on the engine it is given and on no member, because it is passed on while the engine,
    // the first member, is being built.
    static void prepare(Engine& engine, const Setup& setup) {
        engine.ports.device->facts = setup.facts;
        // The name config is the address that init asks for. The composed file is read and written
        // again to turn its single quotes into proper JSON, while a given body is served as it
        // stands.
        useScriptedPorts(engine, Value::Record{{"ads", json("{" + setup.bridges + "}")},
                                               {"web", Value::Record{{"config", setup.body.value_or(encode(json(fileOf(setup))))}}}});
    }

    /// In frames of 10 ms.
    void wait(double ms) {
        // A rest counts as a full frame: 15 ms take two frames.
        for (double left = ms; left > 0; left -= 10) engine.step(10);
    }
    // Moves the calendar but runs no frame, so the timeline stands still. This separates rules
    // that count real time from rules that count playing time.
    void suspendFor(double seconds) {
        engine.hear({"applicationSuspend"});
        engine.calendar.time += seconds;
        engine.hear({"applicationResume"});
    }
    void tap(Point place) {
        // Press and release fall into the same frame.
        for (const Phase phase : {Phase::began, Phase::ended}) engine.touches.add(phase, 1, place);
        wait(10);
    }
    // Relies on the close button being the first one in view.
    void closeAd() { tap(buttonsInView(engine).at(0).middle); }
    void offer() {
        ads.showIncentivizedOffer([this](bool completed) { answers.push_back(completed); }, kQVAdsIncentivizedInterstitialType);
    }

    /// Returns the calls that hold `part`, and forgets all calls.
    Lines takeCalls(std::string_view part = "") {
        std::erase_if(calls, [&](const std::string& call) { return call.find(part) == std::string::npos; });
        return std::exchange(calls, {});
    }
    std::string shown() const { return textsIn(*engine.stage.ads); }

    // The order of these four matters: each is built from one above it and, being destroyed in
    // reverse, goes before what it refers to.
    Engine engine;
    AdLibrary library{engine, {.appstoreID = "7", .publisherSite = "https://publisher.invalid"}};
    QVAds ads{library};
    Listeners listeners{engine.bus};
    Lines calls, signals;
    std::vector<bool> answers; ///< to the offers
};
