/*
 * Carries stretches and glyphs from an object's own units to polygons in pixels and hands them to
 * the batcher. Painter walks the tree of objects, multiplying place and alpha on the way down and
 * putting them back after each one. A stretch becomes a Quad, and smaller pieces of it are made by
 * mixing its corners. Large pieces are split by the coverage of their picture, so that empty areas
 * are left out and solid ones need no blending. Clips and masks nest, must be ended in reverse
 * order, and cut each polygon before the batcher gets it.
 */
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
    // With a top half as wide as the bottom, as in (1,0), (0,3), (4,3), (3,0), t is 1/3 and u is
    // 2/3. The depths are then 2/3 at the top and 1/3 at the bottom, so the narrow side seems
    // twice as far away.
    const double t = ((b.x - a.x) * other.y - (b.y - a.y) * other.x) / det; // where the diagonals meet
    const double u = ((b.x - a.x) * across.y - (b.y - a.y) * across.x) / det;
    constexpr double least = 0.001;
    // Written as a negation so that it also catches the NaN of parallel diagonals. Such corners,
    // and those whose diagonals don't cross inside, are drawn flat.
    if (!(t > least && t < 1 - least && u > least && u < 1 - least)) return {1, 1, 1, 1};
    return {1 - t, 1 - u, t, u};
}

constexpr Box whole{0, 0, 1, 1};

// From which share of the screen on a saving is worth its polygons.
constexpr double middling = 0.008; ///< It hides what lies beneath. A tile does.
constexpr double large = 0.02;     ///< It is drawn by its outline, and its hidden parts are cut away.
constexpr double vast = 0.1;       ///< It takes the smaller copy of its picture sooner, which is quicker to read.

double areaOf(const Box& box) { return box.isEmpty() ? 0 : box.width() * box.height(); }

/// Top left, bottom left, bottom right, top right.
std::array<Point, 4> cornersOf(const Box& box) {
    return {Point{box.left, box.top}, {box.left, box.bottom}, {box.right, box.bottom}, {box.right, box.top}};
}

bool isMoved(const Corners& corners) {
    const auto& [a, b, c, d] = corners;
    return a != Point{} || b != Point{} || c != Point{} || d != Point{};
}

// A negative amount makes the box grow, which is how soft edges get their margin.
Box shrunk(const Box& box, Size by) {
    return {box.left + by.width, box.top + by.height, box.right - by.width, box.bottom - by.height};
}

/// How far filtering reaches into the neighbouring pixels, in fractions of the part.
Size blurOf(const Brush& brush, const Box& part) {
    // Each level halves the picture, so a pixel of level 2 spans 4 of the surface. Over half of a
    // surface 1024 wide that is 4 / 512 of the part.
    const double reach = 1 << brush.level;
    return {reach / (brush.surface->size.width * part.width()), reach / (brush.surface->size.height * part.height())};
}

} // namespace

/// The four corners of a stretch on the screen. Any place in it is named by fractions of its sides.
class Painter::Quad {
public:
    // Mixes along the top and the bottom edge first, then between the two. It relies on the corner
    // order of cornersOf: 0 to 3 is the top, 1 to 2 the bottom.
    Vertex at(Point place) const {
        const auto across = float(place.x), down = float(place.y);
        return between(between(corners[0], corners[3], across), between(corners[1], corners[2], across), down);
    }
    std::array<Vertex, 4> at(const std::array<Point, 4>& places) const {
        return {at(places[0]), at(places[1]), at(places[2]), at(places[3])};
    }
    /// Lays the box of the surface, in fractions of it, over the corners.
    void show(const Box& box) {
        const auto places = cornersOf(box);
        for (std::size_t i = 0; i < 4; ++i) corners[i].u = float(places[i].x), corners[i].v = float(places[i].y);
    }
    bool isOpaque() const {
        return std::ranges::all_of(corners, [](const Vertex& corner) { return corner.alpha >= 1; });
    }

    std::array<Vertex, 4> corners;
    Box part; ///< of the surface
};

void Painter::begin(const Transform& toPixels, int width, int height) {
    place = toPixels;
    // The root of the area's scale, which a turn or a mirroring leaves alone: 2 by 2 gives 2.
    pixelsPerUnit = std::sqrt(std::abs(toPixels.a * toPixels.d - toPixels.b * toPixels.c));
    alpha = 1;
    edges.clear();
    masks = 0;
    // Set 0 is the empty one, so a mask index of 0 can be tested as "no mask".
    maskSets.assign(1, {});
    batcher.begin(width, height);
}

