// The parts of the two skeletons that present a find.
#pragma once

#include "sprites/definition.h"

namespace sprites {

// Gives each part its whole cell, so that no list can forget it. It is constexpr because the
// arrays below are. The name is only a view, so pass a literal or something else that lasts as
// long as the array.
constexpr Frames unlockPart(std::string_view name) { return {.name = name, .cut = Cut::wholeCell}; }

inline constexpr Frames glowUnlockFrames[] = {
    unlockPart("caveExit_light"),
    unlockPart("spotlight_cone"),
    unlockPart("spotlight_dust"),
    unlockPart("spotlight_floor"),
};
inline constexpr Definition glowUnlock{
    .sheetName = "glowUnlock_sheet",
    .path = "objects/items/unlockGlow",
    .frames = glowUnlockFrames,
};
// A full path with its ending, unlike Definition::path, to which get adds the folder, the mark and
// ".png".
inline constexpr std::string_view spotlightSkeleton = "data/spine/spotlight/skeleton.json";

// The world parts begin at "world_02"; there is none for world 1.
inline constexpr Frames scrollUnlockFrames[] = {
    unlockPart("polaroid"),    unlockPart("scroll_knot"),   unlockPart("scroll_paper"),
    unlockPart("scroll_seal"), unlockPart("scroll_string"), unlockPart("world_02"),
    unlockPart("world_03"),    unlockPart("world_04"),      unlockPart("world_05"),
};
inline constexpr Definition scrollUnlock{
    .sheetName = "scroll_Unlock",
    .path = "objects/items/unlockScroll",
    .frames = scrollUnlockFrames,
};
inline constexpr std::string_view scrollUnlockSkeleton = "data/spine/scrollUnlock/skeleton.json";

} // namespace sprites
