// The count on the scroll, untouched and under taps, and the overlay around it.
#include "app/visit.h"
#include "hud/gameHud.h"
#include "victory/payment.h"
#include "victory/victoryShow.h"

#include <gtest/gtest.h>
#include <source_location>

namespace {

Bucket bucketOf(const std::vector<bool>& taken, int value = 0) {
    const int total = int(taken.size());
    return {total, int(std::ranges::count(taken, true)), std::vector<int>(total, value), taken};
}

VictoryParams winOf(Mode mode, const std::vector<bool>& taken) {
    VictoryParams win;
    win.gameMode = mode;
    if (mode == Mode::artifact) {
        win.loot.key = bucketOf(taken);
    } else if (mode == Mode::coin) {
        win.loot.coin = bucketOf(taken, 5);
    } else {
        win.loot.chest = bucketOf(taken);
        win.chestContents.assign(taken.size(), &pointValues::perLoot[1]);
    }
    win.loot.gold = {.total = 5, .collected = 5};
    win.loot.goldChunks = 30;
    win.loot.timeTotal = 60;
    win.loot.dig = {.total = 18, .collected = 4};
    win.camera = {{.type = 8}, {.type = 5}, {.type = 5}};
    return win;
}

VictoryParams winWithOneDigLeft() {
    VictoryParams win = winOf(Mode::dig, {true, true, true});
    win.loot.dig = {.total = 2, .collected = 1};
    return win;
}

struct Outcome {
    double time = 0; ///< ms until the end was told
    int ends = 0, sum = 0, stars = 0;
    bool hasCrown = false;
};

Outcome watch(Game& game, const VictoryParams& win, const std::vector<double>& taps = {}) {
    const PlayerScore score = calculatePoints(win);
    ShowKit kit(game);
    VictoryScroll scroll(kit, win.place);
    const View rank;
    const auto show = newVictoryShow({.kit = kit, .scroll = scroll, .rank = *rank, .win = win, .score = score});

    Outcome outcome;
    const double start = game.time();
    Listeners listeners(game.bus);
    listeners.listen<FinishedVictory>([&](const FinishedVictory&) {
        ++outcome.ends;
        outcome.time = game.time() - start;
    });
    Timers fingers(game.timeline);
    for (const double time : taps) fingers.newTimer(time, [&] { show->skipPhase(); });
    show->showVisuals();
    while (game.time() - start < (outcome.ends ? outcome.time + 1500 : 20000)) game.step(frameTime);

    outcome.sum = show->shownSum();
    outcome.stars = show->starRow().fullStars();
    outcome.hasCrown = show->starRow().wearsCrown();
    return outcome;
}

} // namespace

TEST(VictoryShow, keepsItsTimesAndEndsAlikeWheneverItIsTapped) {
    const struct {
        VictoryParams win;
        double time; ///< 0: any
        int stars;
        bool hasCrown;
        std::source_location line = std::source_location::current();
    } cases[] = {
        {winOf(Mode::normal, {true, true, true}), 6690, 3, true},
        {winOf(Mode::normal, {true}), 6690, 1, false},
        {winOf(Mode::time, {false, true, false}), 8500, 2, false},
        {winOf(Mode::time, {true, true, true, true}), 8500, 3, true},
        {winOf(Mode::dig, {true, false, true}), 11940, 3, false},
        {winWithOneDigLeft(), 0, 3, true},
        {winOf(Mode::coin, {true, false}), 0, 2, false},
        {winOf(Mode::coin, {}), 0, 3, true},
        {winOf(Mode::artifact, {true, false, true, false}), 7050, 2, false},
        {winOf(Mode::artifact, {true, true, true, true, true}), 7900, 3, true},
    };
    Game game({.resources = RESOURCES});
    for (const auto& [win, time, stars, hasCrown, line] : cases) {
        SCOPED_TRACE(line.line());
        const Outcome untouched = watch(game, win);
        if (time > 0) { EXPECT_NEAR(untouched.time, time, 100); }
        for (double tap = 0; tap < untouched.time; tap += 50) {
            for (const std::vector<double>& taps : {std::vector{tap}, {tap, tap + 1150}}) {
                const Outcome tapped = watch(game, win, taps);
                ASSERT_EQ(std::tuple(tapped.ends, tapped.sum, tapped.stars, tapped.hasCrown),
                          std::tuple(1, calculatePoints(win).result.gold, stars, hasCrown))
                    << taps.size() << " taps from " << tap;
            }
        }
    }
}

TEST(VictoryPayment, countsSessionsUntilTheArtifactIsCompleteAndTheArtifactOnce) {
    Game game({.resources = RESOURCES});
    ProfileManager& profile = *game.profileManager;
    profile.changeLevel("2a");
    const int goldBefore = profile.getGoldTotal();
    const auto winWith = [&](const std::vector<bool>& keys) {
        VictoryParams win = winOf(Mode::artifact, keys);
        win.place = profile.getCurrentPosition();
        win.currentProgress = profile.getProgress(win.place);
        payWin(game, win, calculatePoints(win));
        return Value(analyticsParams(win, calculatePoints(win)));
    };
    EXPECT_EQ(winWith({true, false, true, false})["keys"], "true,false , true , false");
    EXPECT_EQ(winWith({true, true, false, true})["sessionToBeat"], 2);
    winWith({true, true, true, true});
    EXPECT_EQ(profile.getGoldTotal() - goldBefore, 400);
    EXPECT_EQ(game.boxes.box("stats").get<int>("artifacts_total"), 1);
    EXPECT_TRUE(profile.getScreenTutorials("unlocked_1-2a"));
}

TEST(VictoryOverlay, afterOkRetryIsDead) {
    Visit visit("level\n..D.E..\nsssssss\n\n1000 way R\n14000 press ok\n14200 tap 66 1098\n20000 end");
    EXPECT_EQ(visit.states(), "Playing Victory");
    EXPECT_EQ(visit.game.pages.currentScene(), "mainMenu");
}
