#include "render/painter.h"

#include "render/renderer.h"

#include <cmath>
#include <utility>

namespace {

/// How far away each corner seems, so that a picture on moved corners looks like a tilted one and shows no
/// fold.
std::array<double, 4> depthsOf(const std::array<Point, 4>& corners) {
    const auto [a, b, c, d] = corners;
    const Point across{c.x - a.x, c.y - a.y}, other{d.x - b.x, d.y - b.y};
    const double det = across.x * other.y - across.y * other.x;
    const double t = ((b.x - a.x) * other.y - (b.y - a.y) * other.x) / det; // where the diagonals meet
    const double u = ((b.x - a.x) * across.y - (b.y - a.y) * across.x) / det;
    constexpr double least = 0.001;
    if (!(t > least && t < 1 - least && u > least && u < 1 - least)) return {1, 1, 1, 1};
    return {1 - t, 1 - u, t, u};
}

} // namespace

void Painter::begin(const Transform& toPixels, int width, int height) {
    place = toPixels;
    pixelsPerUnit = std::sqrt(std::abs(toPixels.a * toPixels.d - toPixels.b * toPixels.c));
    alpha = 1;
    edges.assign({{1, 0, 0}, {-1, 0, double(width)}, {0, 1, 0}, {0, -1, double(height)}});
    masks = 0;
    maskSets.assign(1, {});
    runs.clear();
    vertices.clear();
    indices.clear();
}

void Painter::draw(const DisplayObject& object) {
    if (!object.isVisible || !(object.alpha > 0)) return;
    const Transform outerPlace = place;
    const double outerAlpha = alpha;
    place = place * object.transform();
    alpha *= std::min(object.alpha, 1.0);
    blend = object.blend;
    object.draw(*this);
    place = outerPlace;
    alpha = outerAlpha;
}

const Surface* Painter::surface(const Texture& texture) const { return renderer.surface(texture); }

void Painter::clip(const Box& box) {
    std::array<Point, 4> corners{place(Point{box.left, box.top}), place(Point{box.left, box.bottom}),
                                 place(Point{box.right, box.bottom}), place(Point{box.right, box.top})};
    const double turn = place.a * place.d - place.b * place.c;
    if (turn < 0) std::swap(corners[1], corners[3]); // a mirrored box runs the other way round
    for (std::size_t i = 0; i < 4; ++i) {
        const Point from = corners[i], to = corners[(i + 1) % 4];
        const double a = to.y - from.y, b = from.x - to.x;
        const bool isEmpty = turn == 0 || box.isEmpty();
        edges.push_back(isEmpty ? Edge{0, 0, -1} : Edge{a, b, -a * from.x - b * from.y});
    }
}

void Painter::endClip() { edges.resize(edges.size() - 4); }

void Painter::mask(const Surface& surface, const Transform& maskPlace, Size size) {
    const Transform outer = place;
    place = place * maskPlace * Transform{size.width, 0, 0, size.height, -size.width / 2, -size.height / 2};
    MaskSet more = maskSets[std::size_t(masks)];
    more.outer = std::exchange(masks, int(maskSets.size()));
    more.masks[std::size_t(more.count < maskLimit ? more.count++ : maskLimit - 1)] = {&surface, place.inverse()};
    maskSets.push_back(more);
    clip({0, 0, 1, 1});
    place = outer;
}

void Painter::endMask() {
    masks = maskSets[std::size_t(masks)].outer;
    endClip();
}

void Painter::draw(const Stretch& stretch) {
    Box box = stretch.box;
    const double width = box.width(), height = box.height();
    if (width == 0 || height == 0) return;

    // Edges that run aslant or round are drawn soft, on a box that is a pixel larger.
    const bool isTurned = (place.b != 0 || place.c != 0) && (place.a != 0 || place.d != 0);
    const bool isSoft = stretch.cornerRadius > 0 || (isTurned && (!stretch.surface || stretch.isRepeated));
    double margin = 0;
    if (isSoft) margin = 1 / std::max(1e-6, std::sqrt(std::abs(place.a * place.d - place.b * place.c)));

    std::array<Point, 4> at{Point{box.left - margin, box.top - margin}, Point{box.left - margin, box.bottom + margin},
                            Point{box.right + margin, box.bottom + margin},
                            Point{box.right + margin, box.top - margin}};
    std::array<Vertex, 4> corners;
    const Point centre{(box.left + box.right) / 2, (box.top + box.bottom) / 2};
    const double gain = stretch.exposure == 0 ? 1 : std::exp2(stretch.exposure);
    for (std::size_t i = 0; i < 4; ++i) {
        Vertex& corner = corners[i];
        const double across = (at[i].x - box.left) / width, down = (at[i].y - box.top) / height;
        corner.u = float(stretch.repeats.left + across * stretch.repeats.width());
        corner.v = float(stretch.repeats.top + down * stretch.repeats.height());
        corner.left = float(stretch.part.left);
        corner.top = float(stretch.part.top);
        corner.width = float(stretch.part.width());
        corner.height = float(stretch.part.height());

        const Colour& fill = stretch.fill[i];
        const double opacity = fill.alpha * alpha;
        corner.red = float(fill.red * gain * opacity);
        corner.green = float(fill.green * gain * opacity);
        corner.blue = float(fill.blue * gain * opacity);
        corner.alpha = float(opacity);

        corner.centreX = float(at[i].x - centre.x);
        corner.centreY = float(at[i].y - centre.y);
        corner.halfWidth = float(width / 2);
        corner.halfHeight = float(height / 2);
        corner.radius = isSoft ? float(std::min({stretch.cornerRadius, width / 2, height / 2})) : -1;
        corner.blend = float(blend);
        corner.isRepeated = stretch.isRepeated;
    }

    std::array<double, 4> depths{1, 1, 1, 1};
    if (const Corners* moved = stretch.corners) {
        const Point offsets[]{moved->topLeft, moved->bottomLeft, moved->bottomRight, moved->topRight};
        for (std::size_t i = 0; i < 4; ++i) at[i] = {at[i].x + offsets[i].x, at[i].y + offsets[i].y};
        depths = depthsOf(at);
    }
    for (std::size_t i = 0; i < 4; ++i) {
        const Point pixel = place(at[i]);
        corners[i].x = float(pixel.x * depths[i]);
        corners[i].y = float(pixel.y * depths[i]);
        corners[i].depth = float(depths[i]);
    }
    add(corners, stretch.surface);
}

