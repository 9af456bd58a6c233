/*
 * Sends texts through decode and compares what comes out: written again by encode, as the fault it
 * reports, looked up by key, or turned into structs. The expected texts are in the form encode
 * gives them, so they also fix how numbers, blanks and escapes are written.
 */
#include "base/json.h"

#include <gtest/gtest.h>


#include <map>

namespace {

struct Chest {
    int gold = 1;
    std::string owner = "mole";
    std::vector<bool> keys{};
    std::optional<int> depth{};
    // Names each member once for both directions: self may be const for writing or changeable for
    // reading.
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
        {"\xEF\xBB\xBF[]", "[]"},
    };
    for (const auto& [text, again] : cases) {
        const auto value = decode(text);
        ASSERT_TRUE(value) << text;
        // Writing doesn't bring back the same text: blanks go, 1.0 becomes 1, -0.0 becomes 0,
        // 0.30000000000000004 becomes 0.3, and a byte order mark is dropped.
        EXPECT_EQ(encode(*value), again);
    }
    for (const char* broken : {"", "{", "[1,]", "{\"a\":1} x", "\"\xff\"", "nul"})
        EXPECT_FALSE(decode(broken)) << broken;
    // The brackets match, so it is only the depth that is refused. The next text has 7 characters
    // where 6 are allowed.
    EXPECT_FALSE(decode(std::string(100000, '[') + std::string(100000, ']')));
    EXPECT_FALSE(decode("[1,2,3]", {.length = 6}));
}

TEST(Json, tellsWhereATextIsBrokenAndQuotesNothingOfIt) {
    const std::string around = " isn't valid JSON: a comma, colon, quote or bracket is missing or too many, there or just above";
    const std::pair<std::string, std::string> cases[] = {
        {"", "it is empty"},
        {" \r\n", "it is empty"},
        {"{\n'a': 1}", "line 2" + around},
        {"{\"a\": \"secret\"\n\"b\": 2\n}", "line 2" + around},
        {"{\"a\": [1,\n 2,\n],\n\"b\": 2}", "line 3" + around},
        {"{\n\"a: 1, \"b\": 2}", "line 2" + around},
        {"{\"a\": 1}\n}\n", "line 2" + around},
        {"{\"a\":\n\"secret,\n\"b\": 2}", "a text has no closing quote in line 2"},
        {"{\"a\":\r\n\"secret,\r\n\"b\": 2}", "a text has no closing quote in line 2"},
        {"{\"a\":\n\"secret\\d\"}", "a text holds a tab, a stray \\ or a letter that isn't UTF-8 in line 2"},
        {"{\"a\":\n\"s\xE3o\"}", "a text holds a tab, a stray \\ or a letter that isn't UTF-8 in line 2"},
        {"{\"a\": 1,\n\"b\": [1, 2\n\n", "it ends too early, in line 2"},
        {"{\"a\": 1,\n\"sec", "it ends too early, in line 2"},
        {std::string(100, '['), "it is too long, or nested too deeply"},
    };
    for (const auto& [text, expected] : cases) {
        std::string fault;
        EXPECT_FALSE(decode(text, fault)) << text;
        EXPECT_EQ(fault, expected) << text;
    }
}

TEST(Json, aWholeNumberAndItsTextAreOneKey) {
    const Value value = *decode(R"({"3": "three", "list": ["a", false, "c"]})");
    EXPECT_EQ(value[3].as<std::string>(), "three");
    EXPECT_EQ(value["list"]["3"].as<std::string>(), "c");
    EXPECT_EQ(value["list"][2], Value(false));
    // Lists count from 1, so 0 and 4 lie outside these three entries, and "03" isn't how 3 is
    // written.
    for (const Key& absent : {Key(0), Key(4), Key("03"), Key("x")}) EXPECT_FALSE(value["list"][absent]);
    // A missing place answers an empty value that can be asked again, so a chain needs no checks
    // on the way.
    EXPECT_FALSE(value["no"]["such"]["place"]);

    Value made;
    // make adds whatever is missing on the way. The number 2 ends up as the key "2".
    made.make("area").make(2).make("2a") = Value(true);
    EXPECT_EQ(encode(made), R"({"area":{"2":{"2a":true}}})");
}

TEST(Json, structsComeBackAndKeepTheirDefaultsWhereNothingFits) {
    std::map<std::string, Chest> chests{{"a", {.gold = 7, .owner = "bat", .keys = {true, false}, .depth = 3}},
                                        {"b", {}}};
    EXPECT_EQ(decode(encode(valueOf(chests)))->as<decltype(chests)>(), chests);
    const auto chest = decode(R"({"gold": "much", "keys": [1, true], "depth": 1e99})")->as<Chest>();
    // Each field fails alone: gold and depth keep their defaults as a text and 1e99 don't fit an
    // int, and owner is absent. In the list the 1 isn't a bool and becomes false, but keeps its
    // place.
    EXPECT_EQ(chest, (Chest{.keys = {false, true}}));
}
