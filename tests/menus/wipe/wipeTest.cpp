/*
 * Steps the wipe between scenes by single milliseconds and checks when it covers, waits for an ad
 * and lifts. Callbacks and keys write their names into one string, whose order and repetitions the
 * tests compare. The ads are replaced by functions of the test, so a video is answered when the
 * test chooses, or not at all.
 */
#include "wipe/transitionManager.h"

#include <gtest/gtest.h>

namespace {

/// On a screen of 640 × 1136 the wall has ten rows: it covers after 1306.6 ms and lifts in 836.
struct Wipe : testing::Test {
    // 1306.6 is rounded up to the first whole step at which the wall has covered the screen.
    static constexpr double coverTime = 1307, liftTime = 836;

    /// Returns a callback that notes its name.
    std::function<void()> note(std::string what) {
        return [this, what] { happened += what + ' '; };
    }
    void wait(double ms) {
        for (int i = 0; i < ms; ++i) game.step(1);
    }
    void useAds() {
        wipe.ads = {.showInterstitial = [this](std::string_view tag) { note(std::string(tag))(); },
                    .showIncentivizedOffer = [this](std::function<void(bool)> answer) { answerVideo = answer; }};
    }

    Game game{{.resources = RESOURCES, .screenWidth = 640, .screenHeight = 1136}};
    TransitionManager& wipe = *game.transitionManager;
    std::string happened;
    std::function<void(bool)> answerVideo;
};

TEST_F(Wipe, CoversOnceAndTakesTheKeysUntilItHasGone) {
    const KeyListener scene(game.keys, [this](const KeyEvent&) { return note("key")(), true; });
    // With nothing covered this call is dropped together with its callback, as is the second cover
    // below. Neither name may ever appear.
    wipe.uncover({note("nothingToLift")});
    wipe.cover({.callback = note("covered")});
    wipe.cover({.callback = note("second")});
    game.tnt.cancelAll();
    wait(coverTime - 1);
    EXPECT_EQ(happened, "");
    wait(5000);
    EXPECT_TRUE(wipe.isBusy());

    wipe.uncover({note("lifted")});
    // A key during the lift is swallowed. The same key after the last millisecond reaches the
    // scene.
    game.keys.add({"back", false});
    wait(liftTime - 1);
    EXPECT_EQ(happened, "covered ");
    EXPECT_TRUE(!wipe.isBusy() && wipe.isVisible());
    wait(1);
    game.keys.add({"back", false});
    wait(1);
    EXPECT_EQ(happened, "covered lifted key ");
}

TEST_F(Wipe, StaysForAnInterstitialAndThenLiftsForTheNextScene) {
    useAds();
    wipe.cover({.showAd = ShowAd::interstitial, .callback = note("covered")});
    wait(coverTime);
    wipe.uncover({note("scene")});
    wait(1990);
    EXPECT_TRUE(wipe.isBusy());
    // The interstitial holds the wall for 2000 ms, although the next scene has asked for the lift
    // long before.
    wait(10 + liftTime);
    EXPECT_EQ(happened, "Post-Game covered scene ");
}

TEST_F(Wipe, LiftsWhenAnyoneAnnouncesTheEndOfItsAd) {
    useAds();
    wipe.cover({.showAd = ShowAd::rewarded, .uncoverParams = {note("paid")}});
    game.bus.send(FinishedShowingAdd{}); // of an earlier ad, since this one has not been asked for yet
    wait(coverTime + 5000);
    EXPECT_EQ(happened, "");
    game.bus.send(FinishedShowingAdd{});
    // The announcement has already lifted the wall, so this late answer must not pay again.
    answerVideo(true);
    wait(liftTime);
    EXPECT_EQ(happened, "paid ");
}

TEST_F(Wipe, PaysForAVideoOnceWhateverBecameOfIt) {
    wipe.cover({.showAd = ShowAd::rewarded, .uncoverParams = {note("withoutLibrary")}});
    wait(coverTime + 10 + liftTime);
    useAds();
    wipe.cover({.showAd = ShowAd::undo, .uncoverParams = {note("skipped")}});
    // An unanswered video keeps the wall for as long as it takes.
    wait(20000);
    EXPECT_EQ(happened, "withoutLibrary ");
    answerVideo(false);
    answerVideo(true);
    wait(100);
    wipe.cover(); // in the midst of the lift
    wait(5000);
    EXPECT_EQ(happened, "withoutLibrary skipped ");
    EXPECT_TRUE(wipe.isBusy());
}

TEST_F(Wipe, AnEarlyUncoverWaitsUntilTheScreenIsCovered) {
    wipe.cover({.callback = note("covered")});
    wipe.uncover({note("lifted")});
    wait(coverTime + liftTime);
    EXPECT_EQ(happened, "covered lifted ");
}

} // namespace
