/*
 * Turns polygons, added from the lowest to the highest, into a list of triangles with few batches.
 * `begin` sets up a grid of square cells and empties the store, the adding methods collect pieces,
 * and `finish` builds the list. It first walks down from the top to drop what opaque pieces hide,
 * then up from the bottom to assign batches and write indices. Both walks work on whole cells, so
 * they may keep or separate more than needed, but preserve what is visible.
 */
#include "render/batcher.h"

#include <bit>
#include <ranges>
#include <utility>

// `index` is the place in `indices` of a triangle's first corner; the next two entries must belong
// to the same triangle.
Box DrawList::boundsOf(std::size_t index) const {
    const Point a = vertices[indices[index]].pixel(), b = vertices[indices[index + 1]].pixel(),
                c = vertices[indices[index + 2]].pixel();
    const auto [left, right] = std::minmax({a.x, b.x, c.x});
    const auto [top, bottom] = std::minmax({a.y, b.y, c.y});
    return {left, top, right, bottom};
}

// One bit for each cell: left 2 and right 5 set bits 2, 3 and 4. The formula needs a `Row` of
// exactly `columns` bits, and the test avoids a shift by the full width, which is undefined.
Batcher::Row Batcher::Cells::row() const { return right > left ? ~Row(0) >> (columns - (right - left)) << left : 0; }

void Batcher::begin(int width, int height) {
    screen = {0, 0, double(width), double(height)};
    // Rounded up so that the columns span the whole width, and at least 1 because it is a divisor.
    // If there were 64 columns, a width of 1000 would give a side of 16.
    cellSide = std::max(1, (width + columns - 1) / columns);
    rows = (height + cellSide - 1) / cellSide;
    vertices.clear();
    pieces.clear();
}

bool Batcher::isOnScreen(const Box& pixels) const {
    return pixels.right > 0 && pixels.bottom > 0 && pixels.left < screen.right && pixels.top < screen.bottom;
}

void Batcher::add(const Polygon& polygon, const Brush& brush) {
    if (polygon.isEmpty()) return;
    const Box bounds = polygon.bounds();
    if (!bounds.isEmpty() && isOnScreen(bounds)) pieces.push_back(keep(polygon, brush));
}

void Batcher::addLarge(const Polygon& polygon, const Brush& brush) {
    const std::size_t count = pieces.size();
    add(polygon, brush);
    // `add` may have dropped the polygon, and then the last piece is an older one that must not be
    // marked.
    if (pieces.size() > count) pieces.back().isCut = true;
}

void Batcher::cover(const Polygon& polygon) {
    if (polygon.isEmpty() || !polygon.isUpright() || !isOnScreen(polygon.bounds())) return;
    // Keeps no vertices, so nothing is drawn for it, but it hides what was added before. Only an
    // upright polygon will do, since its bounds stand for its shape.
    pieces.push_back({.brush = {.isOpaque = true}, .bounds = polygon.bounds()});
}

Batcher::Piece Batcher::keep(const Polygon& polygon, const Brush& brush) {
    const auto corners = polygon.corners();
    vertices.insert(vertices.end(), corners.begin(), corners.end());
    // Pieces store an index rather than a pointer, because `vertices` may move as it grows.
    return {brush, polygon.bounds(), vertices.size() - corners.size(), corners.size(), polygon.isUpright()};
}

std::span<const Vertex> Batcher::cornersOf(const Piece& piece) const {
    return std::span(vertices).subspan(piece.firstVertex, piece.vertexCount);
}

Batcher::Cells Batcher::cellsTouched(const Box& pixels) const {
    // Rounds outwards, where `cellsInside` rounds inwards. With a side of 16, pixels 20 to 40
    // touch cells 1 and 2 but fill neither.
    const auto before = [&](double place) { return int(std::max(0.0, place) / cellSide); };
    const auto after = [&](double place, double end) { return int(std::ceil(std::min(place, end) / cellSide)); };
    return {before(pixels.left), before(pixels.top), after(pixels.right, screen.right),
            after(pixels.bottom, screen.bottom)};
}

/// A cell at the screen's edge counts when all of it that is on the screen is inside.
Batcher::Cells Batcher::cellsInside(const Box& pixels) const {
    const auto after = [&](double place) { return int(std::ceil(std::max(0.0, place) / cellSide)); };
    return {after(pixels.left), after(pixels.top),
            pixels.right >= screen.right ? columns : int(pixels.right / cellSide),
            pixels.bottom >= screen.bottom ? rows : int(pixels.bottom / cellSide)};
}

/// Fills `seen`, from the highest piece down.
void Batcher::leaveOutHidden() {
    seen.clear();
    covered.assign(std::size_t(rows), 0);
    for (const Piece& piece : pieces | std::views::reverse) {
        // Tested before its own cells are marked below, or an opaque piece would hide itself.
        if (piece.vertexCount) keepUncovered(piece, cellsTouched(piece.bounds));
        if (!piece.brush.isOpaque || !piece.isUpright) continue;
        const Cells inside = cellsInside(piece.bounds);
        for (int y = inside.top; y < inside.bottom; ++y) covered[y] |= inside.row();
    }
}

