// Reads .mp4 files with pictures in H.264 and sound in AAC, and .m4a files, which are the same without pictures.
#pragma once

#include "base/geometry.h"

#include <memory>
#include <optional>
#include <span>
#include <string>

struct AVFrame;

struct FilmFacts {
    double seconds;
    Size size; ///< in pixels
    bool hasSound;
};

/// Whether the bytes begin as those of an .mp4 file do.
bool isFilmFile(std::string_view bytes);
/// Decodes nothing. A file that is empty, cut short or of another kind has no facts.
std::optional<FilmFacts> readFilmFacts(std::string_view bytes);
/// How long the sound plays, in ms, without the margins that its encoder needed. Decodes nothing; 0 if it has none.
double readSoundLength(std::string_view bytes);

/// Decodes the pictures or the sound of a film, one block after the other. The bytes must outlive it.
class FilmStream {
public:
    enum class Kind { pictures, sound };
    FilmStream(std::string_view bytes, Kind kind);
    ~FilmStream();

    /// The next picture or block of sound, valid until the next call. Null at the end, or without such a stream.
    const AVFrame* next();
    /// When a block is due, in seconds.
    double timeOf(const AVFrame& block) const;
    /// Goes to the last place at or before that time from which decoding can start.
    void seek(double seconds);

private:
    struct Impl;
    const std::unique_ptr<Impl> impl;
};

/// The samples of a block of sound, one list for each channel.
struct SoundBlock {
    explicit SoundBlock(const AVFrame& block);
    std::span<const float> left, right; ///< the same in a mono film
    int channels;                       ///< 1 or 2
    int rate;
};
