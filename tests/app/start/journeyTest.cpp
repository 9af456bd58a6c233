// The whole game from the logo on, by touches on what a player sees.
#include "adLog.h"
#include "app/start/device.h"
#include "profile/analyticsEvent.h"
#include "profile/museumManager.h"
#include "profile/playerRankManager.h"
#include "profile/skinShopData.h"
#include "scene/gameManager.h"
#include "script/playthrough.h"
#include "services/analyticsService.h"

#include <malloc.h>
#include <set>

namespace {

constexpr int areaCount = 4;
constexpr double glance = 150; // ms between two looks at the screen

// A player who looks at the screen, does what it asks and goes on. While he plays he keeps his own
// account of levels, lessons, gold and diamonds, which the tests hold against the profile at the
// end.
struct Journey : Device {
    // Called after each start, since every new game has to be listened to afresh. The sums are not
    // reset here, so they run on when the game is killed.
    void hasStarted() override {
        listeners->listen<AnalyticsEvent>([this](const AnalyticsEvent& event) {
            if (event.subType == "collectedAmmount") museumGold += int(*Value(event.details)["valueCollected"].get<double>());
        });
        listeners->listen<SceneChange>([this](const SceneChange& change) {
            // A set of level keys, so a level whose lesson opens twice counts once.
            if (change.overlay == "tutorialOverlay") lessons.insert(ProfileManager::progressKey(profile().getCurrentPosition()));
        });
    }

    /// Throws when that doesn't come, since nothing after it would make sense.
    void complyUntil(const std::string& goal, const std::function<bool()>& isReached) {
        // The goal is tested before he complies, so a screen that is itself the goal is not
        // clicked away. The limit is two minutes of game time, counted anew for each goal.
        for (const double end = game->time() + 120'000; !isReached(); wait(glance)) {
            if (game->time() > end) throw std::runtime_error("He never came to " + goal + ": " + whereabouts());
            comply();
        }
    }

    void reachMap() {
        complyUntil("the map", [this] { return isOnTheMap(); });
    }

    /// Drags the map by so many units, and holds it still before he lets go.
    void drag(double units) {
        const Point from{30, 560};
        touch(Phase::began, from);
        // The first ten moves cover the way in tenths and the last ten repeat its end. A drag of
        // 300 goes from 560 through 590 and 620 to 860 and stays there, so the finger has no speed
        // when it lifts.
        for (int i = 1; i <= 20; ++i) touch(Phase::moved, {from.x, from.y + units * std::min(i, 10) / 10});
        touch(Phase::ended, {from.x, from.y + units});
        wait(600);
    }

    void enter(const std::string& level) {
        reachMap();
        // Looks for the level by five drags one way and ten the other, and then the same again.
        // Where the map doesn't stop him, that takes it to 1500, -1500, 0 and -3000 units from
        // where it was.
        for (int drags = 0; drags < 30 && !answers(level); ++drags) drag(drags % 15 < 5 ? 300 : -300);
        route({level});
        complyUntil("level " + level, [this] { return scene() == "gameScene"; });
    }

    /// Returns when the victory has opened.
    void takeEverything(const CurrentPosition& place) {
        // The drawing is read for the profile's current position, so at another place he would
        // follow the wrong way.
        ASSERT_EQ(ProfileManager::progressKey(profile().getCurrentPosition()), ProfileManager::progressKey(place));
        const DrawnLevel drawn = currentLevel();
        Playthrough trial(game->files, drawn.level);
        // The worth of all diamonds is added before the level is played. This agrees with the
        // profile only because he takes everything.
        for (const int worth : trial.scene.gameManager->getScore().diamond.list) levelDiamonds += worth;
        // The way is first tapped in a playthrough apart from the game. If that is perfect the
        // real level gets the same taps, otherwise the digger is sent along the way himself.
        trial.tap(drawn.all);
        trial.play("_");
        // Among gears a few ways are too quick for a person's fingers.
        trial.isPerfect() ? tapOut(drawn.all) : goOut(drawn.all);
        // A death ends the wait as well, so it is reported at once and not as a goal missed after
        // two minutes.
        complyUntil("the exit", [this] { return overlay() == "victoryOverlay" || overlay() == "deathOverlay"; });
        if (overlay() == "deathOverlay") throw std::runtime_error("He died.");
        won.push_back(place);
    }