void Batcher::keepUncovered(const Piece& piece, const Cells& cells) {
    const auto openIn = [&, row = cells.row()](int y) { return row & ~covered[y]; };
    // `iota` requires an end that is not before its start, hence the `max`.
    const auto lines = std::views::iota(cells.top, std::max(cells.top, cells.bottom));
    if (std::ranges::none_of(lines, openIn)) return;
    // A piece that is not to be cut stays whole if even one of its cells is open.
    if (!piece.isCut) return seen.push_back(piece);

    // The cuts depend on the whole row, not on the piece. So neighbours are cut alike and meet without cracks.
    for (int top = cells.top, bottom = top; top < cells.bottom; top = bottom) {
        while (bottom < cells.bottom && covered[bottom] == covered[top]) ++bottom;
        // Takes one run of open cells at a time. Bits 2, 3, 5 and 6 give first the cells 2 to 3,
        // then 5 to 6.
        for (Row open = openIn(top); open;) {
            const int left = std::countr_zero(open), right = left + std::countr_one(open >> left);
            open &= ~Cells{left, top, right, bottom}.row();
            const double side = cellSide;
            scratch.assign(cornersOf(piece));
            scratch.clip(Box{left * side, top * side, right * side, bottom * side});
            // The bounds can touch a cell that the shape itself misses, so the clip may leave
            // nothing.
            if (!scratch.isEmpty()) seen.push_back(keep(scratch, piece.brush));
        }
    }
}

// Reads the rows that `finish` marked, so ask after it and before the next `begin`, which may
// change the grid. A box wholly off the screen counts as covered.
bool Batcher::covers(const Box& pixels) const {
    const Cells cells = cellsTouched(pixels);
    for (int y = cells.top; y < cells.bottom; ++y) {
        if (cells.row() & ~covered[y]) return false;
    }
    return true;
}

/// A piece may join any batch of its brush that is drawn no earlier than what lies beneath the piece.
std::size_t Batcher::chooseBatch(const Piece& piece, std::vector<DrawList::Batch>& batches) {
    const Cells cells = cellsTouched(piece.bounds);
    std::size_t batch = 0;
    for (int y = cells.top; y < cells.bottom; ++y) {
        // `lastBatch` holds the latest batch drawn in each cell. If a cell has brush A in batch 0
        // and B in batch 1, another A above them starts at 1 and needs a new batch 2.
        for (int x = cells.left; x < cells.right; ++x) batch = std::max<std::size_t>(batch, lastBatch[y * columns + x]);
    }
    while (batch < batches.size() && batches[batch].brush != piece.brush) ++batch;
    if (batch == batches.size()) batches.push_back({piece.brush});
    for (int y = cells.top; y < cells.bottom; ++y) {
        for (int x = cells.left; x < cells.right; ++x) lastBatch[y * columns + x] = std::uint16_t(batch);
    }
    return batch;
}

double Batcher::finish(DrawList& list) {
    leaveOutHidden();
    lastBatch.assign(std::size_t(rows * columns), 0);
    list.batches.clear();
    for (Piece& piece : seen | std::views::reverse) {
        piece.batch = chooseBatch(piece, list.batches);
        // A polygon of n corners makes n - 2 triangles, so five corners need 9 indices.
        list.batches[piece.batch].indexCount += 3 * (piece.vertexCount - 2);
    }

    std::size_t indexCount = 0;
    for (DrawList::Batch& batch : list.batches) {
        // Counts of 6, 3 and 9 give the batches the starts 0, 6 and 9.
        batch.firstIndex = indexCount;
        indexCount += std::exchange(batch.indexCount, 0); // It is counted again as the batch fills.
    }
    list.indices.resize(indexCount);
    list.vertices.clear();
    double painted = 0;
    // Goes upwards again, so that within a batch the lower pieces are drawn first.
    for (const Piece& piece : seen | std::views::reverse) {
        DrawList::Batch& batch = list.batches[piece.batch];
        const auto first = std::uint32_t(list.vertices.size());
        const auto corners = cornersOf(piece);
        list.vertices.insert(list.vertices.end(), corners.begin(), corners.end());
        for (std::uint32_t i = 2; i < corners.size(); ++i) {
            // A fan around the first corner: four corners give 0, 1, 2 and 0, 2, 3.
            for (const auto index : {first, first + i - 1, first + i})
                list.indices[batch.firstIndex + batch.indexCount++] = index;
        }
        scratch.assign(corners);
        scratch.clip(screen);
        painted += scratch.area();
    }
    // The mean number of times that a pixel is painted: 1.5 means half a screen's worth of
    // overdraw.
    return painted / (screen.width() * screen.height());
}
