/*
 * Cuts convex polygons along lines of the screen and measures what is left. Clipping works on
 * corners still multiplied by their depth, while the measures divide by it through
 * `Vertex::pixel`. Each cut reads the corners from `now`, writes to `next` and swaps the two.
 */
#include "render/polygon.h"

#include <array>
#include <bit>

Vertex between(const Vertex& from, const Vertex& to, float way) {
    using Numbers = std::array<float, sizeof(Vertex) / sizeof(float)>;
    // This holds only while Vertex has nothing but floats: a member of another type would be mixed
    // as if it were one.
    auto mixed = std::bit_cast<Numbers>(from);
    const auto end = std::bit_cast<Numbers>(to);
    for (std::size_t i = 0; i < mixed.size(); ++i) mixed[i] += (end[i] - mixed[i]) * way;
    return std::bit_cast<Vertex>(mixed);
}

void Polygon::clip(const ClipLine& edge) {
    // Since x and y are multiplied by depth, c is too. For a positive depth the sign is that of
    // the pixel's own distance, without a division.
    const auto distance = [&](const Vertex& v) { return edge.a * v.x + edge.b * v.y + edge.c * v.depth; };
    if (std::ranges::all_of(now, [&](const Vertex& v) { return distance(v) >= 0; })) return;
    next.clear();
    for (std::size_t i = 0; i < now.size(); ++i) {
        const Vertex &from = now[i], &to = now[(i + 1) % now.size()];
        const double start = distance(from), end = distance(to);
        if (start >= 0) next.push_back(from);
        // With distances 3 and -1 the new corner lies 3 / (3 + 1) = 0.75 of the way. The signs
        // differ, so the divisor can't be 0.
        if ((start < 0) != (end < 0)) next.push_back(between(from, to, float(start / (start - end))));
    }
    std::swap(now, next);
}

void Polygon::clip(const Box& pixels) {
    clip(ClipLine{1, 0, -pixels.left});
    clip(ClipLine{-1, 0, pixels.right});
    clip(ClipLine{0, 1, -pixels.top});
    clip(ClipLine{0, -1, pixels.bottom});
}

Box Polygon::bounds() const {
    // Without corners the box stays inside out, with left beyond right.
    Box box{HUGE_VAL, HUGE_VAL, -HUGE_VAL, -HUGE_VAL};
    for (const Vertex& corner : now) {
        const auto [x, y] = corner.pixel();
        box = {std::min(box.left, x), std::min(box.top, y), std::max(box.right, x), std::max(box.bottom, y)};
    }
    return box;
}

double Polygon::area() const {
    double twice = 0;
    for (std::size_t i = 0; i < now.size(); ++i) {
        const Point from = now[i].pixel(), to = now[(i + 1) % now.size()].pixel();
        twice += from.x * to.y - to.x * from.y;
    }
    return std::abs(twice) / 2;
}

bool Polygon::isUpright() const {
    constexpr double slack = 0.01; // pixels
    for (std::size_t i = 0; i < now.size(); ++i) {
        const Point from = now[i].pixel(), to = now[(i + 1) % now.size()].pixel();
        if (std::abs(from.x - to.x) > slack && std::abs(from.y - to.y) > slack) return false;
    }
    return true;
}
