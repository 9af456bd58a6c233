#include "app/map/mapVisit.h"

#include "films.h"
#include "log.h"
#include "profile/analyticsEvent.h"
#include "wipe/transitionManager.h"

#include <unistd.h>

namespace {

namespace fs = std::filesystem;

/// The game's resources, with a tiny film in place of each real one.
struct Splash : MapVisit {
    Splash() {
        resources = fs::temp_directory_path() / ("kovalt-splash-" + std::to_string(getpid()));
        const fs::path logo = resources / "video/LogoVerticalFull.mp4";
        makeTinyFilm(logo);
        fs::create_directories(resources / "video/world1/area1");
        for (const char* film : {"world1/area1/Intro.mp4", "splashCinematic.mp4"}) fs::copy(logo, resources / "video" / film);
        for (const auto& found : fs::directory_iterator(RESOURCES)) {
            const fs::path& entry = found.path();
            if (entry.filename() != "video") fs::create_symlink(fs::absolute(entry), resources / entry.filename());
        }
        restart(nullptr);
    }
    ~Splash() override { fs::remove_all(resources); }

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
    EXPECT_TRUE(profile().getVideoWatched("newGame"));
}

TEST_F(Splash, OnlyAFingerThatLiftsAfterTwoSecondsSkips) {
    wait(2000 - 3 * frameTime);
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
    EXPECT_FALSE(profile().getVideoWatched("newGame"));
}

TEST_F(Splash, TheTitleReportsTheFilmsOnlyAfterTheFirstWinAndWaitsForTheWipe) {
    std::string reports;
    listeners->listen<AnalyticsEvent>([&](const AnalyticsEvent& event) {
        if (event.subType == "videosWatched") reports += encode(event.details);
    });
    profile().setVideoWatchedTrue("newGame");
    profile().completeFirstPlay();
    wait(5000 + 21100);
    EXPECT_EQ(scene(), "mainMenu");

    game->transitionManager->cover({.callback = [this] { game->pages.open(scenes::splash_titleMovie, {.isFirstClear = true}); }});
    ASSERT_TRUE(waitUntil([this] { return scene() == "splash_titleMovie"; }));
    wait(2500);
    tap();
    EXPECT_EQ(scene(), "splash_titleMovie");
    wait(400);
    tap();
    EXPECT_EQ(scene(), "mainMenu");
    EXPECT_EQ(reports, R"({"videosWatched":"NewGame: true , Title: false"})");
}

TEST_F(Splash, AMissingFilmHoldsNothingUp) {
    fs::remove(resources / "video/world1/area1/Intro.mp4");
    wait(20100);
    EXPECT_EQ(scene(), "gameScene");
    EXPECT_EQ(takeLogLines("Intro.mp4"), 1);
}

} // namespace
