// A scripted game that is drawn into memory.
#pragma once

#include "core/scriptLine.h"
#include "engine/host.h"
#include "script/script.h"

#include <benchmark/benchmark.h>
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

    /// The HUD's state, or else the overlay or the scene.
    std::string page() {
        const Pages& pages = game.pages;
        std::string name(pages.currentOverlay().empty() ? pages.currentScene() : pages.currentOverlay());
        game.bus.send(ScriptLine{{"print", "hud"}, [&](const Value& hud) { name = hud["state"].as<std::string>(); }});
        return name;
    }
    /// Fails the benchmark if the script went astray.
    void expectPage(benchmark::State& state, std::string_view name) {
        if (!unread.str().empty()) state.SkipWithError(unread.str().c_str());
        else if (page() != name) state.SkipWithError(("the page is " + page()).c_str());
    }

    std::istringstream lines;
    std::ostringstream unread;
    Script script{lines, unread};
    Host host;
    Game game;
    StartUp startUp{game, script.launch};
};
