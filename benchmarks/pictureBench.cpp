// What the picture of each screen costs where there is no graphics card. A phone pays the same pixels in heat.
#include "pictureBench.h"

#include "measures.h"
#include "often.h"
#include "show.h"

#include <GLES3/gl3.h>
#include <benchmark/benchmark.h>
#include <fstream>

namespace {

constexpr int width = 540, height = 960;
constexpr int frames = 15;

/// The processor time of all threads, in ms.
double timeOf(const std::function<void()>& drawFrame) {
    const double start = processorTime(CLOCK_PROCESS_CPUTIME_ID);
    drawFrame();
    glFinish();
    return processorTime(CLOCK_PROCESS_CPUTIME_ID) - start;
}

double medianOf(std::vector<double> numbers) {
    std::ranges::sort(numbers);
    return numbers[numbers.size() / 2];
}

/// The yardstick: one blended, filtered picture over the whole screen.
struct PlainScreen {
    PlainScreen() {
        const Box& visible = engine.screen.visible;
        const Ref<Image> plain = engine.newImage("images/world1/gradient.png", Size{visible.width(), visible.height()});
        plain->anchorX = plain->anchorY = 0;
        plain->alpha = 0.9;
        engine.stage.scenes->insert(plain);
    }
    Engine engine{{.resources = RESOURCES, .screenWidth = width, .screenHeight = height}};
};

/// The script leads to the screen within `time` ms. Only what has changed is painted, as for a player. The same frame
/// is then painted whole, and before each the yardstick, so that all three meet the same load.
void picture(benchmark::State& state, const std::string& script, double time, std::string_view page) {
    if (!isTrial()) {
        Show phone(script, 2 * width, 2 * height);
        phone.skipTo(time);
        phone.next();
        state.counters["MB"] = std::round(phone.host.figures().megabytes);
    }
    Show show(script, width, height);
    show.skipTo(time);
    const PlainScreen plain;
    std::vector<double> times, ratios, shares;
    for (auto _ : state) {
        const double yardstick = timeOf([&] { show.host.draw(plain.engine); });
        const double whole = timeOf([&] { show.host.draw(show.game); });
        show.step();
        times.push_back(timeOf([&] { show.host.draw(show.game); }));
        ratios.push_back(times.back() / yardstick);
        shares.push_back(times.back() / whole);
    }
    state.counters["paintings"] = show.host.figures().paintings;
    state.counters["drawCalls"] = show.host.figures().drawCalls;
    state.counters["triangles"] = show.host.figures().triangles;
    state.counters["ms"] = medianOf(times);
    state.counters["plainScreens"] = medianOf(ratios);
    state.counters["ofWhole"] = medianOf(shares);
    show.expectPage(state, page);
}

double privateMB() {
    std::ifstream status("/proc/self/status");
    std::string word;
    while (status >> word && word != "RssAnon:") {
    }
    double kB = 0;
    status >> kB;
    return kB / 1024;
}

/// It runs first, or it would count the memory of those before it.
void emptyScene(benchmark::State& state) {
    Host host({.hasWindow = false, .width = 540, .height = 960}); // a desktop's window
    Game game({.resources = RESOURCES});
    for (auto _ : state) host.shot(game);
    state.counters["privateMB"] = privateMB();
}

void firstPicture(benchmark::State& state) {
    for (auto _ : state) {
        Show show("", 1080, 1920);
        while (show.game.pages.currentScene().empty()) show.game.step(frameTime);
        show.host.shot(show.game);
    }
}

const std::string onTheMap = "scene mainMenu\nbox profile screenTutorials {\"unlockedMap\": true}\n";

} // namespace

void addPictureBenchmarks() {
    benchmark::RegisterBenchmark("emptyScene", emptyScene)->Unit(benchmark::kMillisecond);
    benchmark::RegisterBenchmark("firstPicture", firstPicture)->Unit(benchmark::kMillisecond);

    const std::tuple<std::string, std::string, double, std::string_view> screens[] = {
        {"mine/1", "level 1 1 1\n600 skip lessons", 6000, "gameScene"},
        {"mine/7", "level 1 1 7", 4000, "gameScene"},
        {"ruins/7", "level 1 2 7", 4000, "gameScene"},
        {"deep/7", "level 1 3 7", 4000, "gameScene"},
        {"temple/1", "level 1 4 1\n600 skip lessons", 6000, "gameScene"},
        {"temple/7", "level 1 4 7", 4000, "gameScene"},
        {"flash", "place 1 3 7\nlevel\nD.C....\nsssssss\n.......\n...E...\nsssssss\n\n2000 way R\n", 2150, "gameScene"},
        {"pause", "level 1 1 7\n3000 key back", 6000, "pauseMenu"},
        {"victory", "place 1 1 4\nlevel\nD.CCCg.\nsssssEs\n\n1000 way RRRRR\n", 11'600, "victoryMenu"},
        {"victory/leap", "place 1 1 4\nlevel\n..D.E..\nsssssss\n\n1000 way R\n", 3700, "victoryMenu"},
        {"map", onTheMap, 4000, "mainMenu"},
        {"shop", "platform Android\nanswer online true\n" + onTheMap + "0 route diamondButton", 5000, "buyDiamondMenu"},
        {"museum", onTheMap + "0 route museum", 5000, "museumMenu"},
        {"outfits", onTheMap + "0 route shop", 5000, "outfitShop"},
        {"rankUp", onTheMap + "2500 hud rankUp", 7000, "rankUp"},
        {"storm", onTheMap + "0 route polaroid rightArrow rightArrow rightArrow", 9000, "polaroidMenu"},
    };
    for (const auto& [name, script, time, page] : screens) {
        benchmark::RegisterBenchmark(("picture/" + name).c_str(), picture, script, time, page)
            ->Unit(benchmark::kMillisecond)
            ->Iterations(often(frames));
    }
}
