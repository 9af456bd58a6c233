#include "audio/decoder.h"

#include <algorithm>
#include <cstdio>
#include <cstring>

Decoder::Decoder(std::string bytes) : data(std::move(bytes)) {
    ov_callbacks memory{};
    memory.read_func = [](void* to, std::size_t size, std::size_t count, void* self) {
        auto& file = *static_cast<Decoder*>(self);
        const std::size_t got = std::min(size * count, file.data.size() - file.at);
        std::memcpy(to, file.data.data() + file.at, got);
        file.at += got;
        return got / size;
    };
    memory.seek_func = [](void* self, ogg_int64_t offset, int whence) {
        auto& file = *static_cast<Decoder*>(self);
        const auto from = whence == SEEK_SET ? 0 : whence == SEEK_CUR ? file.at : file.data.size();
        const auto to = ogg_int64_t(from) + offset;
        if (to < 0 || to > ogg_int64_t(file.data.size())) return -1;
        file.at = std::size_t(to);
        return 0;
    };
    memory.tell_func = [](void* self) { return long(static_cast<Decoder*>(self)->at); };

    isOpen = ov_open_callbacks(this, &vorbis, nullptr, 0, memory) == 0;
    if (!isOpen) return;
    channels = ov_info(&vorbis, -1)->channels;
    rate = int(ov_info(&vorbis, -1)->rate);
}

Decoder::~Decoder() {
    if (isOpen) ov_clear(&vorbis);
}

std::vector<std::int16_t> Decoder::next(std::size_t count, int& loops) {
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

std::vector<std::int16_t> Decoder::all() {
    int once = 0;
    return next(isOpen ? std::size_t(std::max<ogg_int64_t>(0, ov_pcm_total(&vorbis, -1))) : 0, once);
}
