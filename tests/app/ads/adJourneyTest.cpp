// A level is won and a reward is doubled, on a phone. `tools/film` films the two scripts beside this file.
#include "adLog.h"
#include "ads/adsNetwork.h"
#include "app/visit.h"
#include "textsIn.h"
#include "wipe/transitionManager.h"

#include <gtest/gtest.h>

namespace {

// Plays scripted visits up to an ad and reads the ad layer, the gold and the printed events.
struct AdsJourney : testing::Test {
    ~AdsJourney() override { takeAdLog(); }

    /// Plays the script until the digger is on his way.
    void start(const std::string& name, const std::string& platform = "Android") {
        const std::string script = Files(PROJECT "/tests/app/ads").read(name).value();
        // Cuts the script off where its route begins, so each test can go on with a route of its
        // own. If the mark is not found, find() gives npos and the whole script stays.
        visit.emplace(script.substr(0, script.find("7000 route")) + "platform " + platform);
    }
    [[nodiscard]] bool playUntil(const std::function<bool()>& holds) {
        // The limit is 70 s of game time. The condition is asked before each step and once more
        // for the result, so it must not change anything.
        for (const double end = game().time() + 70'000; !holds() && game().time() < end;) game().step(frameTime);
        return holds();
    }
    void reachTheVideo() {
        start("placeholders.txt");
        visit->playOn("0 route ok closeAd double");
        // A failed assertion leaves only this helper, and the calling test runs on.
        ASSERT_TRUE(playUntil([this] { return !shownAd().empty(); }));
    }

    Game& game() { return visit->game; }
    bool isWipeVisible() { return game().transitionManager->isVisible(); }
    std::string shownAd() { return textsIn(*game().stage.ads); }
    int gold() { return visit->profile().getGoldTotal(); }

    std::optional<Visit> visit;
};

} // namespace

TEST_F(AdsJourney, thePlaceholdersLieAboveTheWipeAndTheGoldComesAfterIt) {
    start("placeholders.txt");
    visit->playOn("0 route ok");
    ASSERT_TRUE(playUntil([this] { return !shownAd().empty(); }));
    EXPECT_EQ(shownAd(), "|Dummy Interstitial Ad\nPost-Game|");
    EXPECT_TRUE(isWipeVisible());

    visit->playOn("0 route closeAd double\n14000 end");
    // Read while the video still shows, so the wait below ends only on gold that comes later.
    const int before = gold();
    EXPECT_EQ(shownAd(), "|Dummy Interstitial Video||Thanks for \"watching\".|");
    visit->playOn("0 route closeAd");
    ASSERT_TRUE(playUntil([&] { return gold() > before; }));
    EXPECT_FALSE(isWipeVisible());
    EXPECT_EQ(visit->all("FinishedShowingAdd", "videoWatched"), "true");
    EXPECT_FALSE(visit->script.hasFailed());
}

TEST_F(AdsJourney, aVideoThatIsLeftOpenFreesTheGameAndPaysOnce) {
    reachTheVideo();
    const int before = gold();
    // Neither the buttons, the back key nor a tap gets past the open video, and nothing is paid by
    // the end of this script. Within the next 15000 the game uncovers and pays by itself.
    visit->playOn("300 press claim\n400 press double\n500 key back\n600 tap 320 300\n59000 end");
    EXPECT_EQ(gold(), before);
    visit->playOn("15000 end");
    EXPECT_FALSE(isWipeVisible());
    const int paid = gold();
    EXPECT_GT(paid, before);

    // Closing the video after the payment must not pay a second time, and the event reports it as
    // not watched.
    visit->playOn("0 route closeAd colorCard colorCard settings\n12000 end");
    EXPECT_EQ(gold(), paid);
    EXPECT_EQ(visit->all("FinishedShowingAdd", "videoWatched"), "false");
    EXPECT_TRUE(visit->all("hudState", "state").ends_with("rankUp tutorial mainMenu settingsMenu"));
}

TEST_F(AdsJourney, aBridgeHearsItsCallsInOrderAndItsIdsAreNeverPrinted) {
    start("bridges.txt");
    visit->playOn("0 route ok double");
    const int before = gold();
    ASSERT_TRUE(playUntil([&] { return gold() > before; }));

    std::string calls;
    std::istringstream printed(visit->out.str());
    for (std::string line; std::getline(printed, line);) {
        // Each printed line has to decode as an event, and only the calls of one bridge are kept.
        const Value event = decode(line).value();
        if (event["bridge"] == "QVNChartboost") calls += event["call"].as<std::string>() + ' ';
    }
    // Each kind of ad is cached before it is shown and again afterwards. The text ends in a space
    // because the loop adds one after each call.
    EXPECT_EQ(calls, "registerInterstitialClosedCallback init registerVideoCallbacks registerInterstitialLoadedCallback "
                     "registerIncentivizedInterstitialLoadedCallback registerIncentivizedInterstitialClosedCallback "
                     "cacheInterstitial cacheIncentivizedInterstitial showInterstitial cacheInterstitial cacheInterstitial "
                     "showIncentivizedInterstitial cacheIncentivizedInterstitial ");
    EXPECT_EQ(visit->out.str().find("secret"), std::string::npos);
}

TEST_F(AdsJourney, aDesktopHasNoLibraryAndAnEmptyAddressIsNotFetched) {
    // Of these two only the phone gets the ad library, and neither may send a get. Each start()
    // replaces the visit, so the output searched is that of one platform.
    for (const std::string platform : {"Linux", "iPhone OS"}) {
        start("placeholders.txt", platform);
        EXPECT_EQ(bool(game().adsNetwork), platform == "iPhone OS");
        EXPECT_EQ(visit->out.str().find(R"("call":"get")"), std::string::npos);
    }
}
