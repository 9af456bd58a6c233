// What the museum and the flight cost.
#include "allocations.h"
#include "measures.h"
#include "often.h"
#include "show.h"

#include <benchmark/benchmark.h>
#include <set>

namespace {

/// At the highest rank no panel of a next one opens by itself.
const std::string fullMuseum =
    R"(scene mainMenu
box profile screenTutorials {"unlockedMap": true}
box profile playerLevel 21
box progress artifacts {"1": {"1": {"2a": true, "7a": true, "11a": true}, "2": {"3a": true, "9a": true, "16a": true},)"
    R"( "3": {"4a": true, "9a": true, "16a": true}, "4": {"3a": true, "10a": true, "18b": true}}}
box museum claimedArtifacts [[true, true, true], [true, true, true], [true, true, true], [true, true, true]]
)";
// Each route begins with a space, so that it can be joined straight onto the word "route" or onto
// another route.
const std::string intoMuseum = " museum", intoStorm = " polaroid rightArrow rightArrow rightArrow";

using Objects = std::set<std::weak_ptr<DisplayObject>, std::owner_less<>>;

// The set compares owners, not addresses, and its weak pointers keep the control blocks alive. So
// an object made where a dead one lay still counts as new.
void collect(DisplayObject& object, Objects& objects) {
    objects.insert(object.weak_from_this());
    if (auto* group = dynamic_cast<Group*>(&object)) {
        group->forEachChild([&](DisplayObject& child) { collect(child, objects); });
    }
}

// The route starts at 0 ms and has ten seconds to arrive before anything is measured. The page is
// checked after the last frame, so that figures from a wrong screen do not pass.
void menuFrame(benchmark::State& state, const std::string& route, std::string_view page) {
    Show show(fullMuseum + "0 route" + route + "\n", 270, 480);
    show.skipTo(10'000);
    show.next();
    std::vector<double> times;
    times.reserve(state.max_iterations);
    Objects objects;
    collect(*show.game.stage.root, objects);
    const std::size_t objectsBefore = objects.size();
    std::size_t allocated = 0;
    for (auto _ : state) {
        const double start = threadTime();
        const std::size_t before = allocations();
        show.next();
        allocated += allocations() - before;
        times.push_back(threadTime() - start);
        // This comes after both readings, so the nodes that the set allocates count neither as the
        // frame's allocations nor in its median time.
        collect(*show.game.stage.root, objects);
    }
    state.counters["allocationsPerFrame"] = double(allocated) / double(times.size());
    // Nothing leaves the set, so this also counts objects that have gone again, if they were in
    // the tree at the end of some frame.
    state.counters["newDisplayObjects"] = double(objects.size() - objectsBefore);
    std::ranges::sort(times);
    state.counters["medianMs"] = times[times.size() / 2];
    show.expectPage(state, page);
}
BENCHMARK_CAPTURE(menuFrame, fullMuseum, intoMuseum, "museumMenu")
    ->Unit(benchmark::kMillisecond)
    ->Iterations(often(1200));
BENCHMARK_CAPTURE(menuFrame, storm, intoStorm, "polaroidMenu")->Unit(benchmark::kMillisecond)->Iterations(often(1200));

/// What a hundred visits to both screens leave behind, after twenty to warm up.
void hundredVisits(benchmark::State& state) {
    constexpr double visitTime = 15'000; // ms
    const int warmUp = often(20), visits = often(100);
    std::string script = fullMuseum;
    for (int i = 0; i < warmUp + visits; ++i) {
        // Visit 1, for example, sets out at 15'000 ms, goes to the museum and back, then to the
        // polaroids, four arrows on, and back.
        script += encode(i * visitTime) + " route" + intoMuseum + " back" + intoStorm + " rightArrow back\n";
    }
    Show show(script, 270, 480);
    const auto heapAfter = [&](int visit) {
        show.skipTo(visit * visitTime);
        return heapInKB();
    };
    // Twenty visits end at 300'000 ms, and all 120 at 1'800'000 ms.
    const double warm = heapAfter(warmUp);
    for (auto _ : state) state.counters["grownKB"] = heapAfter(warmUp + visits) - warm;
    show.expectPage(state, "mainMenu");
}
// The script holds the visits for a single pass, hence one iteration.
BENCHMARK(hundredVisits)->Unit(benchmark::kMillisecond)->Iterations(1);

} // namespace
