// Writes what a game sounds like to a WAV file, frame by frame on the game's clock: the sound of a film, or
// of a run that nobody hears.
#pragma once

#include "audio/soundDevice.h"

#include <fstream>

class SoundRecorder {
public:
    explicit SoundRecorder(const std::string& path);
    ~SoundRecorder();

    /// Call it after each step of the game, with the length of that step.
    void hear(const Sound& sound, double ms);

private:
    void writeHeader();

    SoundDevice device{SoundDevice::Output::memory};
    std::ofstream file;
    std::vector<float> wave;
    std::uint32_t bytes = 0;
};
