// The scenes above the first level of each area.
#pragma once

#include "sprites/definition.h"

namespace sprites {

// The cloud is the one part here that does not ask for its whole cell.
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

// These two names occur in areas 1 and 3 as well. A frame is looked up within one sheet, so a name
// has to be unique only there.
inline constexpr Frames startArea2Frames[] = {{.name = "startArea_back"}, {.name = "startArea_front"}};
inline constexpr Definition startArea2{
    .sheetName = "world2_startArea_sheet",
    .path = "world/2/startArea",
    .frames = startArea2Frames,
    .fineness = 1.5,
};

inline constexpr Frames startArea3Frames[] = {{.name = "ray"}, {.name = "startArea_back"}, {.name = "startArea_front"}};
inline constexpr Definition startArea3{
    .sheetName = "world3_startArea_sheet",
    .path = "world/3/startArea",
    .frames = startArea3Frames,
    .fineness = 1.5,
};

// "rain_" with a count of 9 stands for "rain_01" to "rain_09". The animation below counts on that
// two-digit number.
inline constexpr Frames startArea4Frames[] = {
    {.name = "background"},
    {.name = "giantBack"},
    {.name = "giantHead"},
    {.name = "giantLeftArm"},
    {.name = "giantRightArm"},
    {.name = "rain_", .count = 9},
    {.name = "templeBack"},
    {.name = "templeFrontFloor", .cut = Cut::wholeCell},
    {.name = "templeFrontWall", .cut = Cut::wholeCell},
};
// The loader finds the index of "rain_01" and adds the eight that follow it, so the nine frames
// have to stay side by side in the sheet.
inline constexpr Animation startArea4Animations[] = {
    {.name = "rain", .from = "rain_01", .count = 9, .time = 400, .loopCount = 0},
};
inline constexpr Definition startArea4{
    .sheetName = "world4_startArea_sheet",
    .path = "world/4/startArea",
    .frames = startArea4Frames,
    .animations = startArea4Animations,
    .fineness = 1.5,
    .hasReverse = false,
};

inline constexpr Frames startArea5Frames[] = {
    {.name = "fog_front", .cut = Cut::wholeCell},
    {.name = "left_back"},
    {.name = "left_front"},
    {.name = "mid_back"},
    {.name = "right_back"},
    {.name = "right_front"},
};
// It names "fog_front", the first of the frames, as the place where a sprite without a chosen
// sequence stands.
inline constexpr Animation startArea5Animations[] = {{.name = "none", .from = "fog_front"}};
// Neither the path nor the sheetName follows the pattern of areas 1 to 4, so they cannot be built
// from the number of the area. Being unmarked, the file is
// "assets/images/world1/area5/startArea.png" on every screen, and get leaves its scale at 1.
inline constexpr Definition startArea5{
    .sheetName = "startArea",
    .path = "world1/area5/startArea",
    .resolutions = Resolutions::unmarked,
    .frames = startArea5Frames,
    .animations = startArea5Animations,
    .fineness = 1.5,
    .hasReverse = false,
};

} // namespace sprites
