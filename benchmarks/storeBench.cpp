// What the panels of the store cost. With GALLIUM_NOOP=1 a software driver draws no pixels, which leaves what a phone's
// processor has to do.
#include "hud/gameHud.h"
#include "profile/profileManager.h"
#include "show.h"
#include "store/energyPanel.h"
#include "store/packShops.h"
#include "store/starterPanel.h"
#include "store/undoPanels.h"

#include <benchmark/benchmark.h>
#include <malloc.h>

namespace {

/// A HUD that is drawn. The screen is small, since its pixels are not what is measured here.
struct Menu {
    Menu() {
        game.profileManager->loadLanguage();
        game.physics.start();
        game.stage.scenes->insert(hud.view);
        hud.initialize();
    }
    void wait(double ms) {
        for (const double end = game.time() + ms; game.time() < end;) game.step(frameTime);
    }
    void press(std::string_view name) {
        for (const ButtonInView& button : buttonsInView(game)) {
            if (button.name != name) continue;
            for (const Phase phase : {Phase::began, Phase::ended}) game.touches.add(phase, 1, button.middle);
        }
    }
    /// Up to the first coin of the shower.
    void buyGold(std::string_view button) {
        game.profileManager->setDiamondTotal({.total = 4000});
        hud.changeState(hudState::BuyGoldMenu{});
        wait(1500);
        press(button);
        wait(1000);
        press("claim");
    }

    Host screen{{.hasWindow = false, .width = 270, .height = 480}};
    Game game{{.resources = RESOURCES, .screenWidth = 270, .screenHeight = 480}};
    HudHost host{.game = game, .rootState = RootState::pauseMenu, .level = "1"};
    GameHud hud{host};
};

/// From nothing to the first picture. A first panel keeps the sheets loaded.
template <class Panel, auto... more> void openPanel(benchmark::State& state) {
    Menu menu;
    const auto open = [&menu] {
        auto panel = std::make_unique<Panel>(menu.hud, Size{600, 740}, more...);
        menu.hud.view->insert(panel->view);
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

/// A frame amid the 1,500 coins of the largest gold pack.
void largestShower(benchmark::State& state) {
    Menu menu;
    menu.buyGold("buy5");
    menu.wait(2000);
    menu.screen.draw(menu.game);
    for (auto _ : state) {
        menu.game.step(frameTime);
        menu.screen.draw(menu.game);
    }
    if (menu.hud.currentState().name != "buyGoldMenu") state.SkipWithError("the shower has ended");
}
BENCHMARK(largestShower)->Unit(benchmark::kMillisecond)->Iterations(600);

/// What a hundred visits to the gold shop leave behind, each with a purchase, after twenty to warm up.
void hundredOpenings(benchmark::State& state) {
    Menu menu;
    const auto heapAfter = [&menu](int visits) {
        for (int i = 0; i < visits; ++i) {
            menu.buyGold("buy1");
            menu.wait(4000);
        }
        return double(mallinfo2().uordblks) / 1024;
    };
    const double warm = heapAfter(20);
    for (auto _ : state) state.counters["grownKB"] = heapAfter(100) - warm;
}
BENCHMARK(hundredOpenings)->Unit(benchmark::kMillisecond)->Iterations(1);

} // namespace
