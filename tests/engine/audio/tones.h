// A resource folder of its own with sound files that all hold the same tenth of a second: 480 Hz at half level.
#pragma once

#include <gtest/gtest.h>
#include <unistd.h>

#include <cmath>
#include <cstdint>
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <numbers>
#include <string>

constexpr int toneRate = 48000;

class Tones {
public:
    // Process number and counter together give each object its own folder, even when tests run at
    // once. What encode leaves in it goes with the destructor.
    Tones() {
        static int count = 0;
        folder = std::filesystem::temp_directory_path() / ("kovalt-tones-" + std::to_string(getpid()) + "-" + std::to_string(++count));
        std::filesystem::create_directories(folder);
    }
    ~Tones() { std::filesystem::remove_all(folder); }

    void add(const std::string& path, int channels = 1) {
        // Encoding is done once for each channel count and shared by all objects. There is room
        // for one and two channels only, so channels must be 1 or 2.
        const auto& tone = tones[channels - 1].empty() ? tones[channels - 1] = encode(channels) : tones[channels - 1];
        std::filesystem::create_directories((folder / path).parent_path());
        std::ofstream(folder / path, std::ios::binary) << tone;
    }
    void remove(const std::string& path) { std::filesystem::remove(folder / path); }

    std::filesystem::path folder;

private:
    std::string encode(int channels) const {
        const std::string raw = folder / "tone";
        {
            // The inner braces close the stream, so that all samples are in the file before the
            // encoder reads it.
            std::ofstream out(raw, std::ios::binary);
            for (int i = 0; i < toneRate / 10 * channels; ++i) {
                // Dividing i by channels gives both samples of a stereo frame the same level: i =
                // 6 and i = 7 are both frame 3. One wave takes 100 frames, so 4800 frames hold 48
                // whole waves.
                const auto level = std::int16_t(16384 * std::sin(2 * std::numbers::pi * 480 * (i / channels) / toneRate));
                out.write(reinterpret_cast<const char*>(&level), sizeof level);
            }
        }
        const std::string command = "oggenc -Q -r -R 48000 -q 9 -C " + std::to_string(channels) + " " + raw;
        EXPECT_EQ(std::system(command.c_str()), 0);
        std::ifstream in(raw + ".ogg", std::ios::binary);
        return {std::istreambuf_iterator<char>(in), {}};
    }
    static inline std::string tones[2]; ///< encoded once
};
