/*
 * Keeps two OpenAL sources for each voice and turns wishes into changes to them. `follow` compares
 * the wishes with those it got last, starts new sounds and moves cut ones to the fading source;
 * `tend` refills streams and frees what has ended, so it is due again while it returns true. A
 * stream owns its buffers, while other sounds share one for each file. All this works on the
 * context that is current on the calling thread.
 */
#include "audio/voices.h"

#include "base/log.h"

#include <AL/alext.h>

#include <algorithm>
#include <cmath>

namespace {

// OpenAL plays a centred mono sound at this level on each side, and a stereo sound at full level. It stops a sound with
// a click, but changes a volume smoothly.
constexpr double levelAhead = .5956;
constexpr double widest = .35;  ///< radians to the side; further out the other ear would hear nothing
constexpr double fadeTime = 60; ///< ms, longer than the system's buffers

constexpr std::size_t streamed = 4800; ///< samples in one buffer of a stream
constexpr int streamBuffers = 4;

template <class Function> Function function(const char* name) {
    return reinterpret_cast<Function>(alcGetProcAddress(nullptr, name));
}

void setThreadContext(ALCcontext* context) { function<PFNALCSETTHREADCONTEXTPROC>("alcSetThreadContext")(context); }

ALint get(ALuint source, ALenum what) {
    ALint value = 0;
    alGetSourcei(source, what, &value);
    return value;
}

void put(ALuint buffer, const Decoder& decoder, const std::vector<std::int16_t>& samples) {
    alBufferData(buffer, decoder.channels == 1 ? AL_FORMAT_MONO16 : AL_FORMAT_STEREO16, samples.data(),
                 ALsizei(samples.size() * sizeof samples[0]), decoder.rate);
}

} // namespace

Voices::Voices(bool inMemory) {
    std::vector<ALCint> wanted{ALC_FREQUENCY, rate, ALC_HRTF_SOFT, ALC_FALSE, ALC_OUTPUT_LIMITER_SOFT, ALC_TRUE};
    if (inMemory) {
        device = function<LPALCLOOPBACKOPENDEVICESOFT>("alcLoopbackOpenDeviceSOFT")(nullptr);
        wanted.insert(wanted.end(), {ALC_FORMAT_CHANNELS_SOFT, ALC_STEREO_SOFT, ALC_FORMAT_TYPE_SOFT, ALC_FLOAT_SOFT});
    } else {
        device = alcOpenDevice(nullptr);
    }
    wanted.push_back(0);
    if (device) context = alcCreateContext(device, wanted.data());
    if (!context) {
        logLine("there is no device for sound: the game is silent");
        return;
    }
    useOnThisThread();
    // A centred mono sound at gain 1 comes out at .5956 / .5956 = 1. Stereo would come out at
    // 1.68, so `follow` scales it by `levelAhead`.
    alListenerf(AL_GAIN, float(1 / levelAhead));
    for (auto* all : {&voices, &fading})
        for (auto& voice : *all) {
            alGenSources(1, &voice.source);
            alSourcei(voice.source, AL_SOURCE_RELATIVE, AL_TRUE);
            alSourcef(voice.source, AL_ROLLOFF_FACTOR, 0);
        }
}

Voices::~Voices() {
    if (context) {
        useOnThisThread();
        for (auto* all : {&voices, &fading})
            for (auto& voice : *all) {
                stop(voice);
                alDeleteSources(1, &voice.source);
            }
        // Only after the sources have let go of them, since OpenAL refuses to delete a buffer in
        // use.
        for (auto& [file, kept] : wholes) alDeleteBuffers(1, &kept.second);
        leaveThisThread();
        alcDestroyContext(context);
    }
    if (device) alcCloseDevice(device);
}

void Voices::follow(const Wishes& wishes, NewSounds sounds, double now) {
    for (std::size_t i = 0; i < wishes.size(); ++i) {
        const Wish& wish = wishes[i];
        const bool isNew = wish.number != heard[i].number;
        if (voices[i].file && (isNew || wish.isCut)) {
            alSourcef(voices[i].source, AL_GAIN, 0);
            // Ends a sound that still fades from an earlier cut, so that its source is idle when
            // the swap hands it to the next sound. A cut at 1000 ms is stopped by the first `tend`
            // at 1060 or later.
            stop(fading[i]);
            std::swap(voices[i], fading[i]);
            fading[i].fadesUntil = now + fadeTime;
        }
        // A new sound that is already cut never plays, as its number counts as heard from here on.
        if (isNew && sounds[i] && !wish.isCut) start(voices[i], std::move(sounds[i]), wish);
        heard[i] = wish;
        if (!voices[i].file) continue;

        const ALuint source = voices[i].source;
        alSourcef(source, AL_GAIN, float(wish.gain * (voices[i].isStereo ? levelAhead : 1)));
        alSourcef(source, AL_PITCH, float(wish.pitch));
        alSource3f(source, AL_POSITION, float(std::sin(wish.pan * widest)), 0, float(-std::cos(wish.pan * widest)));
        const auto state = get(source, AL_SOURCE_STATE);
        if (wish.isPaused && state == AL_PLAYING) alSourcePause(source);
        if (!wish.isPaused && (state == AL_PAUSED || state == AL_INITIAL)) alSourcePlay(source);
    }
}

