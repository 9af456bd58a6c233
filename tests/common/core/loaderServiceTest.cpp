/*
 * Checks how levels, lessons and settings are read from files, and what the log tells when they
 * are wrong. Each Levels test writes small JSON files into a temporary folder, loads them through
 * a Files or an Engine on that folder, and compares both the result and the log. Faults fall into
 * two kinds: some make loadStage return nothing, others are replaced by a default and only
 * reported.
 */
#include "core/loaderService.h"
#include "core/mapFile.h"
#include "core/settings.h"
#include "log.h"

#include <gtest/gtest.h>
#include <unistd.h>

#include <fstream>

using namespace std::literals;

// The process id in the folder's name keeps test processes that run at the same time apart.
// `folder` must stay declared before `files`, which is built from it. Only write creates the
// folder, and remove_all accepts that it may not exist.
class Levels : public testing::Test {
protected:
    void TearDown() override { std::filesystem::remove_all(folder); }

    void write(const std::string& path, const std::string& text) const {
        // An ofstream creates no directories, so they have to come first. The stream is a
        // temporary and closes at the end of its statement, so the text is on the disk before a
        // test loads it.
        std::filesystem::create_directories((folder / path).parent_path());
        std::ofstream(folder / path) << text;
    }

    const std::filesystem::path folder =
        std::filesystem::temp_directory_path() / ("levels-" + std::to_string(getpid()));
    const Files files{folder};
};

TEST_F(Levels, areReadInBothLayoutsOfTheMapEditor) {
    // Both files share this beginning. A number in `data` is the tile's id plus the `firstgid` of
    // its set: 2 is id 1 of the first set, the gear, and 44 is id 3 of the set that starts at 41,
    // the chest.
    const std::string start = R"({"width": 7, "height": 2, "layers": [
        {"name": "tiles", "data": [1, 2, 44, 1, 1, 1, 1, 1, 1, 1, 1, 1, 1, 1]},
        {"name": "camera", "objects": [{"x": 275, "y": 100, "type": "5"}, {"x": 0, "y": 50, "type": 12}]}],)";
    // In this layout properties are objects keyed by name or tile id, numbers and booleans may be
    // texts, and the first set has no `firstgid`, which then counts as 1. The other file gives the
    // same level with lists of name and value.
    write("data/levels/world1/area3/2a.json",
          start + R"("properties": {"mode": "dig", "collapse": "true"}, "tilesets": [
        {"tileproperties": {"0": {"name": "open"}, "1": {"name": "gear", "index": "4", "state": "Open"}}},
        {"firstgid": 41, "tileproperties": {"3": {"name": "open", "item": "chest", "type": 2}}}]})");
    write("data/levels/world1/area3/3.json",
          start + R"("properties": [{"name": "mode", "type": "string", "value": "dig"},
            {"name": "collapse", "type": "bool", "value": true}], "tilesets": [
        {"firstgid": 1, "tiles": [{"id": 0, "properties": [{"name": "name", "value": "open"}]}, {"id": 1, "properties": [
            {"name": "name", "value": "gear"}, {"name": "index", "value": 4}, {"name": "state", "value": "Open"}]}]},
        {"firstgid": 41, "tiles": [{"id": 3, "properties": [{"name": "item", "value": "chest"},
            {"name": "type", "value": "2"}]}]}]})");
    for (const char* name : {"2a", "3"}) {
        const auto level = loadStage(files, {.area = 3, .level = name});
        ASSERT_TRUE(level) << name;
        EXPECT_EQ(level->at(2, 1), (TileProperties{.name = "gear", .state = "Open", .index = 4}));
        // No name is expected here although 2a.json says "open", because that is the default. The
        // other file leaves it out and gives an equal tile.
        EXPECT_EQ(level->at(3, 1), (TileProperties{.item = "chest", .type = "2"}));
        EXPECT_EQ(level->properties, (LevelProperties{.mode = Mode::dig, .collapse = true}));
        // The file lists these two the other way round. The object at x 275, y 100 lands in cell
        // 7, 2, and the one at x 0, y 50 in cell 1, 1, which comes first.
        const std::vector<CameraObject> camera{{.posX = 1, .posY = 1, .type = 12},
                                               {.posX = 7, .posY = 2, .type = 5}};
        EXPECT_EQ(level->camera, camera);
    }
    EXPECT_EQ(takeLog(), "");
}

