// The state of 32 sound channels, on the game's clock. A host's SoundDevice makes them audible. Without one they run
// just the same, so every sound ends at the same moment.
#pragma once

#include "base/files.h"
#include "display/display.h"
#include "display/timeline.h"

#include <array>
#include <cstdint>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

/// One sound file. It stays loaded while somebody holds it or it plays.
class SoundFile {
public:
    SoundFile(const Files& files, std::string path, bool isStream)
        : path(std::move(path)), isStream(isStream), files(files) {}

    const std::string path;
    const bool isStream; ///< decoded while it plays

    std::string read() const { return files.read(path).value_or(""); } ///< on any thread
    double length() const;                                             ///< ms; read from the file when first asked for

private:
    const Files files;
    mutable std::optional<double> known;
};

/// Where the sound of a channel comes from. Write it at any time.
struct SoundSource {
    std::optional<Point> place{}; ///< without a place the sound plays at full volume, as recorded
    double referenceDistance = 1; ///< up to here it is at its loudest
    double pitch = 1;             ///< changes the length too
};

struct SoundEnd {
    int channel;
    std::uint64_t number; ///< of the play that ended
};

struct PlayOptions {
    int channel = 0;                              ///< 0 takes the lowest free one that is not reserved
    int loops = 0;                                ///< -1 for ever, 0 once
    double duration = 0;                          ///< stops it after so many ms
    double fadein = 0;                            ///< ms, on top of the channel's volume
    std::function<void(const SoundEnd&)> onEnd{}; ///< called once, in a later frame, whether it ended or was stopped
};

struct SoundPlay {
    int channel = 0; ///< 0 if nothing plays
    std::uint64_t number = 0;
};

/// The sound of a film. It plays on none of the channels, for as long as somebody holds it.
struct SoundTrack {
    Ref<const SoundFile> file;
    double from;          ///< seconds into the file
    std::uint64_t number; ///< of the play
    double volume = 1;
};

class Sound {
public:
    static constexpr int channelCount = 32; ///< numbered from 1
    static constexpr int all = 0;           ///< in place of a channel's number

    explicit Sound(const Files& files) : files(files) {}

    /// A missing file logs one line and gives null; playing that starts nothing.
    Ref<const SoundFile> load(const std::string& path, bool isStream = false) const;

    SoundPlay play(const Ref<const SoundFile>& file, PlayOptions options = {});
    void stop(int channel = all);
    void pause(int channel = all);
    void resume(int channel = all);
    bool isPlaying(int channel) const; ///< also while paused

    /// There is one track at a time: a new one silences the one before.
    Ref<SoundTrack> playTrack(const Ref<const SoundFile>& file, double from);

    void reserve(int count) { reserved = count; } ///< keeps channels 1 to `count` for callers that name them
    int findFreeChannel() const;                  ///< 0 if there is none

    /// 0 to 1. It lasts until set again, also for the next sound there.
    void setVolume(int channel, double volume);
    void fade(int channel, double volume, double ms);
    double getVolume(int channel) const;

    SoundSource& source(int channel); ///< starts afresh with every sound
    Point listener;

    /// Runs first in a frame, so that `onEnd` is never called in the frame that ended the sound.
    void step(Moment now);

private:
    friend class SoundDevice;
    struct Fade {
        double from = 0, to = 0;
        double time = 0, at = 0; ///< moments; it runs while `at` is less than `time`
    };
    struct Channel {
        Ref<const SoundFile> file; ///< null when idle
        std::uint64_t number = 0;
        PlayOptions options;
        SoundSource source;
        double played = 0;   ///< moments
        double position = 0; ///< moments of the sound and all its loops
        bool isPaused = false;
        bool wasCut = false; ///< it didn't reach its end
        double volume = 1;
        Fade fade;
    };
    void end(int channel, bool cut);
    template <class Do> void forEach(int channel, Do act);

    const Files& files;
    std::array<Channel, channelCount> channels;
    std::weak_ptr<const SoundTrack> track;
    std::vector<std::pair<std::function<void(const SoundEnd&)>, SoundEnd>> ended;
    std::uint64_t lastNumber = 0;
    int reserved = 0;
    Moment now = 0;
};
