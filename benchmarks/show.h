// A scripted game that is drawn into memory.
#pragma once

#include "engine/host.h"
#include "script/script.h"

#include <sstream>

struct Show {
    Show(const std::string& text, int width, int height)
        : lines(text),
          host({.hasWindow = false, .width = width, .height = height}),
          game(
              {.resources = RESOURCES, .screenWidth = width, .screenHeight = height, .prepare = [this](Engine& engine) {
                   script.prepare(engine);
                   engine.bus.log = {};
               }}) {}

    /// Plays without drawing up to this time, in ms.
    void skipTo(double time) {
        while (game.time() < time) step();
    }
    void next() {
        step();
        host.draw(game);
    }
    void step() {
        script.step(game, {});
        game.step(frameTime);
    }

    std::istringstream lines;
    std::ostringstream unread;
    Script script{lines, unread};
    Host host;
    Game game;
    StartUp startUp{game, script.launch};
};
