// The only code that calls OpenAL. One thread at a time may use it.
#pragma once

#include "audio/decoder.h"
#include "audio/sound.h"

#include <AL/al.h>
#include <AL/alc.h>

#include <array>
#include <memory>
#include <unordered_map>

/// What a channel should sound like now.
struct Wish {
    std::uint64_t number = 0; ///< of the play; a new number starts a new sound
    int loops = 0;
    double from = 0; ///< seconds into a stream
    bool isPaused = false, isCut = false;
    double gain = 1;
    double pan = 0; ///< -1 left to 1 right
    double pitch = 1;
    bool operator==(const Wish&) const = default;
};

constexpr std::size_t trackVoice = Sound::channelCount; ///< After the channels comes the sound track of a film.
constexpr std::size_t voiceCount = trackVoice + 1;
using Wishes = std::array<Wish, voiceCount>;
using NewSounds = std::array<Ref<const SoundFile>, voiceCount>; ///< null where none starts

class Voices {
public:
    static constexpr int rate = 48000;

    /// On the system's device, or in memory.
    explicit Voices(bool inMemory);
    ~Voices();

    /// OpenAL keeps one current device for each thread. A thread must leave it before the thread ends.
    void useOnThisThread() const;
    void leaveThisThread() const;
    /// Brings what sounds in line with the wishes. Times are ms on any clock.
    void follow(const Wishes& wishes, NewSounds sounds, double now);
    /// Refills streams and stops sounds that have faded out. Returns whether it must be called again soon.
    bool tend(double now);
    /// Mixes the next samples of a device in memory, left and right in turn.
    void render(float* to, int moments);
    void pause(bool paused);

    bool hasDevice() const { return context; }

private:
    struct Voice {
        ALuint source = 0;
        Ref<const SoundFile> file{}; ///< null when idle
        std::unique_ptr<Decoder> stream{};
        int loops = 0;
        bool isStereo = false;
        double fadesUntil = 0;
    };
    void start(Voice& voice, Ref<const SoundFile> file, const Wish& wish);
    void stop(Voice& voice);
    bool fill(Voice& voice, ALuint buffer);
    ALuint whole(const Ref<const SoundFile>& file);

    ALCdevice* device = nullptr;
    ALCcontext* context = nullptr;
    std::array<Voice, voiceCount> voices, fading; ///< a cut sound fades beside the next one
    Wishes heard{};
    std::unordered_map<const SoundFile*, std::pair<std::weak_ptr<const SoundFile>, ALuint>> wholes;
};
