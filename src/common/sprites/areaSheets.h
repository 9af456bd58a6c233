// What an area looks like behind and around its levels: sheets, colours and places.
#pragma once

#include "display/picture.h"
#include "sprites/definition.h"

#include <algorithm>
#include <array>

namespace sprites {

inline constexpr Frames propsFrames[] = {
    {.name = "backdrawing_1", .cut = Cut::wholeCell},
    {.name = "backdrawing_2", .cut = Cut::wholeCell},
    {.name = "bg_mid", .cut = Cut::wholeCell},
    {.name = "bg_top", .cut = Cut::wholeCell},
    {.name = "colapse_", .count = 36, .drawnAt = 1.3},
    {.name = "endArea", .cut = Cut::wholeCell},
    {.name = "exitArea_back", .cut = Cut::wholeCell},
    {.name = "exitArea_front", .cut = Cut::wholeCell},
    {.name = "exitGlow_", .count = 20, .held = 2, .drawnAt = 2},
    {.name = "foreground_left_1", .cut = Cut::wholeCell},
    {.name = "foreground_left_2", .cut = Cut::wholeCell},
};

/// The old mine has only one piece of wall, under both names.
inline constexpr auto props1Frames = [] {
    auto frames = std::to_array(propsFrames);
    frames.back().isSecondName = true;
    return frames;
}();

/// The collapse wall works with these very times.
inline constexpr Animation propsAnimations[] = {
    {.name = "collapse_a", .from = "colapse_01", .time = 1000},
    {.name = "collapse_a_unstable", .from = "colapse_02", .count = 11, .time = 924},
    {.name = "collapse_a_fall", .from = "colapse_13", .count = 6, .time = 504},
    {.name = "collapse_b", .from = "colapse_19", .time = 1000},
    {.name = "collapse_b_unstable", .from = "colapse_20", .count = 11, .time = 924},
    {.name = "collapse_b_fall", .from = "colapse_31", .count = 6, .time = 504},
    {.name = "glow", .from = "exitGlow_01", .count = 20, .time = 840, .loopCount = 0},
};

constexpr Definition propsSheet(std::string_view sheetName, std::string_view path,
                                std::span<const Frames> frames = propsFrames) {
    return {.sheetName = sheetName,
            .path = path,
            .resolutions = Resolutions::unmarked,
            .frames = frames,
            .animations = propsAnimations,
            .fineness = 1.5};
}

inline constexpr Definition props1 = propsSheet("props_world1", "world/1/props", props1Frames);
inline constexpr Definition props2 = propsSheet("props_world2", "world/2/props");
inline constexpr Definition props3 = propsSheet("props_world3", "world/3/props");
inline constexpr Definition props4 = propsSheet("props_world4", "world/4/props");

/// What colours the panels of the backdrop.
struct AreaLight {
    std::array<Colour, 3> sky; ///< at the top of the level, halfway down, and at its bottom
    Colour lamp, lampRim;      ///< in the middle of the pool around the digger, and further out
    Colour dark;               ///< far from him
};

struct Range {
    int min, max; ///< whole degrees
};

/// The beams of one back layer.
struct BeamPlacement {
    double stepSize; ///< one or two of these lie between two beams
    Range rotation;
    double scale;
};

/// Where an area's pieces stand.
struct AreaPlacement {
    std::array<BeamPlacement, 3> beams{
        {{1300, {15, 30}, 1.15}, {1000, {10, 20}, 1}, {700, {1, 6}, 0.9}}}; ///< near first
    double ceilingPartOffsetY = -50, floorPartOffsetY = 230; ///< of the stalactites, and of their like on the floor

    double foregroundOffsetX = 52; ///< of the side walls, from the edges of the content

    // The ways in and out. Those of columns 4 to 7 are mirrored.
    Point openingOffset{-20, 65};  ///< of the middle of the bottom edge of both pieces, from the centre of their cell
    Point exitGlowOffset{140, -3}; ///< from the centre of its cell
    Point exitGlowScale{2, 1.2};
};

struct AreaArt {
    const Definition& props;
    AreaLight light;
    std::array<Colour, 3> beams; ///< near first
    Colour gloom;                ///< tints the foot of the screen
    Colour rubble;               ///< fills the cave behind the collapse wall
    Colour rock{};               ///< multiplies the walls, the ceiling and the floor
    AreaPlacement placement{};
    Colour darkTint = rgb(16, 14, 10);
};

inline constexpr AreaArt areas[] = {
    // The old mine.
    {.props = props1,
     .light = {.sky = {rgb(110, 64, 112), rgb(78, 46, 90), rgb(44, 29, 66)},
               .lamp = rgb(255, 208, 138),
               .lampRim = rgb(255, 144, 104),
               .dark = rgb(26, 12, 38)},
     .beams = {rgb(75, 46, 90), rgb(107, 66, 112), rgb(138, 90, 134)},
     .gloom = rgb(200, 155, 215),
     .rubble = rgb(97, 74, 58)},
    // The sunken ruins.
    {.props = props2,
     .light = {.sky = {rgb(243, 200, 120), rgb(192, 146, 72), rgb(93, 69, 38)},
               .lamp = rgb(255, 243, 196),
               .lampRim = rgb(255, 217, 138),
               .dark = rgb(42, 21, 8)},
     .beams = {rgb(110, 79, 43), rgb(168, 125, 66), rgb(214, 171, 98)},
     .gloom = rgb(255, 200, 60),
     .rubble = rgb(105, 58, 32)},
    // The green deep.
    {.props = props3,
     .light = {.sky = {rgb(79, 201, 138), rgb(35, 132, 95), rgb(18, 59, 64)},
               .lamp = rgb(251, 255, 192),
               .lampRim = rgb(200, 245, 154),
               .dark = rgb(4, 32, 28)},
     .beams = {rgb(23, 74, 66), rgb(37, 117, 82), rgb(63, 174, 122)},
     .gloom = rgb(40, 255, 140),
     .rubble = rgb(31, 70, 58)},
    // The storm temple. Heat rises from its depth, and its masonry hangs nearly level.
    {.props = props4,
     .light = {.sky = {rgb(125, 114, 208), rgb(122, 90, 164), rgb(214, 104, 62)},
               .lamp = rgb(255, 217, 160),
               .lampRim = rgb(255, 154, 132),
               .dark = rgb(18, 10, 38)},
     .beams = {rgb(53, 40, 92), rgb(83, 70, 144), rgb(116, 104, 196)},
     .gloom = rgb(160, 130, 255),
     .rubble = rgb(52, 41, 94),
     .placement = {.beams = {{{1300, {4, 12}, 1.1}, {1000, {2, 8}, 1}, {700, {0, 3}, 0.9}}}}},
    // The northern snow has no sheet of its own. It turns the plum rock of the mine blue.
    {.props = props1,
     .light = {.sky = {rgb(63, 127, 196), rgb(63, 111, 174), rgb(44, 31, 92)},
               .lamp = rgb(200, 255, 230),
               .lampRim = rgb(125, 255, 196),
               .dark = rgb(18, 10, 38)},
     .beams = {rgb(43, 63, 120), rgb(63, 111, 174), rgb(95, 154, 210)},
     .gloom = rgb(110, 180, 255),
     .rubble = rgb(43, 63, 120),
     .rock = {0.9, 1.6, 1.9}},
};

/// Areas count from 1. A number that no area has gets the nearest one.
constexpr const AreaArt& areaArt(int area) { return areas[std::clamp(area, 1, int(std::size(areas))) - 1]; }

} // namespace sprites
