// What the picture of each screen costs where there is no graphics card. A phone pays the same pixels in heat.
#include "show.h"

#include <GLES3/gl3.h>
#include <benchmark/benchmark.h>

namespace {

constexpr int width = 540, height = 960;
constexpr int frames = 12;

/// The median processor time of all threads for a frame, in ms.
double timeOf(const std::function<void()>& drawFrame) {
    std::vector<double> times;
    for (int i = 0; i < frames; ++i) {
        const double start = processorTime(CLOCK_PROCESS_CPUTIME_ID);
        drawFrame();
        glFinish();
        times.push_back(processorTime(CLOCK_PROCESS_CPUTIME_ID) - start);
    }
    std::ranges::sort(times);
    return times[frames / 2];
}

/// The yardstick: one blended, filtered picture over the whole screen.
double plainScreenTime(Host& host) {
    Game game({.resources = RESOURCES, .screenWidth = width, .screenHeight = height});
    const Box& visible = game.screen.visible;
    const Ref<Image> plain = game.newImage("images/world1/gradient.png", Size{visible.width(), visible.height()});
    plain->anchorX = plain->anchorY = 0;
    plain->alpha = 0.9;
    game.stage.scenes->insert(plain);
    return timeOf([&] {
        plain->alpha -= 0.01;
        host.draw(game);
    });
}

/// The script leads to the screen within `time` ms.
void picture(benchmark::State& state, const char* script, double time) {
    {
        Show phone(script, 2 * width, 2 * height);
        phone.skipTo(time);
        phone.next();
        state.counters["MB"] = std::round(phone.host.figures().megabytes);
    }
    Show show(script, width, height);
    show.skipTo(time);
    double cost = 0;
    for (auto _ : state) cost = timeOf([&] { show.next(); });
    state.counters["paintings"] = show.host.figures().paintings;
    state.counters["drawCalls"] = show.host.figures().drawCalls;
    state.counters["triangles"] = show.host.figures().triangles;
    state.counters["ms"] = cost;
    state.counters["plainScreens"] = cost / plainScreenTime(show.host);
}

[[maybe_unused]] const bool areAdded = [] {
    const std::tuple<const char*, const char*, double> screens[] = {
        {"mine/1", "level 1 1 1\n600 skip lessons", 6000},
        {"mine/7", "level 1 1 7", 4000},
        {"mine/13", "level 1 1 13\n600 skip lessons", 6000},
        {"map", "scene mainMenu\nbox profile screenTutorials {\"unlockedMap\": true}", 4000},
        {"museum", "scene mainMenu\nbox profile screenTutorials {\"unlockedMap\": true}\n0 route museum", 5000},
        {"settings", "scene mainMenu\nbox profile screenTutorials {\"unlockedMap\": true}\n0 route settings", 4000},
        {"outfits", "scene mainMenu\nbox profile screenTutorials {\"unlockedMap\": true}\n0 route shop", 5000},
        {"rankUp", "scene mainMenu\nbox profile screenTutorials {\"unlockedMap\": true}\n2500 hud rankUp", 7000},
        {"storm",
         "scene mainMenu\nbox profile screenTutorials {\"unlockedMap\": true}\n"
         "0 route polaroid rightArrow rightArrow rightArrow",
         9000},
        {"loading", "scene loadGameScene", 1000},
        {"temple/1",
         "place 1 4 1\nlevel\nD...u##\naaaa.aa\n...C...\n..gdg..\n.ddadd.\nCdgdgdC\naaadaaa\na.....E\nsssssss\n", 4000},
        {"victory", "place 1 1 4\nlevel\nD.CCCg.\nsssssEs\n\n1000 way RRRRR\n", 11'600},
        {"victory/leap", "place 1 1 4\nlevel\n..D.E..\nsssssss\n\n1000 way R\n", 3700},
        {"pause", "level 1 1 7\n3000 key back", 6000},
    };
    for (const auto& [name, script, time] : screens) {
        benchmark::RegisterBenchmark(("picture/" + std::string(name)).c_str(), picture, script, time)
            ->Unit(benchmark::kMillisecond)
            ->Iterations(1);
    }
    return true;
}();

} // namespace