    void play(int area, const std::string& level) {
        enter(level);
        takeEverything({1, area, level});
    }

    void playTheFirstLevel() {
        complyUntil("the first level", [this] { return scene() == "gameScene"; });
        takeEverything({1, 1, "1"});
    }

    /// In the order of their names, in which each comes after the one that opens it.
    std::vector<std::string> levelsOfTheMap() {
        std::vector<std::string> names;
        const Value map = print("map");
        for (const auto& [name, state] : map["levels"].record()) names.push_back(name);
        // Sorts by number first and then by the whole name: "2", "2a", "3", "10". As plain text
        // "10" would come before "2". A name that doesn't begin with a number makes stoi throw.
        std::ranges::sort(names, {}, [](const std::string& name) { return std::pair(std::stoi(name), name); });
        return names;
    }

    // What the profile should hold if nothing was spent. Each entry of the won levels adds its
    // high score, so a level must be in the list once. At rank 3 the rewards of ranks 1 and 2 are
    // added, which have to be claimed by then.
    int goldWon() {
        int gold = museumGold;
        for (const CurrentPosition& place : won) gold += profile().getProgress(place).highScore;
        for (int rank = 1; rank < profile().getPlayerCurrentRank(); ++rank) gold += PlayerRankManager::getReward(rank).value;
        return gold;
    }

