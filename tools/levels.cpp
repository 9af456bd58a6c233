// Writes levels: drawings into map files and back. It also plays and checks them.
#include "areaSurvey.h"
#include "checker/checker.h"
#include "core/kv_fonts.h"
#include "core/loaderService.h"
#include "digger/digger.h"
#include "kinds/alphabet.h"
#include "kinds/drawnLevel.h"
#include "kinds/mapWriter.h"
#include "render/canvas.h"
#include "scene/letters.h"
#include "scene/viewManager.h"
#include "scene/worldManager.h"
#include "script/playthrough.h"
#include "stagePalette.h"
#include "victory/scoring.h"
#include "world/grid.h"

#include <filesystem>
#include <fstream>
#include <iostream>
#include <ranges>
#include <sstream>

namespace {

constexpr std::string_view usage = R"(A level is a file, or AREA/LEVEL for one of the game's.

    tools/levels draw 1/4            shows it as a drawing
    tools/levels map 1/4 DRAWING     puts a drawing in its place
    tools/levels play 1/4 [WAY]      shows it being played, press by press
    tools/levels check 1/4 [SECONDS] tells whether it can be won, how, and which presses spoil it
    tools/levels ways 1/4            tells how its recorded ways end, and their time to spare
    tools/levels table 2 [SECONDS]   the figures of all levels of an area
    tools/levels sheet 2 PICTURE     all levels of an area in one picture
    tools/levels palette             paints the tiles that the map editor shows, and lists them in every level's map
)";

const std::string project = PROJECT;
const Files resources(RESOURCES);

// A name with a dot, or without a slash, is taken as a path as it stands. Only the short form is
// spelled out: "1/4" becomes data/levels/world1/area1/4.json in the project.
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
    // The ending .json picks the map reader, any other the drawing reader. readMap isn't handed
    // fault, so the starting text is there to report a file that decodes but isn't accepted as a
    // map.
    auto level =
        path.ends_with(".json") ? readMap(decode(text, fault).value_or(Value()), path) : readDrawnLevel(text, fault);
    if (!level) throw std::runtime_error(path + ": " + fault);
    // An empty text means that no fault was found. Every level that leaves here has passed this
    // check, so the commands don't repeat it.
    if (const std::string lack = WorldManager::findFault(level->level); !lack.empty()) {
        throw std::runtime_error(path + ": " + lack);
    }
    return *level;
}

std::vector<NamedLevel> readArea(const std::string& area) {
    std::vector<NamedLevel> levels;
    for (const auto& entry : std::filesystem::directory_iterator(project + "/data/levels/world1/area" + area)) {
        const std::string name = entry.path().stem();
        if (isLevelName(name)) levels.push_back({{.area = std::stoi(area), .level = name}, readLevel(entry.path())});
    }
    // The directory gives its entries in no set order. Sorting by number first puts 10 after 9,
    // where the order of text would put it before 2; names with the same number go by their text.
    std::ranges::sort(levels, {},
                      [](const NamedLevel& one) { return std::pair(std::stoi(one.place.level), one.place.level); });
    return levels;
}

const char* endOf(const Playthrough& run) {
    if (run.scene.hasWon) return run.isPerfect() ? "out with everything" : "out";
    return run.isAlive() ? "still inside" : "dead";
}

// Only a search that went through everything proves that there is no way; one that was cut short
// merely found none.
const char* whyNoWay(bool isExhaustive) {
    return isExhaustive ? "there is no way" : "no way found within these limits";
}

void show(const DrawnLevel& drawn, const std::string& way) {
    Playthrough run(resources, drawn.level);
    for (const char letter : way.empty() ? drawn.win + '_' : way + '_') {
        if (run.isOver()) break;
        // A press that ends the run counts as taken, whatever play returns. The length is given
        // because a lone letter has no null character after it.
        const bool isTaken = run.play({&letter, 1}) || run.isOver();
        run.awaitDigger();
        std::cout << letter << (isTaken ? "  " : " does nothing  ") << std::lround(run.game.time()) << " ms\n";
        for (const std::string& row : lettersOf(run.scene)) std::cout << row << '\n';
    }
    std::cout << endOf(run) << '\n';
}

