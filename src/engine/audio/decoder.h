// Ogg Vorbis, decoded whole or bit by bit.
#pragma once

#include <vorbis/vorbisfile.h>

#include <cstdint>
#include <string>
#include <vector>

class Decoder {
public:
    /// Keeps the file in memory, so that no disk is waited for in the middle of a tune.
    explicit Decoder(std::string bytes);
    Decoder(const Decoder&) = delete;
    ~Decoder();

    int channels = 1;
    int rate = 48000;

    /// So many moments of all channels, then `loops` more rounds without a gap, or -1 for ever. Fewer at the
    /// end only.
    std::vector<std::int16_t> next(std::size_t count, int& loops);
    std::vector<std::int16_t> all();

private:
    const std::string data;
    std::size_t at = 0;
    OggVorbis_File vorbis{};
    bool isOpen = false;
};
