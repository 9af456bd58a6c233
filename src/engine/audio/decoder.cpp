#include "audio/decoder.h"

#include "base/filmFile.h"

#include <vorbis/vorbisfile.h>

#include <algorithm>
#include <cmath>
#include <cstdio>
#include <cstring>

namespace {

class OggDecoder final : public Decoder {
public:
    explicit OggDecoder(std::string bytes);
    OggDecoder(const OggDecoder&) = delete;
    ~OggDecoder() override;
    std::vector<std::int16_t> next(std::size_t count, int& loops) override;

private:
    const std::string data;
    std::size_t at = 0;
    OggVorbis_File vorbis{};
    bool isOpen = false;
};

OggDecoder::OggDecoder(std::string bytes) : data(std::move(bytes)) {
    ov_callbacks memory{};
    memory.read_func = [](void* to, std::size_t size, std::size_t count, void* self) {
        auto& file = *static_cast<OggDecoder*>(self);
        const std::size_t got = std::min(size * count, file.data.size() - file.at);
        std::memcpy(to, file.data.data() + file.at, got);
        file.at += got;
        return got / size;
    };
    memory.seek_func = [](void* self, ogg_int64_t offset, int whence) {
        auto& file = *static_cast<OggDecoder*>(self);
        const auto from = whence == SEEK_SET ? 0 : whence == SEEK_CUR ? file.at : file.data.size();
        const auto to = ogg_int64_t(from) + offset;
        if (to < 0 || to > ogg_int64_t(file.data.size())) return -1;
        file.at = std::size_t(to);
        return 0;
    };
    memory.tell_func = [](void* self) { return long(static_cast<OggDecoder*>(self)->at); };

    isOpen = ov_open_callbacks(this, &vorbis, nullptr, 0, memory) == 0;
    if (!isOpen) return;
    channels = ov_info(&vorbis, -1)->channels;
    rate = int(ov_info(&vorbis, -1)->rate);
}

OggDecoder::~OggDecoder() {
    if (isOpen) ov_clear(&vorbis);
}

std::vector<std::int16_t> OggDecoder::next(std::size_t count, int& loops) {
    std::vector<std::int16_t> samples(count * channels);
    const std::size_t size = samples.size() * sizeof samples[0];
    std::size_t filled = 0;
    while (isOpen && filled < size) {
        char* to = reinterpret_cast<char*>(samples.data()) + filled;
        const long got = ov_read(&vorbis, to, int(std::min<std::size_t>(size - filled, 1 << 16)), 0, 2, 1, nullptr);
        if (got > 0) filled += std::size_t(got);
        if (got > 0 || got == OV_HOLE) continue;
        if (got < 0 || loops == 0 || ov_pcm_total(&vorbis, -1) <= 0 || ov_pcm_seek(&vorbis, 0) != 0) break;
        if (loops > 0) --loops;
    }
    samples.resize(filled / sizeof samples[0]);
    return samples;
}

class FilmSoundDecoder final : public Decoder {
public:
    explicit FilmSoundDecoder(std::string bytes) : data(std::move(bytes)), stream(data, FilmStream::Kind::sound) {
        channels = 2;
        decodeBlock(); // The first block tells the rate.
    }

    std::vector<std::int16_t> next(std::size_t count, int&) override {
        while (decoded.size() < 2 * count && decodeBlock()) {
        }
        const auto end = decoded.begin() + std::ptrdiff_t(std::min(2 * count, decoded.size()));
        std::vector<std::int16_t> samples(decoded.begin(), end);
        decoded.erase(decoded.begin(), end);
        return samples;
    }

private:
    bool decodeBlock() {
        const AVFrame* block = stream.next();
        if (!block) return false;
        const SoundBlock sound(*block);
        rate = sound.rate;
        for (std::size_t i = 0; i < sound.left.size(); ++i) {
            for (const float level : {sound.left[i], sound.right[i]}) {
                decoded.push_back(std::int16_t(std::lround(32767 * std::clamp(level, -1.f, 1.f))));
            }
        }
        return true;
    }

    const std::string data;
    FilmStream stream;
    std::vector<std::int16_t> decoded; ///< and not yet asked for
};

} // namespace

std::unique_ptr<Decoder> Decoder::open(std::string bytes) {
    if (isFilmFile(bytes)) return std::make_unique<FilmSoundDecoder>(std::move(bytes));
    return std::make_unique<OggDecoder>(std::move(bytes));
}

std::vector<std::int16_t> Decoder::all() {
    std::vector<std::int16_t> samples;
    for (int once = 0;;) {
        const std::vector<std::int16_t> second = next(std::size_t(rate), once);
        if (second.empty()) return samples;
        samples.insert(samples.end(), second.begin(), second.end());
    }
}

void Decoder::skip(double seconds) {
    int once = 0;
    next(std::size_t(seconds * rate), once);
}
