// A HUD on an empty screen, with a map that only takes notes.
#pragma once

#include "core/game.h"
#include "hud/gameHud.h"
#include "hud/hudScript.h"
#include "ports/scriptedPorts.h"
#include "profile/profileManager.h"
#include "store/storeManager.h"

#include <gtest/gtest.h>

// Stands in for the real map: it keeps the last state, the last forced level and the number of
// nextUpdate calls for the tests to read, and ignores the other orders.
class NotingMap final : public HudMap {
public:
    void nextUpdate() override { ++updates; }
    void showMapStartUpdates() override {}
    void changeArea(int) override {}
    void changeMapState(State next) override { state = next; }
    void lockMap() override {}
    void forceButton(const std::string& level) override { forced = level; }
    Ref<Group> mapView() const override { return view; }
    double finalY() const override { return 0; }

    State state = State::nonInteractive;
    int updates = 0;
    std::string forced;

private:
    // Owned here, so the group that mapView hands out lives as long as the map.
    const View view;
};

// The members are declared in the order in which they depend on each other: the host refers to the
// game and the map, the HUD to the host. Changing that order would build the HUD on parts that do
// not exist yet. A root other than the main menu gets a null map.
struct HudStage {
    explicit HudStage(RootState root = RootState::mainMenu, int width = 1080, int height = 1920,
 std::function<void(Engine&)> prepare = [](Engine& engine) { useScriptedPorts(engine, {}); })
        : game({.resources = RESOURCES,
                .screenWidth = width,
                .screenHeight = height,
                .prepare = std::move(prepare)}),
          host{.game = started(game),
               .rootState = root,
               .level = "1",
               .map = root == RootState::mainMenu ? &map : nullptr,
               .resumeGame = [] {},
               .updateUndoButton = [] {}} {
        game.stage.scenes->insert(hud.view);
        hud.initialize();
        // Subscribed after initialize, so what the HUD enters during its set-up is not part of
        // `entries`.
        listeners.listen<HudStateEntered>([this](const HudStateEntered& entry) { entries += std::string(entry.state) + ' '; });
    }

    void wait(double ms) {
        // Steps whole frames, so it may run past the end by part of one. The 0.01 keeps a rounding
        // error in the summed time from costing an extra frame.
        for (const double end = game.time() + ms; game.time() < end - 0.01;) game.step(frameTime);
    }
    /// The ms until it holds, or nothing after ten seconds.
    std::optional<double> timeUntil(const std::function<bool()>& holds) {
        const double start = game.time();
        // Tested before the first step, so a condition that already holds gives 0.
        while (!holds()) {
            if (game.time() > start + 10'000) return {};
            game.step(frameTime);
        }
        return game.time() - start;
    }
    void enter(const HudRequest& state) {
        hud.changeState(state);
        // The result is ignored: if the state is still pending after ten seconds, enter returns
        // all the same and the expectations of the test have to notice.
        timeUntil([this] { return !hud.pendingState(); });
    }
    void touch(Phase phase, Point place, int finger = 1) {
        // Each touch gets a frame of its own, so a press takes two frames and its beginning is
        // handled before its end.
        game.touches.add(phase, finger, place);
        game.step(frameTime);
    }
    Point middleOf(std::string_view name) {
        for (const ButtonInView& button : buttonsInView(game)) {
            if (button.name == name) return button.middle;
        }
        // Notes the failure but lets the test go on, with a default point in place of the
        // button's.
        ADD_FAILURE() << name << " is not in view";
        return {};
    }
    void press(std::string_view name) {
        const Point place = middleOf(name);
        touch(Phase::began, place);
        touch(Phase::ended, place);
    }
    /// One field of `print hud`, as JSON.
    std::string shown(const char* field) const { return encode(describeHud(hud)[field]); }

    Game game;
    NotingMap map;
    HudHost host;
    GameHud hud{host};
    Listeners listeners{game.bus};
    std::string entries; ///< the names of the states entered so far

private:
    // Called while `host` is being initialized, which puts these steps after the construction of
    // the game and before that of the HUD.
    static Game& started(Game& game) {
        game.kv_storeManager->initialize();
        game.profileManager->loadLanguage();
        game.physics.start();
        return game;
    }
};
