// Films a game that a script plays. tools/film tells how; tools/bakeFilms makes the films of the lessons with it.
#include "audio/soundRecorder.h"
#include "display/text.h"
#include "engine/host.h"
#include "profile/profileManager.h"
#include "script/script.h"

#include <cstdio>
#include <deque>
#include <filesystem>
#include <iostream>

namespace {

constexpr int framesPerPicture = 2;

struct ScreenPixels {
    int width, height;
};
constexpr ScreenPixels smallPhone{540, 960};

std::string quoted(const std::string& path) {
    std::string safe;
    for (const char c : path) safe += c == '\'' ? std::string("'\\''") : std::string(1, c);
    return "'" + safe + "'";
}

/// Hands the pictures to ffmpeg as they come.
class Encoder {
public:
    Encoder(const std::string& path, ScreenPixels size) {
        const std::string command = "ffmpeg -y -loglevel error -f rawvideo -pixel_format rgb0 -video_size " +
                                    std::to_string(size.width) + "x" + std::to_string(size.height) + " -framerate " +
                                    std::to_string(60 / framesPerPicture) +
                                    " -i - -c:v libx264 -preset veryfast -crf 18 -pix_fmt yuv420p " + quoted(path);
        ffmpeg.reset(popen(command.c_str(), "w"));
        if (!ffmpeg) throw std::runtime_error("ffmpeg doesn't start");
    }

    void add(const Pixels& picture) { std::fwrite(picture.bytes.data(), 1, picture.bytes.size(), ffmpeg.get()); }
    void finish() {
        if (pclose(ffmpeg.release()) != 0) throw std::runtime_error("ffmpeg failed");
    }

private:
    struct Close {
        void operator()(FILE* pipe) const { pclose(pipe); }
    };
    std::unique_ptr<FILE, Close> ffmpeg;
};

/// A game that a script plays.
struct Run {
    Run(const std::string& scriptPath, ScreenPixels screen)
        : text(scriptPath),
          game({.resources = RESOURCES,
                .screenWidth = screen.width,
                .screenHeight = screen.height,
                .prepare = [this](Engine& engine) { script.prepare(engine); }}) {}

    /// Plays one frame. Answers false once the script has ended.
    bool step(const std::function<void()>& onShot = [] {}) {
        if (!script.step(game, [&](const std::string&) { onShot(); })) return false;
        game.step(frameTime);
        return true;
    }