void Painter::drawGlyph(const Font& font, unsigned index, double size, double weight, Point start, const Colour& fill,
                        double exposure) {
    const double pixels = size * pixelsPerUnit;
    const Glyphs::Glyph& glyph = renderer.glyphs.get(font, index, pixels, (font.weight + weight) * pixels);
    if (!glyph.surface) return;
    const auto& [left, top, right, bottom] = glyph.place;
    draw({.box = {start.x + left / pixelsPerUnit, start.y + top / pixelsPerUnit, start.x + right / pixelsPerUnit,
                  start.y + bottom / pixelsPerUnit},
          .surface = glyph.surface.get(),
          .part = glyph.part,
          .fill = {fill, fill, fill, fill},
          .exposure = exposure});
}

/// Cuts off what lies beyond the edges and hands the rest to the batch.
void Painter::add(const std::array<Vertex, 4>& corners, const Surface* surface) {
    const auto distance = [](const Edge& edge, const Vertex& v) {
        return edge.a * v.x + edge.b * v.y + edge.c * v.depth;
    };
    polygon.assign(corners.begin(), corners.end());
    for (std::size_t i = 0; i < edges.size(); ++i) {
        const Edge& edge = edges[i];
        const auto isOutside = [&](const Vertex& v) { return distance(edge, v) < 0; };
        const auto outside = std::size_t(std::count_if(polygon.begin(), polygon.end(), isOutside));
        if (outside == polygon.size()) return;
        if (outside == 0 || i < 4) continue; // the screen cuts by itself
        clipped.clear();
        for (std::size_t j = 0; j < polygon.size(); ++j) {
            const Vertex &from = polygon[j], &to = polygon[(j + 1) % polygon.size()];
            const double start = distance(edge, from), end = distance(edge, to);
            if (start >= 0) clipped.push_back(from);
            if ((start < 0) != (end < 0)) clipped.push_back(between(from, to, float(start / (start - end))));
        }
        std::swap(polygon, clipped);
    }

    Mix mix = Mix::alike;
    if (!renderer.mixesAtOnce() && blend == Blend::multiply) mix = Mix::multiply;
    if (!renderer.mixesAtOnce() && blend == Blend::screen) mix = Mix::screen;
    if (runs.empty() || runs.back().surface != surface || runs.back().mix != mix || runs.back().masks != masks)
        runs.push_back({surface, mix, masks, vertices.size(), indices.size()});

    const auto first = std::uint32_t(vertices.size());
    vertices.insert(vertices.end(), polygon.begin(), polygon.end());
    for (std::uint32_t i = 2; i < polygon.size(); ++i) indices.insert(indices.end(), {first, first + i - 1, first + i});
    runs.back().indexCount = int(indices.size() - runs.back().firstIndex);
}

Painter::Vertex Painter::between(const Vertex& from, const Vertex& to, float part) {
    Vertex result;
    const auto *a = reinterpret_cast<const float*>(&from), *b = reinterpret_cast<const float*>(&to);
    auto* const out = reinterpret_cast<float*>(&result);
    for (std::size_t i = 0; i < sizeof(Vertex) / sizeof(float); ++i) out[i] = a[i] + (b[i] - a[i]) * part;
    return result;
}

/// Makes as few batches as any graphics card likes. Below that, fewer surfaces in each are better than fewer
/// batches, since some cards look at all of them for every pixel.
void Painter::formBatches() {
    constexpr std::size_t enough = 24;
    for (int limit = 1;; limit = std::min(2 * limit, surfaceLimit)) {
        batches.clear();
        for (Run& run : runs) {
            if (batches.empty() || !take(batches.back(), run, limit))
                take(batches.emplace_back(run.mix, run.masks, run.firstIndex), run, limit);
            if (batches.size() > enough && limit < surfaceLimit) break;
        }
        if (batches.size() <= enough || limit == surfaceLimit) break;
    }
    for (std::size_t i = 0; i < runs.size(); ++i) {
        const std::size_t end = i + 1 < runs.size() ? runs[i + 1].firstVertex : vertices.size();
        for (std::size_t j = runs[i].firstVertex; j < end; ++j) vertices[j].surface = float(runs[i].number);
    }
}

/// Answers whether the run fits into the batch.
bool Painter::take(Batch& batch, Run& run, int limit) {
    if (batch.mix != run.mix || batch.masks != run.masks) return false;
    const auto end = batch.surfaces.begin() + batch.surfaceCount;
    const auto place = run.surface ? std::find(batch.surfaces.begin(), end, run.surface) : end;
    if (run.surface && place == end) {
        if (batch.surfaceCount == limit) return false;
        batch.surfaces[std::size_t(batch.surfaceCount++)] = run.surface;
    }
    run.number = run.surface ? int(place - batch.surfaces.begin()) : -1;
    batch.indexCount += run.indexCount;
    return true;
}

void Group::draw(Painter& painter) const {
    for (const DisplayObject* child = bottom; child; child = child->above) painter.draw(*child);
}
