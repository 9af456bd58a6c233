/*
 * Gives each cell of a grid over the screen a sum of all that is drawn there, so that two frames
 * can be compared without their pixels. take() sums up a draw list triangle by triangle, and add()
 * mixes each triangle into the cells that its box touches. changesSince() then compares the cells
 * with those of an earlier frame and returns boxes in pixels, which Canvas::show has painted anew.
 */
#include "render/frameSums.h"

#include "render/surface.h"

#include <bit>

namespace {

/// Mixes the next of many numbers into their sum, which also depends on their order. The shift is no whole float, or
/// equal changes of red, green and blue could cancel out.
std::uint64_t mixIn(std::uint64_t sum, std::uint64_t number) {
    // The factor is odd, so different numbers never give the same result from the same sum.
    // Multiplying carries changes only to higher bits; the shift below brings them down again.
    sum = (sum ^ number) * 0x9E3779B97F4A7C15;
    return sum ^ sum >> 29;
}

std::uint64_t sumOf(const Vertex& vertex) {
    std::uint64_t sum = 0;
    // Compares bits, not values: 0.0 and -0.0 count as different, which costs no more than a
    // needless repaint.
    for (const auto words = std::bit_cast<std::array<std::uint64_t, sizeof vertex / 8>>(vertex);
         const auto word : words)
        sum = mixIn(sum, word);
    return sum;
}

/// A name on the graphics card can be given again, but not within a frame.
std::uint64_t sumOf(const Surface* surface) {
    return surface ? mixIn(surface->name, std::uint64_t(surface->changeFrame)) : 0;
}

// The number of a mask set only means something within its own draw list, so what the set contains
// is mixed in instead.
std::uint64_t sumOf(const Brush& brush, const MaskSet& masks) {
    std::uint64_t sum = sumOf(brush.surface);
    for (const int trait :
         {brush.level, int(brush.blend), int(brush.isOpaque), int(brush.isRounded), int(brush.isBright)})
        sum = mixIn(sum, std::uint64_t(trait));
    for (int i = 0; i < masks.count; ++i) {
        const MaskSet::Mask& mask = masks.masks[std::size_t(i)];
        sum = mixIn(sum, sumOf(mask.surface));
        for (const float number : mask.fromPixels) sum = mixIn(sum, std::bit_cast<std::uint32_t>(number));
    }
    return sum;
}

double areaOf(const Box& box) { return box.width() * box.height(); }

/// Joins two boxes where that covers few cells in vain, since each box has its price too.
void addBox(std::vector<Box>& boxes, const Box& box) {
    constexpr double price = 40; // cells
    for (std::size_t i = 0; i < boxes.size(); ++i) {
        const Box& other = boxes[i];
        const Box both{std::min(box.left, other.left), std::min(box.top, other.top), std::max(box.right, other.right),
                       std::max(box.bottom, other.bottom)};
        if (areaOf(both) > areaOf(other) + areaOf(box) + price) continue;
        boxes.erase(boxes.begin() + std::ptrdiff_t(i));
        // The larger box may now be worth joining with one that was passed over. Each round has
        // one box less, so this ends.
        return addBox(boxes, both);
    }
    boxes.push_back(box);
}

} // namespace

void FrameSums::take(const DrawList& list, int newWidth, int newHeight) {
    width = newWidth, height = newHeight;
    // Rounded up, so that the columns reach across the whole width and add() can't leave its row.
    cellSide = std::max(1, (width + columns - 1) / columns);
    rows = (height + cellSide - 1) / cellSide;
    cells.assign(std::size_t(columns * rows), 0);

    // Triangles share corners, so each vertex is summed once and looked up by index.
    std::vector<std::uint64_t> corners;
    corners.reserve(list.vertices.size());
    for (const Vertex& vertex : list.vertices) corners.push_back(sumOf(vertex));
    for (const DrawList::Batch& batch : list.batches) {
        const std::uint64_t brush = sumOf(batch.brush, list.maskSets[std::size_t(batch.brush.masks)]);
        // Triangles must come in the order of drawing, because a cell's sum changes when two that
        // overlap swap places.
        for (std::size_t i = batch.firstIndex; i < batch.firstIndex + batch.indexCount; i += 3) {
            std::uint64_t triangle = brush;
            for (std::size_t corner = i; corner < i + 3; ++corner)
                triangle = mixIn(triangle, corners[list.indices[corner]]);
            add(list.boundsOf(i), triangle);
        }
    }
}

// With cells of 10 pixels, a box from 12 to 31 touches cells 1 to 3. Off the screen the ranges are
// empty. Cells that only the box touches, not the triangle itself, can at worst be repainted in
// vain.
void FrameSums::add(const Box& pixels, std::uint64_t triangle) {
    const auto before = [&](double place) { return int(std::max(0.0, place) / cellSide); };
    const auto after = [&](double place, int end) { return int(std::ceil(std::min(double(end), place) / cellSide)); };
    const int left = before(pixels.left), right = after(pixels.right, width), bottom = after(pixels.bottom, height);
    for (int y = before(pixels.top); y < bottom; ++y) {
        for (int x = left; x < right; ++x) {
            std::uint64_t& sum = cells[std::size_t(y * columns + x)];
            sum = mixIn(sum, triangle);
        }
    }
}

std::vector<Box> FrameSums::changesSince(const FrameSums& earlier) const {
    // Grids of different sizes can't be compared cell by cell.
    if (width != earlier.width || height != earlier.height) return {{0, 0, double(width), double(height)}};
    std::vector<Box> boxes;
    for (int y = 0; y < rows; ++y) {
        const auto differs = [&](int x) {
            const auto cell = std::size_t(y * columns + x);
            return cells[cell] != earlier.cells[cell];
        };
        for (int x = 0; x < columns; ++x) {
            // Neighbouring cells that differ form one run: cells 3, 4 and 5 become a box from 3 to
            // 6.
            const int left = x;
            while (x < columns && differs(x)) ++x;
            if (x > left) addBox(boxes, {double(left), double(y), double(x), y + 1.0});
        }
    }
    // The last cells may stick out of the screen: with cells of 8 and a height of 100, the last
    // row would end at 104 and is cut to 100.
    for (Box& box : boxes) {
        box = {box.left * cellSide, box.top * cellSide, std::min<double>(box.right * cellSide, width),
               std::min<double>(box.bottom * cellSide, height)};
    }
    return boxes;
}
