/*
 * Drives the HUD inside a simulated game and compares what it shows with expected texts, positions
 * and animations. The tests change the profile, send events over the bus or call the HUD directly,
 * let game time pass where something has to move, and then read labels and views back. A HudStage
 * is built anew for each test or screen size, so no state carries over. Where the HUD is told to
 * look at the profile, the profile must hold the new value first.
 */
#include "core/spineHelper.h"
#include "hud/hudLayout.h"
#include "menus/hudStage.h"
#include "profile/earnedExperience.h"
#include "profile/totals.h"

namespace {

TEST(UpperHudBar, CutsLongNumbers) {
    HudStage stage;
    using enum Currency;
    ProfileManager& profile = *stage.game.profileManager;
    // Long amounts are cut, not rounded, to five characters for gold and four for diamonds, suffix
    // included: 123,456 gold becomes 123.K and 1250 diamonds 1.2K. Gold is written in full up to
    // 9,999, diamonds up to 999.
    const std::tuple<Currency, int, const char*> cases[] = {
        {gold, 9999, "9,999"},     {gold, 10'000, "10K"},    {gold, 10'500, "10.5K"},   {gold, 123'456, "123.K"},
        {gold, 1'250'000, "1.25M"}, {diamonds, 999, "999"}, {diamonds, 1000, "1K"},    {diamonds, 1250, "1.2K"},
        {diamonds, 12'500, "12.K"}, {diamonds, 123'456, "123K"}, {diamonds, 2'000'000, "2M"},
    };
    for (const auto& [currency, value, text] : cases) EXPECT_EQ(formatCurrency(profile, currency, value), text);
    profile.setLanguage("pt_br");
    EXPECT_EQ(formatCurrency(profile, gold, 9999) + formatCurrency(profile, gold, 10'500), "9.99910,5K");
}

TEST(UpperHudBar, ShowsTheLivesThatCameBackWhileTheDeviceSlept) {
    HudStage stage;
    stage.game.profileManager->setEnergyPointsAndTimer(-5);
    EXPECT_EQ(stage.shown("energy"), R"("0/5")");
    stage.wait(1200'000 + 1000);
    EXPECT_EQ(stage.shown("energy"), R"("1/5")");
    // Only the calendar moves on, as during a sleep. At 1200 seconds a life, 6000 seconds are
    // worth five, but only four are missing and the count stops at 5.
    stage.game.calendar.time += 6000;
    stage.wait(1100);
    EXPECT_EQ(stage.shown("energy"), R"("5/5")");
}

TEST(UpperHudBar, CountsFromWhatItShowsToTheNewTotal) {
    HudStage stage;
    const CurrencyCounter &gold = stage.hud.upperHud.gold, &diamonds = stage.hud.upperHud.diamonds;
    stage.game.profileManager->setGoldTotal({.total = 0});
    stage.game.profileManager->setGoldTotal({.change = 1000, .dontUpdateValue = true});
    // Carries no value, so the counter heads for the profile's total of 1000; half of the 500 ms
    // brings it to 500.
    stage.game.bus.send(GoldValueChanged{.time = 500});
    stage.game.bus.send(DiamondsValueChanged{.value = 7, .time = 1000});
    stage.wait(250);
    EXPECT_EQ(gold.text(), "500");
    stage.game.bus.send(GoldValueChanged{.value = 497, .time = 500});
    stage.wait(400);
    EXPECT_EQ(gold.text(), "497") << "it never counts past its target";
    stage.wait(400);
    EXPECT_EQ(diamonds.text(), "7");
}

TEST(UpperHudBar, ShowsALifeThatComesBack) {
    HudStage stage;
    stage.game.profileManager->setEnergyPointsAndTimer(-2);
    EXPECT_EQ(stage.hud.upperHud.energyText(), "3/5");
    const int seconds = stage.game.profileManager->getEnergyPointsAndTimer().timeLeft;
    for (int i = 0; i < seconds + 2; ++i) stage.game.step(1000);
    EXPECT_EQ(stage.hud.upperHud.energyText(), "4/5");
}

TEST(UpperHudBar, ClimbsWithTheLabelsOfAWaitingWinAndThenShakesTheBadge) {
    const Updates win{.levelToGrab = "1-1-2", .newProgress = {.passed = true}};
    HudStage stage(RootState::mainMenu, 1080, 1920, [&](Engine& engine) {
        useScriptedPorts(engine, {});
        engine.boxes.box("profile").set("updates", win);
    });
    UpperHudBar& bar = stage.hud.upperHud;
    const auto isShaking = [&] { return bar.levelBadge->rotation != 0; };
    const auto shown = [&] { return stage.shown("experience"); };
    const auto lostGroup = std::make_shared<Group>();
    // This label's group is gone before the label lands, yet its points must still count: 40 + 10
    // * 30 = 340.
    stage.game.bus.send(CreateFeedback{.group = lostGroup, .ammount = 40});
    lostGroup->removeSelf();
    for (int i = 0; i < 10; ++i) stage.game.bus.send(CreateFeedback{.ammount = 30}); // more than the pool holds
    stage.wait(1450);
    EXPECT_EQ(shown(), "0");
    stage.wait(100);
    EXPECT_EQ(shown(), "340");
    EXPECT_FALSE(stage.timeUntil(isShaking));
    showExperience(stage.game, 10);
    EXPECT_EQ(shown(), "350");
    EXPECT_EQ(stage.game.profileManager->getPlayerExperience(), 350) << "the labels pay nothing";

    EXPECT_TRUE(stage.timeUntil(isShaking));
    bar.endPrepForRankUp();
    EXPECT_FALSE(stage.timeUntil(isShaking));
    stage.game.profileManager->claimRankUp();
    EXPECT_EQ(bar.rankText(), "2");
}

TEST(LowerHudBar, SpreadsItsSlotsOnATablet) {
    // The step grows on the tablet: slots 0, 1 and 3 lie at 2, 134 and 398 there, and at 66, 166
    // and 366 on the phone.
    for (const auto& [width, height, first, step] : {std::tuple(640, 1138, 66, 100), {1536, 2048, 2, 132}}) {
        HudStage stage(RootState::pauseMenu, width, height);
        EXPECT_EQ(stage.hud.button(BarButton::exitGame).view->x, first);
        EXPECT_EQ(stage.hud.button(BarButton::gameSettings).view->x, first + step);
        EXPECT_EQ(stage.hud.button(BarButton::retry).view->x, first + 3 * step);
    }
}

TEST(LowerHudBar, WearsTheNewOutfit) {
    HudStage stage;
    const Point place = stage.hud.lowerHud.diggerPortrait->toContent({});
    stage.game.profileManager->setSkin("viking");
    // Takes no name, so the profile must hold the skin beforehand.
    stage.hud.changeSkin();
    EXPECT_EQ(stage.host.spineSkin, "Viking");
    EXPECT_EQ(stage.host.skinColors.bar, rgb(184, 99, 73));
    EXPECT_EQ(stage.hud.lowerHud.diggerPortrait->toContent({}), place);
}

TEST(Portrait, HasEveryAnimationAtTheLengthThatTheStatesWaitFor) {
    HudStage stage;
    std::vector all{portrait::appear, portrait::moveUp, portrait::moveDown, portrait::moveLeft, portrait::moveRight};
    // A mood without a lead-in or lead-out puts its loop there, which merely checks the loop
    // again.
    for (const auto& [fromIdle, loop, toIdle] : portrait::moods) all.insert(all.end(), {fromIdle.value_or(loop), loop, toIdle.value_or(loop)});
    for (const PortraitAnimation& animation : all) {
        stage.hud.animateDigger(animation);
        const SpineHelper& digger = *stage.hud.lowerHud.diggerPortrait;
        EXPECT_EQ(digger.animation(), animation.name);
        // A loop has no end to wait for. The others must match exactly, or a state that waits for
        // time() would move on too early or too late.
        EXPECT_TRUE(digger.isLooping() || digger.endTime() == animation.time()) << animation.name;
    }
}

TEST(HudLayout, SendsAwayWhatItDoesNotName) {
    HudStage stage;
    GameHud& hud = stage.hud;
    setHud(hud, {.upperHudView = {{0}}, .lowerHudView = {{0}}, .buttons = {{BarButton::museum, {1000}}}});
    EXPECT_EQ(stage.middleOf("museum").y, 1000);
    EXPECT_EQ(hud.upperHud.energy->x, UpperHudBar::energyX.offScreen);

    // The museum button was in view until now; leaving it out of the new layout is enough to send
    // it away.
    transitionHud(hud, {.colorCard = {{0.5, 100}}});
    stage.wait(500);
    EXPECT_EQ(hud.colorCard->alpha, 0.5);
    EXPECT_EQ(buttonsInView(stage.game).size(), 1u) << "only the card";
}

} // namespace
