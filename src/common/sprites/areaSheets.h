// What an area looks like behind and around its levels: sheets, colours and places.
#pragma once

#include "display/picture.h"
#include "sprites/definition.h"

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
    {.name = "foreground_left_2", .isSecondName = true}, // area 1 repeats one piece
};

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

inline constexpr Definition props1{
    .sheetName = "props_world1",
    .path = "world/1/props",
    .resolutions = Resolutions::unmarked,
    .frames = propsFrames,
    .animations = propsAnimations,
    .fineness = 1.5,
};

inline constexpr Frames startArea1Frames[] = {
    {.name = "startArea_back", .cut = Cut::wholeCell},
    {.name = "startArea_cloud"},
    {.name = "startArea_front", .cut = Cut::wholeCell},
    {.name = "startArea_sun", .cut = Cut::wholeCell},
};
inline constexpr Definition startArea1{
    .sheetName = "world1_startArea_sheet",
    .path = "world/1/startArea",
    .frames = startArea1Frames,
    .fineness = 1.5,
};

/// Where the hills above the old mine stand. The top of the first row is at y 0, and the middle of the screen
/// at x 320.
struct StartArea1Places {
    Gradient sky{rgb(94, 176, 232), rgb(196, 236, 246)}; ///< from the top edge of the back piece, and 250 above it
    Point back{320, 110};                                ///< of its bottom edge
    Point front{320, -458};                              ///< of its top edge
    Point sun{520, -330};
    struct Cloud {
        Point place, scale;
        Colour tint;
    };
    std::array<Cloud, 3> clouds{{{{170, -300}, {1.3, 1}, {}},
                                 {{420, -390}, {0.85, 0.7}, rgb(236, 244, 250)},
                                 {{290, -250}, {0.4, 0.2}, rgb(222, 238, 248)}}};
};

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
    std::array<double, 3> midgroundRandomSeed{0.127635315, 0.9448732, 0.26455};
    std::array<Range, 3> midgroundRotation{{{15, 45}, {10, 30}, {1, 6}}};
    std::array<double, 3> midgroundScale{1.6, 1.4, 1.2};

    double foregroundOffsetX; ///< of the side walls, from the edges of the content
    Point caveFloorOffset{0, 50};
    double foregroundParallaxStartY = 600;

    /// The back piece stands so far from its cell's centre, the others from the back piece. Those of columns
    /// 4 to 7 are mirrored and have places of their own.
    struct Opening {
        Point back, front, glow{};
    };
    Opening entrance, entranceFlipped, exit, exitFlipped;
    Point exitGlowScale{2, 1.2};
};

struct AreaArt {
    const Definition& props;
    const Definition& startArea;
    AreaColours top, bottom;
    AreaPlacement placement;
    Colour darkTint = rgb(16, 14, 10);
};

/// The panels behind the old mine are half dark, and its sky twice as light, so that lamps can glow in them.
inline constexpr AreaArt area1{
    .props = props1,
    .startArea = startArea1,
    .top = {rgb(254, 154, 242), rgb(75, 46, 90), rgb(107, 66, 112), rgb(138, 90, 134)},
    .bottom = {rgb(92, 60, 138), rgb(75, 46, 90), rgb(107, 66, 112), rgb(138, 90, 134)},
    .placement = {.foregroundOffsetX = 52,
                  .entrance = {.back = {-126, 65}, .front = {0, 0}},
                  .entranceFlipped = {.back = {126, 65}, .front = {0, 0}},
                  .exit = {.back = {-20, 69}, .front = {0, -4}, .glow = {160, -72}},
                  .exitFlipped = {.back = {20, 69}, .front = {0, -4}, .glow = {-160, -72}}},
};

} // namespace sprites
