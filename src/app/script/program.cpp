/*
 * Runs a script file against a whole game, with or without a window, and turns the outcome into an
 * exit status. The script is read in full before the game is made, because its screen size and
 * preparations go into the engine's setup. Its launch arguments are used afterwards, by the
 * start-up.
 */
#include "script/program.h"

#include "engine/host.h"
#include "script/script.h"

#include <SDL.h>

#include <fstream>
#include <iostream>

std::string programFolder() {
    // SDL hands over memory that SDL_free must release. The text is copied into the result before
    // that happens.
    const std::unique_ptr<char, decltype(&SDL_free)> folder(SDL_GetBasePath(), SDL_free);
    return folder ? folder.get() : "";
}

std::optional<int> playScript(std::span<const std::string> options, const BeforeStart& beforeStart) {
    const bool hasWindow = options.size() == 3 && options[2] == "--window";
    if ((options.size() != 2 && !hasWindow) || options[0] != "--script") return {};
    const std::string& path = options[1];
    std::ifstream text(path);
    if (!text) throw ScriptError("there is no file " + path);
    Script script(text, std::cout);

    EngineSetup setup{.resources = programFolder() + "resources",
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
        // Made at the first shot and kept for later ones, so a script without shots needs no host.
        if (!host) host.emplace(HostSetup{false, setup.screenWidth, setup.screenHeight});
        host->saveShot(game, picture);
    };
    if (beforeStart) beforeStart(game, script.launch);
    const StartUp startUp(game, script.launch);
    // Without a window no clock is waited for: each pass follows the lines that are due, then
    // moves the game on by one fixed frame.
    if (hasWindow) host->run(game, [&] { return script.step(game, saveShot); });
    while (!hasWindow && script.step(game, saveShot)) game.step(frameTime);
    return script.hasFailed() ? 3 : 0;
}

int exitStatusOf(const std::function<int()>& program) {
    try {
        return program();
    } catch (const NoScreen& error) {
        std::cerr << error.what() << ". ./play --script FILE plays without one and saves pictures.\n";
        return 1;
    } catch (const std::runtime_error& error) {
        // A ScriptError is a runtime_error too, so a text that can't be read ends with 2, while
        // one that ran but printed errors ends with 3.
        std::cerr << error.what() << '\n';
        return 2;
    }
}
