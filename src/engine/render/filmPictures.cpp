/*
 * Decodes a film forward to the time asked for and turns the picture due then into RGBA. moveTo()
 * always holds one decoded picture ahead in `coming`, since only its time tells whether the one in
 * `due` is still current. Pictures that are passed on the way are decoded but not converted.
 */
#include "render/filmPictures.h"

extern "C" {
#include <libavutil/frame.h>
#include <libswscale/swscale.h>
}

namespace {

constexpr double longestCatchUp = 2; // seconds; over a longer way seeking is quicker than decoding every picture
constexpr double tolerance = 0.001;  // seconds, for the rounding of the file's times
constexpr std::size_t overrun = 64;  // bytes that the converter may write beyond the last pixel

} // namespace

// `coming` reads from `stream`, so the class must declare `stream` first.
FilmPictures::FilmPictures(std::string_view bytes)
    : stream(bytes, FilmStream::Kind::pictures), due(av_frame_alloc()), coming(stream.next()) {}

FilmPictures::~FilmPictures() {
    sws_freeContext(converter);
    av_frame_free(&due);
}

bool FilmPictures::moveTo(double seconds) {
    // From 10 seconds, 11.5 is reached by decoding, but 12.5 and 9 by seeking.
    if (seconds < time || seconds > time + longestCatchUp) {
        stream.seek(seconds);
        coming = stream.next();
    }
    time = seconds;
    bool isNew = false;
    for (; coming && stream.timeOf(*coming) <= seconds + tolerance; coming = stream.next()) {
        // A frame must be emptied before it takes a new reference, or the old picture's memory
        // would leak.
        av_frame_unref(due);
        isNew = av_frame_ref(due, coming) == 0;
    }
    if (isNew) convert(*due);
    return isNew;
}

void FilmPictures::convert(const AVFrame& picture) {
    const int width = picture.width, height = picture.height;
    if (width != pixels.width || height != pixels.height) {
        converter = sws_getCachedContext(converter, width, height, AVPixelFormat(picture.format), width, height,
                                         AV_PIX_FMT_RGBA, SWS_BILINEAR, nullptr, nullptr, nullptr);
        if (!converter) return;
        constexpr int brightness = 0, unchanged = 1 << 16; // contrast and saturation are fixed-point factors
        const int* colours = sws_getCoefficients(picture.colorspace == AVCOL_SPC_BT709 ? SWS_CS_ITU709 : SWS_CS_ITU601);
        sws_setColorspaceDetails(converter, colours, picture.color_range == AVCOL_RANGE_JPEG, colours, true, brightness,
                                 unchanged, unchanged);
        // The rows are packed without gaps, but `bytes` is longer than the picture, so its extent
        // follows from width and height.
        pixels = {width, height, std::vector<std::uint8_t>(4 * std::size_t(width) * std::size_t(height) + overrun)};
    }
    std::uint8_t* const planes[4] = {pixels.bytes.data()};
    const int strides[4] = {4 * width};
    sws_scale(converter, picture.data, picture.linesize, 0, height, planes, strides);
}
