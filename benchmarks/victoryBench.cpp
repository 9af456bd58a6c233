// What the victory show costs: its opening, its frames, and what it leaves behind.
#include "measures.h"
#include "often.h"
#include "show.h"
#include "victory/payment.h"

#include <benchmark/benchmark.h>
#include <filesystem>

namespace {

/// Three chests and eight gold tiles lie on the way.
const std::string richLevel =
    "place 1 1 4\nlevel\nD.CCCg.\nssssssg\nssssssg\nssssssg\nssssssg\nssssssg\nssssssg\nssssssg\nsssssE.\nsssssss\n\n";
const std::string richWay = " way RRRRRR_DDDDDDD\n";

/// The opening is the step that builds the overlay, with the first picture of it; the threads that help to decode are
/// not counted. The frames are the busiest ones, from the chests to the crown. The screen is small, since its pixels
/// are not what is measured here.
void victoryShow(benchmark::State& state) {
    std::vector<double> times;
    int drawCalls = 0;
    for (auto _ : state) {
        Show show(richLevel + "1000" + richWay, 90, 160);
        const auto timeFrame = [&] {
            const double before = threadTime();
            show.next();
            return threadTime() - before;
        };
        show.skipTo(9300);
        show.next(); // The driver prepares what every first picture needs.
        while (show.game.pages.currentOverlay().empty()) {
            if (show.game.time() > 12'000) return state.SkipWithError("the level was not won");
            state.counters["openingMs"] = timeFrame();
        }
        show.skipTo(15'500);
        show.next();
        while (show.game.time() < 19'000) {
            times.push_back(timeFrame());
            drawCalls = std::max(drawCalls, show.host.figures().drawCalls);
        }
    }
    std::ranges::sort(times);
    state.counters["medianMs"] = times[times.size() / 2];
    state.counters["worstMs"] = times.back();
    state.counters["drawCalls"] = drawCalls;
}
BENCHMARK(victoryShow)->Unit(benchmark::kMillisecond)->Iterations(1);

/// The part of the opening that a drawn level leaves out: paying, and saving to a real disk.
void payAWin(benchmark::State& state) {
    const auto folder = std::filesystem::temp_directory_path() / "kovalt-bench-win";
    std::filesystem::create_directories(folder);
    {
        Game game({.resources = RESOURCES, .boxes = folder});
        VictoryParams win;
        win.gameMode = Mode::normal;
        win.loot.goldChunks = 30;
        for (auto _ : state) payWin(game, win, calculatePoints(win));
    }
    std::filesystem::remove_all(folder);
}
BENCHMARK(payAWin)->Unit(benchmark::kMillisecond)->UseRealTime()->Iterations(often(10));

/// What fifty wins with retry leave behind, after ten to warm up.
void fiftyWins(benchmark::State& state) {
    constexpr double winTime = 26'000; // ms
    const int warmUp = often(10), wins = often(50);
    std::string script = richLevel;
    for (int i = 0; i < warmUp + wins; ++i) {
        script += encode(i * winTime + 1000) + richWay + encode(i * winTime + 24'000) + " press retry\n";
    }
    Show show(script, 270, 480);
    const auto heapAfter = [&](int win) {
        show.skipTo(win * winTime);
        return heapInKB();
    };
    const double warm = heapAfter(warmUp);
    for (auto _ : state) state.counters["grownKB"] = heapAfter(warmUp + wins) - warm;
    show.expectPage(state, "gameScene");
}
BENCHMARK(fiftyWins)->Unit(benchmark::kMillisecond)->Iterations(1);

} // namespace