    std::ifstream text;
    Script script{text, std::cout};
    Game game;
    const StartUp startUp{game, script.launch};
};

/// Six shots in a row.
void saveStrip(const std::string& scriptPath, const std::string& stripPath) {
    constexpr int shotWidth = 324, shotHeight = 576, columns = 6, gap = 8;
    Host host({false, shotWidth, shotHeight});
    Run run(scriptPath, {shotWidth, shotHeight});
    std::vector<Pixels> shots;
    while (run.step([&] { shots.push_back(host.shot(run.game)); })) {
    }
    if (shots.empty()) throw ScriptError("the script takes no shot");

    const int count = int(shots.size()), rows = (count + columns - 1) / columns;
    Pixels strip = Pixels::clear(std::min(count, columns) * (shotWidth + gap) - gap, rows * (shotHeight + gap) - gap);
    for (int i = 0; i < count; ++i)
        strip.paste(shots[i], i % columns * (shotWidth + gap), i / columns * (shotHeight + gap));
    strip.save(stripPath);
}

void saveSound(const std::string& scriptPath, const std::string& soundPath) {
    SoundRecorder sound(soundPath);
    for (Run run(scriptPath, smallPhone); run.step();) sound.hear(run.game.sound, frameTime);
}

void saveSilentFilm(const std::string& scriptPath, const std::string& filmPath) {
    Host host({false, smallPhone.width, smallPhone.height});
    Encoder film(filmPath, smallPhone);
    Run run(scriptPath, smallPhone);
    for (int frame = 0; run.step(); ++frame) {
        if (frame % framesPerPicture == 0) film.add(host.shot(run.game));
    }
    film.finish();
}

/// The script is played twice. The same inputs give the same run, so sound and pictures fit.
void saveFilm(const std::string& scriptPath, const std::string& filmPath) {
    const std::string sound = filmPath + ".wav", silent = filmPath + ".silent.mp4";
    saveSilentFilm(scriptPath, silent);
    std::cout.setstate(std::ios::failbit); // What the game announces has been printed once.
    saveSound(scriptPath, sound);
    const std::string join =
        "ffmpeg -y -loglevel error -i " + quoted(silent) + " -i " + quoted(sound) + " -c:v copy " + quoted(filmPath);
    const int status = std::system(join.c_str());
    std::filesystem::remove(sound);
    std::filesystem::remove(silent);
    if (status != 0) throw std::runtime_error("ffmpeg failed");
}

void blend(Pixels& picture, const Pixels& other, double part) {
    for (std::size_t i = 0; i < picture.bytes.size(); ++i) {
        picture.bytes[i] = std::uint8_t(std::lround(std::lerp(picture.bytes[i], other.bytes[i], part)));
    }
}

/// One film serves every language, so the words that the game shouts must not show in it.
void hideTexts(DisplayObject& object) {
    if (dynamic_cast<Text*>(&object)) object.isVisible = false;
    if (const auto* group = dynamic_cast<Group*>(&object)) group->forEachChild(hideTexts);
}

/// In a film for the controls without buttons, a white spot shows where a finger touches the screen. What it leaves
/// behind shrinks, so a swipe has a tail.
void showFingers(const Game& game, Group& marks) {
    marks.forEachChild([](DisplayObject& mark) {
        mark.xScale = mark.yScale -= 0.05;
        if (mark.xScale <= 0) mark.removeSelf();
    });
    if (game.profileManager->getInputType() != "touch") return;
    const auto mark = [&marks](Point place, double radius) {
        const auto circle = std::make_shared<Circle>(radius);
        circle->x = place.x;
        circle->y = place.y;
        marks.insert(circle);
        return circle;
    };
    for (const Point place : game.touches.places()) {
        mark(place, 34);
        const auto edge = mark(place, 41);
        edge->fill = rgb(42, 23, 18);
        edge->toBack();
    }
}

/// The film of a lesson is the lower square of the screen, where the buttons are. It begins at the script's `shot`.
/// Its last pictures dissolve into the first one, so that it loops without a jump.
void saveLesson(const std::string& scriptPath, const std::string& filmPath) {
    constexpr ScreenPixels screen{640, 1024};
    constexpr int side = screen.width;
    constexpr std::size_t dissolving = 10; // pictures
    Canvas canvas(Canvas::Kind::memory, side, side);
    Run run(scriptPath, screen);
    const auto shot = [&] {
        hideTexts(*run.game.stage.root);
        return canvas.shot(*run.game.stage.root, {1, 0, 0, 1, 0, side - screen.height}, side, side);
    };

    std::optional<Pixels> first;
    while (!first && run.step([&] { first = shot(); })) {
    }
    if (!first) throw ScriptError("the script takes no shot, at which the film would begin");
    Encoder film(filmPath, {side, side});
    std::deque<Pixels> last{*first};
    const View marks(*run.game.stage.root);
    for (int frame = 0; run.step(); ++frame) {
        showFingers(run.game, *marks);
        if (frame % framesPerPicture == 0) last.push_back(shot());
        if (last.size() <= dissolving) continue;
        film.add(last.front());
        last.pop_front();
    }
    for (std::size_t i = 0; i < last.size(); ++i) {
        blend(last[i], *first, double(i + 1) / double(last.size() + 1));
        film.add(last[i]);
    }
    film.finish();
    if (run.script.hasFailed()) throw ScriptError("the game didn't understand all of the script");
}

} // namespace

int main(int count, char** words) try {
    const bool isLesson = count == 4 && std::string_view(words[1]) == "--lesson";
    if (count != 3 && !isLesson) {
        std::cerr << "tools/film SCRIPT film.mp4|sound.wav|strip.png\n";
        return 2;
    }
    const std::string script = words[count - 2], result = words[count - 1];
    if (!std::filesystem::exists(script)) throw ScriptError("there is no file " + script);
    if (isLesson) saveLesson(script, result);
    else if (result.ends_with(".png")) saveStrip(script, result);
    else if (result.ends_with(".wav")) saveSound(script, result);
    else saveFilm(script, result);
    return 0;
} catch (const std::runtime_error& error) {
    std::cerr << error.what() << '\n';
    return 1;
}
