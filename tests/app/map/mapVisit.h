// A whole game, driven frame by frame, that can be killed and started again with what it has saved.
#pragma once

#include "core/scriptLine.h"
#include "engine/base/failingDisk.h"
#include "hud/gameHud.h"
#include "profile/profileManager.h"
#include "script/buttonPresser.h"
#include "script/hands.h"
#include "start/startUp.h"
#include "textsIn.h"

#include <filesystem>
#include <gtest/gtest.h>

struct MapVisit : testing::Test {
    MapVisit() { restart(); }

    /// The new game shows nothing until a scene is opened, unless it is to start as it does for the player.
    void restart(SceneOpener firstScene = [](Pages&) {}) {
        endGame();
        game.emplace(EngineSetup{.resources = resources, .boxes = FailingDisk::folder, .screenWidth = screenWidth,
                                 .screenHeight = screenHeight, .prepare = prepare});
        launch.scene = firstScene;
        startUp.emplace(*game, launch);
        presser = {};
        listeners.emplace(game->bus);
        listeners->listen<HudStateEntered>([this](const HudStateEntered& entry) { hudStates += std::string(entry.state) + ' '; });
        wait(100);
    }

    void endGame() {
        listeners.reset();
        startUp.reset();
        game.reset();
    }

    /// The disk keeps only what had been flushed.
    void restartAfterPowerCut() {
        disk.failAt(1, Fault::powerCut);
        endGame();
        disk.restart();
        restart();
    }

    ProfileManager& profile() { return *game->profileManager; }
    std::string_view scene() const { return game->pages.currentScene(); }

    void wait(double ms) {
        for (const double end = game->time() + ms; game->time() < end - 0.001;) {
            presser.step(*game);
            game->step(frameTime);
        }
    }

    [[nodiscard]] bool waitUntil(const std::function<bool()>& isSo, double mostMs = 30000) {
        for (const double end = game->time() + mostMs; !isSo() && game->time() < end;) wait(frameTime);
        return isSo();
    }

    /// What a script's `print map` or `print hud` tells.
    Value print(const std::string& what) {
        Value told;
        game->bus.send(ScriptLine{{"print", what}, [&](const Value& answer) { told = answer; }});
        return told;
    }

    std::optional<ButtonInView> button(std::string_view name) {
        for (const ButtonInView& button : buttonsInView(*game)) {
            if (button.name == name) return button;
        }
        return {};
    }
    bool answers(std::string_view name) { return button(name) && button(name)->answers; }

    void press(const std::string& name) {
        EXPECT_TRUE(presser.press(*game, name)) << name;
        wait(tapTime + 50);
    }

    /// Presses each button as soon as it answers. Throws when one doesn't, since nothing after it would make sense.
    void route(std::initializer_list<std::string> names) {
        for (const std::string& name : names) {
            if (!waitUntil([&] { return answers(name); }))
                throw std::runtime_error(name + " never answered in " + std::string(scene()) + ": " + encode(print("hud")));
            press(name);
        }
    }

    void touch(Phase phase, Point place) {
        game->touches.add(phase, 1, place);
        wait(frameTime);
    }

    /// Puts away the notices that nothing is saved, and returns how many there were.
    int readNotices() {
        wait(100);
        int count = 0;
        for (; textsIn(*game->stage.alerts).starts_with("|Nothing will be saved|"); ++count) {
            touch(Phase::began, {320, 675});
            touch(Phase::ended, {320, 675});
        }
        return count;
    }

    /// A player who owns the starter pack gets no offer either.
    void skipTutorials() {
        profile().storePurchase("kv_starter_pack_1", true);
        for (const char* name : {"unlockedMap", "unlocked_1-2", "passed_1-2", "unlocked_1-2a", "unlocked_1-14", "unlocked_1-19"})
            profile().setScreenTutorials(name, true);
    }

    void win(int area, const std::string& level, const LevelResult& result = {.stars = 1}) {
        profile().changeArea(area);
        profile().changeLevel(level);
        profile().passLevel(result, Mode::normal);
    }

    void openMap() {
        game->pages.open(scenes::mainMenu);
        wait(frameTime);
    }

    /// Taps through speeches and leaves popups by the back key, until the root menu answers.
    [[nodiscard]] bool reachMenu() {
        for (int tries = 0; tries < 100 && !answers("settings"); ++tries) {
            const Value hud = print("hud");
            if (hud["state"] == "tutorial") presser.press(*game, "colorCard");
            else if (hud["isHudBusy"] == false && hud["state"] != "mainMenu") game->keys.add({"back", false});
            wait(300);
        }
        return answers("settings") && print("map")["state"] == "idle";
    }

    std::filesystem::path resources = RESOURCES;
    int screenWidth = 1080, screenHeight = 1920; ///< pixels, of the next start
    std::function<void(Engine&)> prepare;
    LaunchArguments launch{.seed = 1};
    FailingDisk disk; ///< keeps all boxes in memory
    std::optional<Game> game;
    std::optional<StartUp> startUp;
    std::optional<Listeners> listeners;
    ButtonPresser presser;
    std::string hudStates; ///< all that were entered, with a blank after each
};
