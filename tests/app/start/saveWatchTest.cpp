// The disk fills up while he plays, and gets room again.
#include "app/map/mapVisit.h"
#include "log.h"
#include "scene/scene.h"

// Every test here has to leave at least one log line with " saved" in it, so a test whose saving
// never succeeds fails in TearDown even if its own checks pass.
class FullDisk : public MapVisit {
protected:
    void TearDown() override { EXPECT_GT(takeLogLines(" saved"), 0); }

    // The fault comes first and the gold after it, so the change that needs saving meets a disk
    // that is already full.
    void fill() {
        disk.failAt(1, Fault::full);
        profile().cashInGold(500);
    }
};

TEST_F(FullDisk, isToldOnceAndTakesAllWhenThereIsRoom) {
    openMap();
    EXPECT_EQ(readNotices(), 0);
    // Each round adds 500 gold, which makes the 1000 at the end. Area 2 gets its time to be saved
    // after the disk is mended, while area 3 has only the exit for it.
    for (const int area : {2, 3}) {
        fill();
        EXPECT_EQ(readNotices(), 1);
        // Another change on the full disk brings no second notice, even after twenty seconds.
        profile().setAreaUnlocks(area, true);
        wait(20'000);
        EXPECT_EQ(readNotices(), 0);
        disk.mend();
        if (area == 2) wait(6000);
        else game->hear({"applicationExit"});
    }
    restartAfterPowerCut();
    EXPECT_EQ(profile().getGoldTotal(), 1000);
    EXPECT_TRUE(profile().getAreaUnlocks(2) && profile().getAreaUnlocks(3));
}

TEST_F(FullDisk, thatOpensNoBoxAsksForANewStart) {
    profile().cashInGold(500);
    endGame();
    // The fault is set between the two games, so the start itself runs into it. Mending the disk
    // right afterwards doesn't take the request for a new start away.
    disk.failAt(1, Fault::full);
    restart();
    disk.mend();
    wait(6000);
    EXPECT_NE(textsIn(*game->stage.alerts).find("Make room and start again."), std::string::npos);
    restart();
    EXPECT_EQ(profile().getGoldTotal(), 500);
}

TEST_F(FullDisk, isToldWhenPlayStandsStill) {
    for (const bool isDead : {false, true}) {
        game->pages.open(scenes::gameScene, {.place = CurrentPosition{.level = "3"}});
        wait(4000);
        fill();
        // Six seconds of running play pass without a notice. The pause then brings it, but death
        // doesn't.
        wait(6000);
        EXPECT_EQ(readNotices(), 0);
        if (isDead) game->bus.send(PlayerDeath{});
        else game->keys.add({"back", false});
        wait(6000);
        EXPECT_EQ(game->pages.currentOverlay(), isDead ? "deathOverlay" : "pauseOverlay");
        EXPECT_EQ(readNotices(), isDead ? 0 : 1); // He has three seconds to take it back.
        disk.mend();
        wait(6000);
    }
}

TEST_F(FullDisk, leavesTheMuseumOpenWhenTheBackKeyClosesItsNotice) {
    skipTutorials();
    openMap();
    route({"museum"});
    ASSERT_TRUE(waitUntil([&] { return answers("back"); }));
    fill();
    wait(200);
    const auto pressBack = [&] {
        game->keys.add({"back", true});
        wait(100);
        game->keys.add({"back", false});
        wait(1000);
    };
    // The first press takes away only the notice, so the HUD still shows the museum and no notice
    // is left to read. The second press leaves the museum.
    pressBack();
    EXPECT_EQ(print("hud")["state"], "museumMenu");
    EXPECT_EQ(readNotices(), 0);
    pressBack();
    EXPECT_EQ(print("hud")["state"], "mainMenu");
    disk.mend();
}

TEST_F(FullDisk, isToldInTheSettingsAndTakesWhatWasChosenThere) {
    skipTutorials();
    openMap();
    route({"settings"});
    ASSERT_TRUE(waitUntil([&] { return answers("music"); }));
    disk.failAt(1, Fault::full);
    press("music");
    EXPECT_EQ(readNotices(), 1);
    // This second choice is made while the disk is still full. It brings no further notice, yet
    // both choices must be there after the restart.
    press("controls");
    EXPECT_EQ(readNotices(), 0);
    disk.mend();
    wait(6000);
    restartAfterPowerCut();
    const Options options = profile().getOptions();
    EXPECT_TRUE(!options.music && options.controls == "touch");
}

TEST_F(FullDisk, letsNoPlayBeginBeneathItsNotice) {
    profile().changeLevel("3");
    game->pages.open(scenes::loadGameScene);
    wait(1000);
    // The disk fills up after loading has begun, so the notice is there when the level opens, and
    // the level has to stand paused beneath it.
    fill();
    wait(9000);
    EXPECT_EQ(game->pages.currentOverlay(), "pauseOverlay");
    EXPECT_EQ(readNotices(), 1);
    disk.mend();
}