void Painter::draw(const DisplayObject& object) {
    if (!object.isVisible || !(object.alpha > 0)) return;
    // These are kept rather than divided back out, since a scale of 0 can't be undone.
    const Transform outerPlace = place;
    const double outerAlpha = alpha;
    place = place * object.transform();
    alpha *= std::min(object.alpha, 1.0);
    // The blend is the object's own and is not combined with its parent's, unlike place and alpha.
    blend = object.blend;
    object.draw(*this);
    place = outerPlace;
    alpha = outerAlpha;
}

const Surface* Painter::surface(const Texture& texture) const { return renderer.surface(texture); }

const Surface& Painter::surface(Ref<Surface>& kept, const Pixels& pixels, bool hasChanged) const {
    return renderer.surface(kept, pixels, hasChanged);
}

void Painter::clip(const Box& box) {
    std::array<Point, 4> corners = cornersOf(box);
    for (Point& corner : corners) corner = place(corner);
    const double turn = place.a * place.d - place.b * place.c;
    // The lines must keep their positive side inward. Unmirrored, the left edge of a box 10 high
    // at the origin gives 10x, positive to its right; a mirrored box would turn all four outward
    // without this swap.
    if (turn < 0) std::swap(corners[1], corners[3]); // a mirrored box runs the other way round
    for (std::size_t i = 0; i < 4; ++i) {
        const Point from = corners[i], to = corners[(i + 1) % 4];
        const double a = to.y - from.y, b = from.x - to.x;
        const bool isEmpty = turn == 0 || box.isEmpty();
        edges.push_back(isEmpty ? ClipLine{0, 0, -1} : ClipLine{a, b, -a * from.x - b * from.y});
    }
}

void Painter::endClip() { edges.resize(edges.size() - 4); }

void Painter::mask(const Surface& surface, const Transform& maskPlace, Size size) {
    const Transform outer = place;
    // Maps the unit square to the picture's place on the screen, with the picture's middle at the
    // origin of maskPlace. The inverse below therefore leads from a pixel to fractions of the
    // picture.
    place = place * maskPlace * Transform{size.width, 0, 0, size.height, -size.width / 2, -size.height / 2};
    // Starts from a copy of the current set, so an inner mask dims on top of the outer one.
    MaskSet more = maskSets[std::size_t(masks)];
    // The new set's index is the list's size before it is added: the first mask of a frame gets 1
    // and remembers 0 as its outer set.
    more.outer = std::exchange(masks, int(maskSets.size()));
    const auto [a, b, c, d, left, top] = place.inverse();
    // When the set is full, the newest mask replaces the last one.
    more.masks[std::size_t(more.count < MaskSet::limit ? more.count++ : MaskSet::limit - 1)] = {
        &surface, {float(a), float(b), 0, float(c), float(d), 0, float(left), float(top), 1}};
    maskSets.push_back(more);
    // This must come before place is put back, as the unit square is the picture only in the
    // mask's own place. Beyond the picture nothing is drawn.
    clip(whole);
    place = outer;
}

// The set stays in the list until the next frame begins, because brushes already handed over name
// it by its index.
void Painter::endMask() {
    masks = maskSets[std::size_t(masks)].outer;
    endClip();
}

Brush Painter::brushFor(const Stretch& stretch, double share) const {
    Brush brush{.surface = stretch.surface, .blend = blend, .masks = masks};
    // Edges that run aslant or round are drawn soft. A picture brings soft edges of its own.
    const bool isTurned = (place.b != 0 || place.c != 0) && (place.a != 0 || place.d != 0);
    brush.isRounded = stretch.cornerRadius > 0 || (isTurned && (!stretch.surface || stretch.isRepeated));
    brush.isBright = stretch.exposure > 0 || std::ranges::any_of(stretch.fill, [](const Colour& fill) {
                         return std::max({fill.red, fill.green, fill.blue, fill.alpha}) > 1;
                     });
    if (!stretch.surface) return brush;

    const Size& pixels = stretch.surface->size;
    // Pixels of the surface for each unit of the box. Divided by the screen pixels for each unit,
    // this tells how crowded they are: 1024 over a box of 256 at scale 1 is 4. The tighter axis
    // decides, and the squares drop the signs of mirrored boxes.
    const double across = pixels.width * stretch.part.width() * stretch.repeats.width() / stretch.box.width();
    const double down = pixels.height * stretch.part.height() * stretch.repeats.height() / stretch.box.height();
    const double crowdingSquared = std::max(across * across / (place.a * place.a + place.b * place.b),
                                            down * down / (place.c * place.c + place.d * place.d));
    brush.level = stretch.surface->levelFor(std::sqrt(crowdingSquared), share > vast ? 1.5 : 2);
    return brush;
}