TEST_F(Levels, faultsAreToldWithFileAndKey) {
    // Seven by two needs 14 cells, but there are two, so the level is refused. The log counts list
    // entries from 1, hence "layers/1/data" for the first layer.
    write("data/levels/world1/area1/1.json", R"({"width": 7, "height": 2, "layers": [{"data": [1, 1]}]})");
    write("data/levels/world1/area1/2.json", R"({"width": 7, )");
    // Everything wrong in this file can be mended. The id 9 on top of a `firstgid` of 2147483647
    // is more than an int can hold, so the sum must not be taken blindly.
    write("data/levels/world1/area1/3.json",
          R"({"width": 7, "height": 1, "layers": [{"data": [9, 9, 1, 1, 1, 1, 1]},
        {"name": "camera", "objects": [{"x": 0, "y": -1e9, "type": 1}, {"x": 0, "y": 50, "type": 2147483647}]}],
        "properties": {"mode": "hurry"}, "tilesets": [{"tileproperties": {"0": {"name": "stone", "index": "x"}}},
        {"firstgid": 2147483647, "tileproperties": {"9": {"name": "stone"}}}]})");
    EXPECT_FALSE(loadStage(files, {.level = "1"}));
    EXPECT_FALSE(loadStage(files, {.level = "2"}));
    EXPECT_FALSE(loadStage(files, {.level = "4"}));
    // This name and the area below are turned down as places, with "no such level" in the log
    // instead of a file that can't be read.
    EXPECT_FALSE(loadStage(files, {.level = "../1"}));
    EXPECT_FALSE(loadStage(files, {.area = 6, .level = "1"}));
    const auto mended = loadStage(files, {.level = "3"});
    ASSERT_TRUE(mended);
    EXPECT_EQ(mended->properties.mode, Mode::normal);
    EXPECT_EQ(mended->at(1, 1).name, "open");
    // The object far outside the level is dropped. The other one stays in cell 1, 1, with its huge
    // type cut down to 99.
    EXPECT_EQ(mended->camera, (std::vector{CameraObject{.type = 99}}));
    // The whole log is compared, so its order follows the order of the loads above.
    EXPECT_EQ(takeLog(), R"(data/levels/world1/area1/1.json: bad or missing: layers/1/data
data/levels/world1/area1/2.json: it ends too early, in line 1
cannot read the file data/levels/world1/area1/4.json
no such level: {"world":1,"area":1,"level":"../1"}
no such level: {"world":1,"area":6,"level":"1"}
data/levels/world1/area1/3.json: bad or missing: tile 1/index
data/levels/world1/area1/3.json: bad or missing: tile 9
data/levels/world1/area1/3.json: bad or missing: properties/mode
data/levels/world1/area1/3.json: bad or missing: camera/place
data/levels/world1/area1/3.json: bad or missing: camera/type
)");
}

TEST_F(Levels, giveNoAmountWhereTheyGiveNoNumber) {
    write("data/levels/world1/area1/1.json", R"({"width": 7, "height": 1, "layers": [{"data": [1, 2, 3, 4, 5, 6, 7]}],
        "tilesets": [{"tileproperties": {"0": {}, "1": {"ammount": "many"}, "2": {"ammount": ""}, "3": {"ammount": 0},
            "4": {"ammount": "0"}, "5": {"ammount": 3}, "6": {"ammount": "7"}}}]})");
    const auto level = loadStage(files, {.level = "1"});
    ASSERT_TRUE(level);
    std::vector<int> ammounts;
    for (const TileProperties& cell : level->level) ammounts.push_back(cell.ammount);
    // A missing amount gives 0, and so do "many" and the empty text, which also cause the two log
    // lines. A zero that is really written, as number or text, becomes `noAmmount`, so it can be
    // told from no entry. The texts of numbers count like numbers.
    EXPECT_EQ(ammounts, (std::vector{0, 0, 0, noAmmount, noAmmount, 3, 7}));
    EXPECT_EQ(takeLogLines("bad or missing: tile"), 2);
}

