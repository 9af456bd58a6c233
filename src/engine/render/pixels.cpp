/*
 * Keeps pictures as tight rows of four bytes, red, green, blue and alpha, whose colours are
 * multiplied by alpha, and moves them to and from PNG, where they are not. Reading multiplies,
 * while saving and looking up a pixel divide again, so a colour comes back the same but for
 * rounding.
 */
#include "render/pixels.h"

#include <algorithm>
#include <bit>
#include <cstring>
#include <memory>
#include <png.h>
#include <stdexcept>

namespace {

// libpng wants a zeroed structure with its version set. The destructor releases what it holds on
// the early returns too.
struct Image : png_image {
    Image() : png_image{} { version = PNG_IMAGE_VERSION; }
    ~Image() { png_image_free(this); }
};

/// Multiplies a pixel's colours by its alpha, the highest byte. It works on two channels at a time, so that the
/// compiler can vectorize it.
constexpr std::uint32_t multiplied(std::uint32_t pixel) {
    const std::uint32_t alpha = pixel >> 24;
    const auto times = [&](std::uint32_t channels) {
        // Adding 0x80 and then the product's own high byte divides by 255 with rounding: 255 * 128
        // + 128 is 32768, plus 128 is 32896, and shifted by 8 that is 128.
        const std::uint32_t product = (channels & 0xFF00FF) * alpha + 0x800080;
        return ((product + ((product >> 8) & 0xFF00FF)) >> 8) & 0xFF00FF;
    };
    // Green goes alone in the second call, as alpha must not be multiplied by itself.
    return times(pixel) | (times(pixel >> 8 & 0xFF) << 8) | alpha << 24;
}
static_assert(std::endian::native == std::endian::little && multiplied(0x80FF00FF) == 0x80800080);
// Half of alpha is added to round: 64 at alpha 128 gives 16384 / 128 = 128. A clear pixel has lost
// its colour and gives 0.
std::uint8_t divided(int channel, int alpha) {
    return std::uint8_t(alpha ? std::min(255, (channel * 255 + alpha / 2) / alpha) : 0);
}

} // namespace

Pixels Pixels::clear(int width, int height) {
    return {width, height, std::vector<std::uint8_t>(std::size_t(4 * width * height))};
}

// Replaces the pixels without blending. The part must lie wholly inside, since its rows are not
// cut.
void Pixels::paste(const Pixels& part, int left, int top) {
    for (int y = 0; y < part.height; ++y) {
        std::copy_n(&part.bytes[4 * y * part.width], 4 * part.width, &bytes[4 * ((top + y) * width + left)]);
    }
}

Colour Pixels::at(int x, int y) const {
    if (x < 0 || y < 0 || x >= width || y >= height) return {0, 0, 0, 0};
    const std::uint8_t* const pixel = &bytes[4 * (std::size_t(y) * std::size_t(width) + std::size_t(x))];
    const auto channel = [&](int index) { return divided(pixel[index], pixel[3]) / 255.0; };
    return {channel(0), channel(1), channel(2), pixel[3] / 255.0};
}

void Pixels::save(const std::string& path) const {
    std::vector<std::uint8_t> plain = bytes;
    for (std::size_t i = 0; i < plain.size(); i += 4) {
        for (std::size_t channel = i; channel < i + 3; ++channel)
            plain[channel] = divided(plain[channel], plain[i + 3]);
    }
    Image image;
    image.width = png_uint_32(width);
    image.height = png_uint_32(height);
    image.format = PNG_FORMAT_RGBA;
    image.flags = PNG_IMAGE_FLAG_FAST;
    if (!png_image_write_to_file(&image, path.c_str(), 0, plain.data(), 0, nullptr))
        throw std::runtime_error(path + " can't be written: " + image.message);
}

Size readPngSize(std::string_view png) {
    constexpr std::string_view mark("\x89PNG\r\n\x1a\n");
    if (!png.starts_with(mark) || png.size() < 24) return {};
    // Reads four bytes, the highest first: 0, 0, 2, 0 is 512. The width and height end at byte 24,
    // hence the length test above.
    const auto number = [&](std::size_t at) {
        std::uint32_t value = 0;
        for (std::size_t i = at; i < at + 4; ++i) value = value << 8 | std::uint8_t(png[i]);
        return double(value);
    };
    return {number(16), number(20)};
}

std::optional<Pixels> readPng(std::string_view png) {
    Image image;
    if (!png_image_begin_read_from_memory(&image, png.data(), png.size())) return {};
    image.format = PNG_FORMAT_RGBA;
    Pixels pixels{int(image.width), int(image.height), std::vector<std::uint8_t>(PNG_IMAGE_SIZE(image))};
    if (!png_image_finish_read(&image, nullptr, pixels.bytes.data(), 0, nullptr)) return {};
    for (std::size_t i = 0; i < pixels.bytes.size(); i += 4) {
        std::uint32_t pixel;
        // The bytes are copied out and back because they are not stored as 32-bit numbers.
        std::memcpy(&pixel, &pixels.bytes[i], 4);
        pixel = multiplied(pixel);
        std::memcpy(&pixels.bytes[i], &pixel, 4);
    }
    return pixels;
}
