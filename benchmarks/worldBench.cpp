// What the rules cost, without a picture.
#include "core/loaderService.h"
#include "digger/digger.h"
#include "kinds/drawnLevel.h"
#include "measures.h"
#include "often.h"
#include "script/playthrough.h"

#include <benchmark/benchmark.h>

namespace {

const Files resources(RESOURCES);

/// 60 rows with every kind of tile, and a shaft of earth down the middle.
LevelData longLevel(int beastsOfAKind = 0) {
    std::string text = "..D....\n", fault;
    for (int i = 0; i < 7; ++i) text += "gvsdiim\nwdodcll\nppxdsas\ndOsdCdd\ngdsgocl\niisdpmd\nlgsvodd\nddsdcxs\n";
    LevelData level = readDrawnLevel(text + "ddsdsdd\n...E...\nsssssss\n", fault)->level;
    for (int i = 0; i < beastsOfAKind; ++i) { // beside the shaft; each mole has two cells to pace
        const int row = 2 + 5 * i;
        level.at(1, row + 1) = level.at(2, row + 1) = level.at(7, row) = TileProperties{};
        level.at(7, row).enemy = "bat";
        level.at(1, row + 1).enemy = "mole";
        level.at(1, row + 2) = level.at(2, row + 2) = level.at(3, row + 1) = {.name = "stone"};
    }
    return level;
}

void buildLevel(benchmark::State& state) {
    Game game({.resources = resources});
    const LevelData level = longLevel();
    const Scene first(game, level); // keeps sheets and sounds
    for (auto _ : state) Scene scene(game, level);
}
BENCHMARK(buildLevel)->Unit(benchmark::kMillisecond);

/// `realtime` tells how many times faster than a clock it runs.
void digDown(benchmark::State& state) {
    const LevelData level = longLevel(int(state.range(0)));
    std::optional<Playthrough> run;
    double played = 0; // ms
    for (auto _ : state) {
        state.PauseTiming();
        run.emplace(resources, level);
        state.ResumeTiming();
        run->play(std::string(70, 'D'));
        played += run->game.time();
    }
    if (!run->scene.hasWon) state.SkipWithError("he didn't get down");
    using benchmark::Counter;
    state.counters["frame"] = Counter(played / frameTime, Counter::kIsRate | Counter::kInvert);
    state.counters["realtime"] = Counter(played / 1000, Counter::kIsRate);
}
BENCHMARK(digDown)->ArgName("batsAndMoles")->Arg(0)->Arg(10)->Unit(benchmark::kMillisecond);

/// The longest way of the old mine, from the file to the exit.
void replayWay(benchmark::State& state) {
    const std::string file = "data/levels/world1/area1/18.json";
    for (auto _ : state) {
        const DrawnLevel drawn = readMap(loadJson(resources, file), file).value();
        Playthrough run(resources, drawn.level);
        run.play(drawn.all + '_');
        if (!run.scene.hasWon) return state.SkipWithError("the way misses the exit");
    }
}
BENCHMARK(replayWay)->Unit(benchmark::kMillisecond);

/// What an hour of random presses, undos and restarts leaves behind, after ten minutes to warm up.
void hourOfPlay(benchmark::State& state) {
    const double before = heapInKB();
    Playthrough run(resources, longLevel());
    state.counters["gameKB"] = heapInKB() - before;
    run.game.physics.start();
    Random random(1);
    const auto playFor = [&](double minutes) {
        for (const double end = run.game.time() + minutes * 60'000; run.game.time() < end;) {
            run.scene.digger->press(Button(random.whole(0, 2)));
            run.wait(random.whole(100, 600));
            if (run.scene.hasWon || random.fraction() < 0.005) run.restart();
            if (run.isAlive() && random.fraction() > 0.05) continue;
            run.undo(1, 300);
        }
        run.restart();
        return heapInKB();
    };
    const double warm = playFor(often(10));
    for (auto _ : state) state.counters["grownKB"] = playFor(often(60)) - warm;
}
BENCHMARK(hourOfPlay)->Unit(benchmark::kMillisecond)->Iterations(1);

} // namespace
