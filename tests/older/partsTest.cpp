// What the walks can't see: the clock, the roll's frames, the states of a button, and downloads.
#include "core/game.h"
#include "friends/friendPictures.h"
#include "log.h"
#include "ports/webPort.h"
#include "profile/profileManager.h"
#include "scrolls/mapButton.h"
#include "scrolls/scrollMap.h"
#include "stageSelect/panels.h"
#include "textsIn.h"

#include <gtest/gtest.h>
#include <unistd.h>

namespace older {
namespace {

struct OlderParts : testing::Test {
    void wait(double ms) {
        // Stops within a millisecond of the end, so that a rounding remainder in the added frame
        // times brings no extra frame.
        for (const double end = game.time() + ms; game.time() < end - 1;) game.step(frameTime);
    }
    Game game{{.resources = RESOURCES}};
};

TEST_F(OlderParts, TheClockCountsEverySecondAndKeepsItsCallback) {
    Timer clock(game);
    const Text& shown = *clock.counter.textObject;
    int calls = 0;
    clock.setClock(61);
    // setClock() stores the 61 seconds but leaves the text alone. They appear as 1:01 once the
    // clock starts.
    EXPECT_EQ(shown.text(), "99:99");
    clock.startClock(-1, [&] { ++calls; });
    EXPECT_EQ(shown.text(), "1:01");
    // Pausing the tweens must not stop the clock, which goes on to 1:00 a second later.
    game.tnt.pauseAll();
    wait(1000);
    EXPECT_EQ(shown.text(), "1:00");
    wait(59'000);
    // 60 of the 61 seconds have passed. The callback is due with the last one.
    EXPECT_EQ(calls, 0);
    wait(1100);
    EXPECT_EQ(shown.text(), "0:00");
    EXPECT_EQ(calls, 1);
    EXPECT_EQ(clock.totalSec, 61);
    clock.stopClock();
    // The callback is kept after the clock has run out, so stopping it calls it a second time.
    EXPECT_EQ(calls, 2);
}

TEST_F(OlderParts, TheEnergyClockStartsAgainUntilTheLivesAreFull) {
    game.profileManager->setEnergyPointsAndTimer(-2);
    // Two of five lives are missing and 1197 of the 1200 seconds for the next have passed, which
    // leaves 0:03.
    game.calendar.time += 1197;
    EnergyPanel panel(game, [] {});
    panel.initialize();
    // A second initialize() must not set a second clock going beside the first.
    panel.initialize();
    // textsIn() puts bars around each text, so the search finds whole texts and not parts of
    // longer ones.
    const auto says = [&](const char* text) { return textsIn(*panel.view).find(text) != std::string::npos; };
    EXPECT_TRUE(says("|3/5|") && says("|0:03|"));
    wait(5100);
    // The three seconds have run out and brought the fourth life. Two seconds of the next 1200 are
    // gone, which leaves 1198, or 19:58.
    EXPECT_TRUE(says("|4/5|") && says("|19:58|")) << textsIn(*panel.view);

    game.calendar.time += 1200;
    panel.updateValues();
    wait(2000);
    EXPECT_TRUE(says("|5/5|"));
    // With five lives there is nothing to wait for, so no text with a colon may be left.
    EXPECT_FALSE(says(":"));
}

TEST_F(OlderParts, TheRanksBarIsFilledAsInTheTopBarAndNeverOverflows) {
    LevelPanel panel(game, 240);
    // An empty bar keeps a scale of 0.0001 instead of zero, and 1000 points stop at a full bar.
    for (const auto& [gain, fill] : {std::pair(0, 0.0001), {70, 0.2}, {1000, 1.0}}) {
        game.profileManager->setPlayerExperience(gain);
        panel.initializeValues();
        EXPECT_DOUBLE_EQ(panel.expBarFill->xScale, fill);
    }
}

TEST_F(OlderParts, TheTopRollFollowsThePaperAndTurnsBackWithoutAJump) {
    ScrollMap map(game);
    map.setScrollSize();
    EXPECT_EQ(map.midContainer.scrollHeight, 4920);
    EXPECT_NEAR(map.closedHeight, -2160 + 64, 0.01);

    // One run of five frames ends in one check. The pictures are counted as those of the way down.
    const BorrowedSprite& end = *map.fixedRoll().left;
    // The way up plays the same nine pictures backwards, so 10 - frame puts both on one scale:
    // frame 3 of the way up counts as 7. A change of direction can then be checked for a jump.
    const auto picture = [&] { return map.fixedRoll().turn() == Turn::up ? 10 - end.art().frame() : end.art().frame(); };
    const auto drag = [&](double way) {
        for (int frame = 0; frame < 5; ++frame) {
            const int before = picture();
            map.midContainer.setPosition(map.midContainer.position() + way / 5);
            game.step(frameTime);
            // The difference wraps around nine pictures. 0 is no change, 1 is one forward, as from
            // 9 to 1, and 8 is one back.
            const int turned = (picture() - before + 9) % 9;
            EXPECT_TRUE(turned == 0 || turned == 1 || turned == 8) << before << " to " << picture();
        }
    };
    drag(-9);
    EXPECT_FALSE(map.fixedRoll().isPlaying()) << "The first ten units turn no roll.";
    for (int i = 0; i < 12; ++i) drag(-20);
    EXPECT_EQ(end.sequence(), "scrollLeft_up_tMap");
    EXPECT_TRUE(map.fixedRoll().isPlaying());
    // 20 units in a run of five frames are expected to turn the roll at twice its speed.
    EXPECT_NEAR(end.art().timeScale, 2, 0.01);
    for (int i = 0; i < 3; ++i) drag(15);
    EXPECT_EQ(end.sequence(), "scrollLeft_down_tMap");
    // Half a unit in a whole run is too little to keep the roll turning.
    drag(0.5);
    EXPECT_FALSE(map.fixedRoll().isPlaying());

    map.animate_closed();
    wait(400);
    // The state changes at the end of the animation: after 400 ms the map is busy but still open,
    // after 600 ms closed.
    EXPECT_TRUE(map.isBusy && map.state == ScrollState::open);
    wait(200);
    EXPECT_TRUE(!map.isBusy && map.state == ScrollState::closed && map.contents_group->isVisible);
    EXPECT_NEAR(map.midContainer.position(), map.closedHeight, 0.01);
}

TEST_F(OlderParts, AButtonShowsItsStoredProgress) {
    // The button needs a host to report to. This test presses nothing, so the methods can stay
    // empty.
    struct : MapButtonHost {
        void resetButtonSizes() override {}
        void enterLevel(const std::string&) override {}
    } map;
    const struct {
        LevelProgress progress;
        // The last row stores four stars and still expects three full ones, with a crown for the
        // perfect level.
        LevelType type;
        std::string shown;
    } cases[] = {
        {{}, LevelType::time, "xLocked starEmpty starEmpty starEmpty"},
        {{.unlocked = true}, LevelType::shovel, "xUnlocked limitedMoves starEmpty starEmpty starEmpty"},
        {{.unlocked = true, .stars = 2, .passed = true}, LevelType::scroll, "xCleared starFull starFull starEmpty"},
        {{.unlocked = true, .stars = 4, .passed = true, .isPerfect = true}, LevelType::coin, "xCleared crown starFull starFull starFull"},
    };
    for (const auto& [progress, type, expected] : cases) {
        game.profileManager->setProgress({.level = "5"}, progress);
        MapButton button(game, map, {"5", ButtonType::x, type});
        button.setupButton();
        std::string shown;
        button.view->forEachChild([&](DisplayObject& part) {
            const auto* sprite = dynamic_cast<BorrowedSprite*>(&part);
            // Takes the visible sprites in the order of the children, so the expected text also
            // fixes which one is drawn in front.
            if (sprite && sprite->isShown()) shown.append(shown.empty() ? "" : " ").append(sprite->sequence());
        });
        EXPECT_EQ(shown, expected);
    }
}

struct OlderPictures : OlderParts {
    struct Web : WebPort {
        // Keeps the request and its callback instead of fetching, so that a test can answer when
        // and how it likes.
        void get(const std::string& url, Answer answer) override { asked.emplace_back(url, std::move(answer)); }
        std::vector<std::pair<std::string, Answer>> asked;
    };
    // The game owns the port from here on. The raw pointer is kept to look into it and must not be
    // deleted.
    OlderPictures() { game.ports.web.reset(web); }
    ~OlderPictures() override { std::filesystem::remove_all(caches); }

    Web* const web = new Web;
    // The process id keeps test programs that run side by side out of each other's folder.
    const std::filesystem::path caches = std::filesystem::temp_directory_path() / ("kovalt-caches-" + std::to_string(getpid()));
    const std::string png = game.files.read("images/FE/temp/mapSquare.png").value();
};

TEST_F(OlderPictures, OnlyAnHttpsAddressAndAnIdOfDigitsAreFetched) {
    for (const char* address : {"", "http://example.com/{id}", "file:///{id}", "https://example.com/"}) {
        FriendPictures(game, {address, caches}).fetch("12");
    }
    // Three of the four refused addresses are expected to leave a line in the log.
    EXPECT_EQ(takeLogLines("https://"), 3);
    FriendPictures pictures(game, {"https://example.com/{id}/picture", caches});
    for (const char* id : {"", "../12", "12?x=1", "12"}) pictures.fetch(id);
    // Stops the test here if nothing was asked, since the next line reads the first request. Of
    // the four ids just the plain 12 may get through.
    ASSERT_EQ(web->asked.size(), 1u);
    EXPECT_EQ(web->asked[0].first, "https://example.com/12/picture");
}

TEST_F(OlderPictures, OnlyASoundPictureThatComesInTimeIsKept) {
    const PictureSource source{"https://example.com/{id}", caches};
    std::optional<FriendPictures> pictures(std::in_place, game, source);
    for (const char* id : {"1", "2", "3", "4", "5"}) pictures->fetch(id);
    // The first answer is good. The others report an error, bring no picture, or bring half a one,
    // and the fifth comes after its object has gone.
    web->asked[0].second(false, png);
    web->asked[1].second(true, png);
    web->asked[2].second(false, "<html>");
    web->asked[3].second(false, png.substr(0, png.size() / 2));
    // Destroys the object that asked and builds another on the same folder. The last callback must
    // cope with that, and picture 1 must be found on the disk.
    pictures.emplace(game, source);
    web->asked[4].second(false, png);

    EXPECT_TRUE(pictures->newImage("1", {50, 50}));
    for (const char* id : {"2", "3", "4", "5"}) EXPECT_FALSE(pictures->newImage(id, {50, 50})) << id;
    // A file damaged after it was stored must be refused on reading as well.
    std::filesystem::resize_file(caches / "1.png", png.size() / 2);
    EXPECT_FALSE(pictures->newImage("1", {50, 50}));
}

} // namespace
} // namespace older
