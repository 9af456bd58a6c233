// What a film as large as those of the start-up costs. The film is made on the spot: a busy test picture, and a tone
// in its last half second.
#include "audio/soundDevice.h"
#include "display/film.h"
#include "engine/host.h"
#include "measures.h"
#include "often.h"

#include <benchmark/benchmark.h>
#include <filesystem>
#include <unistd.h>

namespace {

// In seconds.
const int filmLength = often(21);
const double toneStart = filmLength - 0.5;

std::filesystem::path folderOfTheFilm() {
    const std::string length = std::to_string(filmLength);
    const auto folder = std::filesystem::temp_directory_path() / ("kovalt-film-bench-" + length);
    if (std::filesystem::exists(folder / "film.mp4")) return folder;
    std::filesystem::create_directories(folder);
    const auto made = folder / (std::to_string(getpid()) + ".mp4"); // Others may be making it at the same time.
    const std::string command = "ffmpeg -loglevel error -filter_complex 'testsrc2=768x1136:30:" + length +
                                ";aevalsrc=0.5*sin(3000*t)*gte(t\\," + std::to_string(toneStart) + "):d=" + length +
                                "' -preset veryfast -crf 28 -pix_fmt yuv420p " + made.string();
    if (std::system(command.c_str()) != 0) throw std::runtime_error("ffmpeg failed");
    std::filesystem::rename(made, folder / "film.mp4");
    return folder;
}

struct Cinema {
    Cinema() {
        engine.stage.scenes->insert(film);
        film->load("film.mp4");
        film->play();
    }

    /// The screen is tiny, so that filling its pixels costs nothing beside the film.
    Host host{{.hasWindow = false, .width = 18, .height = 32}};
    Engine engine{{.resources = folderOfTheFilm()}};
    const Ref<Film> film = std::make_shared<Film>(engine);
};

void filmPicture(benchmark::State& state) {
    Cinema cinema;
    cinema.host.draw(cinema.engine);
    for (auto _ : state) {
        cinema.engine.step(2 * frameTime);
        cinema.host.draw(cinema.engine);
    }
}
BENCHMARK(filmPicture)->Unit(benchmark::kMillisecond)->Iterations(often(600));

void filmSoundAtTheEnd(benchmark::State& state) {
    Cinema cinema;
    SoundDevice device(SoundDevice::Output::memory);
    double picture = 0;
    cinema.film->onFilm = [&](const FilmNotice& notice) { picture = notice.seconds; };
    for (auto _ : state) {
        for (std::vector<float> wave{0}; picture < filmLength && *std::ranges::max_element(wave) < 0.2;) {
            cinema.engine.step(frameTime);
            device.hear(cinema.engine.sound);
            wave.clear();
            device.record(frameTime, wave);
        }
    }
    state.counters["soundLateMs"] = 1000 * (picture - toneStart);
}
BENCHMARK(filmSoundAtTheEnd)->Unit(benchmark::kMillisecond)->Iterations(1);

/// Each loop plays the second half second and then the first.
void filmLoops(benchmark::State& state) {
    Cinema cinema;
    SoundDevice device(SoundDevice::Output::memory);
    const auto loop = [&] {
        for (const double from : {0.5, 0.0}) {
            cinema.film->seek(from);
            cinema.film->play();
            for (int i = 0; i < 5; ++i) {
                cinema.engine.step(100);
                device.hear(cinema.engine.sound);
                cinema.host.draw(cinema.engine);
            }
        }
    };
    for (int i = 0; i < 3; ++i) loop();
    const double before = heapInKB();
    for (auto _ : state) loop();
    state.counters["grownKB"] = heapInKB() - before;
}
BENCHMARK(filmLoops)->Unit(benchmark::kMillisecond)->Iterations(often(100));

} // namespace
