// The icons of the settings panels.
#pragma once

#include "sprites/definition.h"

namespace sprites {

// The only sequence runs over this whole list, so "cloud" has to stay first. The length below
// comes from the number of entries, here 12, not of frames: an entry with a count of its own would
// still add just one.
inline constexpr Frames settingsIconsFrames[] = {
    {"cloud"},
    {"cloud_down"},
    {"cloud_up"},
    {.name = "controlsButton_off", .cut = Cut::wholeCell},
    {.name = "controlsButton_on", .cut = Cut::wholeCell},
    {.name = "controlsTouch_off", .cut = Cut::wholeCell},
    {.name = "controlsTouch_on", .cut = Cut::wholeCell},
    {"musicIcon_off"},
    {"musicIcon_on"},
    {"restore"},
    {"soundIcon_off"},
    {"soundIcon_on"},
};
// The length follows the list above. With hasReverse false below, the loader makes no
// "full_reverse".
inline constexpr Animation settingsIconsAnimations[] = {
    {.name = "full", .from = "cloud", .count = int(std::size(settingsIconsFrames))},
};
inline constexpr Definition settingsIcons{
    .sheetName = "settingsIconsSheet",
    .path = "fe/buttonIcons/settingHud",
    .resolutions = Resolutions::both,
    .frames = settingsIconsFrames,
    .animations = settingsIconsAnimations,
    .hasReverse = false,
};

} // namespace sprites
