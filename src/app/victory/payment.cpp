/*
 * Turns a scored win into saved progress, statistics and reports. payWin first gathers the
 * report's figures and the first-play flag, then makes its changes to the profile inside one
 * saveTogether call, and sends the events last. Two versions of the gold travel through it: a copy
 * of the result, doubled for owners of the doubler, goes to passLevel, while counters, statistics
 * and reports get the undoubled score.
 */
#include "victory/payment.h"

#include "profile/achievementManager.h"
#include "profile/analyticsManager.h"
#include "profile/analyticsRecords.h"
#include "store/doubler.h"

#include <map>

namespace {

bool hasTileGold(Mode mode) { return mode == Mode::normal || mode == Mode::collapse || mode == Mode::scroll; }

/// The first so many flags. The separators are uneven, because the reports have always had them so.
std::string flagsText(const std::vector<bool>& flags, std::size_t count) {
    // Flags beyond the end of the list read "nil", so the text always has count entries: {true,
    // false} with a count of 3 gives "true,false , nil".
    std::string text;
    for (std::size_t i = 0; i < count; ++i) {
        if (i > 0) text += i == 1 ? "," : " , ";
        text += i >= flags.size() ? "nil" : flags[i] ? "true" : "false";
    }
    return text;
}

// The first match wins. Past the perfect test, three stars in a level with tile gold mean that
// some gold was missed, and full gold means that a chest was. Levels without tile gold are either
// perfect or normal.
std::string victoryState(const VictoryParams& win, const PlayerScore& score) {
    if (score.result.isPerfect) return "Perfect Game";
    if (!hasTileGold(win.gameMode)) return "Normal";
    if (score.result.stars == chestCount) return "All Chests";
    return win.loot.gold.collected == win.loot.gold.total ? "All Gold Tiles" : "Normal";
}

// The counters overlap on purpose of their names, so they do not add up to the gold of the win:
// chest gold of a dig level goes to totalGoldViaChest and again to totalGoldViaSpecialStages.
void countSources(AnalyticsManager& counters, const VictoryParams& win, const PlayerScore& score) {
    const Mode mode = win.gameMode;
    if (mode == Mode::coin || mode == Mode::dig) {
        counters.add("totalDiamondViaCoinAttack", score.result.diamonds * pointValues::perDiamond);
    }
    if (mode == Mode::coin) counters.add("totalGoldViaCoins", score.result.gold);
    if (mode == Mode::dig) counters.add("totalGoldViaDigs", score.digs);
    if (hasTileGold(mode)) counters.add("totalGoldViaTiles", score.gold);
    if (mode != Mode::coin && mode != Mode::artifact) counters.add("totalGoldViaChest", score.chests);
    if (mode == Mode::time || mode == Mode::dig) counters.add("totalGoldViaSpecialStages", score.chests + score.digs);
    counters.add("victoriesPerLivesSpent");
}

void saveStats(Game& game, const VictoryParams& win, const PlayerScore& score) {
    AchievementManager& stats = *game.achievementManager;
    const auto add = [&](Statistic category) {
        stats.recordStats({.category = category, .type = "total", .value = 1});
    };
    const LevelResult& result = score.result;
    // Value, valueName and valueType are parallel lists: the second entry of each belongs to the
    // stars, and so on. A new figure needs an entry at the same position in all three.
    stats.recordStats({.category = "levelStats",
                       .type = "table",
                       .value = Value::List{true, result.stars, result.gold, result.isPerfect},
                       .index = {win.place.world, win.place.area, win.place.level},
                       .valueName = {"completed", "stars", "highScore", "perfect"},
                       .valueType = {"bool", "max", "max", "bool"}});
    if (hasTileGold(win.gameMode)) {
        stats.recordStats({.category = "gold_total", .type = "total", .value = score.gold});
        stats.recordStats({.category = "gold_max", .type = "max", .value = score.gold});
    }
    std::map<std::string_view, int> taken;
    for (std::size_t i = 0; i < win.chestContents.size(); ++i) {
        // Chests are matched to their flags by index, so collectedList must be at least as long as
        // chestContents.
        if (!win.loot.chest.collectedList[i]) continue;
        const Loot& loot = *win.chestContents[i];
        add("chestsCollected_total");
        add(loot.total);
        // Counts the taken chests by the key of their total. The jackpot is added at the moment
        // the count reaches 3, so a fourth chest of the same kind does not add it again.
        if (++taken[loot.total->key] == chestCount) add(loot.jackpot);
    }
    const auto took = [&](Statistic loot) { return taken.contains(loot->key); };
    if (took("diamond_total") && took("emerald_total") && took("ruby_total")) add("gems_jackpot_total");
    // earlierKeys below 4 means that the artifact was incomplete before this run, so replaying a
    // finished level adds nothing.
    if (win.gameMode == Mode::artifact && result.isPerfect && score.earlierKeys < keyCount) add("artifacts_total");
    add("levelsPlayed_total");
    stats.saveStats();
}

} // namespace

