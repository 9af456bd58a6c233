// The museum, its earnings and the flight between the areas, as a player meets them on the map.
#include "app/map/mapVisit.h"
#include "common/profile/powerCuts.h"
#include "menus/hudStage.h"
#include "museum/artifactClaim.h"
#include "museum/collectMuseumHud.h"
#include "museum/museumStates.h"
#include "museum/polaroidStrip.h"
#include "museum/skyModule.h"
#include "sound/audioManager.h"
#include "store/storeManager.h"
#include "textsIn.h"

#include <deque>

namespace {

/// Finds and claims the first so many artifacts of the catalogue.
void exhibit(Game& game, int claimed, int found = 0) {
    int number = 0;
    // Walks as far as the larger number: (5, 7) finds seven and claims the first five, (0, 5)
    // finds five and claims none.
    for (const artifactData::Entry& entry : artifactData::getArtifactList().first(std::max(claimed, found))) {
        const std::string level(std::get<std::string_view>(entry.level));
        game.profileManager->collectArtifact({.area = entry.area, .level = level});
        // Comes between find and claim, so that the museum knows of the artifact before it is
        // claimed.
        game.museumManager->updateMuseumData();
        if (++number <= claimed) game.museumManager->claimArtifact(entry.pack, *entry.index);
    }
}

// Starts with the map's first tutorial already seen. The others can still come up, which is why
// the tests reach the menu through reachMenu().
struct MuseumVisit : MapVisit {
    MuseumVisit() { profile().setScreenTutorials("unlockedMap", true); }

    void openMenu() {
        openMap();
        ASSERT_TRUE(reachMenu());
        // What the arrival entered is dropped, so a test compares only the states that it causes
        // itself.
        hudStates.clear();
    }
    // Enters a state as a script would, with its fields as JSON text. The answer is ignored.
    void askFor(const std::string& state, const std::string& fields) {
        game->bus.send(ScriptLine{{"hud", state, fields}, [](const Value&) {}});
    }
    bool shows(const std::string& text) {
        // The bars mark the ends of a text, so "1/350" is not found inside "11/350".
        return textsIn(*game->stage.root).find('|' + text + '|') != std::string::npos;
    }
    int wallet() { return game->museumManager->getProfitProgress().totalAmmount; }
};

// Children are visited from the bottom up, so the last one visited is the uppermost. The group
// must not be empty: it is before changeArea(), and then there would be nothing to return.
const DisplayObject& lightningOf(const SkyModule& sky) {
    const DisplayObject* uppermost = nullptr;
    sky.propView_front->forEachChild([&](DisplayObject& child) { uppermost = &child; });
    return *uppermost;
}

} // namespace

