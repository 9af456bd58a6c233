// What the popups of progress and the settings cost.
#include "measures.h"
#include "menu.h"
#include "often.h"
#include "panels/rankUpHud.h"
#include "panels/settingsBoards.h"
#include "panels/unlockHud.h"
#include "panels/useEnergyHud.h"

#include <benchmark/benchmark.h>

namespace {

// The makers return different types, so openPopup takes them as template arguments.
auto rankUp(GameHud& hud) { return std::make_unique<RankUpHud>(hud, 600); }
auto artifact(GameHud& hud) {
    return std::make_unique<UnlockHud>(hud, 550, GameUnlocks{.type = "artifact", .area = 1});
}
auto scroll(GameHud& hud) { return std::make_unique<UnlockHud>(hud, 550, GameUnlocks{.type = "scroll", .area = 1}); }

auto lives(GameHud& hud) {
    return std::make_unique<UseEnergyHud>(hud.game,
                                          UseEnergyHud::Params{.show = UseEnergyHud::Show::loseLife, .callback = {}});
}

auto settings(GameHud& hud) {
    const OptionsBoard::Style style{.hasStore = true, .titleColour = {}, .buttonsScale = 1};
    return std::make_unique<OptionsBoard>(hud, Size{600, 836}, style, OptionsBoard::Actions{});
}

/// From nothing to the first picture, a hundred times, and what that leaves on the heap. A first panel keeps the
/// sheets loaded.
template <auto make> void openPopup(benchmark::State& state) {
    Menu menu;
    const auto open = [&menu] {
        // The caller owns the panel. Where the result is dropped, the panel is destroyed at once,
        // so each measured round pays for building, drawing and destroying it.
        auto panel = make(menu.hud);
        menu.hud.addPanel(panel->view);
        panel->view->xScale = panel->view->yScale = 1;
        menu.game.step(frameTime);
        menu.screen.draw(menu.game);
        return panel;
    };
    // It is declared after the menu and so is destroyed before the HUD it was made with.
    const auto first = open();
    // Hidden, it keeps its sheets without adding its own drawing to the later pictures.
    first->view->isVisible = false;
    // What is made only once should be on the heap before the starting value is read.
    for (int i = 0; i < 5; ++i) open();
    const double warm = heapInKB();
    for (auto _ : state) open();
    state.counters["grownKB"] = heapInKB() - warm;
}
// The fixed count makes grownKB the total of a hundred openings, comparable between runs; in a
// trial it covers just one.
BENCHMARK_TEMPLATE(openPopup, rankUp)->Unit(benchmark::kMillisecond)->Iterations(often(100));
BENCHMARK_TEMPLATE(openPopup, artifact)->Unit(benchmark::kMillisecond)->Iterations(often(100));
BENCHMARK_TEMPLATE(openPopup, scroll)->Unit(benchmark::kMillisecond)->Iterations(often(100));
BENCHMARK_TEMPLATE(openPopup, lives)->Unit(benchmark::kMillisecond)->Iterations(often(100));
BENCHMARK_TEMPLATE(openPopup, settings)->Unit(benchmark::kMillisecond)->Iterations(often(100));

} // namespace
