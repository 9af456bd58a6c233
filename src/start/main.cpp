/*
 * Plays a script file: playScript reads it, sets up a game with it, and steps one frame after
 * another until the script has no more to do. The program then ends with 0, or with 2 after a
 * wrong command line or a runtime_error.
 */
#include "start/script.h"

#include <SDL.h>

#include <fstream>
#include <iostream>

namespace {

int playScript(const std::string& path, const std::string& resources) {
    std::ifstream text(path);
    if (!text) throw ScriptError("there is no file " + path);
    Script script(text, std::cout);
    // The hook refers to script, which is declared first and so outlives the game.
    Game game({.resources = resources, .prepare = [&](Engine& engine) { script.prepare(engine); }});
    const StartUp startUp(game, script.launch);
    while (script.step(game, {})) game.step(frameTime);
    return 0;
}

} // namespace

int main(int count, char** words) {
    const std::string resources = std::string(SDL_GetBasePath()) + "resources";
    const std::vector<std::string> options(words + 1, words + count);
    try {
        if (options.size() == 2 && options[0] == "--script") return playScript(options[1], resources);
    } catch (const std::runtime_error& error) {
        std::cerr << error.what() << '\n';
        return 2;
    }
    std::cerr << "./play --script FILE\n";
    return 2;
}