void Painter::draw(const Stretch& stretch) {
    const Box& box = stretch.box;
    const double width = box.width(), height = box.height();
    const double pixelsPerSquare = std::abs(place.a * place.d - place.b * place.c);
    // The negated test turns away NaN as well as a place without area, so the divisions by width,
    // height and scale further down are sound.
    if (width == 0 || height == 0 || !(pixelsPerSquare > 0)) return;
    const Corners* const moved = stretch.corners && isMoved(*stretch.corners) ? stretch.corners : nullptr;
    // The box grows by a pixel for its soft edge. Moved corners may lie far outside the box, so
    // for them this test would say nothing.
    if (!moved && !batcher.isOnScreen(shrunk(place(box), {-1, -1}))) return;

    const double share = batcher.shareOf(std::abs(width * height) * pixelsPerSquare);
    const Brush brush = brushFor(stretch, share);
    // A soft edge needs a pixel more. The two axes may be scaled very differently, as in a bar that is nearly empty.
    const Point margin =
        brush.isRounded ? Point{1 / std::hypot(place.a, place.b), 1 / std::hypot(place.c, place.d)} : Point{};
    std::array<Point, 4> at = cornersOf(shrunk(box, {-margin.x, -margin.y}));
    Quad quad{.corners = {}, .part = stretch.part};
    quad.show(stretch.part);
    const double gain = stretch.exposure == 0 ? 1 : std::exp2(stretch.exposure);
    // A radius of 80 on a box of 100 by 40 becomes 20, which rounds the short sides fully.
    const double radius = std::min({stretch.cornerRadius, width / 2, height / 2});
    for (std::size_t i = 0; i < 4; ++i) {
        Vertex& corner = quad.corners[i];
        const Colour& fill = stretch.fill[i];
        // Colours are multiplied by the opacity here. The gain brightens them but leaves alpha
        // alone, and an exposure of 1 doubles them.
        const double opacity = fill.alpha * alpha;
        corner.red = float(fill.red * gain * opacity);
        corner.green = float(fill.green * gain * opacity);
        corner.blue = float(fill.blue * gain * opacity);
        corner.alpha = float(opacity);

        // Measured from the middle of the box, while the corners include the margin. A box 100
        // wide with a margin of 1 runs from -51 to 51 with a halfWidth of 50, so the true edge is
        // still known.
        corner.centreX = float(at[i].x - box.left - width / 2);
        corner.centreY = float(at[i].y - box.top - height / 2);
        corner.halfWidth = float(width / 2);
        corner.halfHeight = float(height / 2);
        corner.radius = float(radius);
    }
    if (std::ranges::none_of(quad.corners, &Vertex::alpha)) return;

    std::array<double, 4> depths{1, 1, 1, 1};
    // The corners move only now, after centreX and centreY were taken from the unmoved ones, so
    // rounding and soft edges follow the box's own shape and bend with it.
    if (moved) {
        const Point offsets[]{moved->topLeft, moved->bottomLeft, moved->bottomRight, moved->topRight};
        for (std::size_t i = 0; i < 4; ++i) at[i] = {at[i].x + offsets[i].x, at[i].y + offsets[i].y};
        depths = depthsOf(at);
    }
    for (std::size_t i = 0; i < 4; ++i) {
        // Multiplied by the depth, so that x / depth is the pixel again.
        const Point pixel = place(at[i]);
        quad.corners[i].x = float(pixel.x * depths[i]);
        quad.corners[i].y = float(pixel.y * depths[i]);
        quad.corners[i].depth = float(depths[i]);
    }

    if (stretch.isRepeated) {
        const Box& repeats = stretch.repeats;
        // The repeats grow by the same share as the quad, which keeps each one its size: a margin
        // of 1 on a box 100 wide with 10 repeats adds 0.1 of a repeat on each side.
        drawRepeats(quad, shrunk(repeats, {-margin.x / width * repeats.width(), -margin.y / height * repeats.height()}),
                    brush);
    } else if (share < large) {
        if (share > middling && stretch.surface) hideBeneath(quad, stretch.surface->coverage.of(stretch.part), brush);
        batcher.add(clipped(quad.corners), brush);
    } else if (stretch.surface) {
        drawLarge(quad, stretch.surface->coverage.of(stretch.part), brush);
    } else {
        // Keeps the solid box clear of round corners and soft edges. A radius of 10 at scale 1
        // gives a rim of 12, so on a box 100 wide the solid part runs from 0.12 to 0.88.
        const double rim = brush.isRounded ? radius + 2 * std::max(margin.x, margin.y) : 0;
        drawLarge(quad, {.solid = shrunk(whole, {rim / std::abs(width), rim / std::abs(height)})}, brush);
    }
}

