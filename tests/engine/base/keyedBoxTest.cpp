/*
 * Puts a table of keys with defaults and bounds over a plain box and checks both sides: what the
 * KeyedBox answers and what the box beneath really holds. The moments are tested on the same
 * table, with the time passed in and the time zone changed on the way.
 */
#include "base/moments.h"

#include "timeZone.h"

#include <gtest/gtest.h>

namespace {

constexpr KeyRow rows[] = {
    {.key = "lives", .initial = 5, .least = 0, .most = 9},
    {.key = "name", .initial = "digger"},
    {.key = "opened", .initial = now},
    {.key = "found", .initial = fresh<std::vector<int>>},
    {.key = "shield", .initial = absent<Date>},
};

} // namespace

TEST(KeyedBox, laysDownItsDefaultsAndKeepsWhatIsThere) {
    Boxes boxes;
    boxes.box("a").set("name", "Ada");
    KeyedBox<rows> box(boxes.box("a"));
    const Calendar calendar{.time = 1e9};
    box.layDownDefaults(calendar);
    EXPECT_EQ(box.get<std::string>("name"), "Ada");
    EXPECT_EQ(box.get<int>("lives"), 5);
    EXPECT_EQ(box.get<Date>("opened"), calendar.now());
    EXPECT_TRUE(box.has("found"));
    EXPECT_FALSE(box.has("shield"));
}

TEST(KeyedBox, readsTheNearestSaneNumberAndLeavesTheStoredOne) {
    Boxes boxes;
    SavedBox& stored = boxes.box("a");
    KeyedBox<rows> box(stored);
    box.layDownDefaults({});
    // Too low gives the least, too high the most, and what isn't a number gives the initial 5.
    const std::pair<Value, int> cases[] = {{7, 7}, {-3, 0}, {1e300, 9}, {"many", 5}};
    for (const auto& [value, read] : cases) {
        stored.set("lives", value);
        EXPECT_EQ(box.get<int>("lives"), read);
        EXPECT_EQ(stored.get<Value>("lives"), value);
    }
    stored.set("lives", 1000);
    // Counts from the 9 that is read, not from the stored 1000, and so stores 8.
    box.add("lives", -1);
    EXPECT_EQ(stored.get<int>("lives"), 8);
}

TEST(Moments, countTheSecondsWhereverThePlayerIs) {
    TimeZone zone(TimeZone::berlin);
    Boxes boxes;
    KeyedBox<rows> box(boxes.box("a"));
    const double start = 1.8e9;
    setMoment(box, "opened", start);
    zone.travel(TimeZone::losAngeles);
    // Los Angeles is nine hours behind Berlin here. Going by the local date alone would put the
    // answer far off.
    EXPECT_EQ(secondsSince(box, "opened", start + 600.5), 600);

    box.set("shield", dateOf(start)); // by a version that kept the date alone
    EXPECT_EQ(secondsSince(box, "shield", start + 5), 5);

    const double aYearBack = start - 365 * 86400;
    // With the clock set back the moment lies in the future. It counts as 0 seconds and is moved
    // to the present, so a minute later the answer is 60.
    EXPECT_EQ(secondsSince(box, "opened", aYearBack), 0);
    EXPECT_EQ(secondsSince(box, "opened", aYearBack + 60), 60) << "it doesn't wait a year";
    EXPECT_EQ(box.get<Date>("opened"), dateOf(aYearBack));
}
