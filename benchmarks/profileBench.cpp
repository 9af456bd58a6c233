// What the statistics cost, which every dig sends.
#include "core/game.h"
#include "core/loaderService.h"
#include "profile/achievementManager.h"

#include <benchmark/benchmark.h>

namespace {

/// One record and its achievement test, with all levels won.
void recordStatistic(benchmark::State& state, Statistic category, double value) {
    Game game({.resources = RESOURCES});
    AchievementManager& stats = *game.achievementManager;
    for (int area = 1; area <= areaCount; ++area) {
        for (int level = 1; level <= levelCount; ++level) {
            stats.recordStats({.category = "levelStats",
                               .type = "table",
                               .value = Value::List{true, 3, 500, false},
                               .index = {1, area, level},
                               .valueName = {"completed", "stars", "highScore", "perfect"},
                               .valueType = {"bool", "max", "max", "bool"}});
        }
    }
    for (auto _ : state) stats.recordStats({.category = category, .type = "total", .value = value});
}
BENCHMARK_CAPTURE(recordStatistic, dig, Statistic("dirtTiles_total"), 1);
// Three achievements wait for gold. The amount is so small that none is earned meanwhile.
BENCHMARK_CAPTURE(recordStatistic, gold, Statistic("gold_total"), 1e-6);

} // namespace
