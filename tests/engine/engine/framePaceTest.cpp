#include "engine/framePace.h"

#include <gtest/gtest.h>

// The system waits only whole ms. After a frame that cost next to nothing, the clock is then behind the frames.
TEST(FramePace, TheGameKeepsTimeWithTheClockWhateverAFrameCosts) {
    for (const double cost : {0.0, 0.1, 5.0, 16.5, 25.0, 400.0}) {
        FramePace pace;
        double clock = 0, played = 0;
        for (int i = 0; i < 600; ++i) {
            clock += std::floor(pace.timeUntilNextFrame(clock));
            const double frames = pace.takeFrames(clock);
            played += frames * frameTime;
            ASSERT_NEAR(played, clock, frameTime) << cost;
            ASSERT_TRUE(frames == 1 || cost > frameTime) << cost;
            clock += cost;
        }
    }
}