    std::vector<CurrentPosition> won;
    std::set<std::string> lessons;
    int museumGold = 0, levelDiamonds = 0;
};

// Adds the blocks in use on the heap and the large ones mapped on their own, in millions of bytes.
double heapInMB() { return double(mallinfo2().uordblks + mallinfo2().hblkhd) / 1e6; }

TEST_F(Journey, LeadsFromTheLogoThroughEveryLevelToTheLastArtifact) {
    install("Mac OS X");
    playTheFirstLevel();
    double afterTheFirstArea = 0;
    for (int area = 1; area <= areaCount; ++area) {
        reachMap();
        ASSERT_EQ(print("map")["area"], area);
        for (const std::string& level : levelsOfTheMap()) {
            // Already won before the map was first seen.
            if (area == 1 && level == "1") continue;
            SCOPED_TRACE(std::to_string(area) + '-' + level);
            play(area, level);
            // In the victory show, on the map's way to the next level, and before a scroll has been claimed.
            if (area == 1 && level == "2a") wait(3000), killAndStart();
            // The comma puts the kill under the same condition as the wait before it.
            if (area == 1 && level == "9") complyUntil("the map's show", [this] { return print("map")["state"] == "progressUpdate"; }), killAndStart();
            if (area == 1 && level == "18a") complyUntil("the scroll", [this] { return print("hud")["state"] == "unlock"; }), killAndStart(8 * 3600);
        }
        reachMap();
        // Measured after a whole area, so that what is loaded once and kept is already in it. The
        // later areas together may add less than 10 MB.
        if (area == 1) afterTheFirstArea = heapInMB();
    }
    EXPECT_LT(heapInMB(), afterTheFirstArea + 10);

    const Outfit& tuxedo = skins[1];
    route({"shop"});
    wait(2000);
    tap({500, 750});
    route({"buyOutfitWithGold"});
    wait(3000);
    reachMap();
    // Another start after the purchase, so the checks below read what was saved and not what the
    // old game still had in memory.
    killAndStart();
    reachMap();

    EXPECT_EQ(won.size(), 88);
    EXPECT_EQ(lessons.size(), 23);
    for (const CurrentPosition& place : won) EXPECT_TRUE(profile().getProgress(place).isPerfect) << ProfileManager::progressKey(place);
    for (int area = 1; area <= areaCount; ++area) EXPECT_TRUE(profile().getAreaUnlocks(area)) << area;
    for (const char* name : {"unlockedMap", "unlocked_1-2", "passed_1-2", "unlocked_1-2a", "unlocked_1-14", "unlocked_1-19"})
        EXPECT_TRUE(profile().getScreenTutorials(name)) << name;
    EXPECT_EQ(game->museumManager->getTotalClaimedArtifacts(), 12);
    EXPECT_TRUE(profile().hasLevelUpBeenClaimed());
    EXPECT_EQ(profile().getSkin(), tuxedo.file);
    EXPECT_GT(museumGold, 0);
    // A reward lost or paid twice around one of the kills would show here, as the sum has to be
    // exact.
    EXPECT_EQ(profile().getGoldTotal(), goldWon() - tuxedo.gold);
    EXPECT_EQ(profile().getDiamondTotal(), levelDiamonds);
}

TEST_F(Journey, OnAPhoneBuysDiamondsAndTheStarterPackAndSeesAds) {
    for (const char* platform : {"Android", "iPhone OS"}) {
        SCOPED_TRACE(platform);
        // Installing erases the disk and opens a new store account, so the second platform begins
        // as a new player.
        install(platform, decode(R"({"online": true, "products": [{"productIdentifier": "kv_starter_pack_1", "localizedPrice": "$1.99"}]})").value(),
                Ads::placeholders);
        playTheFirstLevel();
        reachMap();
        route({"diamondButton", "buy2", "claim"});
        reachMap();
        EXPECT_EQ(profile().getDiamondTotal(), 550);

        play(1, "2");
        route({"ok", "closeAd"}); // the interstitial
        complyUntil("the rank-up", [this] { return answers("double"); });
        // Read before the reward is paid, which is why twice the reward is expected on top of it
        // later, and not once.
        const int gold = profile().getGoldTotal();
        route({"double"});
        wait(9000);
        // Nine seconds into the video nothing may have been paid yet. The gold comes only after it
        // has been closed.
        EXPECT_EQ(profile().getGoldTotal(), gold) << "The video is still on.";
        route({"closeAd"});
        reachMap();
        EXPECT_EQ(profile().getGoldTotal(), gold + 2 * PlayerRankManager::getReward(1).value);

        play(1, "2a");
        route({"ok", "closeAd"});
        complyUntil("the offer", [this] { return print("hud")["state"] == "specialOffer" || isOnTheMap(); });
        // The offer need not come after the first victory. He then enters level 3 and leaves it by
        // the pause menu, at most twice, without winning it, and looks again after each visit.
        for (int visits = 0; visits < 2 && print("hud")["state"] != "specialOffer"; ++visits) {
            enter("3");
            route({"pauseButton", "exitGame"});
            complyUntil("the offer", [this] { return print("hud")["state"] == "specialOffer" || isOnTheMap(); });
        }
        route({"buy", "claim"});
        reachMap();
        EXPECT_TRUE(profile().getPurchases("kv_starter_pack_1"));

        // The pack has ended the interstitials: nobody closes one, and he gets to the map all the same.
        play(1, "3");
        reachMap();

        // Set before the start that is to see it and cleared right after, because it would
        // otherwise also apply to the next platform's first start.
        launch.notificationType = "museum";
        killAndStart(24 * 3600);
        launch.notificationType = "";
        EXPECT_TRUE(game->kv_analytics->museumEnteredViaNotification);
        // From here only the gold that the museum made during the day away is counted.
        museumGold = 0;
        reachMap();
        EXPECT_GT(museumGold, 0);
        EXPECT_EQ(profile().getDiamondTotal(), 550);
        // Both purchases, the diamonds and the pack, must have been completed with the store.
        EXPECT_TRUE(account->unfinished.empty());
        takeAdLog();
    }
}

} // namespace
