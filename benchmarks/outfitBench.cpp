// What the outfit shop costs.
#include "hud/gameHud.h"
#include "measures.h"
#include "often.h"
#include "outfits/outfitShop.h"
#include "profile/profileManager.h"
#include "show.h"
#include "sprites/outfitShopSheet.h"

#include <benchmark/benchmark.h>

namespace {

const std::string onTheMap = "scene mainMenu\nbox profile screenTutorials {\"unlockedMap\": true}\n";

/// From nothing to the first picture. Only the shop's sheet stays loaded between two openings.
void openOutfitShop(benchmark::State& state) {
    Host screen{{.hasWindow = false, .width = 270, .height = 480}};
    Game game{{.resources = RESOURCES, .screenWidth = 1080, .screenHeight = 1920}};
    game.profileManager->loadLanguage();
    HudHost host{.game = game, .rootState = RootState::mainMenu, .level = "1"};
    GameHud hud{host};
    game.stage.scenes->insert(hud.view);
    const SpriteData sheet = game.spriteLoader->get(sprites::outfitShop);
    const auto open = [&] {
        const OutfitShop shop(hud);
        shop.view->x = hud.centre().x;
        shop.view->y = hud.centre().y;
        hud.view->insert(shop.view);
        screen.draw(game);
    };
    open();
    for (auto _ : state) open();
}
BENCHMARK(openOutfitShop)->Unit(benchmark::kMillisecond)->Iterations(often(8));

/// Frames while the hangers slide, with a step every 250 ms. The first run through them makes the glyphs, and the
/// way back is measured.
void carouselFrame(benchmark::State& state) {
    constexpr int firstStep = 4000, stepTime = 250, steps = 13, turn = firstStep + steps * stepTime;
    std::string script = onTheMap + "0 route shop\n";
    for (int i = 0; i < steps; ++i) {
        script += encode(firstStep + i * stepTime) + " tap 500 750\n";
        script += encode(turn + i * stepTime) + " tap 140 750\n";
    }
    Show show(script, 270, 480);
    for (int step = 1; step <= steps; ++step) {
        show.skipTo(firstStep + step * stepTime - 2 * frameTime);
        show.next();
    }
    for (auto _ : state) show.next();
    show.expectPage(state, "outfitShop");
}
BENCHMARK(carouselFrame)->Unit(benchmark::kMillisecond)->Iterations(often(190));

/// What a hundred visits leave behind, after twenty to warm up.
void hundredFittings(benchmark::State& state) {
    constexpr double visitTime = 3000; // ms
    const int warmUp = often(20), visits = often(100);
    std::string script = onTheMap;
    for (int i = 1; i <= warmUp + visits; ++i) script += encode(i * visitTime) + " route shop back\n";
    Show show(script, 270, 480);
    const auto heapAfter = [&](int visit) {
        show.skipTo((visit + 1) * visitTime);
        return heapInKB();
    };
    const double warm = heapAfter(warmUp);
    for (auto _ : state) state.counters["grownKB"] = heapAfter(warmUp + visits) - warm;
    show.expectPage(state, "mainMenu");
}
BENCHMARK(hundredFittings)->Unit(benchmark::kMillisecond)->Iterations(1);

} // namespace
