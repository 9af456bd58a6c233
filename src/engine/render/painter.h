// What display objects draw with. It gathers all they show into few large batches for the graphics card.
#pragma once

#include "display/picture.h"

#include <array>
#include <cstdint>
#include <vector>

class Font;
class Renderer;
class Surface;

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

    /// With all it holds, as its parent shows it.
    void draw(const DisplayObject& object);
    void draw(const Stretch& stretch);
    /// In a size and a weight (fatter by so much on each side, in parts of the size), from its start on the
    /// baseline.
    void drawGlyph(const Font& font, unsigned index, double size, double weight, Point place, const Colour& fill,
                   double exposure);
    /// What the renderer keeps of the picture; null if it is missing.
    const Surface* surface(const Texture& texture) const;

    /// Until it is ended, nothing is drawn outside the box.
    void clip(const Box& box);
    void endClip();
    /// Until it is ended, a picture dims all that is drawn: white shows, black hides. It has its place in the
    /// units of the object. At most two at a time.
    void mask(const Surface& surface, const Transform& place, Size size);
    void endMask();

private:
    friend class Renderer;

    static constexpr int surfaceLimit = 14, maskLimit = 2;
    enum class Mix { alike, multiply, screen }; ///< what must be drawn apart on simple graphics cards

    struct Vertex {
        float x, y, depth; ///< pixels times depth: corners that were moved make a picture lean
        float u, v;
        float left, top, width, height;                        ///< the part of the surface
        float red, green, blue, alpha;                         ///< multiplied by alpha
        float centreX, centreY, halfWidth, halfHeight, radius; ///< from the centre; -1: edges are sharp
        float surface, blend, isRepeated;
    };
    struct Mask {
        const Surface* surface;
        Transform fromPixels; ///< to fractions of the surface
    };
    struct MaskSet {
        std::array<Mask, maskLimit> masks{};
        int count = 0;
        int outer = 0; ///< the set in which it began
    };
    /// What is drawn with one surface, one thing after the other.
    struct Run {
        const Surface* surface;
        Mix mix;
        int masks; ///< which set
        std::size_t firstVertex, firstIndex;
        int indexCount = 0;
        int number = 0; ///< of its surface in the batch
    };
    struct Batch {
        Mix mix;
        int masks;
        std::size_t firstIndex;
        int indexCount = 0;
        int surfaceCount = 0;
        std::array<const Surface*, surfaceLimit> surfaces{};
    };
    /// What is on its far side isn't drawn: a x + b y + c is negative there.
    struct Edge {
        double a, b, c;
    };

    void begin(const Transform& toPixels, int width, int height);
    void add(const std::array<Vertex, 4>& corners, const Surface* surface);
    void formBatches();
    static bool take(Batch& batch, Run& run, int limit);
    static Vertex between(const Vertex& from, const Vertex& to, float part);

    Renderer& renderer;
    double pixelsPerUnit = 1; ///< of the screen, whatever the scale of the objects
    Transform place;
    double alpha = 1;
    Blend blend = Blend::normal;
    std::vector<Edge> edges; ///< four for the screen, then four for each clip
    int masks = 0;           ///< the set that dims what is drawn now
    std::vector<MaskSet> maskSets;

    std::vector<Vertex> vertices;
    std::vector<std::uint32_t> indices;
    std::vector<Run> runs;
    std::vector<Batch> batches;
    std::vector<Vertex> polygon, clipped; ///< kept, so that a steady picture allocates nothing
};
