/*
 * Renders each step of the game in memory and appends it as 16-bit stereo, so the recording's
 * length follows the steps.
 */
#include "audio/soundRecorder.h"

#include <algorithm>
#include <cmath>

SoundRecorder::SoundRecorder(const std::string& path) : file(path, std::ios::binary) { writeHeader(); }

// The sizes are known only now, so the header is written again over the first one.
SoundRecorder::~SoundRecorder() {
    file.seekp(0);
    writeHeader();
}

void SoundRecorder::hear(const Sound& sound, double ms) {
    device.hear(sound);
    wave.clear();
    device.record(ms, wave);
    for (const float level : wave) {
        const auto sample = std::int16_t(std::lround(32767 * std::clamp(level, -1.f, 1.f)));
        file.write(reinterpret_cast<const char*>(&sample), sizeof sample);
    }
    bytes += std::uint32_t(wave.size() * sizeof(std::int16_t));
}

void SoundRecorder::writeHeader() {
    const auto number = [this](auto value) { file.write(reinterpret_cast<const char*>(&value), sizeof value); };
    constexpr std::uint16_t plain = 1, sides = 2, bits = 16;
    constexpr std::uint32_t rate = SoundDevice::rate;
    // The first size leaves out the 8 bytes up to its own end: 44 of header less 8 is 36.
    file << "RIFF", number(bytes + 36), file << "WAVEfmt ", number(std::uint32_t(16));
    number(plain), number(sides), number(rate), number(rate * sides * bits / 8);
    number(std::uint16_t(sides * bits / 8)), number(bits), file << "data", number(bytes);
}
