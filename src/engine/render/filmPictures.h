// The pictures of a film, decoded only when a host draws them.
#pragma once

#include "base/filmFile.h"
#include "render/pixels.h"

class FilmPictures {
public:
    /// The bytes must outlive it.
    explicit FilmPictures(std::string_view bytes);
    ~FilmPictures();

    /// Makes `pixels` the picture that is due at that time. Answers whether it is another one than before.
    bool moveTo(double seconds);

    Pixels pixels; ///< 0 × 0 until the first picture

private:
    void convert(const AVFrame& picture);

    FilmStream stream;
    AVFrame* due;                    ///< the latest picture whose time has come
    const AVFrame* coming = nullptr; ///< the one after it; null at the end
    double time = -1;                ///< of the last call, in seconds
    struct SwsContext* converter = nullptr;
};