TEST_F(MuseumVisit, screenEarnsAlongWithTheEconomyAlsoThroughASleep) {
    exhibit(*game, 12);
    openMenu();
    route({"museum"});
    wait(10 * 60'000);
    const int earned = wallet();
    EXPECT_NEAR(earned, 145, 4);
    bool isNear = false;
    // The number on the screen may differ a little from the wallet, so any amount within 4 of it
    // will do.
    for (int amount = earned - 4; amount <= earned + 4; ++amount) isNear |= shows(std::to_string(amount) + "/1,250");
    EXPECT_TRUE(isNear);

    // At about 14.5 a minute the 1200 seconds asleep add some 290, to about 435. That is well
    // below the limit of 1,250, so the comparison can't succeed merely because both are full, and
    // it needs no thousands separator.
    game->hear({"applicationSuspend"});
    game->calendar.time += 1200;
    game->hear({"applicationResume"});
    wait(50);
    EXPECT_TRUE(shows(std::to_string(wallet()) + "/1,250"));
}

TEST_F(MuseumVisit, walletThatFillsOnTheScreenOpensThePopupOnce) {
    exhibit(*game, 1);
    // One artifact earns 1.5 a minute, so 350 take 14,000 seconds. Ten seconds are left, and the
    // wallet fills while the player is in the museum, not before the map opens.
    game->calendar.time += 14000 - 10;
    openMenu();
    route({"museum", "claim"});
    ASSERT_TRUE(waitUntil([&] { return answers("settings"); }));
    // One entry of collectMuseumProfit: the popup must not open again on the way back to the map.
    EXPECT_EQ(hudStates, "museumMenu collectMuseumProfit mainMenu ");
    EXPECT_EQ(profile().getGoldTotal(), 350);
    EXPECT_EQ(wallet(), 0);
}

TEST_F(MuseumVisit, everyWayOutOfThePopupShowsTheWaitingWin) {
    // Takes effect at the next start, so it has to be set before the restart() in the loop.
    prepare = [](Engine& engine) { useScriptedPorts(engine, Value::Record{{"online", true}}); };
    // The disk is kept between the rounds, so each way wins the next level and has a fresh win
    // waiting.
    for (const auto& [way, level] : {std::pair("claim", "1"), {"double", "2"}, {"backKey", "3"}}) {
        SCOPED_TRACE(way);
        const bool isLeft = way == std::string_view("backKey");
        restart();
        skipTutorials();
        exhibit(*game, 1);
        // Beyond the 14,000 seconds that fill the wallet, so the popup comes first and the win has
        // to wait behind it.
        game->calendar.time += 20'000;
        win(1, level);
        // Taken after the win, so that a rise can come only from the popup.
        const int gold = profile().getGoldTotal();
        openMap();
        ASSERT_TRUE(waitUntil([&] { return answers("double"); }));
        if (isLeft) game->keys.add({"back", false});
        else press(way);
        ASSERT_TRUE(reachMenu());
        EXPECT_EQ(print("map")["levels"][level], "Cleared");
        // Claiming and doubling pay, leaving by the back key doesn't. The wallet then stays full,
        // which the rest of the round relies on.
        EXPECT_EQ(profile().getGoldTotal() > gold, !isLeft);
        if (!isLeft) continue;

        // The full wallet no longer opens the popup by itself, until the next visit.
        wait(1000);
        // Asked for by hand, the popup must still open although it was left before.
        route({"museum", "museumCollect"});
        ASSERT_TRUE(waitUntil([&] { return answers("claim"); }));
        game->keys.add({"back", false});
        ASSERT_TRUE(waitUntil([&] { return answers("settings"); }));
        openMap();
        EXPECT_TRUE(waitUntil([&] { return answers("claim"); }));
    }
}

TEST_F(MuseumVisit, claimsShowTheirBonusesAndThenFreeTheHud) {
    // One claim after another in the same museum, so a row builds on those above it. dinoHead
    // brings no bonus: the count stays at 1, the limit stays at 350, and its show is the shortest.
    const struct {
        std::string fields, rate, capBefore, capAfter;
        double time; ///< ms
        int bonuses; ///< so far
    } claims[] = {
        {R"("artifactName":"dinoClaw","artifactPack":1)", "1.5", "0", "350", 4900, 1},
        {R"("artifactName":"dinoHead","artifactPack":1)", "2", "350", "350", 1750, 1},
        {R"("artifactName":"dinoRibs","artifactPack":1)", "2.5", "350", "500", 3450, 2},
        {R"("artifactName":"romanColumn","artifactPack":4)", "2.25", "500", "550", 4900, 3},
    };
    int bonuses = 0;
    listeners->listen<ClaimFirstArtifact>([&](const ClaimFirstArtifact&) { ++bonuses; });
    openMenu();
    exhibit(*game, 0, 5); // only now, or the map itself would offer them
    // The wallet goes on earning during the shows, so the first coin may or may not have arrived.
    const auto showsCap = [&](const std::string& cap) { return shows("0/" + cap) || shows("1/" + cap); };
    for (const auto& claim : claims) {
        SCOPED_TRACE(claim.fields);
        const int before = game->museumManager->getTotalClaimedArtifacts();
        // The fields are put inside the braces after newUnlock, so that both form one JSON object.
        askFor("museumMenu", R"({"newUnlock":true,)" + claim.fields + "}");
        // The claim is recorded before its show, and the times in the table are measured from this
        // moment until the back button answers.
        ASSERT_TRUE(waitUntil([&] { return game->museumManager->getTotalClaimedArtifacts() > before; }));
        const double start = game->time();
        wait(1500);
        // 1.5 seconds in, the old limit must still be on view. The new one may appear only in the
        // course of the show.
        EXPECT_TRUE(showsCap(claim.capBefore));
        ASSERT_TRUE(waitUntil([&] { return answers("back"); }));
        EXPECT_NEAR(game->time() - start, claim.time, frameTime);
        EXPECT_TRUE(showsCap(claim.capAfter));
        EXPECT_TRUE(shows(claim.rate + " / min"));
        EXPECT_EQ(bonuses, claim.bonuses);
        ASSERT_TRUE(reachMenu());
    }
}

TEST_F(MuseumVisit, fullWalletStillRecordsTheClaim) {
    exhibit(*game, 1);
    openMenu();
    // Found after the menu was reached, for otherwise the map would offer them itself.
    exhibit(*game, 0, 3);
    game->calendar.time += 20000;
    askFor("museumMenu", R"({"newUnlock":true,"artifactName":"dinoHead","artifactPack":1})");
    route({"claim"});
    EXPECT_EQ(hudStates, "museumMenu collectMuseumProfit ");
    // The popup of the full wallet takes the place of the claim's show, yet dinoHead has to be
    // claimed all the same.
    EXPECT_TRUE(game->museumManager->isClaimed(1, 2));
    EXPECT_EQ(profile().getGoldTotal(), 350);
    EXPECT_FALSE(button("museumCollect"));
}

TEST(MuseumScreen, staysOpenBehindItsTutorialAndEarnsAgainAfterIt) {
    HudStage stage;
    exhibit(stage.game, 1);
    const auto isFree = [&] { return !stage.host.isHudBusy; };
    stage.enter(hudState::MuseumMenu{});
    ASSERT_TRUE(stage.timeUntil(isFree));
    showComeBackTutorial(stage.hud);
    stage.wait(1000);
    // Kept for comparison: the museum's texts must still be in the view while the tutorial lies
    // over them.
    const std::string museum = textsIn(*stage.hud.view);
    EXPECT_NE(museum.find("|0/350|"), std::string::npos);

    stage.hud.goBack();
    ASSERT_TRUE(stage.timeUntil(isFree));
    EXPECT_EQ(stage.entries, "museumMenu tutorial museumMenu ");
    // Compares lengths, not words, because the amount may have moved on. A second museum screen
    // would add its texts and make the whole longer.
    EXPECT_EQ(textsIn(*stage.hud.view).size(), museum.size()) << "no second screen";
    // At 1.5 a minute a coin takes 40 seconds, so one must have arrived after 41 if the earning
    // has resumed.
    stage.wait(41'000);
    EXPECT_NE(textsIn(*stage.hud.view).find("|1/350|"), std::string::npos);
}

TEST(MuseumEarnings, panelCanBeMadeWithoutItsState) {
    HudStage stage;
    std::unique_ptr<CollectMuseumHud> panel = createCollectMuseumPanel(stage.hud);
    // Held on its own, so that the view can still be asked whether it was removed after the panel
    // has been closed.
    const Ref<Group> view = panel->view;
    stage.hud.view->insert(view);
    EXPECT_NE(textsIn(*view).find("|0|"), std::string::npos);
    closeCollectMuseumPanel(panel);
    EXPECT_TRUE(view->isRemoved());
}

// The starter pack doubles the payment and so does the button, which together makes 4 x 350 =
// 1400. As part of the update sequence the popup tells the map to go on, once. Otherwise it
// returns to the main menu itself.
TEST(MuseumEarnings, payOnceAndLeadOn) {
    const struct {
        const char* button;
        bool hasDoubler, isUpdateSequence;
        int gold, updates;
    } cases[] = {
        {"claim", false, true, 350, 1},  {"claim", true, false, 700, 0},
        {"double", false, true, 700, 1}, {"double", true, false, 1400, 0},
    };
    for (const auto& [button, hasDoubler, isUpdateSequence, gold, updates] : cases) {
        SCOPED_TRACE(gold);
        HudStage stage(RootState::mainMenu, 1080, 1920,
                       [](Engine& engine) { useScriptedPorts(engine, *decode(R"({"online": true})")); });
        stage.game.kv_storeManager->checkInternet();
        if (hasDoubler) stage.game.profileManager->storePurchase("kv_starter_pack_1", true);
        stage.enter(hudState::CollectMuseumProfit{.ammount = 350, .isUpdateSequence = isUpdateSequence});
        stage.wait(700);
        stage.press(button);
        // A second tap on the popup that is already paying must not pay again.
        stage.press("claim");
        stage.wait(10'000);
        EXPECT_EQ(stage.game.profileManager->getGoldTotal(), gold);
        EXPECT_EQ(stage.map.updates, updates);
        EXPECT_EQ(stage.hud.currentState().is<hudState::MainMenu>(), updates == 0);
    }
}

TEST(MuseumEarnings, areInThePurseOrInTheWalletAfterAPowerCut) {
    const auto earn = [](Game& game) {
        // The claim is dated a million seconds back and the calendar then returns to where it was.
        // That is far more than the 14,000 seconds needed, so the wallet stands at its full 350.
        game.calendar.time -= 1e6;
        exhibit(game, 1);
        game.calendar.time += 1e6;
    };
    const auto check = [](Game& game) {
        // Lets the restarted game work out its wallet before it is read.
        game.museumManager->initialize();
        // The sum holds on both sides of the cut: 0 + 350 if the collection was lost, 350 + 0 if
        // it was kept. A sum of 700 would mean paid but not emptied, and 0 the reverse.
        EXPECT_EQ(game.profileManager->getGoldTotal() + game.museumManager->getMuseumHudData().totalAmmount, 350);
    };
    for (const Fault fault : {Fault::powerCut, Fault::tornCut}) {
        PowerCuts{earn, [](Game& game) { game.museumManager->collectProfit(350, 350); }, check, fault}.run();
    }
}

// Calls for the object itself first and then for all that lies below it, parents before their
// children.
void forEachIn(DisplayObject& object, const std::function<void(DisplayObject&)>& call) {
    call(object);
    if (const auto* group = dynamic_cast<Group*>(&object)) {
        group->forEachChild([&](DisplayObject& child) { forEachIn(child, call); });
    }
}

TEST(Flight, titlesDoNotCoverTheDogHoweverHighThePlaneSways) {
    constexpr double emptyEdges = 25; // units by which the boxes of letters and of turned ears exceed what is drawn
    for (const int screenHeight : {1024, 1365}) {
        HudStage stage(RootState::mainMenu, 768, screenHeight);
        stage.game.calendar.time = 1; // The clouds draw chance from it.
        stage.enter(hudState::PolaroidMenu{});
        for (const char* title : {"Sunken Ruins", "Green Deep", "Storm Temple"}) {
            ButtonPresser presser;
            presser.route({"rightArrow"}, 0);
            // A HudStage doesn't drive the presser, so it is stepped here together with the
            // frames.
            while (!presser.isDone()) {
                presser.step(stage.game);
                stage.wait(frameTime);
            }
            stage.wait(3000);
            // Both start beyond what is expected and are drawn towards each other: the lowest end
            // of the title and the highest top of the plane. 200 looks, 150 ms apart, follow the
            // swaying for 30 seconds.
            double titleEnd = 0, dogTop = 1000;
            for (int i = 0; i < 200; ++i) {
                stage.wait(150);
                forEachIn(*stage.hud.view, [&](DisplayObject& object) {
                    const auto* text = dynamic_cast<Text*>(&object);
                    const auto* plane = dynamic_cast<Skeleton*>(&object);
                    if (text && text->text() == title)
                        titleEnd = std::max(titleEnd, text->toContent({0, text->bounds().bottom}).y);
                    if (plane && plane->hasAnimation("Arrive_1"))
                        dogTop = std::min(dogTop, plane->toContent({0, plane->bounds().top}).y);
                });
            }
            // Proves that the title was found at all. With titleEnd still at 0 the next check
            // would pass without having compared anything.
            EXPECT_GT(titleEnd, 0) << title;
            EXPECT_LT(titleEnd, dogTop + emptyEdges) << title << " on a screen of 768 x " << screenHeight;
        }
    }
}

// Buying writes three things: the area, the diamonds and the statistics. Wherever the power fails,
// they must agree: open with 0 left and one map counted, or shut with 300 and none.
TEST(Flight, areaIsOpenAndPaidOrShutAndUnpaidAfterAPowerCut) {
    const auto buy = [](Game& game) {
        NotingMap map;
        HudHost host{.game = game, .map = &map};
        GameHud hud(host);
        game.stage.scenes->insert(hud.view);
        hud.initialize();
        hud.changeState(hudState::PolaroidMenu{});
        ButtonPresser presser;
        // One step to the right leads to area 2, whose price takes all of the 300 diamonds.
        presser.route({"rightArrow", "polaroidBuy"}, 0);
        while (!presser.isDone()) {
            EXPECT_FALSE(presser.step(game));
            game.step(50);
        }
    };
    int bought = 0;
    const auto check = [&](Game& game) {
        const bool isOpen = game.profileManager->getAreaUnlocks(2);
        EXPECT_EQ(game.profileManager->getDiamondTotal(), isOpen ? 0 : 300);
        EXPECT_EQ(game.boxes.box("stats").get<int>("maps_purchased_total"), isOpen);
        // Counts the runs in which the purchase survived.
        bought += isOpen;
    };
    const auto fund = [](Game& game) {
        game.profileManager->loadLanguage();
        game.profileManager->setDiamondTotal({.total = 300});
    };
    PowerCuts{fund, buy, check}.run();
    // Without this the test would also pass if the purchase never came about and each check found
    // the area shut.
    EXPECT_GT(bought, 0);
}

TEST_F(MuseumVisit, lockedAreaIsBoughtAfterADetourThroughTheShop) {
    openMenu();
    // Two steps to the right lead to area 3. Without enough diamonds its buy button leads to the
    // shop instead.
    route({"polaroid", "rightArrow", "rightArrow", "polaroidBuy"});
    profile().setDiamondTotal({.total = 400});
    route({"polaroidBuy"}); // The shop has no store here, and goes back by itself.
    ASSERT_TRUE(waitUntil([&] { return answers("settings"); }));
    EXPECT_EQ(hudStates, "polaroidMenu buyDiamondMenu polaroidMenu mainMenu ");
    EXPECT_EQ(profile().getDiamondTotal(), 0);
    EXPECT_EQ(profile().getCurrentPosition().area, 3);
    // Area 2, passed on the way, stays locked: just the area on show is bought.
    EXPECT_FALSE(profile().getAreaUnlocks(2));
    wait(1000);
    EXPECT_TRUE(answers("1")) << "the new map opens at its first level";
}

TEST_F(MuseumVisit, scrollLeadsToTheNextAreaUnlessPlayComesFirst) {
    profile().setAreaUnlocks(2, true);
    openMenu();
    // With newUnlock the flight is to move on to the next area by itself, after a moment.
    askFor("polaroidMenu", R"({"newUnlock":true})");
    ASSERT_TRUE(waitUntil([&] { return answers("polaroidPlay"); }));
    // Sends the touch directly, because press() would also wait out the tap before going on.
    for (const Phase phase : {Phase::began, Phase::ended}) touch(phase, button("polaroidPlay")->middle); // before the step
    // The step must not happen any more: for 1.5 seconds neither an arrow nor the back button may
    // answer, nor may the name of area 2 appear.
    EXPECT_FALSE(waitUntil([&] { return answers("rightArrow") || answers("back") || shows("Sunken Ruins"); }, 1500));
    ASSERT_TRUE(reachMenu());
    EXPECT_EQ(profile().getCurrentPosition().area, 1);

    askFor("polaroidMenu", R"({"newUnlock":true})");
    // The left arrow answers once the strip has arrived at area 2, so play now starts there.
    ASSERT_TRUE(waitUntil([&] { return answers("leftArrow"); }));
    route({"polaroidPlay"});
    ASSERT_TRUE(reachMenu());
    EXPECT_EQ(profile().getCurrentPosition().area, 2);
}

TEST(Flight, threePhotographsServeFiveAreasFromAnyStart) {
    Game game({.resources = RESOURCES});
    game.profileManager->loadLanguage();
    for (int start = 1; start <= 5; ++start) {
        int area = start;
        // The strip reports its area through onAreaChange, and the expected caption follows that
        // report. Steps at either end of the row therefore need no special case.
        PolaroidStrip strip(game, {.area = start, .onAreaChange = [&](int next) { area = next; }, .mayStep = {}});
        strip.showSceneMap();
        strip.exitPolaroid();
        // The 0 checks the first picture before any movement. Five steps each way then cover the
        // whole row from any start, and the last three turn around within it.
        for (const int direction : {0, 1, 1, 1, 1, 1, -1, -1, -1, -1, -1, 1, 1, -1}) {
            if (direction) strip.movePolaroids(direction);
            for (int frame = 0; frame < 200 && strip.isBusy(); ++frame) game.step(frameTime);
            std::string onShow;
            strip.view->forEachChild([&](DisplayObject& child) {
                // The photograph on show stands at x = 330, and the others of the three are
                // elsewhere.
                if (std::abs(child.x - 330) < 1) onShow += textsIn(child);
            });
            const std::string caption = game.profileManager->getText({"areaDescriptions", "1-" + std::to_string(area)});
            // The two extra characters are the bars around the text. A second photograph in the
            // same place would make it longer, and an empty one would break the substr() that
            // follows.
            ASSERT_EQ(onShow.size(), caption.size() + 2) << start << ' ' << area;
            EXPECT_EQ(onShow.substr(1, 10), caption.substr(0, 10));
        }
    }
}

TEST(Flight, lightningNeverFlashesMoreThanThreeTimesWithinASecond) {
    Game game({.resources = RESOURCES});
    SkyModule sky(game, 4);
    sky.changeArea(4);
    // Can be looked up only now, after changeArea() has filled the front view.
    const DisplayObject& flash = lightningOf(sky);
    std::deque<double> flashes; // when each of the last second began
    std::size_t most = 0;
    while (game.time() < 10 * 60'000) {
        const bool wasDark = flash.alpha == 0;
        game.step(frameTime);
        // Counts beginnings only: a flash that lasts for several frames is counted in the frame in
        // which it leaves 0.
        if (!wasDark || flash.alpha == 0) continue;
        // Added before the old ones are dropped, so the queue is never empty in the loop below. A
        // flash exactly 1000 ms old no longer counts: with beginnings at 0, 300, 600 and 1000 the
        // most is 3.
        flashes.push_back(game.time());
        while (flashes.front() <= game.time() - 1000) flashes.pop_front();
        most = std::max(most, flashes.size());
    }
    // Equal, not merely at most: within the ten minutes the limit must also be reached, so the
    // test can't pass on a sky without lightning.
    EXPECT_EQ(most, 3);
}

TEST(Flight, lightningEndsWithItsArea) {
    Game game({.resources = RESOURCES});
    SkyModule sky(game, 4);
    EXPECT_TRUE(sky.propView_front->isEmpty());
    sky.changeArea(4);
    const DisplayObject& flash = lightningOf(sky);
    const auto flashesWithin = [&](double ms) {
        // Stops at the first frame in which the flash is lit, so the call below ends in the middle
        // of one.
        for (const double end = game.time() + ms; game.time() < end && flash.alpha == 0;) game.step(frameTime);
        return flash.alpha > 0;
    };
    EXPECT_TRUE(flashesWithin(8200));
    // Must also put out the flash that is burning at this moment, or the next wait would end at
    // once with true.
    sky.changeArea(5);
    EXPECT_FALSE(flashesWithin(20'000));
}

TEST_F(MuseumVisit, flightsMusicFadesToItsEndAfterTheScreenHasGone) {
    const auto volume = [&] { return game->sound.getVolume(channels::musicCue.first); };
    openMenu();
    route({"polaroid"});
    ASSERT_TRUE(waitUntil([&] { return answers("back"); }));
    // Read once the flight has arrived and before it is left, as the measure for the half below.
    const double full = volume();
    press("back");
    wait(700); // half of the fade; the screen went after 400 ms
    EXPECT_TRUE(game->sound.isPlaying(channels::musicCue.first));
    EXPECT_NEAR(volume(), full / 2, full / 10);
    // Past the end of the fade: the cue is silent and the map's own music is heard again.
    wait(800);
    EXPECT_EQ(volume(), 0);
    EXPECT_GT(game->sound.getVolume(channels::music.first), 0);
}

TEST_F(MuseumVisit, flightLeavesTheChanceOfTheRulesAlone) {
    openMenu();
    // A copy, made after the map has opened, so that only what the flight draws would show as a
    // difference.
    const Random rules = game->random;
    // The flight is left by the back button, so browsing through the areas must not change the
    // current one.
    route({"polaroid", "rightArrow", "rightArrow", "rightArrow", "rightArrow", "back"});
    ASSERT_TRUE(reachMenu());
    EXPECT_EQ(game->random, rules);
    EXPECT_EQ(profile().getCurrentPosition().area, 1);
}

TEST_F(MuseumVisit, monkeyNeverGetsStuckInMuseumOrFlight) {
    // The number of seeds to run, 6 if the variable isn't set.
    const char* const wanted = std::getenv("SEEDS");
    // Two artifacts stay unclaimed, so the monkey also has claims to come across.
    exhibit(*game, 5, 7);
    openMenu();
    for (int seed = 1; seed <= (wanted ? std::atoi(wanted) : 6); ++seed) {
        SCOPED_TRACE(seed);
        game->calendar.time += 1500;
        // Goes through 250, 500 and 0 diamonds. 500 would buy area 2 for 300 or area 3 for 400,
        // the other amounts neither.
        profile().setDiamondTotal({.total = seed % 3 * 250});
        askFor(seed % 2 ? "polaroidMenu" : "museumMenu", "{}");
        wait(1000);
        const auto isBackOnMap = [&] { return print("hud")["state"] == "mainMenu"; };
        presser.monkey(25, seed);
        // The monkey may find its own way back to the map before it has finished. Both ends are
        // fine, but one must come within a minute.
        ASSERT_TRUE(waitUntil([&] { return presser.isDone() || isBackOnMap(); }, 60'000));
        presser = {}; // on the map it would start a level
        // The discarded presser can't lift its fingers any more, and one left down would disturb
        // the next steps.
        game->touches.cancelAll();
        // Adds the states of this seed to a failure's message and empties the string for the next
        // seed.
        SCOPED_TRACE(std::exchange(hudStates, {}));
        if (!reachMenu()) route({"claim"}); // A full wallet comes back until it is collected.
        ASSERT_TRUE(reachMenu()) << encode(print("hud"));
    }
}
