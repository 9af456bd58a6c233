/*
 * Plays a one-second film through a real engine and checks the notices it sends, the pictures it
 * draws and the sound it makes. The fixture writes the film into a temporary folder that also
 * serves as the engine's resources, and collects the notices in a list. Time passes only through
 * step, a sixtieth of a second per frame, so positions can be stated exactly. Picture and sound
 * are read back from devices that work in memory.
 */
#include "audio/soundDevice.h"
#include "display/film.h"
#include "engine/audio/tones.h"
#include "films.h"
#include "log.h"
#include "render/canvas.h"

#include <GLES3/gl3.h>

namespace {

struct FilmTest : testing::Test {
    FilmTest() {
        makeTinyFilm(files.folder / "tiny.mp4");
        film->onFilm = [this](const FilmNotice& notice) { notices.push_back(notice); };
    }

    void step(int frames) {
        while (frames--) engine.step(frameTime);
    }

    // The order of these members matters: the engine takes its folder from files, and the film
    // takes the engine. They are destroyed in reverse.
    Tones files;
    Engine engine{{.resources = files.folder}};
    const Ref<Film> film = std::make_shared<Film>(engine);
    std::vector<FilmNotice> notices;
};

} // namespace

TEST_F(FilmTest, takesLengthAndSizeFromTheFileAndEndsOnce) {
    film->load("tiny.mp4");
    EXPECT_EQ(film->size(), (Size{32, 16}));
    film->play();
    step(30);
    film->pause();
    step(10);
    // 30 of 60 frames make 0.5 seconds; the ten paused frames neither move the film nor send
    // notices.
    EXPECT_NEAR(notices.back().seconds, 0.5, 1e-6);
    film->play();
    step(100);
    // 59 notices of playing and one of the end. The steps beyond the last frame add nothing.
    ASSERT_EQ(notices.size(), 60u);
    EXPECT_EQ(notices[58].phase, FilmNotice::playing);
    EXPECT_EQ(notices[59].phase, FilmNotice::ended);
    EXPECT_NEAR(notices[59].total, 1, 1e-6);
}

TEST_F(FilmTest, aFileThatCannotBePlayedGivesOneErrorNotice) {
    const std::string whole = *engine.files.read("tiny.mp4");
    std::ofstream(files.folder / "empty.mp4");
    std::ofstream(files.folder / "head.mp4") << whole.substr(0, 200);
    // The damaged files are cut from the good one: one keeps its first 200 bytes, the other lacks
    // its last 20.
    std::ofstream(files.folder / "cut.mp4") << whole.substr(0, whole.size() - 20);
    files.add("foreign.mp4");
    for (const char* name : {"missing.mp4", "empty.mp4", "head.mp4", "cut.mp4", "foreign.mp4"}) {
        SCOPED_TRACE(name);
        notices.clear();
        film->load(name);
        film->play();
        // The failure is not told inside load or play but in a later step, and once, though five
        // steps follow.
        EXPECT_TRUE(notices.empty());
        step(5);
        ASSERT_EQ(notices.size(), 1u);
        EXPECT_EQ(notices[0].phase, FilmNotice::failed);
        EXPECT_EQ(takeLogLines(name), 1);
    }
}

TEST_F(FilmTest, showsThePictureThatIsDueAndLoopsWithoutAGap) {
    Canvas canvas(Canvas::Kind::memory, 32, 16);
    const auto seen = [&] {
        canvas.show(*film, {.left = 16, .top = 8}, {-16, -8, 16, 8});
        std::uint8_t colour[4];
        glReadPixels(16, 8, 1, 1, GL_RGBA, GL_UNSIGNED_BYTE, colour);
        // Anything but clear red or clear blue, such as black or a mixture, becomes a question
        // mark and spoils the comparison.
        return colour[0] > 230 && colour[2] < 25 ? 'r' : colour[2] > 230 && colour[0] < 25 ? 'b' : '?';
    };
    film->onFilm = [this](const FilmNotice& notice) {
        if (notice.phase != FilmNotice::ended) return;
        // Restarting from inside the notice of the end has to work without a lost frame, or the
        // second round of 60 pictures would be shifted.
        film->seek(0);
        film->play();
    };
    film->load("tiny.mp4");
    film->play();
    std::string pictures;
    for (int frame = 0; frame < 120; ++frame, step(1)) {
        // Frame 41 lies in the blue half, so the picture must come back at once and still be blue.
        if (frame == 41) canvas.forgetSurfaces(); // A phone takes the context away between two pictures.
        pictures += seen();
    }
    const std::string once = std::string(30, 'r') + std::string(30, 'b');
    EXPECT_EQ(pictures, once + once);

    film->onFilm = {};
    step(100);
    EXPECT_EQ(seen(), 'b') << "the last picture stays";
}

TEST_F(FilmTest, soundsInStepWithThePicturesOnNoChannel) {
    SoundDevice device(SoundDevice::Output::memory);
    const auto loudestIn = [&](int frames) {
        std::vector<float> wave;
        while (frames--) {
            step(1);
            device.hear(engine.sound);
            device.record(frameTime, wave);
        }
        return *std::ranges::max_element(wave);
    };
    film->load("tiny.mp4");
    film->play();
    // The sound sets in near frame 30, where the picture turns from red to blue: 28 frames are
    // quiet, and the next three must contain the start.
    EXPECT_LT(loudestIn(28), 0.05);
    EXPECT_GT(loudestIn(3), 0.3);
    // The first channel is still free while the film sounds.
    EXPECT_EQ(engine.sound.findFreeChannel(), 1);

    film->pause();
    // The result is dropped: these frames let the rest of the sound die away before silence is
    // measured.
    loudestIn(5);
    EXPECT_LT(loudestIn(5), 0.01);
    film->play();
    EXPECT_GT(loudestIn(2), 0.3) << "the sound goes on where the film stood";
    film->removeSelf();
    loudestIn(5);
    EXPECT_LT(loudestIn(5), 0.01);
}
