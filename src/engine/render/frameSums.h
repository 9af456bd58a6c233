// Finds where a frame differs from an earlier one, so that only that is painted.
#pragma once

#include "render/batcher.h"

/// The screen is a grid of square cells. The sum of a cell holds all triangles that touch it, from the lowest to the
/// highest, with their brushes. Where two frames have the same sum, they have the same pixels.
class FrameSums {
public:
    void take(const DrawList& list, int width, int height);
    /// A few boxes, in pixels, which hold all cells whose sums differ from the earlier ones.
    std::vector<Box> changesSince(const FrameSums& earlier) const;
    bool operator==(const FrameSums&) const = default;

private:
    static constexpr int columns = 32;
    void add(const Box& pixels, std::uint64_t triangle);

    int width = 0, height = 0, cellSide = 1, rows = 0;
    std::vector<std::uint64_t> cells;
};
