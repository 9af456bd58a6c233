/*
 * Checks how a scroll view moves under a finger, after it and on command. The fixture builds a
 * view on an engine's stage, and swipe() feeds it one touch spread over five frames. The position
 * is 0 at the top and falls as the content moves up.
 */
#include "ui/scrollView.h"

#include <gtest/gtest.h>

namespace {

struct ScrollViewTest : testing::Test {
    Engine engine{{.resources = RESOURCES}};
    std::optional<ScrollView> view;

    ScrollView& make(bool canBounce) {
        view.emplace(engine, ScrollOptions{.width = 640, .height = 500, .scrollHeight = 1500, .canBounce = canBounce});
        // The middle is at (320, 250), so the view covers 0 to 500 down the screen, and the swipes
        // stay inside that.
        view->view->x = 320, view->view->y = 250;
        engine.stage.scenes->insert(view->view);
        return *view;
    }
    void frames(int count) {
        for (int i = 0; i < count; ++i) engine.step(frameTime);
    }
    void swipe(double from, double to) {
        engine.touches.add(Phase::began, 1, {100, from});
        for (int i = 1; i <= 5; ++i) {
            engine.touches.add(Phase::moved, 1, {100, std::lerp(from, to, i / 5.0)});
            frames(1);
        }
        // No frame follows the release, so a test can read the position before the view coasts.
        engine.touches.add(Phase::ended, 1, {100, to});
    }
};

TEST_F(ScrollViewTest, FollowsTheFingerThenCoasts) {
    const ScrollView& scroll = make(false);
    swipe(400, 300);
    EXPECT_NEAR(scroll.position(), -100, 1);
    frames(200);
    // The finger moved 20 a frame. Losing 7 percent of that each frame, the view coasts about 20 /
    // 0.07 = 286 further, to around -386.
    EXPECT_NEAR(scroll.position(), -100 - 20 / (1 - 0.93), 20);
    const double rest = scroll.position();
    frames(10);
    EXPECT_EQ(scroll.position(), rest);
    swipe(100, 499);
    EXPECT_EQ(scroll.position(), 0) << "it ends at the top";
}

TEST_F(ScrollViewTest, PullsPastTheEndAndSpringsBack) {
    const ScrollView& scroll = make(true);
    swipe(100, 300);
    EXPECT_GT(scroll.position(), 20);
    // The finger went 200 past the end, and the view has to follow it only partly.
    EXPECT_LT(scroll.position(), 150);
    frames(100);
    EXPECT_EQ(scroll.position(), 0);
}

TEST_F(ScrollViewTest, ScrollsWhereItIsToldAndTellsOnce) {
    ScrollView& scroll = make(true);
    int done = 0, moves = 0;
    scroll.lock(true);
    scroll.onMove = [&] { ++moves; };
    swipe(400, 300);
    // The lock stops the finger, but scrollTo() below still works.
    EXPECT_EQ(scroll.position(), 0);
    scroll.scrollTo(-200, 100, [&] { done += 100; });
    frames(2);
    // This takes the place of the first scroll after two frames. Had that one told its end too,
    // `done` would be 101.
    scroll.scrollTo(300, 100, [&] { ++done; });
    frames(30);
    EXPECT_EQ(scroll.position(), 300);
    EXPECT_EQ(done, 1);
    // The first scroll moved in 2 frames and the second needs 6 for its 100 ms. The remaining
    // frames, and the locked swipe, tell nothing.
    EXPECT_EQ(moves, 8);
    scroll.lock(false);
    swipe(300, 290);
    frames(100);
    EXPECT_EQ(scroll.position(), 0);
}

} // namespace
