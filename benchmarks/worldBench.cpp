// A level of 60 rows with every kind of tile, gears beating, and the digger on his way down. `realtime` tells
// how many times faster than a clock it runs.
#include "allocations.h"
#include "core/drawnLevel.h"
#include "core/game.h"
#include "digger/digger.h"
#include "play/scene.h"

#include <benchmark/benchmark.h>

namespace {

LevelData level() {
    std::string text = "...D...\n", fault;
    for (int i = 0; i < 7; ++i) text += "gvsdiim\nwdodcll\nppxdxas\nddsd.dd\ng.sdocl\niisdpmd\nlgsvodd\nddsdcxs\n";
    return readDrawnLevel(text + "ddsdsdd\n...E...\nsssssss\n", fault)->level;
}

void buildLevel(benchmark::State& state) {
    Game game({.resources = Files(RESOURCES)});
    const Scene first(game, level()); // keeps sheets and sounds
    for (auto _ : state) Scene scene(game, level());
}
BENCHMARK(buildLevel)->Unit(benchmark::kMillisecond);

void digDown(benchmark::State& state) {
    double frames = 0;
    for (auto _ : state) {
        state.PauseTiming();
        {
            Game game({.resources = Files(RESOURCES)});
            Scene scene(game, level());
            scene.start();
            Listeners listeners(game.bus);
            listeners.listen<Frame>([&](const Frame& frame) {
                scene.update(frame.dt);
                if (scene.digger->isReady()) scene.digger->press(Button::down);
            });
            const auto before = allocations();
            state.ResumeTiming();
            for (; !scene.hasWon && scene.digger->isAlive; ++frames) game.step(frameTime);
            state.PauseTiming();
            state.counters["row"] = scene.digger->posY;
            state.counters["allocations"] = double(allocations() - before);
        }
        state.ResumeTiming();
    }
    using benchmark::Counter;
    state.counters["frame"] = Counter(frames, Counter::kIsRate | Counter::kInvert);
    state.counters["realtime"] = Counter(frames * frameTime / 1000, Counter::kIsRate);
}
BENCHMARK(digDown)->Unit(benchmark::kMillisecond);

} // namespace