TEST_F(Levels, withoutALessonSayWhoseTheDogTeaches) {
    write("data/levels/world1/area2/tut2.json", "[[1]]");
    write("data/levels/world1/area1/tut4.json", "[[2]]");
    // Rows and columns count from 1, so [1][1] is the only cell of "[[1]]". Level 4 has a lesson
    // of its own and logs nothing, while level 5 gets the one from area 2.
    EXPECT_EQ(loadTutorial(files, {.level = "4"})[1][1], 2);
    EXPECT_EQ(takeLog(), "");
    EXPECT_EQ(loadTutorial(files, {.level = "5"})[1][1], 1);
    EXPECT_EQ(takeLog(), "data/levels/world1/area1/tut5.json is missing, so the dog teaches data/levels/world1/area2/tut2.json\n");
}

TEST_F(Levels, standBesideSettingsThatAreAllKnownTexts) {
    // "secret" stands under keys that the game doesn't know. The log names such a key but not its
    // value, and an unknown group is reported once as a whole.
    write("data/settings.json", R"({"push": {"senderNumber": 17, "serviceName": "bell", "applicationID": "secret"},
        "reachabilityHost": null, "Ads": {"appstoreID": "secret", "androidBundle": "secret"}, "social": "secret",
        "googleCodeName": {"kv_grind_01": "first", "kv_grind_1": "secret"}})");
    const Engine engine({.resources = folder});
    // A number where a text belongs reads as empty and isn't converted to "17".
    EXPECT_EQ(getSetting(engine, "push/senderNumber"), "");
    EXPECT_EQ(getSetting(engine, "push/serviceName"), "bell");
    EXPECT_EQ(getGoogleCodeName(engine, "kv_grind_01"), "first");
    EXPECT_EQ(takeLog(), R"(data/settings.json: "push/senderNumber" is not a text
data/settings.json: there is no setting "push/applicationID"
data/settings.json: "reachabilityHost" is not a text
data/settings.json: there is no setting "Ads"
data/settings.json: there is no setting "social"
data/settings.json: there is no setting "googleCodeName/kv_grind_1"
)");
}

TEST(LevelNames, onlyDigitsAndALetterEnterAPath) {
    for (const char* name : {"1", "18", "2a"}) EXPECT_TRUE(isLevelName(name)) << name;
    // A name is one or more digits with at most one small letter behind them. Dots, slashes and
    // signs are out, so a level name can't change the folder of a path.
    for (const char* name : {"", "a", "2ab", "2A", "..", "1/2", "1.", "-1"})
        EXPECT_FALSE(isLevelName(name)) << name;
}

TEST_F(Levels, noPathLeadsOutOfTheFolder) {
    write("a/b.txt", "text");
    write("secret.txt", "secret");
    const Files inner(folder / "a");
    EXPECT_EQ(inner.read("b.txt"), "text");
    const std::string absolute = folder / "secret.txt";
    // The empty path and "." mean the folder itself, not a file. "B.txt" differs from the real
    // name in case alone and must fail even where the file system ignores case. An absolute path
    // would replace the folder when the two are joined with the operator /.
    for (const std::string& path : {"../secret.txt"s, "./../secret.txt"s, ""s, "."s, "B.txt"s, absolute}) {
        EXPECT_FALSE(inner.read(path)) << path;
    }
    takeLog();
}
