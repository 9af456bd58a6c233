// What the game costs as the player has it: start-up, picture and all.
#include "allocations.h"
#include "measures.h"
#include "show.h"

#include <benchmark/benchmark.h>
#include <filesystem>

namespace {

void openBoxesForTheFirstTime(benchmark::State& state) {
    const auto folder = std::filesystem::temp_directory_path() / "kovalt-bench";
    for (auto _ : state) {
        std::filesystem::remove_all(folder);
        std::filesystem::create_directories(folder);
        const Game game({.resources = RESOURCES, .boxes = folder});
    }
    std::filesystem::remove_all(folder);
}
BENCHMARK(openBoxesForTheFirstTime)->Unit(benchmark::kMillisecond)->UseRealTime();

/// Frames are timed for six seconds. Allocations are counted in the 600 frames after all has come to rest.
void steadyScreen(benchmark::State& state, const char* script) {
    std::vector<double> times;
    int drawCalls = 0;
    for (auto _ : state) {
        Show show(script, 270, 480);
        show.skipTo(1900);
        show.next();
        while (show.game.time() < 8000) {
            const double before = threadTime();
            show.next();
            times.push_back(threadTime() - before);
            drawCalls = std::max(drawCalls, show.host.figures().drawCalls);
        }
        show.skipTo(20'000);
        show.next();
        int allocating = 0;
        for (int frame = 0; frame < 600; ++frame) {
            const auto before = allocations();
            show.next();
            allocating += allocations() != before;
        }
        state.counters["framesThatAllocate"] = allocating;
        show.expectPage(state, "gameScene");
    }
    std::ranges::sort(times);
    state.counters["medianMs"] = times[times.size() / 2];
    state.counters["worstMs"] = times.back();
    state.counters["drawCalls"] = drawCalls;
}

/// A screen full of dynamite goes off under rocks and chests, beside gears and lava.
void busiestScreen(benchmark::State& state) {
    steadyScreen(state, "level\nD.xOCOC\nssxxxxx\ngxOxCxg\noxxxxxc\nlxKxTxl\nwxxxxxw\ni.1.5.i\nmpppppn\n...E...\n"
                        "sssssss\n\n2000 way R\n");
}
BENCHMARK(busiestScreen)->Unit(benchmark::kMillisecond)->Iterations(1);

/// The start area with the most in it: rain at three depths, the giant, and a flash.
void stormTemple(benchmark::State& state) {
    steadyScreen(state, "place 1 4 1\nlevel\nD...u##\naaaa.aa\n...C...\n..gdg..\n.ddadd.\na.....E\nsssssss\n");
}
BENCHMARK(stormTemple)->Unit(benchmark::kMillisecond)->Iterations(1);

} // namespace
