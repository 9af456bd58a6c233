// What a sheet holds: its frames, by which the baker cuts it, and the sequences that the game plays of them.
#pragma once

#include <span>
#include <string_view>

namespace sprites {

/// How the baker cuts a frame out of its cell.
enum class Cut : unsigned char {
    trimmed,  ///< to its ink; the table remembers its place in the cell
    toInk,    ///< to its ink alone: skeleton parts, which the skeleton sizes and places
    wholeCell ///< as drawn: what is repeated, stretched or measured
};

/// One frame of this name, or several that are numbered behind it: "01", "02" and so on.
struct Frames {
    std::string_view name;
    int count = 0; ///< 0: one, of this very name
    int held = 1;  ///< each drawing is held for this many frames
    Cut cut = Cut::trimmed;
    double drawnAt = 1;             ///< the scale at which the game shows it, beside the sheet's own
    double drawnAtSecond = drawnAt; ///< the same, of the second resolution
    int digits = 2;
    int first = 1;                       ///< number
    std::string_view rig{}, animation{}; ///< of a figure whose frames are posed, not drawn
    bool isSecondName = false;           ///< of the frame before it

    constexpr int size() const { return isSecondName ? 0 : count ? count : 1; }
};

/// A sequence, as Sequence in the engine, but for the frame that it starts with, which is given by name.
struct Animation {
    std::string_view name;
    std::string_view from = {};
    int count = 1;
    double time = 100; ///< ms
    int loopCount = 1; ///< 0 goes on for ever
    bool isBouncing = false;
    std::span<const int> frames = {}; ///< instead of `from` and `count`
};

enum class Resolutions : unsigned char { both, one, unmarked };

struct Definition {
    std::string_view sheetName;
    std::string_view path; ///< below assets/images, and of the drawing below art/sheets; without ending
    Resolutions resolutions = Resolutions::one;
    double secondScale = 2;              ///< frame pixels of the second resolution for one unit on the screen
    std::span<const Frames> frames = {}; ///< in the order of their numbers, so a new one goes to the end
    std::span<const Animation> animations = {};
    double fineness = 2;    ///< pixels baked for each one of the frame table, where there is one resolution
    bool isNearest = false; ///< is magnified without smoothing, so that stretched slices stay sharp
    bool isTiles = false;   ///< its users scale the pictures themselves, by tileScale
    bool hasReverse = true; ///< each sequence has a twin for undo that plays backwards: its name and "_reverse"
};

} // namespace sprites
