/*
 * Runs a GameHud through its states on simulated frames and checks when it is busy, what it has
 * entered and what it shows. A request made with changeState may stay pending for a while, so the
 * tests either call enter, which waits until nothing is pending, or let time pass with wait.
 * HudStage logs the name of each entered state in `entries`, and its shown method gives one part
 * of the HUD as JSON. Taps are played through the touch queue, so the speech tests depend on how
 * much time lies between two taps.
 */
#include "core/spineHelper.h"
#include "menus/hudStage.h"
#include "store/storeManager.h"

#include <source_location>

namespace {

using namespace hudState;

// Stands in for the empty result of timeUntil, which gives up after ten seconds. A measured time
// cannot be negative, so the two do not mix.
constexpr double never = -1;

/// Times are in ms: from the entry until the HUD is free, and from the exit until the next state is entered.
TEST(HudStates, FreeTheHudAndLeaveOnTime) {
    struct Case {
        HudRequest state;
        double free, exit;
        RootState root = RootState::mainMenu;
        // As a default member initializer this is evaluated where a row is initialized, so each
        // row carries its own place in the table.
        std::source_location line = std::source_location::current();
    };
    const Case cases[] = {
        {Offscreen{}, never, 400},
        {NonInteractive{}, never, 50},
        {MainMenu{}, 350, 300},
        {SimpleMenu{}, never, 300},
        {JustSettings{}, 500, 350},
        {hudState::Tutorial{.sequence = {{"Hello"}}}, never, 300},
        {ForceButton{}, 400, 300},
        {VictoryMenu{}, 500, 450, RootState::victoryMenu},
        {BuyDiamondMenu{}, 600, 400},
        {BuyGoldMenu{}, 500, 400},
        {SpecialOffer{}, 1000, 700},
        {BuyEnergyMenu{}, 400, 300},
        {MuseumMenu{}, 1000, 400},
        {hudState::CollectMuseumProfit{}, 500, 400},
        {PolaroidMenu{}, 2000, 400},
        {OutfitShop{}, 500, 300},
        {UseEnergy{.callback = [] {}}, never, 300, RootState::pauseMenu},
        {GetEnergy{.callback = [] {}}, never, 300},
        {RankUp{}, 1900, 1900},
        {Unlock{}, 400, 1300},
        {GameBuyEnergy{}, 400, 300, RootState::game_buyEnergy},
        {GameBuyUndo{}, 400, 450, RootState::game_buyUndo},
        {SettingsMenu{}, 600, 410},
        {GameSettings{}, 550, 410, RootState::pauseMenu},
        {PauseMenu{}, 400, 450, RootState::pauseMenu},
    };
    for (const Case& row : cases) {
        // Reports a failure at the row of the table, since the expectations below are shared by
        // all of them.
        const testing::ScopedTrace trace(row.line.file_name(), int(row.line.line()), row.state.name);
        constexpr double slack = 2 * frameTime + 1; // Each timer of a chain waits for its frame.
        // The diamond shop opens only on a phone that is online, and the energy shops only without a life.
        HudStage stage(row.root, 1080, 1920, [](Engine& engine) {
            // This lambda replaces the default preparation of HudStage, so it has to install the
            // scripted ports itself.
            engine.ports.device->facts.platform = "Android";
            useScriptedPorts(engine, Value::Record{{"online", true}});
        });
        stage.game.kv_storeManager->checkInternet();
        stage.game.profileManager->setEnergyPointsAndTimer(-5);
        stage.enter(row.state);
        // Comes after enter, when the victory menu is already in place. The time until the HUD is
        // free is then counted from this message.
        if (row.state.is<VictoryMenu>()) stage.game.bus.send(FinishedVictory{});
        EXPECT_NEAR(stage.timeUntil([&] { return !stage.host.isHudBusy; }).value_or(never), row.free, slack);

        // The explicit HudRequest gives both branches a common type, as MainMenu and Offscreen are
        // unrelated. Rows with another root have no map in their HudHost and leave for Offscreen
        // instead.
        stage.hud.changeState(row.root == RootState::mainMenu ? HudRequest(MainMenu{}) : Offscreen{});
        // The request stays pending while the old state leaves, so the time until nothing is
        // pending is the length of the exit.
        EXPECT_NEAR(stage.timeUntil([&] { return !stage.hud.pendingState(); }).value_or(never), row.exit, slack);
    }
}

// The first request becomes the pending one and is still entered. The second waits behind it and
// is overwritten by the third, so justSettings does not appear among the entries.
TEST(GameHud, HoldsTheNewestRequestUntilThePendingStateIsEntered) {
    HudStage stage;
    stage.hud.changeState(NonInteractive{});
    stage.hud.changeState(JustSettings{});
    stage.hud.changeState(MainMenu{});
    stage.wait(2000);
    EXPECT_EQ(stage.entries, "nonInteractive mainMenu ");
    EXPECT_FALSE(stage.host.isHudBusy);
}

// A state may ask for the next one while it is itself being entered. Such a request is held back
// until the entry is over, so the tutorial is still logged before the main menu.
TEST(GameHud, HoldsARequestFromInsideAnEntry) {
    HudStage stage;
    const auto leave = [&] {
        stage.hud.changeState(MainMenu{});
        // Checked inside the entry: the new request must not have become the pending state yet.
        EXPECT_FALSE(stage.hud.pendingState());
    };
    stage.hud.changeState(hudState::Tutorial{.sequence = {{"One"}, {"Two"}}, .setScene = leave});
    stage.wait(3000);
    EXPECT_EQ(stage.entries, "tutorial mainMenu ");
    // A completed tutorial calls nextUpdate once, so zero shows that this one was dropped and not
    // played to its end.
    EXPECT_EQ(stage.map.updates, 0);
    EXPECT_EQ(stage.shown("speech"), R"("")");
}

TEST(GameHud, DropsWhatAnEntryStillHadToDo) {
    HudStage stage;
    stage.enter(MainMenu{.diggerSpeech = Talk{.text = "Too late"}});
    // The main menu needs 350 ms to free the HUD, so after 200 ms part of its entry is still due
    // when the next state is requested.
    stage.wait(200);
    stage.enter(SimpleMenu{});
    stage.wait(1000);
    // A simple menu does not free the HUD by itself. A late step of the main menu would show here
    // as a free HUD, an interactive map or the speech "Too late".
    EXPECT_TRUE(stage.host.isHudBusy);
    EXPECT_EQ(stage.map.state, HudMap::State::nonInteractive);
    EXPECT_EQ(stage.shown("speech"), R"("")");
}

TEST(GameHud, LetsANewMoveReplaceTheOldOne) {
    HudStage stage;
    GameHud& hud = stage.hud;
    hud.hideCard();
    hud.animateDigger(portrait::moveUp, {.then = portrait::idle});
    // Interrupts both the card and the portrait halfway. If the replaced move still ran its
    // `then`, the idle animation would take the place of the change to the shop mood.
    stage.wait(200);
    hud.showCard();
    hud.enterMood(Mood::shop);
    stage.wait(1000);
    EXPECT_EQ(stage.shown("card"), "0.8");
    EXPECT_EQ(hud.lowerHud.diggerPortrait->animation(), "Portrait_Idle_to_Shop");
}

TEST(GameHud, GoesBackThroughWaysBackAndNeverPastItsRoot) {
    HudStage stage;
    stage.enter(JustSettings{});
    stage.enter(SimpleMenu{});
    stage.wait(500);
    // The simple menu leaves the HUD busy, and a busy HUD refuses the release of a button, so it
    // is freed by hand before the press.
    stage.hud.hudIsBusy(false);
    EXPECT_EQ(stage.host.getScreenPath(), "mainMenu/justSettings");
    stage.press("back"); // The button and the way back each shorten the path.
    EXPECT_EQ(stage.host.getScreenPath(), "");
    // Pops once more although the path already reads as empty. The back keys below must cope with
    // that and still arrive at the main menu.
    stage.host.screenPath.pop();
    stage.wait(1000);
    // The first key leads from justSettings to mainMenu. The second finds nothing further back and
    // enters mainMenu again, which is why it stands twice in the entries.
    for (int i = 0; i < 2; ++i) {
        stage.hud.hearBackKey({"back", false});
        stage.wait(1500);
    }
    EXPECT_EQ(stage.entries, "justSettings simpleMenu justSettings mainMenu mainMenu ");
    EXPECT_EQ(stage.host.getScreenPath(), "mainMenu");
    // Entering the root again must not pile up a second back action.
    EXPECT_EQ(stage.host.backButtonActions.depth(), 1);
}

TEST(GameHud, ForcesOneButton) {
    HudStage stage;
    stage.enter(ForceButton{});
    // Handlers are attached while one button is being forced, and this must not bring the buttons
    // of the lower bar back into the list below.
    for (const BarButton name : stage.hud.lowerHud.allButtons()) stage.hud.button(name).onRelease([] {});
    stage.wait(500);
    EXPECT_EQ(stage.shown("buttons"), R"(["museum","goldButton","diamondButton"])");
    stage.enter(MainMenu{});
    stage.wait(1000);
    EXPECT_EQ(stage.shown("buttons"), R"(["shop","settings","polaroid","museum","goldButton","diamondButton"])");
    EXPECT_TRUE(stage.hud.newsArrowsGroup->isEmpty());
}

// Walks through three lines of a tutorial. The first two point at a bar of the HUD, while the
// third has no such target and forces the level "2a" on the map.
TEST(DiggerSpeech, PlaysATutorialTapByTap) {
    HudStage stage;
    const Ref<Group> bar = stage.hud.upperHud.levelBarMasked;
    const auto animation = [&] { return stage.hud.lowerHud.diggerPortrait->animation(); };
    int completions = 0;
    stage.enter(hudState::Tutorial{.sequence = {{"One", Mood::happy, bar}, {"Two", Mood::happy, bar}, {"Three", Mood::thinking, nullptr, "2a"}},
                                   .completeTutorial = [&] { ++completions; }});
    // After 900 ms the talk does not accept a tap yet. The same tap succeeds once the further five
    // seconds have passed.
    stage.wait(900);
    stage.press("colorCard");
    stage.wait(5000);
    EXPECT_EQ(stage.shown("speech"), R"("One")") << "an early tap does nothing, and there is no time limit";

    stage.press("colorCard");
    stage.wait(500);
    EXPECT_EQ(stage.shown("speech"), R"("Two")");
    EXPECT_EQ(animation(), "Portrait_Happy_Loop");
    // The second line names the bar as its target, so there is an arrow now. It has to be gone as
    // soon as the tap closes this line.
    EXPECT_FALSE(stage.hud.newsArrowsGroup->isEmpty());

    stage.wait(1000);
    stage.press("colorCard");
    // The third line has another mood, so the portrait first returns from happy to idle.
    EXPECT_EQ(animation(), "Portrait_Happy_to_Idle");
    EXPECT_TRUE(stage.hud.newsArrowsGroup->isEmpty());
    stage.wait(1500);
    EXPECT_EQ(stage.map.forced, "2a");

    // Two taps in quick succession on the last line: the second must not complete the tutorial
    // again, nor tell the map twice.
    stage.press("colorCard");
    stage.press("colorCard");
    stage.wait(1000);
    EXPECT_EQ(animation(), "Portrait_Idle");
    EXPECT_EQ(completions, 1);
    EXPECT_EQ(stage.map.updates, 1);
}

TEST(DiggerSpeech, ATapOnABarClosesATutorialsTalkAndPressesNothing) {
    HudStage stage;
    stage.enter(MainMenu{});
    stage.wait(1000);
    // Looked up in the main menu, where these buttons are in view, because middleOf reports a
    // failure for a name it cannot find.
    const Point shop = stage.middleOf("shop"), settings = stage.middleOf("settings"), gold = stage.middleOf("goldButton");
    // Any button that reacts to one of the taps below fails the test through its handler.
    for (const BarButton name : stage.hud.lowerHud.allButtons()) stage.hud.button(name).onRelease([] { ADD_FAILURE(); });
    for (const Point& place : {shop, settings, gold, Point{600, 40}}) {
        stage.enter(hudState::Tutorial{.sequence = {{"One", Mood::happy}, {"Two", Mood::happy}}});
        stage.wait(1100);
        // The touch is held for 100 ms to show that putting the finger down changes nothing. The
        // talk closes when the finger lifts.
        stage.touch(Phase::began, place);
        stage.wait(100);
        EXPECT_EQ(stage.shown("speech"), R"("One")");
        stage.touch(Phase::ended, place);
        stage.wait(1000);
        EXPECT_EQ(stage.shown("speech"), R"("Two")") << place.x << ' ' << place.y;
    }
    EXPECT_EQ(stage.entries, "mainMenu tutorial tutorial tutorial tutorial ");
}

TEST(DiggerSpeech, ClosesEachOfTwoTalksInItsOwnTime) {
    HudStage stage;
    std::string closed;
    // diggerTalk returns a function that closes this very talk. The talk cannot be skipped and is
    // still open after four seconds, when the second one starts.
    const auto closeFirst = stage.hud.diggerTalk({.text = "Wait", .type = Mood::happy, .finishOnIdle = true, .notSkippable = true, .callback = [&] { closed += "first "; }});
    stage.wait(4000);
    stage.hud.diggerTalk({.text = "Oh", .type = Mood::sad, .callback = [&] { closed += "second "; }});
    stage.wait(1000);
    // Closes the first talk while the second is showing. Its callback must run once despite the
    // two calls, and the second talk must stay as it is.
    closeFirst();
    closeFirst();
    // The second talk is now 2900 ms old and still open. After 600 ms more, at 3500 ms, it must
    // have closed by itself.
    stage.wait(1900);
    EXPECT_EQ(closed, "first ");
    EXPECT_EQ(stage.shown("speech"), R"("Oh")");
    EXPECT_EQ(stage.hud.lowerHud.diggerPortrait->animation(), "Portrait_Sad_Loop");
    stage.wait(600);
    EXPECT_EQ(closed, "first second ");
}

TEST(DiggerSpeech, AnnouncesANewOutfitAndLeavesTheMenuUsable) {
    HudStage stage;
    stage.enter(MainMenu{});
    stage.wait(1000);
    stage.game.profileManager->setScreenUpdates("outfit", true);
    stage.game.profileManager->setScreenUpdates("museum", true);
    // Called by hand because the flags were set after the main menu had already been entered.
    stage.hud.checkForNewsArrows();
    stage.wait(1100);
    EXPECT_EQ(stage.shown("card"), "0.6");
    EXPECT_FALSE(stage.hud.newsArrowsGroup->isEmpty());
    // The announcement dims the screen with the card at 0.6. A tap on the card has to take it away
    // entirely, or it would go on covering the menu.
    stage.press("colorCard");
    stage.wait(1000);
    EXPECT_EQ(stage.shown("card"), "0");
}

} // namespace
