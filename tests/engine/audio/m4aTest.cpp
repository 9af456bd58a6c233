// The baked .m4a files, each against the .ogg that it was made of.
#include "audio/decoder.h"
#include "audio/sound.h"
#include "audio/soundDevice.h"

#include <gtest/gtest.h>

#include <cmath>
#include <span>

namespace {

const Files files{RESOURCES};

/// Paths without extension.
std::vector<std::string> bakedSounds() {
    // The .ogg files decide what is tested, and callers add .ogg or .m4a to the path themselves.
    // It is relative to the resources, as Files expects.
    const std::filesystem::path resources = RESOURCES;
    std::vector<std::string> paths;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(resources / "audio")) {
        if (entry.path().extension() == ".ogg") paths.push_back(entry.path().lexically_relative(resources).replace_extension());
    }
    return paths;
}

/// How loud the difference is, as a share of the original. A copy that is a little early or late has about 1.
template <class Sample> double difference(std::span<const Sample> original, std::span<const Sample> copy) {
    // Takes the root of the error's energy over the original's: {3, 4} against {3, 3} gives the
    // root of 1 / 25, which is 0.2. A silent copy gives 1. The copy must be at least as long as
    // the original, and the original must not be silent, or the division has no meaning.
    double energy = 0, error = 0;
    for (std::size_t i = 0; i < original.size(); ++i) {
        energy += std::pow(original[i], 2);
        error += std::pow(original[i] - copy[i], 2);
    }
    return std::sqrt(error / energy);
}

/// What the loudspeaker gives, left and right in turn.
std::vector<float> recordLoop(const std::string& path, bool isStream, double ms) {
    Sound sound{files};
    SoundDevice device{SoundDevice::Output::memory};
    // The sound must be playing before the device hears it, as the whole recording is then made in
    // one go, without another step of the sound.
    sound.play(sound.load(path, isStream), {.loops = -1});
    device.hear(sound);
    std::vector<float> wave;
    device.record(ms, wave);
    return wave;
}

TEST(M4a, isAsLongAsItsOggAndHoldsTheSameSound) {
    constexpr double longestDecoded = 1000; // ms; decoding every tune would take seconds
    const std::vector<std::string> paths = bakedSounds();
    ASSERT_FALSE(paths.empty());
    for (const std::string& path : paths) {
        SCOPED_TRACE(path);
        const SoundFile ogg(files, path + ".ogg", false), m4a(files, path + ".m4a", false);
        EXPECT_EQ(m4a.length(), ogg.length());
        // The lengths have been compared by now, so a long tune is still checked for that.
        if (ogg.length() > longestDecoded) continue;
        const auto original = Decoder::open(ogg.read())->all(), copy = Decoder::open(m4a.read())->all();
        // Must stop the test on a mismatch, because difference() reads the copy up to the
        // original's size.
        ASSERT_EQ(copy.size(), original.size());
        EXPECT_LT(difference<std::int16_t>(original, copy), 0.5);
    }
}

TEST(M4a, loopsWithoutASeam) {
    const struct {
        std::string path;
        bool isStream;
    } cases[] = {
        {"audio/sfx/gameplay/IceSlideLoop", false},
        {"audio/sfx/gameplay/IceSlideLoop", true},
        {"audio/sfx/gameplay/tiles/lava/TileLavaLoop", false},
        {"audio/music/world1/exitCue", true},
    };
    for (const auto& [path, isStream] : cases) {
        const double length = SoundFile(files, path + ".ogg", false).length();
        // Two whole turns and 50 ms more, so that there is sound behind the second seam too.
        const auto original = recordLoop(path + ".ogg", isStream, 2 * length + 50);
        const auto copy = recordLoop(path + ".m4a", isStream, 2 * length + 50);
        for (const int turn : {1, 2}) {
            constexpr std::size_t near = 2 * 240; // 5 ms of both sides
            // Rounds to a whole frame first and doubles it for the two sides, so that the seam
            // falls on a left sample. At 48000 frames a second, a length of 1000 ms puts the first
            // seam at 96000 in the wave.
            const auto seam = 2 * std::size_t(std::llround(turn * length * SoundDevice::rate / 1000));
            for (const std::size_t from : {seam - near, seam}) {
                EXPECT_LT(difference(std::span(original).subspan(from, near), std::span(copy).subspan(from, near)), 0.3)
                    << path << ", turn " << turn << (from < seam ? ", before the seam" : ", after the seam");
            }
        }
    }
}

TEST(M4a, aDamagedOneEndsEvenIfItLoops) {
    const std::string whole = *files.read("audio/sfx/gameplay/IceSlideLoop.m4a");
    int forEver = -1;
    // Half a file gives no samples to loop over. A decoder that went back to the start for more
    // would not return from here, so the empty answer is the proof that it gives up.
    EXPECT_TRUE(Decoder::open(whole.substr(0, whole.size() / 2))->next(4800, forEver).empty());
}

} // namespace
