// Writes levels: drawings into map files and back. For those of the game, AREA/LEVEL such as 1/2a is enough.
//
//     tools/levels draw 1/4            shows a level as a drawing
//     tools/levels map 1/4 DRAWING     puts a drawing in its place
//     tools/levels play 1/4 [WAY]      shows a level being played, press by press
//     tools/levels check 1/4           tells whether it can be won, how, and which presses spoil it

#include "checker/checker.h"
#include "core/loaderService.h"
#include "core/mapFile.h"
#include "digger/digger.h"
#include "play/picture.h"
#include "play/playthrough.h"
#include "world/worldManager.h"

#include <fstream>
#include <iostream>
#include <ranges>
#include <sstream>

namespace {

const std::string project = PROJECT;
const Files resources(RESOURCES);

std::string fileOf(const std::string& name) {
    const auto slash = name.find('/');
    if (name.find('.') != std::string::npos || slash == std::string::npos) return name;
    return project + "/data/levels/world1/area" + name.substr(0, slash) + "/" + name.substr(slash + 1) + ".json";
}

std::string readFile(const std::string& path) {
    std::ifstream file(path);
    if (!file) throw std::runtime_error("there is no file " + path);
    std::ostringstream text;
    text << file.rdbuf();
    return text.str();
}

/// From a map or a drawing.
DrawnLevel readLevel(const std::string& name) {
    const std::string path = fileOf(name), text = readFile(path);
    std::string fault = "this is no map";
    auto level = path.ends_with(".json") ? readMap(decode(text).value_or(Value()), path) : readDrawnLevel(text, fault);
    if (!level) throw std::runtime_error(path + ": " + fault);
    if (const std::string lack = WorldManager::findFault(level->level); !lack.empty()) {
        throw std::runtime_error(path + ": " + lack);
    }
    return *level;
}

void show(const DrawnLevel& drawn, const std::string& way) {
    Playthrough run(resources, drawn.level);
    for (const char letter : way.empty() ? drawn.win + '_' : way + '_') {
        if (run.isOver()) break;
        const bool isTaken = run.play({&letter, 1}) || run.isOver();
        run.awaitDigger();
        std::cout << letter << (isTaken ? "  " : " does nothing  ") << std::lround(run.game.time()) << " ms\n";
        for (const std::string& row : pictureOf(run.scene)) std::cout << row << '\n';
    }
    std::cout << (run.isPerfect()    ? "out with everything"
                  : run.scene.hasWon ? "out"
                  : run.isAlive()    ? "still inside"
                                     : "dead")
              << '\n';
}

void tell(const Verdict& verdict) {
    constexpr std::size_t mostMistakes = 12;
    if (!verdict.whyNot.empty()) {
        std::cout << "can't tell: " << verdict.whyNot << '\n';
    } else if (!verdict.way) {
        std::cout << "can't be won (" << verdict.states << " states)\n";
    } else {
        std::cout << "won in " << verdict.presses << " presses" << (verdict.needsHurry ? ", only in a hurry: " : ": ")
                  << *verdict.way << " (" << verdict.states << " states)\n"
                  << verdict.mistakes.size() << " presses spoil it\n";
    }
    for (const auto& [after, press, kills] : verdict.mistakes | std::views::take(mostMistakes)) {
        std::cout << "  " << after << ' ' << press << (kills ? "  kills him\n" : "  shuts him in\n");
    }
}

void tellTimes(const DrawnLevel& drawn) {
    for (const auto& [name, way] : {std::pair("win", drawn.win), {"all", drawn.all}}) {
        if (const auto spare = findTimeToSpare(resources, drawn.level, way)) {
            std::cout << "the way \"" << name << "\" has " << *spare << " ms to spare\n";
        }
    }
}

} // namespace

int main(int count, char** arguments) {
    const std::vector<std::string> words(arguments + 1, arguments + count);
    try {
        if (words.size() == 2 && words[0] == "draw") {
            std::cout << writeDrawnLevel(readLevel(words[1]));
        } else if (words.size() == 3 && words[0] == "map") {
            const std::string map = writeMap(readLevel(words[2]));
            std::ofstream(fileOf(words[1])) << map;
        } else if (words.size() >= 2 && words[0] == "play") {
            show(readLevel(words[1]), words.size() > 2 ? words[2] : "");
        } else if (words.size() == 2 && words[0] == "check") {
            const DrawnLevel drawn = readLevel(words[1]);
            tell(check(resources, drawn.level));
            tellTimes(drawn);
        } else {
            std::cerr << "levels draw|map|play|check AREA/LEVEL\n";
            return 2;
        }
    } catch (const std::exception& error) {
        std::cerr << error.what() << '\n';
        return 1;
    }
}
