// What the start of the game asks of the device and of the outside services, on each platform.
#include "adLog.h"
#include "app/visit.h"
#include "sound/audioManager.h"
#include "textsIn.h"

#include <gtest/gtest.h>

TEST(StartUp, reachesItsPortsInOrderAndThenOpensTheFirstScene) {
    const struct {
        std::string platform, calls, audioExtension;
    } cases[] = {
        {"Linux", "hideStatusBar", ".ogg"},
        {"iPhone OS", "hideStatusBar get initPush", ".m4a"},
        {"Android", "hideStatusBar setImmersive get loadProducts initPush", ".ogg"},
    };
    // The domain .invalid is reserved and never resolves, so no ad configuration can come from a
    // real server.
    const std::string ads = R"(setting ads {"androidConfiguration": "https://a.invalid", "iosConfiguration": "https://i.invalid"})";
    for (const auto& [platform, calls, audioExtension] : cases) {
        SCOPED_TRACE(platform);
        // The visit stops at 80 ms, when the ports have been called but no scene is open yet. The
        // next 20 ms open it, which shows that the ports come first.
        Visit visit("platform " + platform + "\nanswer online true\n" + ads + "\nscene loadGameScene\n80 end");
        EXPECT_EQ(visit.all("port", "call"), calls);
        EXPECT_EQ(visit.game.audioManager->audioExtension, audioExtension);
        EXPECT_EQ(visit.game.pages.currentScene(), "");
        visit.playOn("20 end");
        EXPECT_EQ(visit.game.pages.currentScene(), "loadGameScene");
        takeAdLog();
    }
}

TEST(StartUp, tellsThePlayerWhenNothingCanBeSaved) {
    // Steps a new game by a single frame and returns what its alerts say, or an empty string if
    // there are none.
    const auto notice = [](const std::filesystem::path& folder, bool hasFolder) {
        Game game({.resources = RESOURCES, .boxes = folder});
        const StartUp startUp(game, {.hasFolder = hasFolder});
        game.step(frameTime);
        return textsIn(*game.stage.alerts);
    };
    // An empty path alone brings no notice; it takes hasFolder = false as well. The last path
    // can't be created by anyone, because /dev/null is no directory.
    EXPECT_EQ(notice({}, true), "");
    EXPECT_TRUE(notice({}, false).starts_with("|Nothing will be saved|"));
    EXPECT_TRUE(notice("/dev/null/kovalt", true).starts_with("|Nothing will be saved|"));
    EXPECT_GT(takeLogLines("is not saved"), 0);
}
