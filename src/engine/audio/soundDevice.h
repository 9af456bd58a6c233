// Makes the sound of a game audible, as a renderer makes its display tree visible.
#pragma once

#include "audio/sound.h"

#include <memory>
#include <vector>

class SoundDevice {
public:
    enum class Output {
        speaker, ///< the system's output, shared with other applications; silent if there is none
        memory,  ///< for recording; nothing is played aloud
    };
    explicit SoundDevice(Output output = Output::speaker);
    ~SoundDevice();

    /// Once a frame, after the game's step.
    void hear(const Sound& sound);
    /// Stops all that sounds, as when the game has ended.
    void silence();
    /// Call it while the application is suspended.
    void pause();
    void resume();

    static constexpr int rate = 48000;
    /// Adds what sounds in the next `ms` to `wave`: left and right in turn, 1 is full level. Only in memory.
    void record(double ms, std::vector<float>& wave);

private:
    struct Impl;
    const std::unique_ptr<Impl> impl;
};
