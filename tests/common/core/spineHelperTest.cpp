/*
 * Checks how a skeleton sprite keeps time, ends, and chooses its animation. Each test builds its
 * sprite in a game of its own and moves time by game.step alone, so every expected time follows
 * from the steps taken before.
 */
#include "core/spineHelper.h"

#include "sprites/outfits.h"
#include "log.h"

#include <gtest/gtest.h>

namespace {

struct SpineTest : testing::Test {
    Ref<SpineHelper> newDigger(std::string_view animation, bool loop) {
        return std::make_shared<SpineHelper>(game, SpineParams{.spineJson = "data/spine/player/skeleton.json",
                                                               .spriteData = sprites::outfit("Viking"),
                                                               .skin = "Viking",
                                                               .animationName = animation,
                                                               .animLoop = loop});
    }
    Game game{{.resources = RESOURCES}};
};

TEST_F(SpineTest, TakesAllTheTimeSinceTheStartAsItsFirstStep) {
    // These frames pass before the sprites exist. The first step of a new sprite covers them too,
    // so the short Push_Left is at its end at once, and the looping one stands at the rest that
    // fmod leaves.
    for (int i = 0; i < 60; ++i) game.step(frameTime);
    const auto once = newDigger("Land", false), looping = newDigger("Idle", true);
    once->changeAnimation({.newAnimation = "Push_Left", .loop = false});
    EXPECT_EQ(once->time(), 0);
    game.step(frameTime);
    EXPECT_EQ(once->time(), once->endTime());
    EXPECT_NEAR(looping->time(), std::fmod(game.time(), looping->endTime()), 1e-6);

    once->changeAnimation({.newAnimation = "Land", .loop = false});
    game.step(frameTime);
    EXPECT_NEAR(once->time(), frameTime, 1e-3) << "from then on it goes with the frames";
}

TEST_F(SpineTest, StandsStillWhilePausedAndAfterItsRemoval) {
    const auto digger = newDigger("Idle", true);
    game.step(frameTime);
    digger->pauseAnimation();
    const double time = digger->time();
    game.step(frameTime);
    EXPECT_EQ(digger->time(), time);
    digger->resumeAnimation();
    digger->removeSelf();
    // Resuming and playing would both set a sprite going again, but after removeSelf neither moves
    // its time.
    digger->playAnimation();
    game.step(frameTime);
    EXPECT_EQ(digger->time(), time);
    EXPECT_TRUE(digger->isEmpty());
}

TEST_F(SpineTest, GoesWithTheLayerThatHoldsIt) {
    const auto layer = std::make_shared<Group>();
    layer->insert(newDigger("Idle", true));
    // Only the layer is removed. The sprite inside gets no call of its own, yet the layer has let
    // go of it after the next step.
    layer->removeSelf();
    game.step(frameTime);
    EXPECT_TRUE(layer->isEmpty());
}

TEST_F(SpineTest, FallsBackToTheFirstAnimationAndKeepsWhatPlays) {
    // An unknown name at the start gives the first animation, but in a later change it leaves the
    // current one playing. Each case logs one line.
    const auto digger = newDigger("Somersault", true);
    EXPECT_EQ(digger->animation(), digger->firstAnimation());
    digger->changeAnimation({.newAnimation = "Fall"});
    digger->changeAnimation({.newAnimation = "Somersault"});
    EXPECT_EQ(digger->animation(), "Fall");
    EXPECT_EQ(takeLogLines("Somersault"), 2);
}

TEST_F(SpineTest, ReadsEachFileOnce) {
    constexpr auto path = "data/spine/player/skeleton.json";
    // A different second argument must still lead to the same skeleton.
    EXPECT_EQ(game.skeletons.get(path), game.skeletons.get(path, 3));
}

} // namespace
