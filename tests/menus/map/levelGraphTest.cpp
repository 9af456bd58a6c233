/*
 * Checks the stage maps of the four areas and the LevelGraph that is grown from them. The graph
 * links levels by the path cells between them, and the first tests compare its shape with the
 * level names, the layout on the paper and the level files. Further tests damage or rewrite a copy
 * of the map of area 1 in memory, then look at the resulting graph and, for the damaged copies, at
 * the log. The last one fixes the order in which branches are visited.
 */
#include "profile/levelGraph.h"

#include "core/loaderService.h"
#include "log.h"
#include "map/mapLayout.h"

#include <gtest/gtest.h>
#include <source_location>

namespace {

const Files files(RESOURCES);

// The mode has the same name as the level type except for shovel, which is played as dig. A type
// without a matching mode fails at value().
Mode modeOf(LevelType type) { return type == LevelType::shovel ? Mode::dig : named<Mode>(nameOf(type)).value(); }

/// The name of the level that must lead to this one: "7" to "7a" and to "8", "7a" to "7b".
std::string parentOf(std::string name) {
    // The last character decides: "10" gives "9", "7b" gives "7a" and "7a" gives "7". The name
    // must not be empty, as its last character is read at once.
    if (std::isdigit(name.back())) return std::to_string(std::stoi(name) - 1);
    if (name.back() == 'a') name.pop_back();
    else --name.back();
    return name;
}

// That a graph grows at all shows that the file is a tree of legal cells.
TEST(StageMaps, EachLeadsDownThroughItsLevelsInOrder) {
    for (int area = 1; area <= 4; ++area) {
        LevelGraph graph(files, area);
        ASSERT_EQ(graph.levels.size(), 22u) << area;
        EXPECT_EQ(graph.map.width, 5);
        EXPECT_EQ(graph.find("1")->room.cell.gridY, 1);
        EXPECT_TRUE(graph.find("18"));
        // The nodes are the cells that were reached while the graph grew. A path tile that is not
        // connected to the start is counted here but has no node, so the two numbers differ.
        const auto tiles = std::ranges::count_if(graph.map.paths, [](const auto& tile) { return tile.has_value(); });
        EXPECT_EQ(std::size_t(tiles), graph.nodes.size()) << "a way of area " << area << " leads nowhere";

        const MapLayout layout(640, graph.map.height);
        for (const LevelEntry& level : graph.levels) {
            // Keeps 100 units below the centre of each level clear of the end of the paper.
            EXPECT_LT(layout.centreOf(level.room.cell).y + 100, layout.paperTop() + layout.paperHeight())
                << level.name << " of area " << area << " lies under the lower roll";
            for (const LevelEntry* child : level.childrenLevels) {
                SCOPED_TRACE(std::to_string(area) + "-" + child->name);
                EXPECT_EQ(parentOf(child->name), level.name);
                // The distance counts cells along the way, and the level's own cell is taken off.
                // Distances of 4 and 7, for example, leave two path cells between the levels.
                const int pathCells = child->room.distance - level.room.distance - 1;
                EXPECT_TRUE(pathCells >= 1 && pathCells <= 3) << pathCells;
                // Numbered levels must not lie higher than their parent, as gridY grows downwards.
                // Lettered side levels may.
                EXPECT_TRUE(!std::isdigit(child->name.back()) || child->room.cell.gridY >= level.room.cell.gridY);
            }
        }
        // The clear of "18" scrolls nowhere, so what it opens must be in sight from it.
        EXPECT_LE(std::abs(graph.find("18a")->room.cell.gridY - graph.find("18")->room.cell.gridY), 2) << area;
    }
}

TEST(StageMaps, EveryLevelFileStandsOnItsMapWithItsMode) {
    for (int area = 1; area <= 4; ++area) {
        LevelGraph graph(files, area);
        // The folder comes from the project's own data and not from the resources that `files`
        // reads. The check goes from file to map, so a level on the map without a file here is not
        // reported.
        const std::filesystem::path folder = PROJECT "/data/levels/world1/area" + std::to_string(area);
        for (const auto& file : std::filesystem::directory_iterator(folder)) {
            const std::string name = file.path().stem();
            if (!isLevelName(name)) continue;
            const LevelEntry* level = graph.find(name);
            // An assertion, because the next line dereferences the level.
            ASSERT_TRUE(level) << file.path();
            EXPECT_EQ(modeOf(level->levelType), loadStage(files, {.area = area, .level = name})->properties.mode) << file.path();
        }
    }
}

// These helpers reach into the raw JSON so that a row can spoil a single value. Places count from
// 1, and the layers are the decorations, the paths and the levels, in this order.
Value& layerOf(Value& map, int place) { return map.make("layers").make(place); }
// The data is one flat list with five tiles to a row: column 5 of row 1 is entry 5, and column 1
// of row 2 is entry 6.
Value& decoOf(Value& map, int column, int row) { return layerOf(map, 1).make("data").make((row - 1) * 5 + column); }
Value& pathOf(Value& map, int column, int row) { return layerOf(map, 2).make("data").make((row - 1) * 5 + column); }
Value& levelOf(Value& map, int place) { return layerOf(map, 3).make("objects").make(place); }

TEST(StageMaps, AFaultGivesOneLineWithItsKey) {
    struct Case {
        std::function<void(Value&)> spoil;
        std::string key;
        // A usable map keeps its 22 levels although the fault is logged. With the other faults the
        // graph stays empty.
        bool isUsable = false;
        std::source_location line = std::source_location::current();
    };
    // A break in the way is reported at the last cell that could still be reached, so the gap at
    // row 2 is named as row 1. Tile numbers in the data are one higher than the ids in
    // tileproperties, which is why 31 is reported as 30.
    const Case cases[] = {
        {[](Value& map) { map.remove("width"); }, "width"},
        {[](Value& map) { map.make("height") = 3; }, "Paths/data"},
        {[](Value& map) { layerOf(map, 3).make("name") = "Rooms"; }, "layers/Levels"},
        {[](Value& map) { levelOf(map, 2).make("name") = "../2"; }, "Levels/../2/name"},
        {[](Value& map) { levelOf(map, 2).make("name") = "1"; }, "Levels/1/name"},
        {[](Value& map) { levelOf(map, 2).make("y") = 90000; }, "Levels/2/x, y"},
        {[](Value& map) { pathOf(map, 1, 2) = 0; }, "Paths/data, column 1, row 1"},    // a gap in the way
        {[](Value& map) { pathOf(map, 1, 2) = 31; }, "tileproperties/30"},              // a decoration as a way
        {[](Value& map) { levelOf(map, 2).make("name") = "30"; }, "Paths/data, column 3, row 3"}, // "2a" comes too early
        {[](Value& map) { levelOf(map, 2).make("type") = "boss"; }, "Levels/2/type", true},
        {[](Value& map) { decoOf(map, 5, 1) = 99; }, "Decos/data/5", true},
    };
    for (const Case& row : cases) {
        const testing::ScopedTrace trace(row.line.file_name(), int(row.line.line()), row.key);
        // Loaded anew for each row, so that the faults do not add up.
        Value map = loadJson(files, "data/stageMaps/1.json");
        row.spoil(map);
        EXPECT_EQ(LevelGraph(map, "map").levels.size(), row.isUsable ? 22u : 0u);
        // Compares the whole log, so a second complaint about the same fault fails the row too.
        EXPECT_EQ(takeLog(), "map: bad or missing: " + row.key + "\n");
    }
}

// Rewrites the tile properties from a record keyed by id into a list of tiles, each with a list of
// name and value pairs. Both forms must give a graph of the same size.
TEST(StageMaps, OneThatTheEditorHasSavedAgainIsRead) {
    Value map = loadJson(files, "data/stageMaps/1.json");
    const LevelGraph shipped(map, "map");
    // A reference into `map`, so the changes below reach the second graph. The first graph has
    // been built before them.
    Value& tileset = map.make("tilesets").make(1);
    Value::List tiles;
    for (const auto& [id, properties] : tileset["tileproperties"].record()) {
        Value::List list;
        for (const auto& [name, value] : properties.record()) list.push_back(Value::Record{{"name", name}, {"value", value}});
        tiles.push_back(Value::Record{{"id", std::stoi(id)}, {"properties", list}});
    }
    tileset.remove("tileproperties");
    tileset.make("tiles") = tiles;

    const LevelGraph saved(map, "map");
    EXPECT_EQ(saved.nodes.size(), shipped.nodes.size());
    EXPECT_EQ(saved.map.decos.size(), shipped.map.decos.size());
}

// In area 2 the way from "3" forks after one cell; "3a" and "4" both lie two cells behind the fork.
TEST(LevelGraph, TheBranchesOfAForkAreVisitedTogether) {
    LevelGraph graph(files, 2);
    std::string visited;
    const auto note = [&](const MapNode& node) { visited += node.level ? node.level->name : "."; };
    const auto endBucket = [&] { visited += '|'; };
    // Each branch ends at the level it meets, while the other branches go on. The dots are path
    // cells and each bar closes one step: one cell, then the two cells behind the fork, then both
    // levels.
    forEachSubsequentChild(graph.find("3")->room, {.limitFunctionPerChild = [](const MapNode& node) { return !node.level; },
                                                   .functionForEachChild = note,
                                                   .functionForEachStep = endBucket});
    // The exchange also empties the text for the second walk.
    EXPECT_EQ(std::exchange(visited, ""), ".|..|3a4|");
    // Here the number of steps is the limit, so the walk continues through the levels. The fourth
    // step finds a single cell.
    forEachSubsequentChild(graph.find("3")->room, {.limit = 4, .functionForEachChild = note, .functionForEachStep = endBucket});
    EXPECT_EQ(visited, ".|..|3a4|.|");
}

} // namespace
