// One picture on the graphics card. It needs a current context.
#pragma once

#include "display/textures.h"
#include "render/coverage.h"

class Surface {
public:
    static constexpr int lastLevel = 2; ///< of the smaller copies, each half as wide as the one before

    Surface(const Pixels& pixels, Magnify magnify, Coverage coverage);
    /// A clear square for what has no colour of its own. Drawn, it is white.
    explicit Surface(int side);
    /// For a picture that is written anew in many frames. It has no smaller copies.
    Surface();
    Surface(const Surface&) = delete;

    void write(const Pixels& pixels);
    void write(int x, int y, int width, int height, const std::uint8_t* opacity);
    void free();

    /// Which copy serves where so many of the picture's pixels fall on one of the screen. Filtering reads every pixel
    /// of a copy that is less than twice too large, so nothing flickers while `limit` is at most 2.
    int levelFor(double crowding, double limit) const;
    /// Makes the smaller copies, unless they are there. They take a third more memory.
    void makeCopies();
    double bytes() const;

    unsigned name = 0; ///< 0 once it is freed, as when the context is lost
    Size size{};       ///< pixels; 0 × 0 for a picture that could not be read
    const Coverage coverage;
    long changeFrame = 0; ///< the renderer's frame in which its content was written
    long lastFrame = 0;   ///< the renderer's latest frame that asked for it

private:
    void create(Magnify magnify);

    int levels = 0, bytesPerPixel = 4;
    bool hasCopies = false;
};
