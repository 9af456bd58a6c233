// What the treasure map costs.
#include "map/treasureMap.h"
#include "often.h"
#include "profile/profileManager.h"
#include "show.h"

#include <benchmark/benchmark.h>

namespace {

/// With a crown on every level, the map has the most to build and to draw.
void clearArea(Game& game, int area) {
    const LevelGraph graph(game.files, area);
    for (const LevelEntry& level : graph.levels) {
        game.profileManager->setProgress({.area = area, .level = level.name},
                                         {.unlocked = true, .stars = 3, .passed = true, .isPerfect = true});
    }
}

/// A first map keeps the sheets loaded.
void buildMap(benchmark::State& state) {
    Game game({.resources = RESOURCES});
    game.profileManager->loadLanguage();
    clearArea(game, 2);
    std::string level = "1";
    const MapParams params{
        .world = 1, .area = 2, .level = level, .topSpacing = 148, .botSpacing = 91, .onProgressStored = {}};
    const TreasureMap first(game, params);
    for (auto _ : state) const TreasureMap map(game, params);
}
BENCHMARK(buildMap)->Unit(benchmark::kMillisecond);

/// A finger drags the map up and down under the HUD. The screen is small, since its pixels are not what is measured.
void scrollingMap(benchmark::State& state) {
    Show show("scene mainMenu\nbox profile area 2\nbox profile screenTutorials {\"unlockedMap\": true}\n", 270, 480);
    clearArea(show.game, 2);
    show.skipTo(3000);
    show.next();
    show.game.touches.add(Phase::began, 1, {30, 900});
    int frame = 0, drawCalls = 0;
    for (auto _ : state) {
        show.game.touches.add(Phase::moved, 1, {30, 900 - 1100 * (1 - std::cos(++frame / 50.0))});
        show.next();
        drawCalls = std::max(drawCalls, show.host.figures().drawCalls);
    }
    state.counters["drawCalls"] = drawCalls;
    show.expectPage(state, "mainMenu");
}
BENCHMARK(scrollingMap)->Unit(benchmark::kMillisecond)->Iterations(often(600));

} // namespace
