/*
 * Plays short generated tones through a Sound and a SoundDevice that writes to memory, and judges
 * the wave that comes out, the notices of ended sounds and the choice of channels. A frame steps
 * the sound, lets the device hear its new state and records a sixtieth of a second. Tests of what
 * is heard go through hear(), which drives such frames and picks out one side. Tests of notices
 * and channels call step() themselves and record nothing. The clock runs on through a whole test,
 * so what one part leaves playing is still there in the next.
 */
#include "audio/sound.h"
#include "audio/soundDevice.h"
#include "engine/audio/tones.h"
#include "log.h"

#include <gtest/gtest.h>

#include <cmath>
#include <numbers>

namespace {

constexpr int rate = SoundDevice::rate;
// The tests count in samples and compare slopes, which holds if the tones are made at the rate at
// which they are recorded.
static_assert(rate == toneRate);

/// A game's sound and what comes out of it.
class SoundTest : public testing::Test {
protected:
    SoundTest() {
        tones.add("mono.ogg", 1);
        tones.add("stereo.ogg", 2);
    }

    // The order matters: the device records what it last heard, so the step must come first.
    // 50'000 of the clock go with 1000 / 60 ms of sound, which makes 3000 to the millisecond.
    void frame() {
        sound.step(now += 50'000);
        device.hear(sound);
        device.record(1000.0 / 60, wave);
    }
    /// What one side hears in the next frames.
    std::vector<float> hear(int frames, int side = 0) {
        // Drops the old recording but not the state of the sound, so two calls in a row hear
        // frames that follow each other.
        wave.clear();
        while (frames--) frame();
        std::vector<float> heard;
        for (std::size_t i = side; i < wave.size(); i += 2) heard.push_back(wave[i]);
        return heard;
    }

    // The order of these members counts: files needs the folder of tones, and sound needs files.
    Tones tones;
    const Files files{tones.folder};
    Sound sound{files};
    SoundDevice device{SoundDevice::Output::memory};
    std::vector<float> wave;
    Moment now = 0;
};

// A count of 0 means up to the end. A tone with a peak of .5 has a mean square of .125; doubled,
// that is .25, and its root is .5 again. The stretch should hold whole waves: at 480 Hz, one takes
// 100 samples.
double level(const std::vector<float>& wave, std::size_t from = 0, std::size_t count = 0) {
    double sum = 0;
    if (!count) count = wave.size() - from;
    for (std::size_t i = from; i < from + count; ++i) sum += wave[i] * wave[i];
    return std::sqrt(2 * sum / double(count)); // the peak of a tone
}

// A click or a gap is a jump between two neighbouring samples that is steeper than the tone
// itself.
double steepest(const std::vector<float>& wave) {
    double most = 0;
    for (std::size_t i = 1; i < wave.size(); ++i)
        most = std::max(most, double(std::abs(wave[i] - wave[i - 1])));
    return most;
}

// Peak times angle per sample: about .031 at 48000 samples a second.
constexpr double steepestOfTone = .5 * 2 * std::numbers::pi * 480 / rate;

TEST_F(SoundTest, LoopsWithoutAGap) {
    for (const bool isStream : {false, true}) {
        const int channel = sound.play(sound.load("mono.ogg", isStream), {.loops = -1}).channel;
        const auto heard = hear(60);
        EXPECT_LT(steepest(heard), 1.2 * steepestOfTone) << "stream: " << isStream;
        // A short gap might slip past the slope but would lower the level of its stretch of ten
        // waves.
        for (std::size_t at = 0; at < heard.size(); at += 1000)
            EXPECT_NEAR(level(heard, at, 1000), .5, .02) << at;
        sound.stop(channel);
        // Lets the stopped sound die away before the next round.
        hear(10);
    }
}

TEST_F(SoundTest, IsHeardAsRecordedOrFromItsPlace) {
    struct {
        const char* file;
        std::optional<Point> place;
        double left, right;
    } const cases[] = {
        {"mono.ogg", {}, .5, .5},
        {"stereo.ogg", {}, .5, .5},
        {"mono.ogg", Point{100, 100}, .5, .5},
        {"mono.ogg", Point{100, 400}, .25, .25}, // twice the reference distance
        {"mono.ogg", Point{400, 100}, .18, .32},
        {"mono.ogg", Point{-200, 100}, .32, .18},
    };
    // The fourth case is 300 away, so its level is .5 * 150 / 300 = .25 on both sides. The last
    // two are just as far off to the right and the left, and mirror each other.
    sound.listener = {100, 100};
    for (const auto& [file, place, left, right] : cases) {
        const int channel = sound.play(sound.load(file), {.loops = -1}).channel;
        sound.source(channel).place = place;
        sound.source(channel).referenceDistance = 150;
        EXPECT_NEAR(level(hear(6, 0)), left, .02) << file;
        EXPECT_NEAR(level(hear(6, 1)), right, .02) << file;
        sound.stop();
        hear(10);
    }
}

TEST_F(SoundTest, FadesOnTopOfEachOther) {
    const int channel = sound.play(sound.load("mono.ogg"), {.loops = -1, .fadein = 500}).channel;
    sound.setVolume(channel, .8);
    // 30 frames are 24,000 samples or 500 ms, so the window around sample 12,000 is the middle of
    // the fade. The volume multiplies with it: .5 * .8 / 2 = .2.
    EXPECT_NEAR(level(hear(30), 11'000, 2000), .5 * .8 / 2, .02) << "half way in";
    sound.fade(channel, 0, 500);
    const auto out = hear(33);
    EXPECT_NEAR(level(out, 11'000, 2000), .5 * .8 / 2, .02) << "half way out";
    // The last 1600 of 26,400 samples start at 24,800, after the fade has ended at 24,000. Silence
    // by fading leaves the channel playing.
    EXPECT_NEAR(level(out, out.size() - 1600), 0, .001);
    EXPECT_TRUE(sound.isPlaying(channel));
    EXPECT_LT(steepest(out), 1.2 * steepestOfTone);
}

TEST_F(SoundTest, PitchChangesToneAndLength) {
    const int channel = sound.play(sound.load("mono.ogg")).channel;
    sound.source(channel).pitch = 2;
    const auto heard = hear(2);
    int waves = 0;
    for (std::size_t i = 1; i < heard.size(); ++i) waves += heard[i - 1] < 0 && heard[i] >= 0;
    // Twice the 480 Hz is 960, so 2 / 60 s hold 32 waves, counted where they rise through zero.
    EXPECT_NEAR(waves, 960 * 2 / 60, 1);
    EXPECT_TRUE(sound.isPlaying(channel));
    hear(1);
    EXPECT_FALSE(sound.isPlaying(channel));
}

TEST_F(SoundTest, StopsWithoutAClick) {
    sound.play(sound.load("mono.ogg"), {.channel = 1, .loops = -1});
    hear(5);
    sound.stop(1);
    const auto heard = hear(10);
    // A quick fall is allowed to be a little steeper than the tone, but the second half must be
    // exactly silent.
    EXPECT_LT(steepest(heard), 2 * steepestOfTone);
    EXPECT_EQ(level(heard, heard.size() / 2), 0);
}

TEST_F(SoundTest, GivesOneNoticeForEachEnd) {
    std::string log;
    int frames = 0;
    const auto play = [&](const std::string& name, PlayOptions options) {
        // The name is copied, because the notice comes after play() has returned.
        options.onEnd = [&, name](const SoundEnd& end) {
            log += name + " " + std::to_string(end.channel) + "/" + std::to_string(end.number) + " at " +
                   std::to_string(frames) + "\n";
        };
        return sound.play(sound.load("mono.ogg"), options);
    };
    const auto run = [&](int count) {
        while (count--) ++frames, sound.step(now += 50'000);
    };
    play("replaced", {.channel = 5});
    play("ended", {.channel = 5});
    play("stopped", {});
    play("timed", {.loops = -1, .duration = 50});
    play("twice", {.loops = 1});
    sound.stop(1);
    sound.stop(1);
    // Notices wait for the next step, even for a sound that was replaced or stopped at once.
    EXPECT_EQ(log, "");
    run(20);
    // The second number counts the plays over all channels. The tone takes six frames, so one
    // repeat ends at 12, while 50 ms end the endless one at 3. Stopping twice gives one notice.
    EXPECT_EQ(log, "replaced 5/1 at 1\nstopped 1/3 at 1\ntimed 2/4 at 3\nended 5/2 at 6\ntwice 3/5 at 12\n");
}

TEST_F(SoundTest, LeavesReservedAndPausedChannelsAlone) {
    sound.reserve(15);
    EXPECT_EQ(sound.play(sound.load("mono.ogg")).channel, 16);
    sound.pause();
    // Longer than the tone lasts, so a sound that was not held back would have ended.
    for (int i = 0; i < 20; ++i) sound.step(now += 50'000);
    EXPECT_TRUE(sound.isPlaying(16));
    for (int channel = 17; channel <= Sound::channelCount; ++channel)
        EXPECT_EQ(sound.play(sound.load("mono.ogg")).channel, channel);
    EXPECT_EQ(sound.play(sound.load("mono.ogg")).channel, 0) << "none is free";
    sound.resume(16);
    // Channel 1 plays nothing, and resuming it must not disturb the others.
    sound.resume(1);
    for (int i = 0; i < 6; ++i) sound.step(now += 50'000);
    EXPECT_EQ(sound.findFreeChannel(), 16);
    EXPECT_EQ(sound.play(sound.load("missing.ogg")).channel, 0);
    EXPECT_EQ(takeLog(), "there is no sound missing.ogg\n");
}

} // namespace
