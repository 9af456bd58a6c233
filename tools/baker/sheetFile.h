// Packs pictures into the image of a sheet and writes it with its frame table.
#pragma once

#include "baker/drawing.h"

/// A rectangle in pixels of a frame table.
struct Area {
    int left = 0, top = 0, width = 0, height = 0;
};

/// How many pixels the image holds for each stretch of pixels in the frame table: {2, 1} is twice as fine.
struct Density {
    int image = 1, table = 1;
    double ratio() const { return double(image) / table; }
};

enum class Cut {
    trimmed,   ///< to its ink, and the table tells its place in the cell
    toInk,     ///< to its ink, and nobody knows the cell: for what a skeleton sizes and places
    wholeCell, ///< as drawn
};

class SheetFile {
public:
    explicit SheetFile(Density density = {}) : density(density) {}

    /// Pictures come as drawn at the image's fineness; their sides are multiples of `density.image`. Equal
    /// ones share their place in the image. Returns which part of the cell was kept.
    Area add(const std::string& name, const Bitmap& cell, Cut cut = Cut::trimmed);

    /// A second name for the frame that was added last.
    void addName(const std::string& name) { frames.push_back({.name = name}); }

    /// `‹path›.png` and `‹path›_atlas.txt`. Frames are numbered in the order of `add`.
    ///
    /// The table's first line holds the image's width and height, then each frame has one: its name, x, y,
    /// width and height, and for a trimmed one its left and top in the cell and the cell's width and height.
    /// A name alone is a second one for the frame before it.
    void write(const std::filesystem::path& path);

private:
    struct Frame {
        std::string name;
        int picture = -1; ///< none: a second name
        Area source{};
    };
    struct Packed {
        Bitmap bitmap;
        int left = 0, top = 0;
        bool isWholeCell = false;
    };
    Density density;
    std::vector<Frame> frames;
    std::vector<Packed> pictures;

    Area pack(int width);
};

void writePng(const std::filesystem::path& path, const Bitmap& bitmap);
