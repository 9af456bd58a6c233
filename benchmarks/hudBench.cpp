// What the frame of the menus costs.
#include "allocations.h"
#include "hud/coinShower.h"
#include "hud/gameHud.h"
#include "often.h"
#include "profile/profileManager.h"
#include "show.h"
#include "sprites/itemSheets.h"

#include <benchmark/benchmark.h>

namespace {

/// A first HUD keeps the sheets loaded.
void buildHud(benchmark::State& state) {
    Game game({.resources = RESOURCES});
    game.profileManager->loadLanguage();
    HudHost firstHost{.game = game};
    const GameHud first(firstHost);
    for (auto _ : state) {
        HudHost host{.game = game};
        GameHud hud(host);
        hud.initialize();
    }
}
BENCHMARK(buildHud)->Unit(benchmark::kMillisecond);

/// The pause menu, with a life on its way back. The screen is small, since its pixels are not what is measured here.
void restingMenu(benchmark::State& state) {
    Show show("level 1 1 3\n200 route pauseButton\n", 270, 480);
    show.game.profileManager->setEnergyPointsAndTimer(-1);
    show.skipTo(8000);
    for (int frame = 0; frame < 60; ++frame) show.next();
    int allocating = 0;
    for (auto _ : state) {
        const auto before = allocations();
        show.next();
        allocating += allocations() != before;
    }
    state.counters["framesThatAllocate"] = allocating;
    show.expectPage(state, "pauseMenu");
}
BENCHMARK(restingMenu)->Unit(benchmark::kMillisecond)->Iterations(often(600));

/// A frame with all 50 coins in the air.
void coinShower(benchmark::State& state) {
    Host host({.hasWindow = false, .width = 270, .height = 480});
    Game game({.resources = RESOURCES, .screenWidth = 270, .screenHeight = 480});
    game.physics.start();
    CoinShower shower(game);
    game.stage.scenes->insert(shower.view);
    shower.coins_create({sprites::goldSpin, "coinSpin"});
    shower.coins_explode({.width = 120, .height = 100, .x = 320, .y = 700, .count = 1000, .mostTime = 20'000});
    while (game.time() < 2000) game.step(frameTime);
    host.draw(game);
    for (auto _ : state) {
        game.step(frameTime);
        host.draw(game);
    }
    int flying = 0;
    shower.view->forEachChild([&](const DisplayObject& coin) { flying += coin.isVisible; });
    if (flying < 50) state.SkipWithError("some coins have landed");
}
BENCHMARK(coinShower)->Unit(benchmark::kMillisecond)->Iterations(often(600));

} // namespace
