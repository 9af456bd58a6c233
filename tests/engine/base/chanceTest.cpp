// Chance and the calendar.
#include "base/calendar.h"
#include "base/random.h"
#include "timeZone.h"

#include <gtest/gtest.h>

#include <array>
#include <cstdlib>
#include <ctime>

TEST(Random, givesTheSameStreamEverywhere) {
    Random random(7);
    const std::array drawn{random.whole(1, 1000), random.whole(1, 1000), random.whole(1, 1000)};
    EXPECT_EQ(drawn, (std::array{390, 17, 901}));
    // The fraction is dropped and the rest counts modulo 2^32, so -1 is the same seed as 2^32 - 1.
    for (const double same : {7.9, 7 + 0x1p32, 7 - 0x1p32}) EXPECT_EQ(Random(same), Random(7)) << same;
    EXPECT_EQ(Random(-1), Random(0x1p32 - 1));
}

TEST(Random, isFairAndKeepsToItsBounds) {
    Random random(1);
    std::array<int, 4> counts{}; // from -1 to 2
    // The bounds narrow to the whole numbers inside them, -1 to 2, and at() would throw for
    // anything else. Each number is due 10000 times, give or take about 87.
    for (int i = 0; i < 40000; ++i) ++counts.at(std::size_t(random.whole(-1.5, 2.4) + 1));
    for (const int count : counts) EXPECT_NEAR(count, 10000, 400);
    int picked = 0;
    const std::array list{1, 2, 4};
    // Each entry is a bit of its own, so 7 means that all three were picked.
    for (int i = 0; i < 100; ++i) picked |= random.pick(list);
    EXPECT_EQ(picked, 7);
}

TEST(Calendar, datesLeadBackToTheirSecondAlsoWhenTheClocksChange) {
    const TimeZone zone(TimeZone::berlin);
    for (const double start : {1774738800.0, 1792879200.0}) { // midnights before the hour that is lost, or comes twice
        for (double second = start; second < start + 86400; second += 600) EXPECT_EQ(secondsOf(dateOf(second)), second);
    }
    // Months, weekdays and days of the year count from 1, and the week starts on Sunday.
    EXPECT_EQ(dateOf(1792879200), (Date{.year = 2026, .month = 10, .day = 25, .wday = 1, .yday = 298, .isdst = true}));
}
