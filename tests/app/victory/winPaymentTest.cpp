// What a win leaves in the wallet, the statistics and the reports.
#include "app/victory/wins.h"
#include "common/profile/powerCuts.h"
#include "profile/achievementManager.h"
#include "profile/analyticsManager.h"
#include "victory/payment.h"

#include <set>
#include <source_location>

namespace {

/// Pays the win in the current level, and returns the figures that it reports.
Value pay(Game& game, VictoryParams win) {
    // Place and progress are read before payWin runs, so the score and the figures compare the win
    // with what the profile held until then. A later pay in the same game starts from what the
    // earlier one left.
    win.place = game.profileManager->getCurrentPosition();
    win.currentProgress = game.profileManager->getProgress(win.place);
    const PlayerScore score = calculatePoints(win);
    payWin(game, win, score);
    return analyticsParams(win, score);
}

int statistic(Game& game, const std::string& name) { return game.boxes.box("stats").get<int>(name); }

} // namespace

TEST(VictoryPayment, eachModeFeedsItsOwnCountersAndFigures) {
    // The via columns overlap and need not add up to `gold`. In the dig row the wallet gets 800
    // from chests and 200 from digs, and viaSpecialStages repeats that sum as 1000. The 200 of the
    // artifact row show up in no counter at all.
    const struct {
        Mode mode;
        int gold, viaTiles, viaChest, viaSpecialStages, viaDigs, viaCoins;
        std::string_view figures;
        std::source_location line = std::source_location::current();
    } cases[] = {
        {Mode::collapse, 950, 150, 800, 0, 0, 0, "chests score session undosPerLife victoryState "},
        {Mode::time, 1000, 0, 800, 800, 0, 0, "chests timeLeft tokensCollected undosPerLife victoryState "},
        {Mode::dig, 1000, 0, 800, 1000, 200, 0, "chests digsLeft session undosPerLife victoryState "},
        {Mode::coin, 50, 0, 0, 0, 0, 50,
         "coinsCollectedPerSession diamondsCollectedPerSession session sessionToBeat undosPerLife victoryState "},
        {Mode::artifact, 200, 0, 0, 0, 0, 0, "keys session sessionToBeat undosPerLife victoryState "},
    };
    for (const auto& row : cases) {
        SCOPED_TRACE(row.line.line());
        Game game({.resources = RESOURCES});
        const Value figures = pay(game, winOf(row.mode, {true, false, true}));
        const AnalyticsManager& counters = *game.profileManager->analyticsManager;
        EXPECT_EQ(game.profileManager->getGoldTotal(), row.gold);
        // The integer division drops the part below 100 before the amount is added again: 150
        // gives 100 + 150 = 250, 800 gives 1600, and 50 stays 50. The special stages counter is
        // compared without this.
        const auto floored = [](int amount) { return amount / 100 * 100 + amount; }; // as such a counter first grows
        EXPECT_EQ(counters.get("totalGoldViaTiles"), floored(row.viaTiles));
        EXPECT_EQ(counters.get("totalGoldViaChest"), floored(row.viaChest));
        EXPECT_EQ(counters.get("totalGoldViaSpecialStages"), row.viaSpecialStages);
        EXPECT_EQ(counters.get("totalGoldViaDigs"), floored(row.viaDigs));
        EXPECT_EQ(counters.get("totalGoldViaCoins"), floored(row.viaCoins));
        // The statistic takes in the gold of the tiles alone: the collapse row puts 950 into the
        // wallet but 150 here, and the other rows leave it at 0.
        EXPECT_EQ(statistic(game, "gold_total"), row.viaTiles);

        // The set puts the names in alphabetical order, so the order inside the record doesn't
        // matter. Each name is followed by a blank, which is why the texts in the table end with
        // one.
        std::set<std::string> sorted;
        for (const auto& [name, value] : *figures.get<Value::Record>()) sorted.insert(name);
        std::string names;
        for (const std::string& name : sorted) names += name + " ";
        EXPECT_EQ(names, row.figures);
    }
}

TEST(VictoryPayment, theDoublerDoublesTheGoldButNotTheStatistics) {
    Game game({.resources = RESOURCES});
    // The purchase has to come before the win. The reported score stays 1350, while the wallet and
    // the waiting high score get 2 * 1350 = 2700.
    game.profileManager->storePurchase("kv_starter_pack_1", Value::Record{});
    EXPECT_EQ(pay(game, winOf(Mode::normal, {true, true, true}))["score"], 1350);
    EXPECT_EQ(game.profileManager->getGoldTotal(), 2700);
    EXPECT_EQ(game.profileManager->checkForUpdates().value().newProgress.highScore, 2700);
    EXPECT_EQ(statistic(game, "gold_total"), 150);
    EXPECT_EQ(statistic(game, "ruby_jackpot_total"), 1);
}

TEST(VictoryPayment, earnsTheAchievementsOfAWin) {
    Game game({.resources = RESOURCES});
    VictoryParams win = winOf(Mode::normal, {true, true, true});
    // winOf fills every chest with the same loot. Here each of the three gets another entry, which
    // the achievement for three gems needs.
    for (int i = 0; i < 3; ++i) win.chestContents[i] = &pointValues::perLoot[i];
    pay(game, win);
    const std::vector<std::string_view> firstWinPerfectAndThreeGems{"kv_progress_01", "kv_skill_01", "kv_luck_02"};
    EXPECT_EQ(game.achievementManager->getEarnedCodeNames(), firstWinPerfectAndThreeGems);
}

TEST(VictoryPayment, countsSessionsUntilTheArtifactIsCompleteAndTheArtifactOnce) {
    Game game({.resources = RESOURCES});
    ProfileManager& profile = *game.profileManager;
    profile.changeLevel("2a");
    // The uneven blanks belong to the reported text, which is compared character by character.
    EXPECT_EQ(pay(game, winOf(Mode::artifact, {true, false, true, false}))["keys"], "true,false , true , false");
    EXPECT_EQ(pay(game, winOf(Mode::artifact, {true, true, false, true}))["sessionToBeat"], 2);
    pay(game, winOf(Mode::artifact, {true, true, true, true}));
    // Four keys at once also bring 400, as the power cut test shows. So the first key, taken again
    // in the second win, and the whole third win add nothing.
    EXPECT_EQ(profile.getGoldTotal(), 400);
    EXPECT_EQ(statistic(game, "artifacts_total"), 1);
    EXPECT_TRUE(profile.getScreenTutorials("unlocked_1-2a"));
}

TEST(VictoryPayment, aPowerCutKeepsAllOfTheWinOrNothing) {
    bool isKept = false;
    const auto check = [&](Game& game) {
        // A waiting update is the sign that the win was kept. Gold, statistic and keys must then
        // all agree with it, so half a payment fails in either direction.
        ProfileManager& profile = *game.profileManager;
        isKept = profile.checkForUpdates().has_value();
        EXPECT_EQ(profile.getGoldTotal(), isKept ? 400 : 0);
        EXPECT_EQ(statistic(game, "artifacts_total"), int(isKept));
        EXPECT_EQ(profile.getProgress({.level = "2a"}).keysFound == std::vector(keyCount, true), isKept);
    };
    PowerCuts{.before = [](Game& game) { game.profileManager->changeLevel("2a"); },
              .deed = [](Game& game) { pay(game, winOf(Mode::artifact, {true, true, true, true})); },
              .check = check}
        .run();
    // `isKept` holds the answer of the last check. Without this line the test would also pass if
    // no run ever kept the win.
    EXPECT_TRUE(isKept) << "the power went only after the win was paid";
}
