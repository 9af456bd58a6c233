// The flight from area to area: airplane, clouds, weather and photographs.
#pragma once

#include "sprites/definition.h"

namespace sprites {

/// The parts of the skeleton "airplane".
inline constexpr Frames airplaneFrames[] = {
    {.name = "airplane_bladesFbf_", .count = 4, .cut = Cut::wholeCell},
    {.name = "airplane_body", .cut = Cut::wholeCell},
    {.name = "airplane_cockpit_front", .cut = Cut::wholeCell},
    {.name = "airplane_engine", .cut = Cut::wholeCell},
    {.name = "airplane_flap", .cut = Cut::wholeCell},
    {.name = "airplane_flapDepth", .cut = Cut::wholeCell},
    {.name = "airplane_front", .cut = Cut::wholeCell},
    {.name = "airplane_frontWheelHolderl_back", .cut = Cut::wholeCell},
    {.name = "airplane_frontWheelHolderl_front", .cut = Cut::wholeCell},
    {.name = "airplane_frontWing", .cut = Cut::wholeCell},
    {.name = "airplane_nose", .cut = Cut::wholeCell},
    {.name = "airplane_pipe", .cut = Cut::wholeCell},
    {.name = "airplane_rearTire_holder", .cut = Cut::wholeCell},
    {.name = "airplane_wheel", .cut = Cut::wholeCell},
    {.name = "airplane_wingPillar", .cut = Cut::wholeCell},
    {.name = "dog_body", .cut = Cut::wholeCell},
    {.name = "dog_ear_base", .cut = Cut::wholeCell},
    {.name = "dog_ear_patch", .cut = Cut::wholeCell},
    {.name = "dog_ear_tip", .cut = Cut::wholeCell},
    {.name = "dog_googles", .cut = Cut::wholeCell},
    {.name = "dog_head", .cut = Cut::wholeCell},
    {.name = "dog_moustache_", .count = 4, .cut = Cut::wholeCell},
    {.name = "dog_nose", .cut = Cut::wholeCell},
};
// The sheet has no animations, though the blades and the moustache have four numbered pictures
// each. The choice among these is left to whatever shows the frames.
inline constexpr Definition airplane{
    .sheetName = "airplaneSheet",
    .path = "polaroid/airplane",
    .resolutions = Resolutions::both,
    .frames = airplaneFrames,
};

// `cloudThin` stands outside the numbered run and no animation below uses it. A sixth area would
// need a count of 6 here and an animation "6" that starts from "cloud_06".
inline constexpr Frames cloudsFrames[] = {{.name = "cloudThin"}, {.name = "cloud_", .count = 5}};
/// Each is named by the number of its area.
inline constexpr Animation cloudsAnimations[] = {
    {.name = "1", .from = "cloud_01"}, {.name = "2", .from = "cloud_02"}, {.name = "3", .from = "cloud_03"},
    {.name = "4", .from = "cloud_04"}, {.name = "5", .from = "cloud_05"},
};
// The fineness rests on how large the clouds are drawn, so it should be weighed again if that
// scale changes.
inline constexpr Definition clouds{
    .sheetName = "cloudsSheet",
    .path = "polaroid/clouds",
    .frames = cloudsFrames,
    .animations = cloudsAnimations,
    .fineness = 4, // the nearest clouds are drawn five times as large
    .hasReverse = false,
};

inline constexpr Frames skyPropsFrames[] = {
    {.name = "auroraFill", .cut = Cut::wholeCell},
    {.name = "rain_", .count = 9, .cut = Cut::wholeCell},
};
// Both run through the same nine pictures and differ only in time: 200 against 380 makes the front
// rain about 1.9 times as fast without a second set of drawings.
inline constexpr Animation skyPropsAnimations[] = {
    {.name = "rain", .from = "rain_01", .count = 9, .time = 380, .loopCount = 0},
    {.name = "rainFront", .from = "rain_01", .count = 9, .time = 200, .loopCount = 0},
};
// The path ends in "props" while the sheet is called `skyPropsSheet`, so neither can be derived
// from the other.
inline constexpr Definition skyProps{
    .sheetName = "skyPropsSheet",
    .path = "polaroid/props",
    .frames = skyPropsFrames,
    .animations = skyPropsAnimations,
    .hasReverse = false,
};

// None of these sets a cut, so they take the default one, unlike the airplane's parts.
inline constexpr Frames polaroidFrames[] = {{.name = "arrow"}, {.name = "polaroid"}, {.name = "polaroid_vignete"}};
inline constexpr Definition polaroid{
    .sheetName = "polaroidAssetsSheet",
    .path = "polaroid/polaroidAssets",
    .frames = polaroidFrames,
};

/// How the picture of an area lies in its photograph.
struct AreaInfo {
    // In "1-3" the number after the hyphen is the area, the same number that names its animation
    // in `cloudsAnimations`.
    std::string_view stage; ///< world and area: the key of its texts
    double pScaleX, pScaleY;
    double pX, pY;
};
inline constexpr AreaInfo areaInfo[] = {
    {"1-1", 1, 1, 0, 0},       {"1-2", 1.05, 1.05, -8, 24}, {"1-3", 0.85, 0.85, 40, 20},
    {"1-4", 0.9, 0.9, 80, 30}, {"1-5", 0.9, 0.9, 80, 30},
};

} // namespace sprites
