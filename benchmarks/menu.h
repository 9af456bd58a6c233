// A HUD that is drawn. The screen is small, since its pixels are not what is measured with it.
#pragma once

#include "hud/gameHud.h"
#include "profile/profileManager.h"
#include "show.h"

struct Menu {
    Menu() {
        game.profileManager->loadLanguage();
        game.physics.start();
        game.stage.scenes->insert(hud.view);
        hud.initialize();
    }
    void wait(double ms) {
        for (const double end = game.time() + ms; game.time() < end;) game.step(frameTime);
    }
    void press(std::string_view name) {
        for (const ButtonInView& button : buttonsInView(game)) {
            if (button.name != name) continue;
            for (const Phase phase : {Phase::began, Phase::ended}) game.touches.add(phase, 1, button.middle);
        }
    }

    Host screen{{.hasWindow = false, .width = 270, .height = 480}};
    Game game{{.resources = RESOURCES, .screenWidth = 270, .screenHeight = 480}};
    HudHost host{.game = game, .rootState = RootState::pauseMenu, .level = "1"};
    GameHud hud{host};
};
