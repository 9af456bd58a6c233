// Where a picture is clear and where it is opaque, so that the painter can leave out air and what lies hidden.
#pragma once

#include "render/pixels.h"

#include <array>
#include <map>

/// What is known of one part of a picture. All places are fractions of that part.
struct Silhouette {
    static constexpr int bandCount = 10;
    struct Rung {
        Point from, to;
    };

    /// The outline is a ladder: all ink lies in the bands between its rungs.
    std::array<Rung, bandCount + 1> rungs{};
    double outlineArea = 1;
    Box hole{};  ///< the largest box without ink
    Box solid{}; ///< the largest box that is opaque all over
};

class Coverage {
public:
    /// Knows nothing, and so takes every part for ink that is not opaque.
    Coverage() = default;
    explicit Coverage(const Pixels& pixels);

    /// `part` is in fractions of the picture. The answer is worked out once and kept. Its outline leaves room for
    /// the blur of filtering; its two boxes don't.
    const Silhouette& of(const Box& part) const;

private:
    static constexpr int blockSide = 4; // pixels
    enum class Block : unsigned char { clear, mixed, opaque };
    struct Blocks {
        int left, top, right, bottom;
    };

    Block at(int x, int y) const { return blocks[std::size_t(y * columns + x)]; }
    Silhouette measure(const Box& part) const;
    Silhouette outline(const Blocks& area, bool isSideways) const;
    Box largestBox(const Blocks& area, Block kind) const;

    Size size{}; ///< in blocks, with a fraction for the last one
    int columns = 0, rows = 0;
    std::vector<Block> blocks;
    mutable std::map<std::array<double, 4>, Silhouette> known;
};
