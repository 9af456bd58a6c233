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

/// Of one end of the cave; the colours of a level run from its top set to its bottom set.
struct AreaColours {
    Colour background, beamsFront, beamsMid, beamsBack;
};

struct Range {
    int min, max; ///< whole degrees
};

/// Where an area's pieces stand. Threes are those of the back layers, the nearest first.
struct AreaPlacement {
    std::array<double, 3> ceilingPartsOffsetY{-80, -50, -25};
    std::array<Range, 3> ceilingPartsRotation{{{-5, 5}, {-5, 5}, {0, 0}}};
    std::array<Point, 3> ceilingPartsScale{{{1.2, 1.2}, {-1.1, 1.1}, {1, 1}}};
    std::array<double, 3> floorPartsOffsetY{200, 170, 130};
    std::array<Range, 3> floorPartsRotation{{{-5, 5}, {-5, 5}, {0, 0}}};
    std::array<Point, 3> floorPartsScale{{{1.2, -1.2}, {-1.1, -1.1}, {1, -1}}};
    std::array<double, 3> midgroundStepSize{700, 600, 500};
    std::array<Range, 3> midgroundRotation{{{15, 45}, {10, 30}, {1, 6}}};
    std::array<double, 3> midgroundScale{1.6, 1.4, 1.2};

    double foregroundOffsetX = 52; ///< of the side walls, from the edges of the content

    // The ways in and out. Those of columns 4 to 7 are mirrored.
    Point openingOffset{-20, 65};  ///< of the middle of the bottom edge of both pieces, from the centre of their cell
    Point exitGlowOffset{140, -3}; ///< from the centre of its cell
    Point exitGlowScale{2, 1.2};
};

struct AreaArt {
    const Definition& props;
    AreaColours top, bottom;
    Colour gloom;  ///< tints the foot of the screen
    Colour rubble; ///< fills the cave behind the collapse wall
    AreaPlacement placement{};
    Colour darkTint = rgb(16, 14, 10);
};

inline constexpr AreaArt areas[] = {
    // The old mine. Its panels are half dark, and its sky twice as light, so that lamps can glow in them.
    {.props = props1,
     .top = {rgb(254, 154, 242), rgb(75, 46, 90), rgb(107, 66, 112), rgb(138, 90, 134)},
     .bottom = {rgb(92, 60, 138), rgb(75, 46, 90), rgb(107, 66, 112), rgb(138, 90, 134)},
     .gloom = rgb(200, 155, 215),
     .rubble = rgb(97, 74, 58)},
    // The sunken ruins. From here on the panels have their own colours, and the sky only darkens them with depth.
    {.props = props2,
     .top = {rgb(255, 255, 255), rgb(168, 125, 66), rgb(190, 147, 80), rgb(214, 171, 98)},
     .bottom = {rgb(105, 98, 97), rgb(110, 79, 43), rgb(138, 102, 54), rgb(168, 125, 66)},
     .gloom = rgb(255, 200, 60),
     .rubble = rgb(105, 58, 32)},
    // The green deep.
    {.props = props3,
     .top = {rgb(255, 255, 255), rgb(37, 117, 82), rgb(50, 145, 102), rgb(63, 174, 122)},
     .bottom = {rgb(73, 83, 132), rgb(23, 74, 66), rgb(30, 95, 74), rgb(37, 117, 82)},
     .gloom = rgb(40, 255, 140),
     .rubble = rgb(31, 70, 58)},
    // The storm temple. Its masonry hangs nearly level.
    {.props = props4,
     .top = {rgb(255, 255, 255), rgb(83, 70, 144), rgb(100, 87, 170), rgb(116, 104, 196)},
     .bottom = {rgb(170, 100, 100), rgb(53, 40, 92), rgb(68, 55, 118), rgb(83, 70, 144)},
     .gloom = rgb(160, 130, 255),
     .rubble = rgb(52, 41, 94),
     .placement = {.midgroundRotation = {{{4, 12}, {2, 8}, {0, 3}}}, .midgroundScale = {1.3, 1.15, 1}}},
    // The northern snow has no sheet of its own.
    {.props = props1,
     .top = {rgb(130, 215, 255), rgb(43, 63, 120), rgb(63, 111, 174), rgb(95, 154, 210)},
     .bottom = {rgb(100, 110, 220), rgb(43, 63, 120), rgb(63, 111, 174), rgb(95, 154, 210)},
     .gloom = rgb(110, 180, 255),
     .rubble = rgb(43, 63, 120)},
};

/// Areas count from 1. A number that no area has gets the nearest one.
constexpr const AreaArt& areaArt(int area) { return areas[std::clamp(area, 1, int(std::size(areas))) - 1]; }

} // namespace sprites
