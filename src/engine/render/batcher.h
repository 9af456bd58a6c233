// Takes the polygons of a frame from the lowest to the highest. It leaves out what is hidden and sorts the rest into
// few draw calls. Both work on a coarse grid of square cells over the screen.
#pragma once

#include "display/display.h"
#include "render/polygon.h"

#include <array>
#include <cstdint>

class Surface;

/// What polygons must have in common to share a draw call. Each flag has its price in the shader.
struct Brush {
    const Surface* surface = nullptr; ///< null for plain colour
    int level = 0;                    ///< how often the surface's size is halved
    Blend blend = Blend::normal;
    bool isOpaque = false;  ///< it needs no blending
    bool isRounded = false; ///< its edges are soft
    bool isBright = false;  ///< its colours may exceed white
    int masks = 0;          ///< a set of the draw list; 0 is the empty one
    bool operator==(const Brush&) const = default;
};

/// The pictures that dim a polygon: white shows, black hides.
struct MaskSet {
    static constexpr int limit = 2;
    struct Mask {
        const Surface* surface;
        std::array<float, 9> fromPixels; ///< to fractions of the surface, as a matrix by columns
    };
    std::array<Mask, limit> masks{};
    int count = 0;
    int outer = 0; ///< the set in which it began
};

/// A frame as the graphics card gets it.
struct DrawList {
    struct Batch {
        Brush brush;
        std::size_t firstIndex = 0, indexCount = 0;
    };
    std::vector<Vertex> vertices;
    std::vector<std::uint32_t> indices;
    std::vector<Batch> batches;
    std::vector<MaskSet> maskSets;

    /// Of the triangle whose corners begin at that index, in pixels.
    Box boundsOf(std::size_t index) const;
};

class Batcher {
public:
    void begin(int width, int height);
    void add(const Polygon& polygon, const Brush& brush);
    /// For the polygons of a large picture, of which even the parts that are hidden are cut away.
    void addLarge(const Polygon& polygon, const Brush& brush);
    /// Tells that something opaque will cover the polygon, so that what was added before needn't be drawn there.
    void cover(const Polygon& polygon);
    /// Returns how often a pixel of the screen is painted, on average.
    double finish(DrawList& list);
    /// Whether that frame paints over all that was there, in every pixel of the box.
    bool covers(const Box& pixels) const;

    /// What part of the screen so many pixels are.
    double shareOf(double area) const { return area / (screen.width() * screen.height()); }
    bool isOnScreen(const Box& pixels) const;

private:
    using Row = std::uint64_t; ///< a bit for each cell
    static constexpr int columns = 64;
    struct Cells {
        int left, top, right, bottom;
        Row row() const;
    };
    struct Piece {
        Brush brush;
        Box bounds;
        std::size_t firstVertex = 0, vertexCount = 0; ///< none if it only covers
        bool isUpright = true;
        bool isCut = false;
        std::size_t batch = 0;
    };

    Piece keep(const Polygon& polygon, const Brush& brush);
    std::span<const Vertex> cornersOf(const Piece& piece) const;
    Cells cellsTouched(const Box& pixels) const;
    Cells cellsInside(const Box& pixels) const;
    void leaveOutHidden();
    void keepUncovered(const Piece& piece, const Cells& cells);
    std::size_t chooseBatch(const Piece& piece, std::vector<DrawList::Batch>& batches);

    Box screen;
    int cellSide = 1, rows = 0;
    std::vector<Vertex> vertices;
    std::vector<Piece> pieces, seen;
    std::vector<Row> covered;
    std::vector<std::uint16_t> lastBatch; ///< of each cell: the latest batch that paints into it
    Polygon scratch;
};