void tell(const Verdict& verdict) {
    constexpr std::size_t mostMistakes = 12;
    if (!verdict.whyNot.empty()) {
        std::cout << "can't tell: " << verdict.whyNot << '\n';
    } else if (!verdict.way) {
        std::cout << "not won: " << whyNoWay(verdict.isExhaustive) << " (" << verdict.states << " states)\n";
    } else {
        std::cout << "won in " << verdict.presses << " presses" << (verdict.needsHurry ? ", only in a hurry: " : ": ")
                  << *verdict.way << " (" << verdict.states << " states)\n";
        // The number is given only after an exhaustive search, since a shorter one may have missed
        // some. With 30 mistakes it says 30, and the first 12 of them are listed below.
        if (verdict.isExhaustive) std::cout << verdict.mistakes.size() << " presses spoil it\n";
    }
    for (const auto& [after, press, kills] : verdict.mistakes | std::views::take(mostMistakes)) {
        std::cout << "  " << after << ' ' << press << (kills ? "  kills him\n" : "  shuts him in\n");
    }
}

void tell(const Findings& everything) {
    std::cout << "everything: " << everything.way.value_or(whyNoWay(everything.isExhaustive)) << '\n';
}

void tellSurplus(const LevelData& level) {
    for (const auto& [item, most] : {std::pair("chest", chestCount), {"key", keyCount}}) {
        const auto count = std::ranges::count(level.level, item, &TileProperties::item);
        if (count > most) std::cout << count << ' ' << item << "s, of which only " << most << " count\n";
    }
}

void tellWays(const DrawnLevel& drawn) {
    for (const auto& [name, way] : {std::pair("win", drawn.win), {"all", drawn.all}}) {
        if (way.empty()) continue;
        // Each way starts in a playthrough of its own, so the second isn't played in what the
        // first left behind. isTaken speaks of the way alone, without the closing '_'.
        Playthrough run(resources, drawn.level);
        const bool isTaken = run.play(way);
        run.play("_");
        std::cout << "the way \"" << name << "\": " << endOf(run) << (isTaken ? "" : ", with presses not taken");
        if (const auto spare = findTimeToSpare(resources, drawn.level, way))
            std::cout << ", " << *spare << " ms to spare";
        std::cout << '\n';
    }
}

void writeLevel(const DrawnLevel& level, const std::filesystem::path& file) {
    // The text is complete before the file is opened, as opening empties it: if writeMap throws,
    // the old map stays. The flush brings out a failed write while the stream can still be tested.
    const std::string map = writeMap(level);
    if (!(std::ofstream(file) << map << std::flush)) throw std::runtime_error("can't write " + file.string());
}

