// The count on the scroll, untouched and under taps, and the overlay around it.
#include "app/victory/wins.h"
#include "app/visit.h"
#include "hud/gameHud.h"
#include "victory/victoryShow.h"

#include <gtest/gtest.h>
#include <source_location>

namespace {

// What counts as collected here are the digs that are left: of 2 with 1 left, the scroll says "-1
// +1".
VictoryParams winWithDigs(int total, int left) {
    VictoryParams win = winOf(Mode::dig, {true, true, true});
    win.loot.dig = {.total = total, .collected = left};
    return win;
}

VictoryParams winWithoutGold() {
    VictoryParams win = winOf(Mode::normal, {});
    win.loot.gold.collected = win.loot.goldChunks = 0;
    return win;
}

// What was found in earlier runs goes into the progress, and what was taken in this one into the
// loot. Coin levels keep their finds apart from the keys, which serve for the other modes.
VictoryParams winAgain(Mode mode, const std::vector<bool>& found, const std::vector<bool>& taken) {
    VictoryParams win = winOf(mode, taken);
    (mode == Mode::coin ? win.currentProgress.coinsFound : win.currentProgress.keysFound) = found;
    return win;
}

/// A show on its scroll, without the opening and the HUD.
struct Stand {
    // The show gets this->win and not the parameter of the same name, which may be a temporary
    // that is gone after the constructor. The members are built in the order of their declaration,
    // so the show comes last and is destroyed first, while all that it was given still exists.
    Stand(Game& game, const VictoryParams& win)
        : win(win), score(calculatePoints(win)), kit(game), scroll(kit, win.place),
          show(newVictoryShow({.kit = kit, .scroll = scroll, .rank = *rank, .win = this->win, .score = score})) {}

    void wait(double time) const {
        for (const double end = kit.game.time() + time; kit.game.time() < end;) kit.game.step(frameTime);
    }

    const VictoryParams win;
    const PlayerScore score;
    ShowKit kit;
    VictoryScroll scroll;
    const View rank;
    const std::unique_ptr<VictoryShow> show;
};

struct Outcome {
    double time = 0; ///< ms until the end was told
    int ends = 0, sum = 0, stars = 0;
    bool hasCrown = false;
    bool maySkip = false; ///< a tap fell into a phase that can be skipped
    std::string texts;    ///< all that the scroll says, but for the labels of the loot
};

// A tap may shorten these phases. The animation counts among them except in coin levels, whose
// time no tap changes there.
bool canBeSkipped(ScorePhase phase, Mode mode) {
    return phase == ScorePhase::chests || phase == ScorePhase::gold ||
           (phase == ScorePhase::animation && mode != Mode::coin);
}

// Plays one show with taps at the given times, in ms from its start. It goes on for 1500 ms after
// the end was told, so that a second end would be counted too, and gives up after 20 seconds if
// none comes.
Outcome watch(Game& game, const VictoryParams& win, const std::vector<double>& taps = {}) {
    const Stand stand(game, win);
    VictoryShow& show = *stand.show;
    Outcome outcome;
    const double start = game.time();
    Listeners listeners(game.bus);
    listeners.listen<FinishedVictory>([&](const FinishedVictory&) {
        ++outcome.ends;
        outcome.time = game.time() - start;
    });
    Timers fingers(game.timeline);
    for (const double time : taps) {
        fingers.newTimer(time, [&] {
            // The phase is looked at before the skip, because the skip may change it.
            outcome.maySkip |= canBeSkipped(show.scorePhase(), win.gameMode);
            show.skipPhase();
        });
    }
    show.showVisuals();
    while (game.time() - start < (outcome.ends ? outcome.time + 1500 : 20000)) game.step(frameTime);

    outcome.sum = show.shownSum();
    outcome.stars = show.starRow().fullStars();
    outcome.hasCrown = show.starRow().wearsCrown();
    for (const DropShadowText& label : stand.kit.texts) outcome.texts += label.textObject->text() + " ";
    return outcome;
}

const std::string shortLevel = "level\n..D.E..\nsssssss\n\n1000 way R\n";

} // namespace

