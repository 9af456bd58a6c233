#include "engine/host.h"
#include "ports/desktopPorts.h"
#include "script/script.h"

#include <SDL.h>

#include <fstream>
#include <iostream>

namespace {

void play(const std::string& resources) {
    const std::unique_ptr<char, decltype(&SDL_free)> boxes(SDL_GetPrefPath("", "kovalt"), SDL_free);
    Host host;
    Game game({.resources = resources,
               .boxes = boxes ? boxes.get() : "",
               .screenWidth = host.width(),
               .screenHeight = host.height(),
               .prepare = useDesktopPorts});
    const StartUp startUp(game, {});
    host.run(game);
}

/// Returns whether every line of the script could be followed.
bool playScript(const std::string& path, const std::string& resources, bool hasWindow) {
    std::ifstream text(path);
    if (!text) throw ScriptError("there is no file " + path);
    Script script(text, std::cout);

    EngineSetup setup{.resources = resources,
                      .screenWidth = script.screenWidth,
                      .screenHeight = script.screenHeight,
                      .prepare = [&](Engine& engine) { script.prepare(engine); }};
    std::optional<Host> host; // without a window, only for those who want a picture
    if (hasWindow) {
        host.emplace();
        setup.screenWidth = host->width();
        setup.screenHeight = host->height();
    }
    Game game(setup);
    const auto saveShot = [&](const std::string& picture) {
        if (!host) host.emplace(HostSetup{false, setup.screenWidth, setup.screenHeight});
        host->saveShot(game, picture);
    };
    const StartUp startUp(game, script.launch);
    if (hasWindow) host->run(game, [&] { return script.step(game, saveShot); });
    while (!hasWindow && script.step(game, saveShot)) game.step(frameTime);
    return !script.hasFailed();
}

} // namespace

int main(int count, char** words) {
    const std::string resources = std::string(SDL_GetBasePath()) + "resources";
    const std::vector<std::string> options(words + 1, words + count);
    const bool hasWindow = options.size() == 3 && options[2] == "--window";
    try {
        if (options.empty()) {
            play(resources);
        } else if (options[0] == "--script" && (options.size() == 2 || hasWindow)) {
            if (!playScript(options[1], resources, hasWindow)) return 3;
        } else {
            std::cerr << "./play, or ./play --script FILE [--window]\n";
            return 2;
        }
    } catch (const NoScreen& error) {
        std::cerr << error.what() << ". ./play --script FILE plays without one and saves pictures.\n";
        return 1;
    } catch (const std::runtime_error& error) {
        std::cerr << error.what() << '\n';
        return 2;
    }
    return 0;
}
