/*
 * Sorts the picture's alpha into blocks of 4 x 4 pixels once, in the constructor, and answers all
 * later questions from those blocks. of() looks a part up among the answers it has kept and calls
 * measure() for a new one. That takes the smaller of two ladders from outline() and two boxes from
 * largestBox(), all counted in blocks, and turns them into fractions of the part. The blocks never
 * change after the constructor, so a kept answer stays true.
 */
#include "render/coverage.h"

// A picture 10 pixels wide has a size of 2.5 blocks but 3 columns, the last of them 2 pixels wide.
Coverage::Coverage(const Pixels& pixels)
    : size{double(pixels.width) / blockSide, double(pixels.height) / blockSide},
      columns(int(std::ceil(size.width))),
      rows(int(std::ceil(size.height))) {
    blocks.reserve(std::size_t(columns * rows));
    for (int top = 0; top < pixels.height; top += blockSide) {
        for (int left = 0; left < pixels.width; left += blockSide) {
            const int right = std::min(left + blockSide, pixels.width);
            const int bottom = std::min(top + blockSide, pixels.height);
            // One pixel that isn't clear sets a bit in `any`, and one that isn't fully opaque
            // takes a bit from `all`, so a block with both kinds ends up mixed.
            std::uint8_t any = 0, all = 255;
            for (int y = top; y < bottom; ++y) {
                const std::uint8_t* const alphas = &pixels.bytes[4 * std::size_t(y) * std::size_t(pixels.width) + 3];
                for (int x = left; x < right; ++x) any |= alphas[4 * x], all &= alphas[4 * x];
            }
            blocks.push_back(any == 0 ? Block::clear : all == 255 ? Block::opaque : Block::mixed);
        }
    }
}

// The reference stays good while later parts are added, since a map doesn't move its entries.
// Without blocks the answer is the default one, whose outlineArea of 1 promises nothing.
const Silhouette& Coverage::of(const Box& part) const {
    static const Silhouette unknown;
    if (blocks.empty() || part.isEmpty()) return unknown;
    const std::array key{part.left, part.top, part.right, part.bottom};
    const auto found = known.find(key);
    return found != known.end() ? found->second : known[key] = measure(part);
}

Silhouette Coverage::measure(const Box& part) const {
    const Box exact{part.left * size.width, part.top * size.height, part.right * size.width, part.bottom * size.height};
    // Rounded outward to whole blocks, so ink in a block that the part only cuts still counts.
    const Blocks area{std::clamp(int(exact.left), 0, columns), std::clamp(int(exact.top), 0, rows),
                      std::clamp(int(std::ceil(exact.right)), 0, columns),
                      std::clamp(int(std::ceil(exact.bottom)), 0, rows)};
    // The whole blocks and the margin of the outline can reach beyond the part, hence the
    // clamping.
    const auto toPart = [&](Point block) {
        return Point{std::clamp((block.x - exact.left) / exact.width(), 0.0, 1.0),
                     std::clamp((block.y - exact.top) / exact.height(), 0.0, 1.0)};
    };
    const auto boxToPart = [&](const Box& box) {
        const Point from = toPart({box.left, box.top}), to = toPart({box.right, box.bottom});
        return Box{from.x, from.y, to.x, to.y};
    };

    // Both ladders hold all the ink, so the smaller one merely wastes less. A tie goes to the
    // level one.
    Silhouette found = std::ranges::min({outline(area, false), outline(area, true)}, {}, &Silhouette::outlineArea);
    for (auto& [from, to] : found.rungs) from = toPart(from), to = toPart(to);
    found.outlineArea = std::min(1.0, found.outlineArea / (exact.width() * exact.height()));
    found.hole = boxToPart(largestBox(area, Block::clear));
    found.solid = boxToPart(largestBox(area, Block::opaque));
    return found;
}

/// In blocks. The rungs lie level, or upright if it is sideways. Each rung spans the ink of both its bands.
Silhouette Coverage::outline(const Blocks& area, bool isSideways) const {
    // With the sides swapped, the same loops scan columns instead of rows.
    const Blocks turned = isSideways ? Blocks{area.top, area.left, area.bottom, area.right} : area;
    const auto hasInk = [&](int along, int line) {
        return (isSideways ? at(line, along) : at(along, line)) != Block::clear;
    };
    const auto lineOf = [&](int rung) {
        return turned.top +
               (turned.bottom - turned.top) * std::clamp(rung, 0, Silhouette::bandCount) / Silhouette::bandCount;
    };

    Silhouette found{.outlineArea = 0};
    int lastWidth = 0;
    for (int rung = 0; rung <= Silhouette::bandCount; ++rung) {
        // One block more on every side holds what filtering spreads out.
        int first = turned.right, last = turned.left;
        const int end = std::min(lineOf(rung + 1) + 1, turned.bottom);
        // Looks through the bands on both sides of the rung. As both rungs of a band span its ink,
        // the straight sides between them can't cut it.
        for (int line = std::max(lineOf(rung - 1) - 1, turned.top); line < end; ++line) {
            for (int along = turned.left; along < turned.right; ++along) {
                if (hasInk(along, line)) first = std::min(first, along - 1), last = std::max(last, along + 2);
            }
        }
        // Without ink `first` is still the right edge and `last` the left one; this makes the
        // width 0 instead of negative.
        last = std::max(first, last);
        const double line = lineOf(rung), from = first, to = last;
        found.rungs[std::size_t(rung)] =
            isSideways ? Silhouette::Rung{{line, from}, {line, to}} : Silhouette::Rung{{from, line}, {to, line}};
        // The band is a trapezoid: widths 3 and 5 at a distance of 2 add 8. Rung 0 adds nothing,
        // as its distance is 0.
        found.outlineArea += (line - lineOf(rung - 1)) * (lastWidth + last - first) / 2;
        lastWidth = last - first;
    }
    return found;
}

/// In blocks. Each row is the base of a histogram, whose largest box is found with a stack of rising columns.
Box Coverage::largestBox(const Blocks& area, Block kind) const {
    const int width = area.right - area.left;
    std::vector<int> heights(std::size_t(width + 1)), rising; // The last height stays 0 and empties the stack.
    Box best;
    for (int y = area.top; y < area.bottom; ++y) {
        for (int x = 0; x <= width; ++x) {
            if (x < width) heights[x] = at(area.left + x, y) == kind ? heights[x] + 1 : 0;
            // A column that is at least as high as the new one can't reach further right, so its
            // box ends here. Heights 2, 3, 1 give 1 x 3, then 2 x 2, and at the end 3 x 1; the
            // second wins with 4.
            while (!rising.empty() && heights[rising.back()] >= heights[x]) {
                const int height = heights[rising.back()];
                rising.pop_back();
                // The box reaches left to just behind the nearest lower column, which is now on
                // top of the stack.
                const int left = rising.empty() ? 0 : rising.back() + 1;
                if ((x - left) * height <= best.width() * best.height()) continue;
                best = {double(area.left + left), y + 1.0 - height, double(area.left + x), y + 1.0};
            }
            if (x < width) rising.push_back(x);
        }
    }
    return best;
}
