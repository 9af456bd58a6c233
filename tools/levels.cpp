// Writes levels: drawings into map files and back. For those of the game, AREA/LEVEL such as 1/2a is enough.
//
//     levels draw 1/4                 shows a level as a drawing
//     levels map 1/4 DRAWING          puts a drawing in its place
//     levels play 1/4 [WAY]           shows a level being played, press by press

#include "core/loaderService.h"
#include "core/mapFile.h"
#include "digger/digger.h"
#include "play/picture.h"
#include "play/playthrough.h"

#include <fstream>
#include <iostream>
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
    return *level;
}

void show(const std::string& name, const std::string& way) {
    const DrawnLevel drawn = readLevel(name);
    Playthrough run(resources, drawn.level);
    char next = ' ';
    const auto print = [&] {
        std::cout << next << "  " << std::lround(run.game.time()) << " ms\n";
        for (const std::string& row : pictureOf(run.scene)) std::cout << row << '\n';
    };
    for (const char letter : way.empty() ? drawn.win : way) {
        next = letter;
        run.onPress = print;
        if (!run.press(letter)) std::cout << letter << " does nothing\n";
    }
    next = ' ';
    run.awaitRest();
    print();
    std::cout << (run.scene.hasWon ? "out" : run.isAlive() ? "still inside" : "dead") << '\n';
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
            show(words[1], words.size() > 2 ? words[2] : "");
        } else {
            std::cerr << "levels draw|map|play AREA/LEVEL\n";
            return 2;
        }
    } catch (const std::exception& error) {
        std::cerr << error.what() << '\n';
        return 1;
    }
}
