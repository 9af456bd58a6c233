/*
 * Checks single widgets of the HUD: sliced images and buttons, the speech bubble, the coin shower
 * and the two clocks. Each test takes its Game from a HudStage and steps simulated time, so
 * durations can be compared to within a frame. Most widgets are built on their own, while the
 * touch tests put a button on a HUD panel through ButtonStage so that real touches reach it.
 */
#include "hud/clocks.h"
#include "hud/coinShower.h"
#include "hud/speechBubble.h"
#include "menus/hudStage.h"
#include "sprites/itemSheets.h"

namespace {

TEST(SlicedImage, HasTheSameSizeAtBothResolutions) {
    // The same sizes are expected for a narrow and a wide screen, so the resolution must not leak
    // into the layout.
    for (const int pixels : {640, 1080}) {
        HudStage stage(RootState::mainMenu, pixels, 2 * pixels);
        const auto sizeOf = [](const DisplayObject& object) { return Size{object.width(), object.height()}; };
        EXPECT_EQ(sizeOf(*newSlicedImage(stage.game, PanelFrame::white, 600, 301)), (Size{598, 300}));
        // A frame cannot become smaller than its corners: 20 by 20 is asked and 108 by 108 comes
        // out. With enough room the size stays just below the request, as 598 by 300 for 600 by
        // 301 above.
        EXPECT_EQ(sizeOf(*newSlicedImage(stage.game, PanelFrame::inner, 20, 20)), (Size{108, 108}));
        const SlicedButton button(stage.host, {.sizeX = 100, .sizeY = 72});
        EXPECT_EQ(button.view->width(), 98);
        EXPECT_EQ(button.view->bounds().bottom, 46) << "the corners alone are higher than asked";
    }
}

// A HUD with one button on a panel that counts its releases. The base is built first, so `host`
// and `hud` are ready for the initializers here.
struct ButtonStage : HudStage {
    ButtonStage() {
        // A release is refused while the HUD is busy, so it is freed before any touch.
        hud.hudIsBusy(false);
        hud.addPanel(button->view);
        button->view->xScale = button->view->yScale = 1;
        button->onRelease([this] { ++releases; });
    }
    // Held by pointer so that a test can destroy the button in the middle of its own release.
    std::unique_ptr<SlicedButton> button = std::make_unique<SlicedButton>(host, SlicedButtonOptions{.name = "try"});
    const Point on = hud.centre(), beside{10, 300};
    int releases = 0;
};

// A press belongs to the finger that began it on the button. What counts at the end is that this
// finger lifts while the HUD is free and the button active, not where it lifts.
TEST(HudButton, ActsWhereverItsOwnFingerLiftsWhileTheHudIsFree) {
    using enum Phase;
    struct Case {
        const char* what;
        int releases;
        std::function<void(ButtonStage&)> play;
    };
    // In "two fingers" the second finger begins and ends on a button that is already held, so one
    // release is counted and not two. "after a refusal" shows that a refused release does not
    // leave the button stuck: the next press counts.
    const Case cases[] = {
        {"lifted elsewhere", 1, [](auto& s) { s.touch(began, s.on), s.touch(ended, s.beside); }},
        {"slid in", 0, [](auto& s) { s.touch(began, s.beside), s.touch(ended, s.on); }},
        {"cancelled", 0, [](auto& s) { s.touch(began, s.on), s.touch(cancelled, s.on); }},
        {"busy meanwhile", 0, [](auto& s) { s.touch(began, s.on), s.hud.hudIsBusy(true), s.touch(ended, s.on); }},
        {"held into the next menu", 0, [](auto& s) { s.touch(began, s.on), s.enter(hudState::MainMenu{}), s.wait(1000), s.touch(ended, s.on); }},
        {"after a refusal", 1, [](auto& s) { s.touch(began, s.on), s.hud.hudIsBusy(true), s.touch(ended, s.on), s.hud.hudIsBusy(false), s.press("try"); }},
        {"deactivated", 0, [](auto& s) { s.button->deactivate(), s.press("try"); }},
        {"activated again", 1, [](auto& s) { s.button->deactivate(), s.button->activate(), s.press("try"); }},
        {"without touch", 0, [](auto& s) { s.button->removeTouch(), s.press("try"); }},
        {"two fingers", 1, [](auto& s) { s.touch(began, s.on), s.touch(began, s.on, 2), s.touch(ended, s.on, 2), s.touch(ended, s.on); }},
        {"under the card", 0, [](auto& s) { s.hud.showCard(), s.hud.colorCard->toFront(), s.wait(50), s.press("try"); }},
    };
    for (const Case& row : cases) {
        // A new stage for each row, because the rows leave buttons deactivated, fingers down or
        // the HUD busy.
        ButtonStage stage;
        row.play(stage);
        EXPECT_EQ(stage.releases, row.releases) << row.what;
    }
}

TEST(HudButton, MayBeDestroyedByItsRelease) {
    ButtonStage stage;
    // The handler still uses its capture after the button is gone, so the button has to keep the
    // handler alive for the length of the call.
    stage.button->onRelease([&stage] { stage.button.reset(), ++stage.releases; });
    stage.press("try");
    EXPECT_EQ(stage.releases, 1);
}

TEST(SpeechBubble, SettlesAndThenLeavesWithOneCall) {
    HudStage stage;
    auto bubble = std::make_unique<SpeechBubble>(stage.game, SpeechBubbleOptions{.text = "Hello"});
    bool isSettled = false;
    bubble->appear([&] { isSettled = true; });
    // A timeout becomes 0 here, which is far from 702 and so fails.
    EXPECT_NEAR(stage.timeUntil([&] { return isSettled; }).value_or(0), 702, frameTime);
    EXPECT_EQ(bubble->view->y, bubble->finalY);
    // The bubble is destroyed from inside its own callback, and the null pointer then tells
    // timeUntil that the bubble has left.
    bubble->disappear([&] { bubble.reset(); });
    EXPECT_NEAR(stage.timeUntil([&] { return !bubble; }).value_or(0), 450, frameTime);
}

TEST(CoinShower, ThrowsAnyNumberWithFiftyCoinsAndClearsThemAway) {
    HudStage stage;
    CoinShower shower(stage.game);
    shower.coins_create({sprites::goldSpin, "coinSpin"});
    const auto countShown = [&](double above) {
        int count = 0;
        // Adds 1 for each visible child that lies higher than the limit, as y grows downwards. A
        // limit of 1e9 therefore counts all visible coins wherever they are.
        shower.view->forEachChild([&](const DisplayObject& child) { count += child.isVisible && child.y < above; });
        return count;
    };
    // One shower serves all the rows, so each burst must have cleared its coins before the next
    // begins. The second number is the duration in ms that coins_explode returns.
    for (const auto& [count, time] : {std::pair(0, 1200), {1, 1255}, {5, 1465}, {50, 2770}, {100, 3520}, {1500, 4000}}) {
        EXPECT_EQ(shower.coins_explode({.width = 100, .height = 100, .count = count}), time);
        stage.wait(300);
        EXPECT_EQ(countShown(-100) > 0, count > 0) << "they fly upwards";
        stage.wait(time + 700);
        EXPECT_EQ(countShown(1e9), 0) << count;
    }
}

TEST(NumberClock, CountsEverySecondAndCallsOnceAtZero) {
    HudStage stage;
    NumberClock clock(stage.game, {.completedText = "Max"});
    int calls = 0;
    clock.setClock(125);
    clock.startClock({.callBack = [&] { ++calls; }});
    stage.wait(4000);
    EXPECT_EQ(clock.text(), "2:01");
    clock.pauseClock();
    // Paused time does not count: four seconds before the pause and one after it make five, and
    // 125 less 5 gives 2:00.
    stage.wait(3000);
    clock.resumeClock();
    stage.wait(1000);
    EXPECT_EQ(clock.text(), "2:00");
    stage.wait(1000);
    EXPECT_EQ(clock.text(), "1:59");
    // Makes 124 seconds in all, one short of the end, so the callback must not have run yet.
    stage.wait(118'000);
    EXPECT_EQ(calls, 0);
    stage.wait(1100);
    EXPECT_EQ(clock.text(), "0:00");
    // The completed text appears when the clock is stopped, not at zero, and stopping must not
    // call back a second time.
    clock.stopClock();
    EXPECT_EQ(clock.text(), "Max");
    EXPECT_EQ(calls, 1);
}

TEST(Countdown, ShowsTheChosenPartsAndStopsAtZero) {
    HudStage stage;
    const auto textOf = [&](double seconds, CountdownOptions options) {
        // The target is given as a point in calendar time. The text is read from a countdown that
        // was not started, so it has to be right from construction.
        options.targetTimeStamp = stage.game.calendar.time + seconds;
        return Countdown(stage.game, options).displayCounter.textObject->text();
    };
    EXPECT_EQ(textOf(3725, {.hasHour = true}), "01:02:05");
    EXPECT_EQ(textOf(360'000, {.hasHour = true}), "100:00:00");
    // Without hours the minutes take them over: 86,399 seconds are 1439 times 60 plus 59. The
    // hours above likewise run past 24, and a target in the past reads as zero.
    EXPECT_EQ(textOf(86'399, {}), "1439:59");
    EXPECT_EQ(textOf(125, {.hasMin = false}), "125");
    EXPECT_EQ(textOf(-5, {}), "00:00");

    Countdown countdown(stage.game, {});
    countdown.start();
    stage.wait(11'100);
    EXPECT_EQ(countdown.displayCounter.textObject->text(), "00:00");
    EXPECT_FALSE(countdown.isActive());
}

} // namespace
