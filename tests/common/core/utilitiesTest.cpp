/*
 * Checks a tint that changes in steps on a timeline moved by hand, and how differences between
 * moments are counted.
 */
#include "core/colorUtilities.h"
#include "core/timeStampUtility.h"

#include <gtest/gtest.h>

TEST(Tint, goesInStepsAndOneTooShortForAStepEndsTheEarlierAtOnce) {
    Timeline timeline;
    Timers timers(timeline);
    const auto object = std::make_shared<Circle>(1);
    // `now` lives on between calls, so the times count from the start of the test.
    auto waitUntil = [&, now = 0](int ms) mutable {
        while (now < ms) timeline.step(momentOf(now += 10));
    };
    const Handle fade = transitionTint(timers, {.object = object, .time = 420});
    waitUntil(220);
    EXPECT_DOUBLE_EQ(object->fill.red, 0.5);
    transitionTint(timers, {.object = object, .targetColor = {0.9, 0, 0}, .time = 49, .timerHandle = fade});
    waitUntil(500);
    EXPECT_DOUBLE_EQ(object->fill.red, 0.9);
}

TEST(TimeStamps, countTheBoundariesBetweenTwoMoments) {
    EXPECT_EQ(getDifferenceInMinutes(59, 61), 1);
    EXPECT_EQ(getDifferenceInMinutes(1, 59), 0);
    // The result is first minus second: -5.5 loses its fraction and becomes -5.
    EXPECT_EQ(getRealDifferenceInSeconds(dateOf(86'400), 86'405.5), -5);
}
