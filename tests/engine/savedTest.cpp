// Values, their JSON text, and the boxes that keep them.
#include "engine/boxes.h"

#include <gtest/gtest.h>

#include <unistd.h>

#include <algorithm>
#include <fstream>
#include <map>

namespace {

// Stands for a game's own struct. Its defaults differ from zero and from empty text, so the tests
// can tell a field that kept its default from one that was cleared.
struct Chest {
    int gold = 1;
    std::string owner = "mole";
    std::vector<bool> keys{};
    std::optional<int> depth{};
    // One list of names serves both directions: `self` may be constant when a chest is written and
    // changeable when it is read.
    static void fields(auto& self, auto&& each) {
        each("gold", self.gold), each("owner", self.owner), each("keys", self.keys),
            each("depth", self.depth);
    }
    bool operator==(const Chest&) const = default;
};

} // namespace

TEST(Json, readsAndWritesWhatFilesHold) {
    const struct {
        std::string text, again;
    } cases[] = {
        {R"( { "b": 1, "a": [true, null, false], "3": "x\n\u00e9" } )",
         R"({"b":1,"a":[true,null,false],"3":"x\né"})"},
        {"[1.0, -0.0, 0.1, 1e3, 0.30000000000000004, 123456789012]", "[1,0,0.1,1000,0.3,123456789012]"},
        {"{}", "{}"},
        {"[]", "[]"},
    };
    for (const auto& [text, again] : cases) {
        const auto value = decode(text);
        ASSERT_TRUE(value) << text;
        // Members keep their order, and an escaped letter comes back as itself. Numbers are
        // written short: 1e3 becomes 1000, and 0.30000000000000004 becomes 0.3.
        EXPECT_EQ(encode(*value), again);
    }
    // In order: no text, an open object, a comma with nothing after it, text after the end, a byte
    // that is not UTF-8, and a word cut short.
    for (const char* broken : {"", "{", "[1,]", "{\"a\":1} x", "\"\xff\"", "nul"})
        EXPECT_FALSE(decode(broken)) << broken;
    // The brackets match, so only the depth of the nesting can be the reason to refuse this.
    EXPECT_FALSE(decode(std::string(100000, '[') + std::string(100000, ']')));
    // This is good JSON of seven characters, refused only for the limit of 6.
    EXPECT_FALSE(decode("[1,2,3]", {.length = 6}));
}

TEST(Json, aWholeNumberAndItsTextAreOneKey) {
    const Value value = *decode(R"({"3": "three", "list": ["a", false, "c"]})");
    EXPECT_EQ(value[3].as<std::string>(), "three");
    EXPECT_EQ(value["list"]["3"].as<std::string>(), "c");
    EXPECT_EQ(value["list"][2], Value(false));
    // Lists count from 1, so 0 and 4 lie just outside the three entries. "03" is not how the
    // number 3 is written, so it is another key.
    for (const Key& absent : {Key(0), Key(4), Key("03"), Key("x")}) EXPECT_FALSE(value["list"][absent]);
    // Looking into something absent gives an absent value again, so a path can be followed without
    // a check at each step.
    EXPECT_FALSE(value["no"]["such"]["place"]);

    Value made;
    // make() creates what is missing on the way. The key 2 is written as "2", while "2a" stays a
    // text.
    made.make("area").make(2).make("2a") = Value(true);
    EXPECT_EQ(encode(made), R"({"area":{"2":{"2a":true}}})");
}

TEST(Json, structsComeBackAndKeepTheirDefaultsWhereNothingFits) {
    std::map<std::string, Chest> chests{{"a", {.gold = 7, .owner = "bat", .keys = {true, false}, .depth = 3}},
                                        {"b", {}}};
    EXPECT_EQ(decode(encode(valueOf(chests)))->as<decltype(chests)>(), chests);
    const auto chest = decode(R"({"gold": "much", "keys": [1, true], "depth": 1e99})")->as<Chest>();
    // "much" is no number, so the gold stays 1, and 1e99 does not fit an int, so the depth stays
    // empty. In the list the 1 is no truth value, yet it keeps its place as false.
    EXPECT_EQ(chest, (Chest{.keys = {false, true}}));
}

