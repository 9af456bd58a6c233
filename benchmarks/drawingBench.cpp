// What a picture costs: one of everything, from eight sheets mixed in depth, with every blend mode and a
// mask.
#include "allocations.h"
#include "engine/host.h"
#include "start/parade.h"

#include <benchmark/benchmark.h>

namespace {

struct Show {
    Host host{{.hasWindow = false, .width = 1080, .height = 1920}};
    Game game{{.resources = RESOURCES}};
    Parade parade{game};

    Show() {
        game.stage.scenes->insert(parade.view);
        parade.didShow();
        for (int i = 0; i < 60; ++i) next();
    }
    Renderer::Figures next() {
        game.step(frameTime);
        return host.draw(game);
    }
};

/// Includes the pixels, which cores draw where there is no graphics card.
void picture(benchmark::State& state) {
    Show show;
    const auto before = allocations();
    Renderer::Figures figures;
    for (auto _ : state) figures = show.next();
    state.counters["allocations"] =
        benchmark::Counter(double(allocations() - before), benchmark::Counter::kAvgIterations);
    state.counters["drawCalls"] = figures.drawCalls;
    state.counters["triangles"] = figures.triangles;
}
BENCHMARK(picture)->Unit(benchmark::kMillisecond);

void firstPicture(benchmark::State& state) {
    for (auto _ : state) {
        Host host({.hasWindow = false, .width = 1080, .height = 1920});
        Game game({.resources = RESOURCES});
        Parade parade(game);
        game.stage.scenes->insert(parade.view);
        host.draw(game);
    }
}
BENCHMARK(firstPicture)->Unit(benchmark::kMillisecond);

} // namespace
