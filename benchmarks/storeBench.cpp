// What the panels of the store cost.
#include "measures.h"
#include "menu.h"
#include "often.h"
#include "store/energyPanel.h"
#include "store/packShops.h"
#include "store/starterPanel.h"
#include "store/undoPanels.h"

#include <benchmark/benchmark.h>

namespace {

/// Up to the first coin of the shower.
void buyGold(Menu& menu, std::string_view button) {
    menu.game.profileManager->setDiamondTotal({.total = 4000});
    menu.hud.changeState(hudState::BuyGoldMenu{});
    menu.wait(1500);
    menu.press(button);
    menu.wait(1000);
    menu.press("claim");
}

/// From nothing to the first picture. A first panel keeps the sheets loaded.
template <class Panel, auto... more> void openPanel(benchmark::State& state) {
    Menu menu;
    const auto open = [&menu] {
        auto panel = std::make_unique<Panel>(menu.hud, Size{600, 740}, more...);
        menu.hud.addPanel(panel->view);
        panel->view->xScale = panel->view->yScale = 1;
        menu.screen.draw(menu.game);
        return panel;
    };
    const auto first = open();
    first->view->isVisible = false;
    for (auto _ : state) open();
}
BENCHMARK_TEMPLATE(openPanel, DiamondShop)->Unit(benchmark::kMillisecond);
BENCHMARK_TEMPLATE(openPanel, GoldShop)->Unit(benchmark::kMillisecond);
BENCHMARK_TEMPLATE(openPanel, StarterPanel, 0)->Unit(benchmark::kMillisecond);
BENCHMARK_TEMPLATE(openPanel, EnergyPanel)->Unit(benchmark::kMillisecond);
BENCHMARK_TEMPLATE(openPanel, GetUndoPanel)->Unit(benchmark::kMillisecond);
BENCHMARK_TEMPLATE(openPanel, PausePanel, true)->Unit(benchmark::kMillisecond);

/// A frame amid the coins of the largest gold pack, while as many as there are fly.
void largestShower(benchmark::State& state) {
    Menu menu;
    buyGold(menu, "buy5");
    menu.wait(2000);
    menu.screen.draw(menu.game);
    for (auto _ : state) {
        menu.game.step(frameTime);
        menu.screen.draw(menu.game);
    }
    if (menu.hud.currentState().name != "buyGoldMenu") state.SkipWithError("the shower has ended");
}
BENCHMARK(largestShower)->Unit(benchmark::kMillisecond)->Iterations(often(40));

/// What a hundred visits to the gold shop leave behind, each with a purchase, after twenty to warm up.
void hundredOpenings(benchmark::State& state) {
    Menu menu;
    const auto heapAfter = [&menu](int visits) {
        for (int i = 0; i < visits; ++i) {
            buyGold(menu, "buy1");
            menu.wait(4000);
        }
        return heapInKB();
    };
    const int warmUp = often(20), visits = often(100);
    const double warm = heapAfter(warmUp);
    for (auto _ : state) state.counters["grownKB"] = heapAfter(visits) - warm;
    constexpr int gold = 2000; // of the smallest pack
    if (menu.game.profileManager->getGoldTotal() != gold * (warmUp + visits))
        state.SkipWithError("some bought nothing");
}
BENCHMARK(hundredOpenings)->Unit(benchmark::kMillisecond)->Iterations(1);

} // namespace
