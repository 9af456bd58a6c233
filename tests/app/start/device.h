// A device that outlasts the game on it: its clock, its disk and its store account. The game starts as it does for
// the player, with the logo.
#pragma once

#include "app/map/mapVisit.h"
#include "core/loaderService.h"
#include "films.h"
#include "kinds/drawnLevel.h"
#include "ports/scriptedPorts.h"

struct Device : MapVisit {
    enum class Ads { none, placeholders, neverClosing };

    /// Makes the first start. `answers` are those of the scripted ports.
    void install(const std::string& platform, Value answers = {}, Ads ads = Ads::none) {
        resources = films.folder;
        const std::string address = ads == Ads::none ? "" : "https://ads.invalid/ads.json";
        answers.make("web").make(address) = ads == Ads::placeholders ? placeholderConfiguration : networkConfiguration;
        answers.make("ads") = decode(neverClosingNetwork).value();
        prepare = [=, this](Engine& engine) {
            engine.calendar.time = clock;
            engine.ports.device->facts.platform = platform;
            engine.settings.make("ads") = Value::Record{{"androidConfiguration", address}, {"iosConfiguration", address}};
            useScriptedPorts(engine, answers, account);
        };
        clock = secondsOf({.year = 2026, .month = 1, .day = 5, .hour = 10});
        endGame();
        disk.erase();
        account = std::make_shared<StoreAccount>();
        startGame();
    }

    /// The game ends wherever it stands, without a warning, and is started again so many seconds later.
    void killAndStart(double seconds = 60) {
        clock = game->calendar.time + seconds;
        startGame();
    }

    std::string_view overlay() const { return game->pages.currentOverlay(); }

    bool isOnTheMap() { return scene() == "mainMenu" && answers("settings") && print("map")["state"] == "idle"; }

    DrawnLevel currentLevel() {
        const CurrentPosition place = profile().getCurrentPosition();
        const std::string file = "data/levels/world1/area" + std::to_string(place.area) + '/' + place.level + ".json";
        return readMap(loadJson(game->files, file), file).value();
    }

    /// From now on a finger taps this way on the level's buttons.
    void tapOut(const std::string& way) { game->bus.send(ScriptLine{{"taps", way}, [](const Value&) {}}); }
    /// The digger goes this way by himself.
    void goOut(const std::string& way) { game->bus.send(ScriptLine{{"way", way}, [](const Value&) {}}); }

    void tap(Point place) {
        touch(Phase::began, place);
        touch(Phase::ended, place);
    }

    /// Does what the screen asks of him: he reads the speeches, claims his rewards and turns the offer down.
    void comply() {
        const Value hud = print("hud");
        if (scene().starts_with("splash")) return tap({320, 500});
        for (const char* name : {"lesson", "claim", "ok", "seenEnough", "resumeButton"}) {
            if (answers(name)) return press(name);
        }
        if (hud["state"] == "tutorial" && answers("colorCard")) return press("colorCard");
        if (hud["state"] == "polaroidMenu" && answers("polaroidPlay")) return press("polaroidPlay");
        if (hud["state"] != "mainMenu" && answers("back")) return press("back");
    }

    /// For the messages of a failure.
    std::string whereabouts() {
        std::string buttons;
        for (const ButtonInView& button : buttonsInView(*game)) buttons += button.answers ? button.name + ' ' : "";
        return "scene " + std::string(scene()) + ", overlay " + std::string(overlay()) + ", HUD " + encode(print("hud")) + ", digger " + encode(print("player")) + ", answering: " + buttons + ", after " + hudStates.substr(hudStates.size() - std::min<std::size_t>(hudStates.size(), 150));
    }

    TinyFilms films;
    std::shared_ptr<StoreAccount> account;
    double clock = 0; ///< seconds, at the next start

protected:
    /// Called for every new game, to listen to it.
    virtual void hasStarted() {}

private:
    static constexpr const char* placeholderConfiguration = R"({"configs": {"debug": true}, "types": {"interstitials": {"Post-Game": {}}}, "networks": []})";
    static constexpr const char* networkConfiguration = R"({"types": {"interstitials": {"Post-Game": {}}}, "networks": [
        {"name": "chartboost", "enabled": true, "type": ["interstitial", "incentivizedInterstitial"], "weight": 1, "networkParams": {"appId": "a", "appSignature": "b"}}]})";
    static constexpr const char* neverClosingNetwork = R"({"QVNChartboost": {"reports": [
        {"on": "cacheInterstitial", "after": 500, "to": "registerInterstitialLoadedCallback", "with": {"loaded": true, "screen": "Post-Game"}},
        {"on": "cacheIncentivizedInterstitial", "after": 800, "to": "registerIncentivizedInterstitialLoadedCallback", "with": {"loaded": true}}]}})";

    void startGame() {
        ++*launch.seed;
        restart({});
        hasStarted();
    }
};