/// Each letter as the game draws it. What has no picture of its own shows its letter.
Pixels paintPalette() {
    constexpr int size = TilePicture::tile, columns = TilePicture::columns;
    constexpr int gridX = 4, gridY = 4; // clear of the counters
    constexpr std::string_view unseen = "#EuY";
    Canvas canvas;
    Pixels palette = Pixels::clear(columns * size, palettePlaces / columns * size);
    for (const Letter& row : alphabet()) {
        const char letter = row.letter;
        const bool isUnseen = unseen.find(letter) != unseen.npos;
        // One tile stands alone in a level eight rows high, with levelWidth tiles in the vector
        // for each row. The unseen letters leave even that place at its default and get a label
        // there instead.
        LevelData level{.height = 2 * gridY, .level = std::vector<TileProperties>(levelWidth * 2 * gridY)};
        if (!isUnseen) level.at(gridX, gridY) = row.properties();
        // Every letter gets a new game and scene, so nothing is left over from the one before.
        Game game({.resources = resources});
        Scene scene(game, level, {.isBare = true});
        scene.viewManager->update();
        if (isUnseen) {
            const Ref<Text> label =
                game.newText(std::string(1, letter), {.font = std::string(kv_fonts::title), .size = 70});
            label->x = cellCentre(gridX);
            label->y = cellCentre(gridY);
            scene.viewManager->insertObject(label, ViewLayer::fx);
        }
        // The picture takes in the cell and 16 units more, 8 on each side. toPixels then moves the
        // centre of the cell to the middle: for x = centre.x, scale * x + left is size / 2.
        const double scale = size / (cellSize + 16);
        const Point centre{cellCentre(gridX), scene.viewManager->camera.onScreen(cellCentre(gridY))};
        const Transform toPixels{
            .a = scale, .d = scale, .left = size / 2 - scale * centre.x, .top = size / 2 - scale * centre.y};
        // The letter's number sets its place, not its turn in the loop. With 10 columns, number 23
        // would go to column 3 of row 2, both counted from zero.
        palette.paste(canvas.shot(*scene.view, toPixels, size, size), row.number % columns * size,
                      row.number / columns * size);
    }
    return palette;
}

} // namespace

int main(int count, char** arguments) {
    const std::vector<std::string> words(arguments + 1, arguments + count);
    // The seconds are halved because check runs two searches, so 60 gives each of them 30; table
    // gets the half as well. This is a function so that only the commands that take seconds read
    // the word as a number: for play it is a way, and stod would throw on letters.
    const auto patience = [&] { return words.size() > 2 ? Seconds(std::stod(words[2])) / 2 : usualPatience; };
    try {
        if (words.size() == 2 && words[0] == "draw") {
            std::cout << writeDrawnLevel(readLevel(words[1]));
        } else if (words.size() == 3 && words[0] == "map") {
            // The drawing is read and checked before anything is created, so a faulty one leaves
            // the old map as it is.
            const DrawnLevel level = readLevel(words[2]);
            // A bare file name has no parent path, and create_directories fails on an empty one,
            // so the path is made absolute first.
            const std::filesystem::path file = std::filesystem::absolute(fileOf(words[1]));
            std::filesystem::create_directories(file.parent_path());
            writeLevel(level, file);
        } else if (words.size() >= 2 && words[0] == "play") {
            show(readLevel(words[1]), words.size() > 2 ? words[2] : "");
        } else if (words.size() >= 2 && words[0] == "check") {
            const DrawnLevel drawn = readLevel(words[1]);
            tellSurplus(drawn.level);
            tell(check(resources, drawn.level, patience()));
            tell(findWayToEverything(resources, drawn.level, patience()));
            tellWays(drawn);
        } else if (words.size() == 2 && words[0] == "ways") {
            tellWays(readLevel(words[1]));
        } else if (words.size() >= 2 && words[0] == "table") {
            printTable(resources, readArea(words[1]), patience(), std::cout);
        } else if (words.size() == 3 && words[0] == "sheet") {
            paintSheet(resources, readArea(words[1])).save(words[2]);
        } else if (words.size() == 1 && words[0] == "palette") {
            paintPalette().save(project + "/" + std::string(TilePicture::path));
            paintStagePalette(resources).save(project + "/" + std::string(stagePalettePath));
            for (const auto& entry : std::filesystem::recursive_directory_iterator(project + "/data/levels/world1")) {
                // Each level is read in full before its own file is opened for writing. One that
                // can't be read throws and ends the run, with the maps before it already rewritten
                // and the rest untouched.
                const std::string file = entry.path();
                if (isLevelName(entry.path().stem().string())) writeLevel(readLevel(file), file);
            }
        } else {
            // A known command with too few words ends here too. Exit code 2 stands for a wrong
            // call, 1 for a command that failed.
            std::cerr << usage;
            return 2;
        }
    } catch (const std::exception& error) {
        std::cerr << error.what() << '\n';
        return 1;
    }
}