class SavedBoxes : public testing::Test {
protected:
    // Cleans up before the test as well, because a run that broke off may have left its files
    // under the same process number.
    void SetUp() override { std::filesystem::remove_all(folder); }
    void TearDown() override { std::filesystem::remove_all(folder); }

    const std::filesystem::path folder =
        std::filesystem::temp_directory_path() / ("boxes-" + std::to_string(getpid()));
};

TEST_F(SavedBoxes, keepWhatWasSavedAndNothingElse) {
    {
        // The block ends the life of these boxes, so the second set below can know only what
        // reached the files.
        Boxes boxes(folder);
        SavedBox& box = boxes.box("profile");
        box.setIfAbsent("gold", 5);
        box.setIfAbsent("skin", "default");
        box.add("gold", 20);
        box.add("tries");
        box.setIfHigher("best", 3);
        // The 3 stays, because 2 is not higher.
        box.setIfHigher("best", 2);
        box.set("chest", Chest{.gold = 9});
        box.remove("tries");
        EXPECT_TRUE(box.save());
        // This comes after the save and is not saved itself, so the file keeps 5 + 20 = 25.
        box.set("gold", 1000);
        boxes.box("money").autoSave();
        boxes.box("money").set("gold", 7);
        // The file holds the gold although nobody called save(), but not this value: setting a
        // default does not by itself cause a save.
        boxes.box("money").setIfAbsent("diamonds", 1);
    }
    Boxes boxes(folder);
    EXPECT_EQ(boxes.box("profile").dump(),
              R"({"gold":25,"skin":"default","best":3,"chest":{"gold":9,"owner":"mole","keys":[]}})");
    EXPECT_EQ(boxes.box("money").dump(), R"({"gold":7})");
}

TEST_F(SavedBoxes, readWrongTypesAsTheirDefaults) {
    Boxes boxes;
    SavedBox& box = boxes.box("settings");
    box.set("energy", "full");
    // A text stands where a number is wanted. The default is remembered for reading numbers, while
    // the text can still be read as a text.
    box.setIfAbsent("energy", 5);
    EXPECT_EQ(box.get<int>("energy"), 5);
    EXPECT_EQ(box.get<std::string>("energy"), "full");
    // The sum starts from the default, 5 - 1 = 4, and now the number replaces the text.
    box.add("energy", -1);
    EXPECT_EQ(box.dump(), R"({"energy":4})");
}

TEST_F(SavedBoxes, setDamagedFilesAsideAndLeaveTheOthers) {
    {
        Boxes boxes(folder);
        for (const char* name : {"a", "b", "c"}) {
            boxes.box(name).set("gold", 7);
            boxes.box(name).save();
        }
    }
    // The nameless stream is closed at the end of this statement, so the text is in the file
    // before the boxes are opened again.
    std::ofstream(folder / "a.box")
        << "no store at all, but long enough to look like one that has been written over";
    std::filesystem::resize_file(folder / "b.box", std::filesystem::file_size(folder / "b.box") / 2);
    testing::internal::CaptureStderr();
    // The first start finds two damaged files and begins them anew. The second has to find what
    // the first one saved.
    for (int start = 0; start < 2; ++start) {
        Boxes boxes(folder);
        for (const char* name : {"a", "b"}) {
            EXPECT_EQ(boxes.box(name).dump(), start ? R"({"gold":1})" : "{}");
            boxes.box(name).set("gold", 1);
            EXPECT_TRUE(boxes.box(name).save());
        }
        EXPECT_EQ(boxes.box("c").get<int>("gold"), 7);
    }
    const std::string log = testing::internal::GetCapturedStderr();
    // One line for each damaged file is expected, all from the first start. A third would mean
    // that the second start complained again.
    EXPECT_EQ(std::ranges::count(log, '\n'), 2) << log;
}
