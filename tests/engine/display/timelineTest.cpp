/*
 * Drives a Timeline by hand and checks when its timers and transitions call back, in which order,
 * and how values move in between. The tests create both through Timers and move time forward with
 * frames or wait, which add to now and step the timeline. Callbacks append letters to the shared
 * string calls, so one string shows both the order and the frame of each call. Pausing, cancelling
 * and destroying from inside callbacks are tried as well, since a pass must survive them.
 */
#include "display/timeline.h"

#include <gtest/gtest.h>

#include <string>

namespace {

// A sixtieth of a second: a timer of 500 ms fires in the 30th frame, which makes 3,000 units to a
// millisecond. A whole number here means that sixty frames add up to one second without rounding.
constexpr Moment frame = 50'000;

struct TimelineTest : testing::Test {
    Timeline timeline;
    Timers timers{timeline};
    Moment now = 0;
    std::string calls;

    std::function<void()> note(char letter) {
        return [this, letter] { calls += letter; };
    }
    /// What each frame called, a dot for each.
    std::string frames(int count) {
        calls.clear();
        for (int i = 0; i < count; ++i) {
            calls += '.';
            timeline.step(now += frame);
        }
        return calls;
    }
    void wait(double ms) { timeline.step(now += momentOf(ms)); }
};

TEST_F(TimelineTest, FiresInTheFirstFrameAtOrAfterItsTime) {
    timers.newTimer(0, note('0'));
    timers.newTimer(-5, note('-'));
    timers.newTimer(NAN, note('n'));
    timers.newTimer(50, note('3'));
    timers.newTimer(51, note('4'));
    timers.newTimer(INFINITY, note('x'));
    // Zero, negative and NaN delays are due at once, in the order of their making. 50 ms is
    // exactly three frames, 51 needs a fourth, and an infinite delay does not fire.
    EXPECT_EQ(frames(5), ".0-n..3.4.");
    timers.newTimer(500, note('a'));
    EXPECT_EQ(frames(30), std::string(30, '.') + "a");
}

TEST_F(TimelineTest, CallsInOrderOfTimeWhateverTheKind) {
    timers.newTimer(12, note('c'));
    timers.newTransition({.time = 11, .onComplete = note('b')});
    timers.newTimer(10, note('a'));
    timers.newTimer(12, note('d'));
    // All are due within one frame of 16.7 ms. The earlier time goes first, and of the two at 12
    // the one made first.
    EXPECT_EQ(frames(1), ".abcd");
}

TEST_F(TimelineTest, OwesMissedFiringsToTheNextFrames) {
    timers.newTimer(40, 5, note('a'), note('e'));
    wait(170);
    // Due at 40, 80, 120 and 160 by now, but one step fires a timer once. The next three frames
    // pay the debt, and the fourth brings the firing due at 200, with the end.
    EXPECT_EQ(calls, "a");
    EXPECT_EQ(frames(6), ".a.a.a.ae..");
}

TEST_F(TimelineTest, CountsItsFirings) {
    timers.newTimer(10, forever, note('f'));
    timers.newTimer(10, -1, note('n'), note('e'));
    timers.newTimer(10, 2, nullptr, note('x'));
    // A count of -1 still fires once and then ends. A timer without a callback does not report an
    // end either.
    EXPECT_EQ(frames(3), ".fne.f.f");
}

TEST_F(TimelineTest, FinishesTheIntervalItWasPausedIn) {
    Handle timer = timers.newTimer(1000, 3, note('a'), note('e'));
    wait(400);
    timer.pause();
    wait(5000);
    timer.pause();
    // Pausing or resuming twice changes nothing. 400 of the 1000 ms had passed, so 600 remain,
    // while the following interval is a full 1000 again.
    timer.resume();
    timer.resume();
    wait(599);
    EXPECT_EQ(calls, "");
    wait(1);
    EXPECT_EQ(calls, "a");
    wait(999);
    EXPECT_EQ(calls, "a");
    wait(1);
    wait(1000);
    EXPECT_EQ(calls, "aaae");
    EXPECT_FALSE(timer.isPending());
}

TEST_F(TimelineTest, CancelledInItsLastFiringItStillReportsItsEnd) {
    Handle last, earlier;
    last = timers.newTimer(
        10, 1, [&] { last.cancel(); }, note('e'));
    earlier = timers.newTimer(
        10, 2, [&] { earlier.cancel(); }, note('x'));
    // The end is told when the cancelled firing was the last one due; with one firing still to
    // come it is not.
    EXPECT_EQ(frames(4), ".e...");
}

TEST_F(TimelineTest, WhatIsCancelledOrPausedInAPassNoLongerFiresInIt) {
    Handle cancelled, paused;
    timers.newTimer(10, [&] {
        cancelled.cancel();
        paused.pause();
        paused.resume();
        timers.newTimer(0, note('n'));
    });
    cancelled = timers.newTimer(10, note('c'));
    paused = timers.newTimer(10, note('p'));
    // The resumed timer is already due, but waits for the next pass, as does the one made inside
    // this pass. It resumed before n was made and so goes first.
    EXPECT_EQ(frames(3), "..pn.");
}

TEST_F(TimelineTest, AnOwnerMayEndInHisOwnCallback) {
    auto owner = std::make_unique<Timers>(timeline);
    // Destroys the Timers, and with it this very timer, while its callback runs. The end is not
    // told, and the other owner's timer still fires in the same pass.
    owner->newTimer(
        10, 1, [&] { owner.reset(); }, note('x'));
    timers.newTimer(10, note('a'));
    EXPECT_EQ(frames(2), ".a.");
}

TEST_F(TimelineTest, AllTouchesOnlyWhatRunsNow) {
    timers.newTimer(10, note('a'));
    timers.newTransition({.time = 10, .onComplete = note('b')});
    timeline.pauseAll();
    timers.newTimer(10, note('c'));
    // Made after pauseAll, c runs on, while a and b keep the 10 ms they have left.
    EXPECT_EQ(frames(2), ".c.");
    timeline.resumeAll();
    EXPECT_EQ(frames(2), ".ab.");
}

struct TweenTest : TimelineTest {
    const Ref<Group> box = std::make_shared<Group>();
};

TEST_F(TweenTest, ReadsItsStartWhenTheDelayHasPassedAndEndsExactly) {
    timers.newTransition(box, {.time = 100, .delay = 50, .x = 0.3});
    // Set after the transition was made but before its delay is over, so the movement starts from
    // 5: halfway to 0.3 is 2.65.
    box->x = 5;
    wait(50);
    EXPECT_EQ(box->x, 5);
    wait(50);
    EXPECT_DOUBLE_EQ(box->x, 2.65);
    wait(51);
    // Compared without tolerance: the last step must set the goal itself and not a sum that comes
    // close.
    EXPECT_EQ(box->x, 0.3);
}

TEST_F(TweenTest, TheYoungerOfTwoWins) {
    timers.newTransition(box, {.time = 100, .x = 10});
    timers.newTransition(box, {.time = 50, .x = -10});
    wait(50);
    // Both write x in this step, and the younger writes last. Once it has ended, the older one is
    // alone and reaches its own goal.
    EXPECT_EQ(box->x, -10);
    wait(50);
    EXPECT_EQ(box->x, 10);
}

TEST_F(TweenTest, GoesOnFromWhereItStandsInTheTimeLeft) {
    Handle tween = timers.newTransition(box, {.time = 300, .x = 300, .onComplete = note('c')});
    wait(120);
    tween.pause();
    wait(1000);
    tween.pause();
    EXPECT_EQ(box->x, 120);
    box->x = 0;
    tween.resume();
    wait(90);
    // 180 of the 300 ms are left, and the start is read anew on resuming: halfway through them x
    // is halfway from 0 to 300.
    EXPECT_EQ(box->x, 150);
    wait(90);
    EXPECT_EQ(box->x, 300);
    EXPECT_EQ(calls, "c");
}

TEST_F(TweenTest, PausedInItsDelayItWaitsTheRest) {
    Handle tween = timers.newTransition(box, {.time = 100, .delay = 100, .x = 100});
    wait(60);
    tween.pause();
    wait(500);
    tween.resume();
    wait(40);
    EXPECT_EQ(box->x, 0);
    wait(50);
    EXPECT_EQ(box->x, 50);
}

TEST_F(TweenTest, Cycles) {
    box->alpha = 1;
    struct Case {
        bool backAndForth;
        std::vector<double> alphas;
    };
    // Back and forth, the second cycle returns from 0.5 to 1. Otherwise the value jumps back to 1
    // as the first cycle ends, so 0.5 is not seen at 100 ms.
    for (const Case& c : {Case{true, {0.5, 0.75, 1}}, Case{false, {1, 0.75, 0.5}}}) {
        calls.clear();
        timers.newTransition(box, {.time = 100,
                                   .alpha = 0.5,
                                   .cycle = 2,
                                   .backAndForth = c.backAndForth,
                                   .onComplete = note('c'),
                                   .onEnd = note('e')});
        std::vector<double> alphas;
        for (const double ms : {100, 50, 50}) {
            wait(ms);
            alphas.push_back(box->alpha);
        }
        EXPECT_EQ(alphas, c.alphas);
        EXPECT_EQ(calls, "cce");
    }
}

TEST_F(TweenTest, DeltaCountsFromTheStart) {
    double fill = 3;
    box->x = 10;
    timers.newTransition(
        box,
        {.time = 100, .x = 5, .goals = {{&fill, 1}}, .delta = true, .cycle = forever, .backAndForth = true});
    wait(100);
    EXPECT_EQ(box->x, 15);
    EXPECT_EQ(fill, 4);
    wait(100);
    EXPECT_EQ(box->x, 10);
    // The third cycle leads from 10 to 15 again: the delta counts from the first start and does
    // not add up.
    wait(100);
    EXPECT_EQ(box->x, 15);
}

TEST_F(TweenTest, EndsWithoutACallWhenItsTargetIsRemoved) {
    Handle tween = timers.newTransition(box, {.time = 10, .x = 5, .onComplete = note('x')});
    // At 5 ms this comes before the transition's end at 10, though both fall into one frame.
    timers.newTimer(5, [&] { box->removeSelf(); });
    EXPECT_EQ(frames(2), "..");
    EXPECT_FALSE(tween.isPending());
}

TEST(Ease, EndsExactlyAndBackOvershootsByATenth) {
    const Ease all[] = {linear,  inQuad,    outQuad,    inOutQuad, inSine,    outSine,   inOutSine,
                        inCubic, outCubic,  inOutCubic, inExpo,    outExpo,   inOutExpo, inCirc,
                        outCirc, inOutCirc, inBack,     outBack,   inOutBack, outBounce};
    for (std::size_t i = 0; i < std::size(all); ++i) {
        EXPECT_EQ(all[i](0), 0) << i;
        EXPECT_EQ(all[i](1), 1) << i;
    }
    for (const Ease ease : {outBack, inOutBack}) {
        double top = 0;
        for (double t = 0; t < 1; t += 0.001) top = std::max(top, ease(t));
        EXPECT_NEAR(top, 1.1, 0.002);
    }
    for (const Ease ease : {outQuad, outBounce, inOutExpo}) {
        // A step of 0.0001 may move the value by at most 0.002, so a jump where two pieces of a
        // curve meet would show.
        for (double t = 0; t < 1; t += 0.01) EXPECT_NEAR(ease(t), ease(t + 0.0001), 0.002);
    }
}

} // namespace

TEST_F(TimelineTest, ItsSpeedCountsForWhatStartsOrResumes) {
    timers.newTimer(100, note('n'));
    Handle paused = timers.newTimer(100, 2, note('p'));
    frames(2);
    paused.pause();
    timeline.speed = Timeline::FAST;
    paused.resume();
    timers.newTimer(20, note('t'));
    timers.newTransition({.time = 100, .delay = 50, .onComplete = note('w')});
    // The timer n keeps its old pace and fires 100 ms after its start. The others fit a doubled
    // speed: p had 66.7 ms left, which take two frames, and its next 100 take three. For w the
    // sixth frame, 100 ms on, fits a halved movement after a delay of full length.
    EXPECT_EQ(frames(7), ".t.p..n.p.w.");
}
