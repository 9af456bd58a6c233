// Pictures in memory, and as PNG files.
#pragma once

#include "base/geometry.h"

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

/// Red, green, blue and alpha, a byte each, from the top left. Colours are multiplied by their alpha.
struct Pixels {
    int width = 0, height = 0;
    std::vector<std::uint8_t> bytes{};

    static Pixels clear(int width, int height);
    /// The part must fit.
    void paste(const Pixels& part, int left, int top);
    /// The colour as designers see it, not multiplied. Clear outside the picture.
    Colour at(int x, int y) const;
    /// As a PNG file. Throws std::runtime_error when it can't be written.
    void save(const std::string& path) const;
};

/// Only the head of a PNG file is read. 0 × 0 if it is none.
Size readPngSize(std::string_view png);
/// Nothing if it is no PNG file or damaged.
std::optional<Pixels> readPng(std::string_view png);