TEST(VictoryShow, keepsItsTimesAndEndsAlikeWheneverItIsTapped) {
    const std::vector<bool> two{true, true, false, false}, all(4, true), none(4, false);
    // The last field takes the line of its own row in the table, so a failure names the case. The
    // text in "says" need only occur somewhere on the scroll.
    const struct {
        VictoryParams win;
        double time; ///< ms
        int stars;
        bool hasCrown;
        std::string_view says;
        std::source_location line = std::source_location::current();
    } cases[] = {
        {winOf(Mode::normal, {true, true, true}), 6690, 3, true, "5/5"},
        {winOf(Mode::normal, {true}), 6690, 1, false, "550"},
        {winWithoutGold(), 6560, 0, false, "0/5"},
        {winOf(Mode::time, {false, true, false}), 8500, 2, false, "01:00"},
        {winOf(Mode::time, {true, true, true, true}), 8500, 3, true, "1,800"},
        {winOf(Mode::dig, {true, false, true}), 11940, 3, false, "+18 -14 +4"},
        {winWithDigs(2, 1), 7940, 3, true, "-1 +1"},
        {winWithDigs(2, 0), 7940, 2, true, "-2 +0"},
        {winOf(Mode::coin, {true, false}), 2500, 2, false, "5/10 0/0"},
        {winOf(Mode::coin, {}), 2380, 3, true, "0/0 0/0"},
        {winAgain(Mode::coin, all, none), 2380, 3, true, "20/20"},
        {winOf(Mode::artifact, {true, false, true, false}), 7050, 2, false, "200"},
        {winOf(Mode::artifact, {true, true, true, true, true}), 7900, 3, true, "400"},
        {winAgain(Mode::artifact, two, all), 6300, 3, true, "200"},
        {winAgain(Mode::artifact, all, all), 3850, 3, false, "0"},
    };
    // One game serves all the shows, so watch() measures each from the game's time at its own
    // start.
    Game game({.resources = RESOURCES});
    for (const auto& [win, time, stars, hasCrown, says, line] : cases) {
        SCOPED_TRACE(line.line());
        const Outcome untouched = watch(game, win);
        EXPECT_NEAR(untouched.time, time, 100);
        EXPECT_NE(untouched.texts.find(says), std::string::npos) << untouched.texts;
        // Tries a tap at every tenth frame of the show, once alone and once with a second tap 1150
        // ms later.
        for (double tap = 0; tap < untouched.time; tap += 10 * frameTime) {
            for (const std::vector<double>& taps : {std::vector{tap}, {tap, tap + 1150}}) {
                SCOPED_TRACE(std::to_string(taps.size()) + " taps from " + std::to_string(tap));
                const Outcome tapped = watch(game, win, taps);
                // However it was tapped, the show must end exactly once, with the same sum, stars,
                // crown and texts. Only its length may differ, and that only if a tap fell into a
                // phase that can be skipped.
                ASSERT_EQ(std::tie(tapped.ends, tapped.sum, tapped.stars, tapped.hasCrown, tapped.texts),
                          std::tuple(1, calculatePoints(win).result.gold, stars, hasCrown, untouched.texts));
                if (!tapped.maySkip) { ASSERT_NEAR(tapped.time, untouched.time, 1); }
            }
        }
    }
}

TEST(VictoryShow, exitWaitsOnlyForChestsThatItOpens) {
    Game game({.resources = RESOURCES});
    const auto timeToExit = [&](const Stand& stand) {
        const double start = game.time();
        double time = 0;
        stand.show->exitVictoryScreen([&] { time = game.time() - start; });
        stand.wait(2000);
        return time;
    };
    const Stand chests(game, winOf(Mode::normal, {false, true}));
    EXPECT_NEAR(timeToExit(chests), 1300, frameTime);
    // The first exit has opened the remaining chests, so a second one on the same show has nothing
    // to wait for and calls back within a frame. A coin level has no chests to open and does the
    // same.
    EXPECT_NEAR(timeToExit(chests), frameTime, 1);
    EXPECT_NEAR(timeToExit(Stand(game, winOf(Mode::coin, {true}))), frameTime, 1);
}

TEST(VictoryShow, aHeapOfChunksLeavesAChannelForTheRankTitle) {
    Game game({.resources = RESOURCES});
    VictoryParams win = winOf(Mode::normal, {});
    win.loot.goldChunks = 60;
    const Stand stand(game, win);
    stand.show->countAtOnce();
    // Looks after every frame until the title's turn, since a single moment with all channels
    // taken could leave the title without its sound.
    while (stand.show->scorePhase() != ScorePhase::title) {
        game.step(frameTime);
        ASSERT_NE(game.sound.findFreeChannel(), 0) << "at a sum of " << stand.show->shownSum();
    }
}

TEST(VictoryOverlay, theFirstOfItsTwoButtonsWins) {
    // The tap follows the first button by 200 ms and is meant for the other one. It must change
    // nothing: the map opens and no new play begins. The second visit tries it the other way
    // round, with 150 ms between them.
    const Visit left(shortLevel + "14000 press ok\n14200 tap 66 1098\n20000 end");
    EXPECT_EQ(left.states(), "Playing Victory");
    EXPECT_EQ(left.game.pages.currentScene(), "mainMenu");

    const Visit stayed(shortLevel + "14000 press retry\n14150 tap 520 1098\n20000 end");
    EXPECT_EQ(stayed.states(), "Playing Victory Playing");
    EXPECT_EQ(stayed.game.pages.currentScene(), "gameScene");
}

TEST(VictoryOverlay, aDrawnLevelPaysNothingEvenInABorrowedPlace) {
    // The level is drawn in the script, but "place" gives it the place of a real one. Winning it
    // must still leave that place unpassed, the purse empty and the count of played levels at 0.
    Visit visit("place 1 1 1\nlevel\n..DC.E.\nsssssss\n\n1000 way RR\n5000 key back\n16000 press ok\n22000 end");
    EXPECT_EQ(visit.states(), "Playing Victory");
    EXPECT_EQ(visit.game.pages.currentScene(), "mainMenu");
    EXPECT_EQ(visit.profile().getGoldTotal(), 0);
    EXPECT_FALSE(visit.profile().getProgress({}).passed);
    EXPECT_EQ(visit.game.boxes.box("stats").get<int>("levelsPlayed_total"), 0);
}