void Painter::drawShaded(const Stretch& stretch, int meshes, const std::function<Colour(Point)>& tintAt) {
    const Box& box = stretch.box;
    Brush brush = brushFor(stretch, batcher.shareOf(areaOf(place(box))));
    // The caller vouches that the picture itself is opaque; this checks what could still let
    // something show through.
    brush.isOpaque = blend == Blend::normal && !masks && alpha >= 1;
    // Filtering must not reach the clear pixels around the frame.
    const Box part = shrunk(stretch.part, blurOf(brush, whole));
    const auto heightOf = [&](int row) { return std::lerp(box.top, box.bottom, double(row) / meshes); };
    const auto makeKnots = [&](std::vector<Vertex>& knots, int row) {
        knots.clear();
        for (int column = 0; column <= meshes; ++column) {
            const double across = double(column) / meshes;
            const Point at{std::lerp(box.left, box.right, across), heightOf(row)}, pixel = place(at);
            const Colour tint = tintAt(at);
            Vertex& knot = knots.emplace_back();
            knot.x = float(pixel.x), knot.y = float(pixel.y), knot.depth = 1;
            knot.u = float(std::lerp(part.left, part.right, across));
            knot.v = float(std::lerp(part.top, part.bottom, double(row) / meshes));
            knot.red = float(tint.red * alpha), knot.green = float(tint.green * alpha);
            knot.blue = float(tint.blue * alpha), knot.alpha = float(alpha);
        }
    };

    lowerKnots.clear();
    for (int row = 0; row < meshes; ++row) {
        if (!batcher.isOnScreen(place(Box{box.left, heightOf(row), box.right, heightOf(row + 1)}))) continue;
        // Neighbouring rows share their knots, so after the swap only the lower ones are new and
        // each tint is asked for once. This relies on the rows on the screen forming one unbroken
        // run.
        if (lowerKnots.empty()) makeKnots(lowerKnots, row);
        upperKnots.swap(lowerKnots);
        makeKnots(lowerKnots, row + 1);
        for (std::size_t i = 0; i < std::size_t(meshes); ++i)
            batcher.add(clipped({upperKnots[i], lowerKnots[i], lowerKnots[i + 1], upperKnots[i + 1]}), brush);
    }
}

/// Every repeat is a quad of its own, which is cheaper than a shader that wraps.
void Painter::drawRepeats(const Quad& quad, const Box& repeats, const Brush& brush) {
    constexpr double mostRepeats = 100'000;
    // So many repeats, or a NaN, draw nothing at all.
    if (!(std::abs(repeats.width() * repeats.height()) < mostRepeats)) return;
    // Repeats may run backwards to mirror the picture. The loops go upwards regardless, and
    // cornersAt divides by the signed width: from 3 to 0, the cell 0 to 1 lands between 1 and 2/3
    // of the quad.
    const auto [left, right] = std::minmax(repeats.left, repeats.right);
    const auto [top, bottom] = std::minmax(repeats.top, repeats.bottom);
    const auto cornersAt = [&](const Box& box) {
        return quad.at(
            cornersOf({(box.left - repeats.left) / repeats.width(), (box.top - repeats.top) / repeats.height(),
                       (box.right - repeats.left) / repeats.width(), (box.bottom - repeats.top) / repeats.height()}));
    };
    const Box& part = quad.part;
    const Transform toSurface{.a = part.width(), .d = part.height(), .left = part.left, .top = part.top};
    const Silhouette& shape = brush.surface->coverage.of(part);

    // Repeats begin at whole numbers, and those at the ends are cut: 0.25 to 2.5 gives 0.25 to 1,
    // 1 to 2 and 2 to 2.5.
    for (double y = std::floor(top); y < bottom; ++y) {
        const double rowTop = std::max(y, top), rowBottom = std::min(y + 1, bottom);
        // The polygon is shared and the next call of clipped overwrites it, so it is read only
        // before the inner loop.
        const Polygon& row = clipped(cornersAt({left, rowTop, right, rowBottom}));
        if (row.isEmpty() || !batcher.isOnScreen(row.bounds())) continue;
        for (double x = std::floor(left); x < right; ++x) {
            const Box cell{std::max(x, left), rowTop, std::min(x + 1, right), rowBottom};
            const Box shown{cell.left - x, cell.top - y, cell.right - x, cell.bottom - y};
            Quad repeat{cornersAt(cell), part};
            repeat.show(toSurface(shown));
            // The silhouette is in fractions of a whole repeat and would not fit a cut one. A cut
            // repeat counts as solid only if the whole part is. The 0.999 leaves room for
            // rounding.
            if (areaOf(shown) > 0.999) drawLarge(repeat, shape, brush);
            else drawLarge(repeat, {.solid = areaOf(shape.solid) == 1 ? whole : Box{}}, brush);
        }
    }
}

