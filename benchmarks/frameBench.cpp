// What a game costs that nobody looks at.
#include "allocations.h"
#include "core/game.h"
#include "display/picture.h"
#include "engine/host.h"
#include "kinds/drawnLevel.h"
#include "page.h"
#include "script/playthrough.h"

#include <benchmark/benchmark.h>

namespace {

const Files resources(RESOURCES);

/// 1,500 objects at rest, 200 running tweens and 200 waiting timers.
void frame(benchmark::State& state) {
    Engine engine({.resources = RESOURCES});
    Timers timers(engine.tnt);
    std::vector<Ref<DisplayObject>> objects;
    for (int i = 0; i < 1500; ++i) {
        if (i % 50 == 0) engine.stage.scenes->insert(objects.emplace_back(std::make_shared<Group>()));
        else static_cast<Group&>(*objects[i / 50 * 50]).insert(objects.emplace_back(std::make_shared<Circle>(9)));
    }
    for (int i = 0; i < 200; ++i) {
        timers.newTransition(objects[i * 7], {.time = 1e9, .x = 100, .y = 50, .transition = outQuad});
        timers.newTimer(1e9 + i, [] {});
    }
    engine.step(frameTime);
    const auto before = allocations();
    for (auto _ : state) engine.step(frameTime);
    state.counters["allocations"] = double(allocations() - before);
}
BENCHMARK(frame)->Unit(benchmark::kMicrosecond);

LevelData level() {
    std::string text = "D..1O..\n", fault;
    for (int i = 0; i < 10; ++i) text += "ddgdddd\nd.O.dpp\n";
    return readDrawnLevel(text + "sssEsss\n", fault)->level;
}

/// A game of its own, in a level, without a picture.
void newGame(benchmark::State& state) {
    for (auto _ : state) Playthrough(resources, level()).wait(frameTime);
}
BENCHMARK(newGame)->Unit(benchmark::kMillisecond);

/// With eight sheets mixed in depth, 40 texts, ten skeletons, a mask and every blend mode.
void drawnPage(benchmark::State& state) {
    Game game({.resources = resources});
    fillPage(game);
    Host host({.hasWindow = false, .width = 1080, .height = 1920});
    host.draw(game);
    for (auto _ : state) {
        game.step(frameTime);
        host.draw(game);
    }
    state.counters["drawCalls"] = host.figures().drawCalls;
    state.counters["triangles"] = host.figures().triangles;
}
BENCHMARK(drawnPage)->Unit(benchmark::kMillisecond);

} // namespace
