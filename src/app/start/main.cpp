/*
 * Starts the game in a window for a player, or hands the options to the script runner. Trouble in
 * play() is told to the player first and then thrown on, so that exitStatusOf() can print it and
 * choose the status.
 */
#include "engine/host.h"
#include "ports/desktopPorts.h"
#include "profile/profileManager.h"
#include "script/program.h"

#include <SDL.h>

#include <csignal>
#include <iostream>

namespace {

/// A game that nobody sees can still say why, in the player's language.
class Speaker : public Game {
public:
    explicit Speaker(const EngineSetup& setup) : Game(setup) { profileManager->loadLanguage(); }
    std::string getText(std::initializer_list<Key> path) const { return profileManager->getText(path); }
};

void play() {
#ifdef SIGPIPE
    std::signal(SIGPIPE, SIG_IGN); // Whoever started the game may stop reading its log.
#endif
    // Null if SDL can give no folder. The boxes then get an empty path, and the start-up learns of
    // it through hasFolder.
    const std::unique_ptr<char, decltype(&SDL_free)> boxes(SDL_GetPrefPath("", "kovalt"), SDL_free);
    EngineSetup setup{
        .resources = programFolder() + "resources", .boxes = boxes ? boxes.get() : "", .prepare = useDesktopPorts};
    if (!setup.resources.exists("data/settings.json")) {
        const std::string message = "The folder \"resources\" isn't beside this program, where it belongs.";
        tellPlayer(message); // in English, since all texts lie there
        throw std::runtime_error(message);
    }
    try {
        // Made before the game, which needs its size, and therefore destroyed after it.
        Host host;
        setup.screenWidth = host.width();
        setup.screenHeight = host.height();
        Game game(setup);
        const StartUp startUp(game, {.hasFolder = boxes != nullptr});
        host.run(game);
    } catch (const BoxesInUse&) {
        // The Speaker below is a whole game with this same setup, so it would ask for the occupied
        // boxes again if their path stayed.
        setup.boxes.clear(); // The other game has them.
        tellPlayer(Speaker(setup).getText({"notices", "isRunning"}));
        throw;
    } catch (const NoGraphics&) {
        tellPlayer(Speaker(setup).getText({"notices", "noGraphics"}));
        throw;
    }
}

} // namespace

int main(int count, char** words) {
    const std::vector<std::string> options(words + 1, words + count);
    return exitStatusOf([&] {
        if (options.empty()) {
            play();
            return 0;
        }
        // No status means that the options aren't a script's, which leads to the usage text.
        if (const std::optional<int> status = playScript(options)) return *status;
        std::cerr << "./play, or ./play --script FILE [--window]\n";
        return 2;
    });
}
