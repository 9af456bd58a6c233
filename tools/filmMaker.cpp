// Films a game that a script plays, as it looks on a small phone. tools/film tells how.
#include "audio/soundRecorder.h"
#include "engine/host.h"
#include "script/script.h"

#include <cstdio>
#include <filesystem>
#include <iostream>

namespace {

constexpr int width = 540, height = 960, framesPerPicture = 2;

std::string quoted(const std::string& path) {
    std::string safe;
    for (const char c : path) safe += c == '\'' ? std::string("'\\''") : std::string(1, c);
    return "'" + safe + "'";
}

/// Hands the pictures to ffmpeg as they come.
class Film {
public:
    explicit Film(const std::string& path)
        : ffmpeg(popen(("ffmpeg -y -loglevel error -f rawvideo -pixel_format rgb0 -video_size " +
                        std::to_string(width) + "x" + std::to_string(height) + " -framerate " +
                        std::to_string(60 / framesPerPicture) + " -i - -pix_fmt yuv420p " + quoted(path))
                           .c_str(),
                       "w")) {
        if (!ffmpeg) throw std::runtime_error("ffmpeg doesn't start");
    }
    ~Film() { pclose(ffmpeg); }

    void add(const Pixels& picture) { std::fwrite(picture.bytes.data(), 1, picture.bytes.size(), ffmpeg); }

private:
    FILE* const ffmpeg;
};

/// Six shots in a row.
void saveStrip(const std::string& scriptPath, const std::string& stripPath) {
    constexpr int shotWidth = 324, shotHeight = 576, columns = 6, gap = 8;
    std::ifstream text(scriptPath);
    Script script(text, std::cout);
    Host host({false, shotWidth, shotHeight});
    Game game(
        {.resources = RESOURCES, .screenWidth = shotWidth, .screenHeight = shotHeight, .prepare = [&](Engine& engine) {
             script.prepare(engine);
         }});
    const StartUp startUp(game, script.launch);
    std::vector<Pixels> shots;
    while (script.step(game, [&](const std::string&) { shots.push_back(host.shot(game)); })) game.step(frameTime);
    if (shots.empty()) throw ScriptError("the script takes no shot");

    const int count = int(shots.size()), rows = (count + columns - 1) / columns;
    Pixels strip = Pixels::clear(std::min(count, columns) * (shotWidth + gap) - gap, rows * (shotHeight + gap) - gap);
    for (int i = 0; i < count; ++i)
        strip.paste(shots[i], i % columns * (shotWidth + gap), i / columns * (shotHeight + gap));
    strip.save(stripPath);
}

void play(const std::string& scriptPath, const std::string& soundPath, const std::string& filmPath) {
    std::ifstream text(scriptPath);
    Script script(text, std::cout);
    std::optional<Host> host;
    std::optional<Film> film;
    if (!filmPath.empty()) host.emplace(HostSetup{false, width, height}), film.emplace(filmPath);
    SoundRecorder sound(soundPath);

    Game game({.resources = RESOURCES, .screenWidth = width, .screenHeight = height, .prepare = [&](Engine& engine) {
                   script.prepare(engine);
               }});
    const StartUp startUp(game, script.launch);
    for (int frame = 0; script.step(game, [](const std::string&) {}); ++frame) {
        game.step(frameTime);
        sound.hear(game.sound, frameTime);
        if (film && frame % framesPerPicture == 0) film->add(host->shot(game));
    }
}

} // namespace

int main(int count, char** words) {
    if (count != 3) {
        std::cerr << "tools/film SCRIPT film.mp4|sound.wav|strip.png\n";
        return 2;
    }
    const std::filesystem::path result = words[2];
    try {
        if (!std::filesystem::exists(words[1])) throw ScriptError(std::string("there is no file ") + words[1]);
        if (result.extension() == ".png") return saveStrip(words[1], result), 0;
        if (result.extension() == ".wav") return play(words[1], result, ""), 0;
        const std::string sound = result.string() + ".wav", silent = result.string() + ".silent.mp4";
        play(words[1], sound, silent);
        const std::string join =
            "ffmpeg -y -loglevel error -i " + quoted(silent) + " -i " + quoted(sound) + " -c:v copy " + quoted(result);
        const int status = std::system(join.c_str());
        std::filesystem::remove(sound), std::filesystem::remove(silent);
        return status != 0;
    } catch (const std::runtime_error& error) {
        std::cerr << error.what() << '\n';
        return 1;
    }
}
