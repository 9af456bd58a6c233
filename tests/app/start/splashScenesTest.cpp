/*
 * Watches the opening films give way to each other, to the first level or to the main menu, by
 * themselves or through a tap. Each test starts at the logo with tiny films and moves the game's
 * time on by waiting, so the waits add up from that start.
 */
#include "app/map/mapVisit.h"

#include "films.h"
#include "log.h"
#include "profile/analyticsEvent.h"
#include "wipe/transitionManager.h"

namespace {

// TinyFilms is the first base, so its folder exists before MapVisit is built and outlives it. The
// restart is needed for the game to begin with those resources.
struct Splash : TinyFilms, MapVisit {
    Splash() {
        resources = folder;
        restart(nullptr);
    }

    void tap() {
        touch(Phase::began, {320, 200});
        touch(Phase::ended, {320, 200});
    }
};

TEST_F(Splash, AFirstPlayGoesFromTheLogoThroughTheIntroIntoTheFirstLevel) {
    wait(5000 - frameTime);
    EXPECT_EQ(scene(), "splash_braskoLogo");
    wait(15000);
    EXPECT_EQ(scene(), "splash_firstGameplay");
    wait(2 * frameTime);
    EXPECT_EQ(scene(), "gameScene");
    EXPECT_TRUE(profile().getVideoWatched(Video::newGame));
}

TEST_F(Splash, OnlyAFingerThatLiftsAfterTwoSecondsSkips) {
    wait(2000 - 3 * frameTime);
    // This tap comes too early and does nothing. The next finger skips the logo only when it
    // lifts, and the tap after that falls into the first two seconds of the new film, which plays
    // on.
    tap();
    touch(Phase::began, {320, 200});
    wait(1000);
    EXPECT_EQ(scene(), "splash_braskoLogo");
    touch(Phase::ended, {320, 200});
    tap();
    EXPECT_EQ(scene(), "splash_firstGameplay");
    wait(2000);
    tap();
    EXPECT_EQ(scene(), "gameScene");
    EXPECT_FALSE(profile().getVideoWatched(Video::newGame));
}

TEST_F(Splash, TheTitleReportsTheFilmsOnlyAfterTheFirstWinAndWaitsForTheWipe) {
    std::string reports;
    listeners->listen<AnalyticsEvent>([&](const AnalyticsEvent& event) {
        if (event.subType == "videosWatched") reports += encode(event.details);
    });
    profile().setVideoWatchedTrue(Video::newGame);
    profile().completeFirstPlay();
    wait(5000 + 21100);
    EXPECT_EQ(scene(), "mainMenu");

    game->transitionManager->cover({.callback = [this] { game->pages.open(scenes::splash_titleMovie, {.isFirstClear = true}); }});
    ASSERT_TRUE(waitUntil([this] { return scene() == "splash_titleMovie"; }));
    // Two and a half seconds after the scene has opened a tap is still too early, because the two
    // seconds count only from the end of the wipe.
    wait(2500);
    tap();
    EXPECT_EQ(scene(), "splash_titleMovie");
    wait(400);
    tap();
    EXPECT_EQ(scene(), "mainMenu");
    EXPECT_EQ(reports, R"({"videosWatched":"NewGame: true , Title: false"})");
}

TEST_F(Splash, AMissingFilmHoldsNothingUp) {
    std::filesystem::remove(resources / "video/world1/area1/Intro.mp4");
    wait(20100);
    EXPECT_EQ(scene(), "gameScene");
    EXPECT_EQ(takeLogLines("Intro.mp4"), 1);
}

} // namespace
