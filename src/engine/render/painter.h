// What display objects draw with. It turns what they show into polygons, and paints no air in large pictures.
#pragma once

#include "display/picture.h"
#include "render/batcher.h"

#include <array>
#include <vector>

class Font;
class Renderer;
struct Pixels;
struct Silhouette;

/// One stretch of colour or picture, in the units of the object that draws it.
struct Stretch {
    Box box{};
    const Corners* corners = nullptr; ///< moved from those of the box
    const Surface* surface = nullptr; ///< null: plain white
    Box part{0, 0, 1, 1};             ///< of the surface, in fractions of it
    Box repeats{0, 0, 1, 1};          ///< how often the part is seen; once from 0 to 1
    bool isRepeated = false;
    double cornerRadius = 0;
    std::array<Colour, 4> fill{}; ///< at the corners: top left, bottom left, bottom right, top right
    double exposure = 0;
};

class Painter {
public:
    explicit Painter(Renderer& renderer) : renderer(renderer) {}

    /// Draws the object with all its children, as its parent shows it.
    void draw(const DisplayObject& object);
    void draw(const Stretch& stretch);
    /// Draws the box and part of an opaque picture as a net of `meshes` by `meshes` quads. `tintAt` gives the tint of
    /// each knot, from its place in the units of the object.
    void drawShaded(const Stretch& stretch, int meshes, const std::function<Colour(Point)>& tintAt);
    /// In a size and a weight (fatter by so much on each side, in parts of the size), from its start on the
    /// baseline.
    void drawGlyph(const Font& font, unsigned index, double size, double weight, Point place, const Colour& fill,
                   double exposure);
    /// What the renderer keeps of the picture; null if it is missing.
    const Surface* surface(const Texture& texture) const;
    /// The same for a picture that changes, as a film does. The caller keeps it in `kept`.
    const Surface& surface(Ref<Surface>& kept, const Pixels& pixels, bool hasChanged) const;

    /// Until it is ended, nothing is drawn outside the box.
    void clip(const Box& box);
    void endClip();
    /// Until it is ended, a picture dims all that is drawn: white shows, black hides. It has its place in the
    /// units of the object. At most two at a time.
    void mask(const Surface& surface, const Transform& place, Size size);
    void endMask();

private:
    friend class Renderer;

    class Quad;

    void begin(const Transform& toPixels, int width, int height);
    Brush brushFor(const Stretch& stretch, double share) const;
    Box opaqueBox(const Quad& quad, const Silhouette& shape, const Brush& brush) const;
    void hideBeneath(const Quad& quad, const Silhouette& shape, const Brush& brush);
    void drawRepeats(const Quad& quad, const Box& repeats, const Brush& brush);
    void drawLarge(const Quad& quad, const Silhouette& shape, const Brush& brush);
    void drawAround(const Quad& quad, const Box& inner, const Brush& brush);
    const Polygon& clipped(const std::array<Vertex, 4>& corners);

    Renderer& renderer;
    Batcher batcher;
    double pixelsPerUnit = 1; ///< of the screen, whatever the scale of the objects
    Transform place;
    double alpha = 1;
    Blend blend = Blend::normal;
    std::vector<ClipLine> edges; ///< four for each clip
    int masks = 0;               ///< the set that dims what is drawn now
    std::vector<MaskSet> maskSets;
    Polygon polygon;
    std::vector<Vertex> upperKnots, lowerKnots; ///< of one row of a net
};
