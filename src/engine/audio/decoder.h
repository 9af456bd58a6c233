// Turns a sound file into samples, whole or bit by bit: Ogg Vorbis, or the AAC of an .m4a or a film.
#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

class Decoder {
public:
    /// Keeps the file in memory, so that a tune never waits for the disk. A damaged file is silent.
    static std::unique_ptr<Decoder> open(std::string bytes);
    virtual ~Decoder() = default;

    int channels = 1;
    int rate = 48000;

    /// Returns the next `count` samples of every channel, or fewer at the end. It starts over `loops` more times
    /// without a gap; -1 loops for ever.
    virtual std::vector<std::int16_t> next(std::size_t count, int& loops) = 0;
    std::vector<std::int16_t> all();
    void skip(double seconds);
};
