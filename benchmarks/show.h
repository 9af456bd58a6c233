// A scripted game that is drawn into memory, and what the process pays for it.
#pragma once

#include "engine/host.h"
#include "script/script.h"

#include <ctime>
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

/// In ms. The clock is CLOCK_THREAD_CPUTIME_ID or CLOCK_PROCESS_CPUTIME_ID.
inline double processorTime(clockid_t clock) {
    timespec now;
    clock_gettime(clock, &now);
    return double(now.tv_sec) * 1e3 + double(now.tv_nsec) / 1e6;
}
