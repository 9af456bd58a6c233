// Films a game that a script plays (see src/start/script.h), with its sound:
//
//     film SCRIPT FILM.mp4      the picture as it is on a small phone; ffmpeg packs it
//     film SCRIPT SOUND.wav     only what is heard

#include "engine/host.h"
#include "engine/soundRecorder.h"
#include "start/script.h"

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

void play(const std::string& scriptPath, const std::string& soundPath, const std::string& filmPath) {
    std::ifstream text(scriptPath);
    if (!text) throw ScriptError("there is no file " + scriptPath);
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
        if (film && frame % framesPerPicture == 0) film->add(host->picture(game));
    }
}

} // namespace

int main(int count, char** words) {
    if (count != 3) {
        std::cerr << "film SCRIPT FILM.mp4, or film SCRIPT SOUND.wav\n";
        return 2;
    }
    const std::filesystem::path result = words[2];
    try {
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
