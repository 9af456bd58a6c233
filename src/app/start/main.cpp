#include "engine/host.h"
#include "ports/desktopPorts.h"
#include "script/program.h"

#include <SDL.h>

#include <iostream>

namespace {

void play() {
    const std::unique_ptr<char, decltype(&SDL_free)> boxes(SDL_GetPrefPath("", "kovalt"), SDL_free);
    Host host;
    Game game({.resources = programFolder() + "resources",
               .boxes = boxes ? boxes.get() : "",
               .screenWidth = host.width(),
               .screenHeight = host.height(),
               .prepare = useDesktopPorts});
    const StartUp startUp(game, {});
    host.run(game);
}

} // namespace

int main(int count, char** words) {
    const std::vector<std::string> options(words + 1, words + count);
    return exitStatusOf([&] {
        if (options.empty()) {
            play();
            return 0;
        }
        if (const std::optional<int> status = playScript(options)) return *status;
        std::cerr << "./play, or ./play --script FILE [--window]\n";
        return 2;
    });
}
