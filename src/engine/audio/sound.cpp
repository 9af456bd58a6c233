#include "audio/sound.h"

#include "base/filmFile.h"
#include "base/log.h"

#include <algorithm>
#include <cstring>
#include <utility>

namespace {

double fraction(double volume) { return std::min(1.0, std::max(0.0, volume)); } // NaN gives 0.

/// An Ogg file tells its rate in its first page and its number of samples in its last.
double oggLength(const std::string& data) {
    const auto page = data.rfind("OggS");
    if (data.size() < 58 || data.compare(0, 4, "OggS") || data.compare(29, 6, "vorbis") || page + 14 > data.size())
        return 0;
    std::uint32_t rate = 0;
    std::int64_t samples = 0;
    std::memcpy(&rate, &data[40], sizeof rate);
    std::memcpy(&samples, &data[page + 6], sizeof samples);
    return rate && samples > 0 ? 1000.0 * double(samples) / rate : 0;
}

} // namespace

double SoundFile::length() const {
    if (!known) {
        const std::string bytes = read();
        known = isFilmFile(bytes) ? readSoundLength(bytes) : oggLength(bytes);
    }
    return *known;
}

Ref<const SoundFile> Sound::load(const std::string& path, bool isStream) const {
    if (files.exists(path)) return std::make_shared<const SoundFile>(files, path, isStream);
    logLine("there is no sound " + path);
    return nullptr;
}

SoundPlay Sound::play(const Ref<const SoundFile>& file, PlayOptions options) {
    const int number = options.channel ? options.channel : findFreeChannel();
    if (!file || number < 1 || number > channelCount) return {};
    end(number, true);

    auto& channel = channels[number - 1];
    channel.volume = getVolume(number);
    channel.fade = {};
    channel.file = file;
    channel.options = std::move(options);
    channel.number = ++lastNumber;
    channel.source = {};
    channel.played = channel.position = 0;
    channel.isPaused = channel.wasCut = false;
    return {number, channel.number};
}

Ref<SoundTrack> Sound::playTrack(const Ref<const SoundFile>& file, double from) {
    const auto started = std::make_shared<SoundTrack>(SoundTrack{.file = file, .from = from, .number = ++lastNumber});
    track = started;
    return started;
}

void Sound::end(int number, bool cut) {
    auto& channel = channels[number - 1];
    if (!channel.file) return;
    channel.file = nullptr;
    channel.wasCut = cut;
    if (channel.options.onEnd) ended.push_back({std::move(channel.options.onEnd), {number, channel.number}});
}

template <class Do> void Sound::forEach(int number, Do act) {
    for (int i = 1; i <= channelCount; ++i)
        if (number == all || number == i) act(channels[i - 1], i);
}

void Sound::stop(int number) {
    forEach(number, [&](Channel&, int i) { end(i, true); });
}

void Sound::pause(int number) {
    forEach(number, [](Channel& channel, int) { channel.isPaused = true; });
}

void Sound::resume(int number) {
    forEach(number, [](Channel& channel, int) { channel.isPaused = false; });
}

bool Sound::isPlaying(int number) const { return number >= 1 && number <= channelCount && channels[number - 1].file; }

int Sound::findFreeChannel() const {
    for (int i = reserved + 1; i <= channelCount; ++i)
        if (!channels[i - 1].file) return i;
    return 0;
}

void Sound::setVolume(int number, double volume) { fade(number, volume, 0); }

void Sound::fade(int number, double volume, double ms) {
    forEach(number, [&](Channel& channel, int i) {
        channel.fade = {.from = getVolume(i), .to = fraction(volume), .time = ms * momentsPerMs, .at = 0};
        if (!(ms > 0)) channel.volume = fraction(volume), channel.fade = {};
    });
}

double Sound::getVolume(int number) const {
    if (number < 1 || number > channelCount) return 0;
    const auto& [from, to, time, at] = channels[number - 1].fade;
    return at < time ? from + (to - from) * at / time : channels[number - 1].volume;
}

SoundSource& Sound::source(int number) { return channels[std::clamp(number, 1, channelCount) - 1].source; }

void Sound::step(Moment newTime) {
    // Not in ms: rounding errors would add up and end a sound a frame late.
    const double passed = double(newTime - now);
    now = newTime;
    for (int i = 1; i <= channelCount; ++i) {
        auto& channel = channels[i - 1];
        if (channel.fade.at < channel.fade.time && (channel.fade.at += passed) >= channel.fade.time)
            channel.volume = channel.fade.to;
        if (!channel.file || channel.isPaused) continue;
        channel.played += passed;
        channel.position += passed * channel.source.pitch;
        const auto& [_, loops, duration, fadein, onEnd] = channel.options;
        if (duration > 0 && channel.played >= duration * momentsPerMs) end(i, true);
        else if (loops >= 0 && channel.position >= channel.file->length() * momentsPerMs * (loops + 1)) end(i, false);
    }
    for (auto& [onEnd, notice] : std::exchange(ended, {})) onEnd(notice);
}
