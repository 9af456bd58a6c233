/*
 * Keeps one texture on the card, with its size and, for some pictures, smaller copies. The
 * constructors differ in what they upload: a whole picture, a clear square of opacity, or nothing
 * until the first `write`. There is no destructor that frees the texture, so whoever owns the
 * surface must call `free` while the context is current.
 */
#include "render/surface.h"

#include <GLES3/gl3.h>
#include <utility>

Surface::Surface(const Pixels& pixels, Magnify magnify, Coverage coverage)
    : size{double(pixels.width), double(pixels.height)}, coverage(std::move(coverage)) {
    create(magnify);
    glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA, pixels.width, pixels.height, 0, GL_RGBA, GL_UNSIGNED_BYTE,
                 pixels.bytes.data());
    // Copies need a shorter side of at least 1 << 2 = 4 pixels, so that the smallest still has
    // one.
    if (magnify == Magnify::linear && std::min(pixels.width, pixels.height) >= 1 << lastLevel) levels = lastLevel;
}

Surface::Surface(int side) : size{double(side), double(side)}, bytesPerPixel(1) {
    create(Magnify::linear);
    // Without data the content of the texture would be undefined, so zeros are sent.
    const std::vector<std::uint8_t> clear(std::size_t(side) * std::size_t(side));
    glTexImage2D(GL_TEXTURE_2D, 0, GL_R8, side, side, 0, GL_RED, GL_UNSIGNED_BYTE, clear.data());
    // Green, blue and alpha all repeat the red byte, which makes it white multiplied by that
    // opacity.
    for (const GLenum channel : {GL_TEXTURE_SWIZZLE_G, GL_TEXTURE_SWIZZLE_B, GL_TEXTURE_SWIZZLE_A})
        glTexParameteri(GL_TEXTURE_2D, channel, GL_RED);
}

Surface::Surface() { create(Magnify::linear); }

void Surface::create(Magnify magnify) {
    glGenTextures(1, &name);
    glBindTexture(GL_TEXTURE_2D, name);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, magnify == Magnify::linear ? GL_LINEAR : GL_NEAREST);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
}

void Surface::write(const Pixels& pixels) {
    glBindTexture(GL_TEXTURE_2D, name);
    const Size newSize{double(pixels.width), double(pixels.height)};
    // New memory is taken only when the size changes. Otherwise the pixels are replaced in place.
    if (std::exchange(size, newSize) != newSize) {
        glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA, pixels.width, pixels.height, 0, GL_RGBA, GL_UNSIGNED_BYTE, nullptr);
    }
    glTexSubImage2D(GL_TEXTURE_2D, 0, 0, 0, pixels.width, pixels.height, GL_RGBA, GL_UNSIGNED_BYTE,
                    pixels.bytes.data());
}

void Surface::write(int x, int y, int width, int height, const std::uint8_t* opacity) {
    glBindTexture(GL_TEXTURE_2D, name);
    glTexSubImage2D(GL_TEXTURE_2D, 0, x, y, width, height, GL_RED, GL_UNSIGNED_BYTE, opacity);
}

void Surface::free() {
    glDeleteTextures(1, &name);
    name = 0;
}

// Each copy halves the crowding. With 2 levels and a limit of 2, a crowding of 3 becomes 1.5 after
// one step, so copy 1 serves. Beyond the last copy, the last one is used.
int Surface::levelFor(double crowding, double limit) const {
    int level = 0;
    for (; level < levels && crowding > limit; crowding /= 2) ++level;
    return level;
}

void Surface::makeCopies() {
    if (levels == 0 || std::exchange(hasCopies, true)) return;
    glBindTexture(GL_TEXTURE_2D, name);
    // This keeps the card from making copies down to a single pixel, which `bytes` wouldn't count.
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAX_LEVEL, levels);
    glGenerateMipmap(GL_TEXTURE_2D);
}

double Surface::bytes() const {
    double sum = 0;
    for (int level = 0; level <= (hasCopies ? levels : 0); ++level) {
        // Each copy has a quarter of the pixels: 100 × 100 at 4 bytes is 40000 + 10000 + 2500.
        sum += size.width * size.height * bytesPerPixel / (1 << 2 * level);
    }
    return sum;
}