Value::Record analyticsParams(const VictoryParams& win, const PlayerScore& score) {
    const Mode mode = win.gameMode;
    const Score& loot = win.loot;
    Value::Record params;
    params.emplace_back("victoryState", victoryState(win, score));
    params.emplace_back("undosPerLife", win.undosUsed);
    if (mode != Mode::time) params.emplace_back("session", "v_" + loot.sessionTime);
    // Only coin and artifact levels come to the else branch. There the number includes this
    // session: with none stored it is 0 + 1 = 1, and once the level is perfect it is left out.
    if (mode != Mode::coin && mode != Mode::artifact) {
        params.emplace_back("chests", flagsText(loot.chest.collectedList, chestCount));
    } else if (!win.currentProgress.isPerfect) {
        params.emplace_back("sessionToBeat", win.currentProgress.sessionsToBeat.value_or(0) + 1);
    }

    if (mode == Mode::time) {
        params.emplace_back("timeLeft", loot.timeLeft());
        params.emplace_back("tokensCollected", loot.time.collected);
    } else if (mode == Mode::dig) {
        params.emplace_back("digsLeft", loot.dig.collected);
    } else if (mode == Mode::coin) {
        params.emplace_back("coinsCollectedPerSession", score.coins.freshValue());
        params.emplace_back("diamondsCollectedPerSession", score.diamonds.freshValue());
    } else if (mode == Mode::artifact) {
        params.emplace_back("keys", flagsText(score.result.keysFound, keyCount));
    } else {
        params.emplace_back("score", score.result.gold);
    }
    return params;
}

void payWin(Game& game, const VictoryParams& win, const PlayerScore& score) {
    ProfileManager& profile = *game.profileManager;
    const Value::Record figures = analyticsParams(win, score);
    // Read before the save, because completeFirstPlay runs inside it and the flag is needed again
    // afterwards to choose the events.
    const bool isFirstPlay = profile.getFirstPlay();
    LevelResult result = score.result;
    // Only this copy is doubled. score stays as it was for countSources and saveStats, so the high
    // score and gold statistics do not depend on the doubler.
    if (ownsDoubler(game)) result.gold *= 2;

    profile.saveTogether([&] {
        countSources(*profile.analyticsManager, win, score);
        // Runs on each perfect artifact win, a repeated one included, unlike the artifacts_total
        // statistic in saveStats.
        if (win.gameMode == Mode::artifact && result.isPerfect) profile.collectArtifact(win.place);
        profile.passLevel(result, win.gameMode);
        if (isFirstPlay) profile.completeFirstPlay();
        if (win.place.area == 1 && win.place.level == "2a") profile.setScreenTutorials("unlocked_1-2a", true);
        profile.saveData();
        saveStats(game, win, score);
    });

    if (isFirstPlay) {
        game.bus.send(analytics::passedFirstTime({.chests = Value(figures)["chests"],
                                                  .startedSessionTimeStamp = profile.getLastTryTimeStamp_firstStage(),
                                                  .firstStageTries = profile.getNumberOfTries_firstStage()}));
    }
    game.bus.send(analytics::victory({.place = win.place,
                                      .stageType = win.gameMode,
                                      .wasPassed = win.currentProgress.passed,
                                      .analyticsParams = figures}));
}