/// The part of the quad through which nothing will show.
Box Painter::opaqueBox(const Quad& quad, const Silhouette& shape, const Brush& brush) const {
    if (brush.blend != Blend::normal || brush.masks || !quad.isOpaque()) return {};
    // For plain colour the caller has already kept the rim out of the solid box, so rounding needs
    // no test here. The silhouette of a picture knows nothing of rounding.
    if (!brush.surface) return shape.solid;
    if (brush.isRounded) return {};
    const bool reachesBorder = quad.part == whole && shape.solid == whole; // There filtering finds no neighbours.
    return reachesBorder ? whole : shrunk(shape.solid, blurOf(brush, quad.part));
}

void Painter::hideBeneath(const Quad& quad, const Silhouette& shape, const Brush& brush) {
    const Box solid = opaqueBox(quad, shape, brush);
    if (!solid.isEmpty()) batcher.cover(clipped(quad.at(cornersOf(solid))));
}

/// Draws a picture by its outline, or around its hole, or with its solid middle unblended, whichever saves most.
void Painter::drawLarge(const Quad& quad, const Silhouette& shape, const Brush& brush) {
    // Filtering carries the picture's edge into the hole, so the hole must shrink or that edge
    // would be cut off.
    const Box hole = brush.surface ? shrunk(shape.hole, blurOf(brush, quad.part)) : shape.hole;
    const Box solid = opaqueBox(quad, shape, brush);
    const double outside = 1 - shape.outlineArea;
    // An outline that fills 0.7 leaves 0.3 outside: it wins over a hole of 0.2, but a hole of 0.5
    // is left out instead.
    if (outside > std::max(0.15, areaOf(hole))) {
        hideBeneath(quad, shape, brush);
        for (std::size_t i = 0; i < Silhouette::bandCount; ++i) {
            const Silhouette::Rung &first = shape.rungs[i], &second = shape.rungs[i + 1];
            batcher.addLarge(clipped(quad.at({first.from, second.from, second.to, first.to})), brush);
        }
    } else if (areaOf(hole) > 0.3) {
        drawAround(quad, hole, brush);
    } else if (areaOf(solid) > 0.3) {
        Brush opaque = brush;
        opaque.isOpaque = true;
        // The middle holds no edge, so it needs no softening; the blended ring around it keeps the
        // brush as it was.
        opaque.isRounded = false;
        batcher.addLarge(clipped(quad.at(cornersOf(solid))), opaque);
        drawAround(quad, solid, brush);
    } else {
        batcher.addLarge(clipped(quad.corners), brush);
    }
}

/// Four trapezoids, which share their corners and so leave no cracks.
void Painter::drawAround(const Quad& quad, const Box& inner, const Brush& brush) {
    // An inner box that fills the quad makes all four trapezoids flat, so nothing is painted
    // twice.
    const std::array<Vertex, 4> outside = quad.at(cornersOf(whole)), inside = quad.at(cornersOf(inner));
    for (std::size_t i = 0; i < 4; ++i) {
        const std::size_t next = (i + 1) % 4;
        batcher.addLarge(clipped({outside[i], outside[next], inside[next], inside[i]}), brush);
    }
}

// The result is the one shared polygon and holds until the next call.
const Polygon& Painter::clipped(const std::array<Vertex, 4>& corners) {
    polygon.assign(corners);
    for (const ClipLine& edge : edges) polygon.clip(edge);
    return polygon;
}

void Painter::drawGlyph(const Font& font, unsigned index, double size, double weight, Point start, const Colour& fill,
                        double exposure) {
    // The glyph is made for the screen's scale, without that of the objects, and its place is
    // divided back into units. With 2 pixels per unit a size of 12 is made at 24 pixels.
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

void Group::draw(Painter& painter) const {
    // From the lowest child up, so that higher ones are painted over it.
    for (const DisplayObject* child = bottom; child; child = child->above) painter.draw(*child);
}
