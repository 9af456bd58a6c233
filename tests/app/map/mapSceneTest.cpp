/*
 * Plays visits to the map on a complete running game and checks which levels open, which buttons
 * answer, which popups come in which order, what is saved and what is heard. A test first puts the
 * profile into the state it needs, since the map works through waiting wins and tutorials once it
 * is opened. It then opens the map, gets past popups with reachMenu() or route(), and reads the
 * outcome from the printed map, from the profile or from hudStates, which collects entered states
 * until a test clears it. Restarts in between keep the disk, so they show what was really saved.
 */
#include "app/map/mapVisit.h"

#include "core/spineHelper.h"
#include "log.h"
#include "map/mapWays.h"
#include "profile/levelGraph.h"
#include "profile/artifactData.h"
#include "profile/museumManager.h"
#include "profile/totals.h"
#include "sound/cue.h"
#include "store/specialOfferManager.h"
#include "store/storeManager.h"
#include "textsIn.h"
#include "wipe/transitionManager.h"

namespace {

using Map = MapVisit;

// A SpineHelper counts as one and is not searched further, so skeletons nested inside it add
// nothing. Other groups add up their children, and an object that is neither counts 0.
int skeletonsIn(const DisplayObject& object) {
    if (dynamic_cast<const SpineHelper*>(&object)) return 1;
    int count = 0;
    if (const auto* group = dynamic_cast<const Group*>(&object)) {
        group->forEachChild([&](DisplayObject& child) { count += skeletonsIn(child); });
    }
    return count;
}

// The end of testing::Range is exclusive, so these tests run for areas 1 to 4.
struct MapOfArea : MapVisit, testing::WithParamInterface<int> {};
INSTANTIATE_TEST_SUITE_P(All, MapOfArea, testing::Range(1, 5));

TEST_P(MapOfArea, EachClearOpensExactlyItsChildrenAlsoAfterARestart) {
    const int area = GetParam();
    const LevelGraph graph(game->files, area);
    std::map<std::string, bool> expected;
    // In a new profile level "1" alone is open. The map keeps growing through the test, so each
    // comparison also shows that earlier levels stayed open and that none opened too soon.
    for (const LevelEntry& level : graph.levels) expected[level.name] = level.name == "1";
    const auto openLevels = [&] {
        std::map<std::string, bool> open;
        const Value levels = print("map")["levels"];
        // A cleared level counts as open too, because the state is compared with "Locked" and
        // nothing else.
        for (const auto& [name, state] : levels.record()) open[name] = state != "Locked";
        return open;
    };

    for (const LevelEntry& level : graph.levels) {
        SCOPED_TRACE(level.name);
        // Varies the result with the index: 7 gives 2 stars and no crown, 9 gives 4 stars and a
        // perfect win.
        win(area, level.name, {.stars = level.index % 5, .isPerfect = level.index % 5 == 4});
        openMap();
        ASSERT_TRUE(reachMenu()) << hudStates;
        wait(4000); // after "18" the ways open while the menu already answers
        for (const LevelEntry* child : level.childrenLevels) expected[child->name] = true;
        EXPECT_EQ(openLevels(), expected);

        // The second look comes from the disk alone, and one frame after opening: the win has been
        // shown already, so its children must be open without another pass.
        restart();
        openMap();
        EXPECT_EQ(openLevels(), expected);
        EXPECT_EQ(print("map")["levels"][level.name], "Cleared");
    }
}

TEST_P(MapOfArea, WhatAFirstWinOpensIsInSightAndSoIsTheNextNumber) {
    const int area = GetParam();
    const LevelGraph graph(game->files, area);
    for (const auto& [width, height] : {std::pair(1080, 1920), {1536, 2048}, {1280, 1920}}) {
        // restart() passes these members to the new game, so they have to be set before it.
        std::tie(screenWidth, screenHeight) = std::pair(width, height);
        // The old game ends before the disk is erased, so that nothing it writes while closing can
        // land on the emptied disk. The endGame() inside restart() then finds nothing left to end.
        endGame();
        disk.erase();
        restart();
        skipTutorials();
        for (const LevelEntry& level : graph.levels) {
            win(area, level.name);
            openMap();
            ASSERT_TRUE(reachMenu()) << hudStates;
            std::set<std::string> expected;
            for (const LevelEntry* opened : level.childrenLevels) expected.insert(opened->name);
            // std::stoi stops at the first letter, so "2" and "2a" both ask for "3". The three
            // forms of 18 are left out as no number follows them. Where the next number is also a
            // child, the set keeps it once.
            if (level.name != "18" && level.name != "18a" && level.name != "18b") expected.insert(std::to_string(std::stoi(level.name) + 1));
            // A name answers only while its button is among those in view, so this proves that the
            // map has come to rest where the level can be seen and tapped.
            for (const std::string& name : expected) EXPECT_TRUE(waitUntil([&] { return answers(name); }, 4000)) << width << ": " << name << " after " << level.name;
        }
    }
}

TEST_P(MapOfArea, NoLevelLiesInTheTouchAreaOfAnother) {
    LevelGraph graph(game->files, GetParam());
    const MapLayout layout(640, graph.map.height);
    MapWays ways(*game, graph, layout);
    const auto areaOf = [&](const LevelEntry& level) {
        const DisplayObject& area = *ways.buttonOf(level).touchCatch;
        // The bounds are in the touch area's own coordinates. The transform brings the areas of
        // different buttons into one space, where they can be compared.
        return area.contentTransform()(area.bounds());
    };
    for (const LevelEntry& level : graph.levels) {
        for (const LevelEntry& other : graph.levels) {
            const Box one = areaOf(level), two = areaOf(other);
            // The overlap of two boxes runs from the larger left and top to the smaller right and
            // bottom. For spans of 0 to 10 and 20 to 30 it would run from 20 to 10, which has to
            // count as empty.
            const Box shared{std::max(one.left, two.left), std::max(one.top, two.top), std::min(one.right, two.right),
                             std::min(one.bottom, two.bottom)};
            // The inner loop also meets the level itself, which overlaps fully and is told apart
            // by its address.
            EXPECT_TRUE(&level == &other || shared.isEmpty()) << level.name << " and " << other.name;
        }
    }
}

TEST_F(Map, TheWholePictureOfALevelTakesItsTap) {
    skipTutorials();
    for (const char* level : {"1", "2"}) profile().setProgress({.level = level}, {.unlocked = true, .passed = true});
    // Offsets from the middle of the button, with y growing downwards: 80 above it, 70 to the
    // right and 80 below, and 50 below.
    for (const auto& [level, x, y] : {std::tuple("2a", 0, -80), {"2a", 70, 80}, {"2", 0, 50}}) {
        // Opened anew in each round, because the tap before has led away to loadGameScene.
        openMap();
        ASSERT_TRUE(reachMenu());
        const Point middle = button(level)->middle, place{middle.x + x, middle.y + y};
        touch(Phase::began, place);
        touch(Phase::ended, place);
        EXPECT_EQ(scene(), "loadGameScene") << level << " " << x << " " << y;
        EXPECT_EQ(profile().getCurrentPosition().level, level);
    }
}

TEST_F(Map, ATapOnTheDiggerStartsNoLevelBehindHim) {
    skipTutorials();
    const LevelGraph graph(game->files, 3);
    for (const LevelEntry& level : graph.levels) profile().setProgress({.area = 3, .level = level.name}, {.unlocked = true, .passed = true});
    profile().changeArea(3);
    // Fixed places on the stage. What lies under them depends on where the map stands, so the
    // current level is set before each opening. The first tap must be swallowed by the digger,
    // while the second, just outside his frame, must still reach a level.
    constexpr Point digger{460, 1000}, besideHisRoundFrame{427, 892};
    for (const auto& [current, place, next] : {std::tuple("13", digger, "mainMenu"), {"10", besideHisRoundFrame, "loadGameScene"}}) {
        profile().changeLevel(current);
        openMap();
        ASSERT_TRUE(reachMenu());
        touch(Phase::began, place);
        touch(Phase::ended, place);
        EXPECT_EQ(scene(), next);
    }
}

TEST_F(Map, AKillAtAnyMomentOfTheProgressUpdateLosesNoWin) {
    skipTutorials();
    win(1, "1", {.stars = 3, .isPerfect = true});
    // Each round lets the show run five frames longer than the last before the game is ended, so
    // the cut moves through the whole sequence. The loop ends once the update has been stored as
    // done, and the limit of 10000 ms stops it if that never happens.
    for (double time = 0; profile().checkForUpdates(); time += 5 * frameTime) {
        ASSERT_LT(time, 10000);
        // 150 + 100 + 20 + 30 = 300. The win is made once, before the loop, so less would mean a
        // lost reward and more a reward paid again after a restart.
        EXPECT_EQ(profile().getPlayerExperience(), 3 * 50 + 100 + 2 * 10 + 30); // stars, crown, cells of way, a level
        openMap();
        wait(time);
        restart();
    }
    const LevelProgress progress = profile().getProgress({});
    EXPECT_TRUE(progress.passed && progress.isPerfect && progress.stars == 3);
}

TEST_F(Map, AWinWithoutAShowIsStoredAndThePassGoesOn) {
    skipTutorials();
    profile().setProgress({.level = "1"}, {.unlocked = true, .passed = true});
    for (const char* level : {"1", "19"}) { // a replay, and a level that the map lacks
        win(1, level, {.stars = 2, .isPerfect = true});
        openMap();
        wait(2500);
        // Nothing is pressed here: the menu has to come by itself although there is no way or
        // level to show.
        EXPECT_TRUE(answers("settings") && answers("2")) << level;
        EXPECT_EQ(profile().getProgress({.level = level}).stars, 2);
        // Still the stars of level "1" in both rounds. The win of "19" is stored in the profile
        // but must not disturb what the map shows.
        EXPECT_EQ(print("map")["stars"]["1"], 2);
        EXPECT_EQ(print("map")["crowns"]["1"], true);
    }
}

TEST_F(Map, AfterTheLastNumberNoExperienceFliesOverAPopup) {
    skipTutorials();
    for (const char* level : {"1", "2"}) profile().setProgress({.level = level}, {.unlocked = true, .passed = true});
    win(1, "18", {.stars = 3, .isPerfect = true});
    openMap();
    ASSERT_TRUE(waitUntil([this] { return print("hud")["state"] == "rankUp"; }));
    // Looks at each frame, as a flying text may be gone again within a moment. The assertion ends
    // the test at the first find instead of repeating the failure for the rest of the six seconds.
    for (double time = 0; time < 6000; time += frameTime) {
        wait(frameTime);
        ASSERT_EQ(textsIn(*game->stage.free).find("+XP"), std::string::npos) << time;
    }
}

TEST_F(Map, ItsExperienceBarRestsWhereNothingWasEarned) {
    skipTutorials();
    openMap();
    int changes = 0;
    // Listens from just after the opening, so the count covers the rest of the pass as well as the
    // detour through the settings.
    listeners->listen<XpValueChanged>([&](const XpValueChanged&) { ++changes; });
    route({"settings", "back", "settings"});
    EXPECT_EQ(changes, 0);
}

TEST_F(Map, AWinInAnotherAreaWaits) {
    win(2, "1");
    // win() has moved the player to area 2. Back in area 1 the map must leave that win pending, so
    // that it can be shown when its own area is opened.
    profile().changeArea(1);
    openMap();
    EXPECT_TRUE(reachMenu());
    EXPECT_TRUE(profile().checkForUpdates());
}

TEST_F(Map, WithoutItsFileThePaperIsEmptyAndTheMenuWorks) {
    win(5, "1");
    openMap();
    EXPECT_TRUE(reachMenu());
    // The win counts as dealt with although there was no map to show it on. Otherwise it would
    // stay pending for good.
    EXPECT_FALSE(profile().checkForUpdates());
    EXPECT_EQ(takeLogLines("stageMaps/5.json"), 2); // at the win and on the map
}

TEST_F(Map, AFingerThatTravelsScrollsAndOneThatStaysStartsTheLevel) {
    skipTutorials();
    openMap();
    wait(1000);
    // press() expects the button to be found, not that it answers. Neither this tap nor the one on
    // the locked level may start anything, which the scene check in the loop confirms.
    press("1"); // the pass is still running
    ASSERT_TRUE(reachMenu());
    press("2"); // locked
    // The limit between tap and scroll: 11 units of travel scroll and leave the scene alone, 10
    // still count as a tap. The order matters, since the tap that starts the level has to come
    // last.
    for (const double travel : {11, 10}) {
        wait(2000);
        ASSERT_EQ(scene(), "mainMenu");
        // Read again in each round, because the scroll of the first has moved the button.
        const Point place = button("1")->middle, moved{place.x, place.y - travel};
        touch(Phase::began, place);
        touch(Phase::moved, moved);
        touch(Phase::ended, moved);
    }
    EXPECT_EQ(scene(), "loadGameScene");
    // The back key must neither leave the loading scene nor shorten it: it still stands after 2950
    // ms and has given way 100 ms later.
    game->keys.add({"back", false});
    wait(2950);
    EXPECT_EQ(scene(), "loadGameScene");
    wait(100);
    EXPECT_EQ(scene(), "gameScene");
}

TEST_F(Map, AFingerThatRestsOnALevelStartsNothingOnceAMenuHasOpened) {
    skipTutorials();
    openMap();
    ASSERT_TRUE(reachMenu());
    const Point place = button("1")->middle;
    touch(Phase::began, place);
    press("goldButton");
    // Closes the gold menu again, so the map answers as before when the finger lifts. That a menu
    // opened in between is then the one reason for the tap not to count.
    ASSERT_TRUE(reachMenu());
    touch(Phase::ended, place);
    EXPECT_EQ(scene(), "mainMenu");
}

TEST_F(Map, WithoutEnergyThePassAndATapLeadToTheEnergyMenu) {
    skipTutorials();
    profile().setEnergyPointsAndTimer(-5);
    openMap();
    wait(4000);
    EXPECT_EQ(hudStates, "nonInteractive buyEnergyMenu ");
    // The menu has opened by itself at the end of the pass. After it is left, a tap on a level
    // must open it a second time instead of starting the level.
    game->keys.add({"back", false});
    wait(2000);
    press("1");
    wait(2000);
    EXPECT_EQ(hudStates, "nonInteractive buyEnergyMenu mainMenu buyEnergyMenu ");
}

TEST_F(Map, TutorialsComeInTheirTurnAndForceTheirLevel) {
    profile().storePurchase("kv_starter_pack_1", true);
    // Returns the states entered during this visit and the level that is forced, as JSON: a quoted
    // name, or false for none. With a null level the map is opened again without a new win.
    const auto visitAfter = [this](const char* level) {
        hudStates.clear();
        if (level) win(1, level);
        openMap();
        EXPECT_TRUE(reachMenu());
        return hudStates + "-> " + encode(print("map")["forceButton"]);
    };
    EXPECT_EQ(visitAfter("1"), R"(nonInteractive tutorial nonInteractive tutorial mainMenu -> "2")");
    // While "2" is forced, another open level does not start.
    press("1");
    EXPECT_TRUE(scene() == "mainMenu" && answers("2"));

    EXPECT_TRUE(visitAfter("2").starts_with("nonInteractive nonInteractive tutorial ")) << hudStates;
    // reachMenu() left the rank-up popup by the back key, so its reward is still unclaimed. It is
    // claimed here to keep the popup out of the next visits.
    EXPECT_FALSE(profile().hasLevelUpBeenClaimed());
    profile().claimRankUp();
    profile().setScreenTutorials("passed_1-2", true);
    // Twice the same, as this tutorial returns with each visit while "2a" is unpassed. Those after
    // "13" and "18" below come once and force nothing.
    for (int visit = 0; visit < 2; ++visit) EXPECT_EQ(visitAfter(nullptr), R"(nonInteractive tutorial mainMenu -> "2a")");
    EXPECT_TRUE(answers("2a") && !answers("3"));

    profile().setProgress({.level = "2a"}, {.unlocked = true, .passed = true});
    for (const char* level : {"13", "18"}) {
        profile().setProgress({.level = level}, {.unlocked = true, .passed = true});
        EXPECT_EQ(visitAfter(nullptr), "nonInteractive tutorial mainMenu -> false") << level;
        EXPECT_EQ(visitAfter(nullptr), "nonInteractive mainMenu -> false") << level;
    }
}

TEST_F(Map, ItSpeaksALanguageFromTheMomentItIsChosen) {
    skipTutorials();
    openMap();
    ASSERT_TRUE(reachMenu());
    for (const auto& [language, area, shop] : {std::tuple("pt_br", "|Mina Velha|", "|Loja|"), {"en_us", "|Old Mine|", "|Shop|"}}) {
        profile().setLanguage(language);
        // Read without a frame in between, so the texts must change within setLanguage() itself.
        // The bars enclose a whole text, which keeps parts of longer texts from matching.
        const std::string texts = textsIn(*game->stage.root);
        EXPECT_TRUE(texts.find(area) != std::string::npos && texts.find(shop) != std::string::npos) << texts;
    }
}

TEST_F(Map, ASceneThatOpensWhileTheWipeLiftsIsNotDisturbed) {
    skipTutorials();
    game->transitionManager->cover({.callback = [this] { game->pages.open(scenes::mainMenu); }});
    // The moment when the wipe still covers the picture but is no longer busy. Opening the map a
    // second time right then must still yield a single pass in hudStates.
    ASSERT_TRUE(waitUntil([this] { return game->transitionManager->isVisible() && !game->transitionManager->isBusy(); }));
    openMap();
    wait(5000);
    EXPECT_EQ(hudStates, "nonInteractive mainMenu ");
}

TEST_F(Map, ItsMusicComesBackAfterAVideoButIsNotDoubledAfterALevel) {
    skipTutorials();
    TransitionManager& wipe = *game->transitionManager;
    wipe.cover({.showAd = ShowAd::interstitial, .callback = [this] { game->pages.open(scenes::mainMenu); }});
    wait(5000);
    ASSERT_TRUE(answers("settings"));
    EXPECT_TRUE(game->sound.isPlaying(channels::musicCue.first) && !game->sound.isPlaying(channels::music.first));

    // No callback this time, so the scene stays and the music must return on the music channel at
    // 0.6 without the opening cue.
    wipe.cover({.showAd = ShowAd::rewarded});
    wait(3000);
    game->bus.send(ScriptLine{{"hud", "mainMenu"}, [](const Value&) {}});
    wait(3000);
    EXPECT_TRUE(!game->sound.isPlaying(channels::musicCue.first) && game->sound.isPlaying(channels::music.first));
    EXPECT_DOUBLE_EQ(game->sound.getVolume(channels::music.first), 0.6);
}

TEST_F(Map, ItsMusicComesBackOnceAfterEachVisitToTheShopAndThePolaroids) {
    skipTutorials();
    openMap();
    for (const char* screen : {"shop", "shop", "polaroid", "settings"}) {
        route({screen, "back"});
        wait(4000);
        // Switching the sound off and on must bring back the same one track at the same volume,
        // not a second one or the cue.
        profile().setOptions({.sound = false});
        profile().setOptions({.sound = true});
        EXPECT_TRUE(game->sound.isPlaying(channels::music.first)) << screen;
        EXPECT_DOUBLE_EQ(game->sound.getVolume(channels::music.first), 0.6) << screen;
        EXPECT_FALSE(game->sound.isPlaying(channels::musicCue.first)) << screen;
    }
    press("1");
    wait(1500);
    EXPECT_EQ(scene(), "loadGameScene");
    EXPECT_FALSE(game->sound.isPlaying(channels::music.first)) << "He sleeps.";
}

TEST_F(Map, AnAreaThatIsEnteredFromThePolaroidsShowsItsWaitingWin) {
    skipTutorials();
    profile().setAreaUnlocks(2, true);
    win(2, "1");
    profile().changeArea(1);
    openMap();
    // "2" answers only after the waiting win of "1" has been shown and has opened it, so the route
    // itself proves that the show took place.
    route({"polaroid", "rightArrow", "polaroidPlay", "2"});
    EXPECT_FALSE(profile().checkForUpdates());
    EXPECT_EQ(scene(), "loadGameScene");
    EXPECT_EQ(ProfileManager::progressKey(profile().getCurrentPosition()), "1-2-2");
}

TEST_F(Map, OnePassShowsEverythingInItsOrder) {
    const artifactData::Entry& artifact = artifactData::getArtifactList().front();
    profile().collectArtifact({.area = 1, .level = "2a"});
    game->museumManager->updateMuseumData();
    game->museumManager->claimArtifact(artifact.pack, *artifact.index);
    game->kv_storeManager->validProducts["kv_starter_pack_1"].localizedPrice = "$1.99";
    SpecialOfferManager(*game).startLimitedTimeOffer("starterPack");
    profile().offeredSpecial(); // every second pass shows the offer
    // 20 hours are 72,000 seconds, far more than the 14,000 in which a single artifact fills the
    // wallet, so the pass begins with the museum's popup.
    game->calendar.time += 20 * 3600;
    win(1, "1");
    win(1, "2");

    openMap();
    // The buttons follow the order of the popups: the wallet, the offer, the speeches, the new
    // rank, the last speeches. route() throws if one of them doesn't come in its turn.
    route({"claim", "back", "colorCard", "colorCard", "colorCard", "colorCard", "claim", "colorCard", "colorCard"});
    EXPECT_TRUE(waitUntil([this] { return answers("2a"); }));
    EXPECT_EQ(hudStates, "nonInteractive collectMuseumProfit specialOffer tutorial nonInteractive tutorial rankUp tutorial mainMenu ");
}

TEST_F(Map, ASecondPassPointsWithOneArrow) {
    skipTutorials();
    // Makes this one tutorial due again, and with it the arrow that points to "2a".
    profile().setScreenTutorials("unlocked_1-2a", false);
    for (const char* level : {"1", "2"}) profile().setProgress({.level = level}, {.unlocked = true, .passed = true});
    openMap();
    const auto skeletonsAfterPass = [this] {
        route({"colorCard", "colorCard"});
        wait(5000);
        EXPECT_TRUE(answers("2a") && !answers("3"));
        return skeletonsIn(*game->stage.root);
    };
    const int first = skeletonsAfterPass();
    // Leaves for the flight and returns to the same area, which runs a second pass. An arrow left
    // over from the first would raise the count. Comparing with the first count spares knowing how
    // many skeletons the map has anyway.
    route({"polaroid", "polaroidPlay"});
    EXPECT_EQ(skeletonsAfterPass(), first);
}

} // namespace