void Voices::start(Voice& voice, Ref<const SoundFile> file, const Wish& wish) {
    const int loops = wish.loops;
    voice.file = std::move(file);
    voice.loops = loops;
    int channels = 1;
    // On a stream this would repeat the few queued buffers, so there `fill` passes the loops to
    // the decoder.
    alSourcei(voice.source, AL_LOOPING, loops < 0 && !voice.file->isStream);
    if (voice.file->isStream) {
        voice.stream = Decoder::open(voice.file->read());
        voice.stream->skip(wish.from);
        channels = voice.stream->channels;
        for (int i = 0; i < streamBuffers; ++i) {
            ALuint buffer = 0;
            alGenBuffers(1, &buffer);
            if (!fill(voice, buffer)) alDeleteBuffers(1, &buffer);
        }
    } else {
        const ALuint buffer = whole(voice.file);
        alGetBufferi(buffer, AL_CHANNELS, &channels);
        // With 2 loops the buffer is queued three times; an endless sound queues it once and
        // relies on `AL_LOOPING`.
        for (int i = 0; i <= std::max(0, loops); ++i) alSourceQueueBuffers(voice.source, 1, &buffer);
    }
    voice.isStereo = channels > 1;
}

void Voices::stop(Voice& voice) {
    if (!voice.file) return;
    alSourceStop(voice.source);
    // Stopping has marked all buffers as processed, so they can be unqueued. A whole sound's
    // buffer is only detached, as `wholes` owns it.
    for (int left = voice.stream ? get(voice.source, AL_BUFFERS_QUEUED) : 0; left > 0; --left) {
        ALuint buffer = 0;
        alSourceUnqueueBuffers(voice.source, 1, &buffer);
        alDeleteBuffers(1, &buffer);
    }
    alSourcei(voice.source, AL_BUFFER, 0);
    // `follow` plays a source only from the initial or paused state, so a stopped one would keep
    // the next sound silent.
    alSourceRewind(voice.source);
    voice.stream = nullptr;
    voice.file = nullptr;
}

bool Voices::fill(Voice& voice, ALuint buffer) {
    const auto samples = voice.stream->next(streamed, voice.loops);
    if (samples.empty()) return false;
    put(buffer, *voice.stream, samples);
    alSourceQueueBuffers(voice.source, 1, &buffer);
    return true;
}

ALuint Voices::whole(const Ref<const SoundFile>& file) {
    // Entries are found by address, and a new file may lie where an old one was, so those of files
    // that are gone must go first. A voice holds its file until `stop` has detached the buffer, so
    // none in use is deleted.
    std::erase_if(wholes, [](auto& entry) {
        auto& [kept, buffer] = entry.second;
        if (kept.expired()) alDeleteBuffers(1, &buffer);
        return kept.expired();
    });
    auto& [kept, buffer] = wholes[file.get()];
    if (!buffer) {
        const std::unique_ptr<Decoder> decoder = Decoder::open(file->read());
        alGenBuffers(1, &buffer);
        put(buffer, *decoder, decoder->all());
        kept = file;
    }
    return buffer;
}

bool Voices::tend(double now) {
    bool comesAgain = false;
    for (auto& voice : fading) {
        if (now >= voice.fadesUntil) stop(voice);
        comesAgain |= voice.file != nullptr;
    }
    for (auto& voice : voices) {
        if (!voice.file) continue;
        // At the end of a stream `fill` adds nothing, the queue runs out and the voice is freed
        // below.
        for (int done = voice.stream ? get(voice.source, AL_BUFFERS_PROCESSED) : 0; done > 0; --done) {
            ALuint buffer = 0;
            alSourceUnqueueBuffers(voice.source, 1, &buffer);
            if (!fill(voice, buffer)) alDeleteBuffers(1, &buffer);
        }
        const bool hasStopped = get(voice.source, AL_SOURCE_STATE) == AL_STOPPED;
        // The stream ran dry before it was refilled.
        if (hasStopped && voice.stream && get(voice.source, AL_BUFFERS_QUEUED)) alSourcePlay(voice.source);
        else if (hasStopped) stop(voice);
        comesAgain |= voice.stream != nullptr;
    }
    return comesAgain;
}

void Voices::useOnThisThread() const { setThreadContext(context); }
void Voices::leaveThisThread() const { setThreadContext(nullptr); }

// `to` needs room for two floats per moment, as the context in memory was made for stereo floats.
void Voices::render(float* to, int moments) {
    static const auto renderSamples = function<LPALCRENDERSAMPLESSOFT>("alcRenderSamplesSOFT");
    renderSamples(device, to, moments);
}

// Halts the device and not its sources, so the states that `follow` reads stay as they are.
void Voices::pause(bool paused) {
    if (context) function<LPALCDEVICEPAUSESOFT>(paused ? "alcDevicePauseSOFT" : "alcDeviceResumeSOFT")(device);
}
