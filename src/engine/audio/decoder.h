// Ogg Vorbis, decoded whole or bit by bit.
#pragma once

#include <vorbis/vorbisfile.h>

#include <cstdint>
#include <string>
#include <vector>

class Decoder {
public:
    /// Keeps the file in memory, so that a tune never waits for the disk.
    explicit Decoder(std::string bytes);
    Decoder(const Decoder&) = delete;
    ~Decoder();

    int channels = 1;
    int rate = 48000;

    /// Returns the next `count` samples of every channel, or fewer at the end. It starts over `loops` more times
    /// without a gap; -1 loops for ever.
    std::vector<std::int16_t> next(std::size_t count, int& loops);
    std::vector<std::int16_t> all();

private:
    const std::string data;
    std::size_t at = 0;
    OggVorbis_File vorbis{};
    bool isOpen = false;
};
