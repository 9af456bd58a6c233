#include "base/filmFile.h"

extern "C" {
#include <libavcodec/avcodec.h>
#include <libavformat/avformat.h>
}

#include <algorithm>
#include <cstdint>
#include <cstdio>
#include <cstring>
#include <mutex>

namespace {

/// An .mp4 file in memory, split into its streams. No other format is tried, whatever the bytes look like.
class Container {
public:
    explicit Container(std::string_view bytes) : bytes(bytes) {
        static std::once_flag once;
        std::call_once(once, av_log_set_level, AV_LOG_QUIET); // The film reports its faults itself.
        if (!isFilmFile(bytes)) return;
        constexpr int bufferSize = 1 << 15;
        auto* buffer = static_cast<std::uint8_t*>(av_malloc(bufferSize));
        input = avio_alloc_context(buffer, bufferSize, 0, this, read, nullptr, seek);
        format = avformat_alloc_context();
        format->pb = input;
        avformat_open_input(&format, nullptr, av_find_input_format("mp4"), nullptr); // A failure leaves it null.
    }
    Container(const Container&) = delete;
    ~Container() {
        avformat_close_input(&format);
        if (input) av_freep(&input->buffer);
        avio_context_free(&input);
    }

    /// Null if the file has none.
    AVStream* find(FilmStream::Kind kind) const {
        const AVCodecID codec = kind == FilmStream::Kind::pictures ? AV_CODEC_ID_H264 : AV_CODEC_ID_AAC;
        for (unsigned i = 0; format && i < format->nb_streams; ++i) {
            if (format->streams[i]->codecpar->codec_id == codec) return format->streams[i];
        }
        return nullptr;
    }

    /// Whether the last block that the stream's table of contents lists lies within the file.
    bool isWhole(AVStream& stream) const {
        const AVIndexEntry* last = avformat_index_get_entry(&stream, avformat_index_get_entries_count(&stream) - 1);
        return last && last->pos + last->size <= std::ssize(bytes);
    }

    AVFormatContext* format = nullptr;

private:
    static int read(void* self, std::uint8_t* to, int wanted) {
        Container& file = *static_cast<Container*>(self);
        const int count = int(std::min<std::int64_t>(wanted, std::ssize(file.bytes) - file.at));
        if (count <= 0) return AVERROR_EOF;
        std::memcpy(to, file.bytes.data() + file.at, std::size_t(count));
        file.at += count;
        return count;
    }

    static std::int64_t seek(void* self, std::int64_t offset, int whence) {
        Container& file = *static_cast<Container*>(self);
        if (whence == AVSEEK_SIZE) return std::ssize(file.bytes);
        if ((whence & ~AVSEEK_FORCE) != SEEK_SET || offset < 0) return AVERROR(EINVAL);
        return file.at = offset;
    }

    const std::string_view bytes;
    std::int64_t at = 0;
    AVIOContext* input = nullptr;
};

} // namespace

bool isFilmFile(std::string_view bytes) { return bytes.size() > 8 && bytes.substr(4, 4) == "ftyp"; }

std::optional<FilmFacts> readFilmFacts(std::string_view bytes) {
    const Container file(bytes);
    AVStream* const pictures = file.find(FilmStream::Kind::pictures);
    AVStream* const sound = file.find(FilmStream::Kind::sound);
    if (!pictures || pictures->duration <= 0 || !file.isWhole(*pictures)) return {};
    if (sound && !file.isWhole(*sound)) return {};
    return FilmFacts{.seconds = double(pictures->duration) * av_q2d(pictures->time_base),
                     .size = {double(pictures->codecpar->width), double(pictures->codecpar->height)},
                     .hasSound = sound != nullptr};
}

double readSoundLength(std::string_view bytes) {
    const Container file(bytes);
    const AVStream* const sound = file.find(FilmStream::Kind::sound);
    if (!sound || sound->duration <= 0) return 0;
    return 1000.0 * double(sound->duration) * sound->time_base.num / sound->time_base.den;
}

struct FilmStream::Impl {
    Impl(std::string_view bytes, Kind kind) : file(bytes), stream(file.find(kind)) {
        const AVCodec* codec = stream ? avcodec_find_decoder(stream->codecpar->codec_id) : nullptr;
        if (!codec) return;
        decoder = avcodec_alloc_context3(codec);
        avcodec_parameters_to_context(decoder, stream->codecpar);
        decoder->pkt_timebase = stream->time_base;
        if (avcodec_open2(decoder, codec, nullptr) < 0) avcodec_free_context(&decoder);
    }
    ~Impl() {
        av_frame_free(&block);
        av_packet_free(&packet);
        avcodec_free_context(&decoder);
    }

    /// Gives the decoder the stream's next packet, or tells it that there is none. A damaged packet is passed over.
    void feed() {
        while (av_read_frame(file.format, packet) >= 0) {
            const bool isOurs = packet->stream_index == stream->index;
            if (isOurs) avcodec_send_packet(decoder, packet);
            av_packet_unref(packet);
            if (isOurs) return;
        }
        avcodec_send_packet(decoder, nullptr);
    }

    Container file;
    const AVStream* const stream;
    AVCodecContext* decoder = nullptr;
    AVPacket* packet = av_packet_alloc();
    AVFrame* block = av_frame_alloc();
};

FilmStream::FilmStream(std::string_view bytes, Kind kind) : impl(std::make_unique<Impl>(bytes, kind)) {}
FilmStream::~FilmStream() = default;

const AVFrame* FilmStream::next() {
    while (impl->decoder) {
        const int result = avcodec_receive_frame(impl->decoder, impl->block);
        if (result == 0) return impl->block;
        if (result != AVERROR(EAGAIN)) break;
        impl->feed();
    }
    return nullptr;
}

double FilmStream::timeOf(const AVFrame& block) const {
    return double(block.best_effort_timestamp) * av_q2d(impl->stream->time_base);
}

void FilmStream::seek(double seconds) {
    if (!impl->decoder) return;
    const auto time = std::int64_t(seconds / av_q2d(impl->stream->time_base));
    av_seek_frame(impl->file.format, impl->stream->index, time, AVSEEK_FLAG_BACKWARD);
    avcodec_flush_buffers(impl->decoder);
}

SoundBlock::SoundBlock(const AVFrame& block)
    : channels(block.ch_layout.nb_channels > 1 ? 2 : 1), rate(block.sample_rate) {
    if (block.format != AV_SAMPLE_FMT_FLTP) return; // The AAC decoder gives no other format.
    const auto channel = [&](int number) {
        return std::span(reinterpret_cast<const float*>(block.data[number]), std::size_t(block.nb_samples));
    };
    left = channel(0);
    right = channel(channels - 1);
}
