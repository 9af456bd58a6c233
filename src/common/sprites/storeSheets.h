// What the shops sell, and the dog who leans over their panels.
#pragma once

#include "sprites/definition.h"

namespace sprites {

// One entry for five packs, "diamondPack_01" to "diamondPack_05".
inline constexpr Frames diamondStoreFrames[] = {{.name = "diamondPack_", .count = 5, .cut = Cut::wholeCell}};
inline constexpr Definition diamondStore{
    .sheetName = "diamondStoreIcons",
    .path = "store/storeIconsDiamond",
    .resolutions = Resolutions::both,
    .frames = diamondStoreFrames,
};

// Numbered like the diamond packs, so the same number from 1 to 5 makes a valid name in either
// sheet.
inline constexpr Frames goldStoreFrames[] = {{.name = "goldPack_", .count = 5, .cut = Cut::wholeCell}};
inline constexpr Definition goldStore{
    .sheetName = "goldStoreIcons",
    .path = "store/storeIconsGold",
    .resolutions = Resolutions::both,
    .frames = goldStoreFrames,
};

// No counts here: each name is complete, capitals and underscores included.
inline constexpr Frames specialOfferFrames[] = {
    {.name = "Multiplier_Shop", .cut = Cut::wholeCell},
    {.name = "No_Ads", .cut = Cut::wholeCell},
    {.name = "diggerGift", .cut = Cut::wholeCell},
};
inline constexpr Definition specialOffer{
    .sheetName = "specialOffer",
    .path = "store/specialOffer",
    .resolutions = Resolutions::both,
    .frames = specialOfferFrames,
};

/// The parts of the skeleton dog/fe.
inline constexpr Frames menuDogFrames[] = {
    {"dogArm_right"},    {"dogBiceps_left"},    {"dogBody"},
    {"dogEarBase_left"}, {"dogEarBase_right"},  {"dogEarTip_left"},
    {"dogEarTip_right"}, {"dogEybraw_left"},    {"dogEye"},
    {"dogEyeskin_left"}, {"dogEyeskin_right"},  {"dogForeArm_left"},
    {"dogHead"},         {"dogMoustache_left"}, {"dogMoustache_right"},
    {"dogNose"},         {"dogSaliva"},         {"dogTongue"},
};
// Unmarked, so one picture serves all screens and its scale is 1. The spelling of the parts, as in
// "dogEybraw_left", is what a lookup has to use.
inline constexpr Definition menuDog{
    .sheetName = "FrontEndDogSheet",
    .path = "fe/dog/dogFrontEnd",
    .resolutions = Resolutions::unmarked,
    .frames = menuDogFrames,
};

} // namespace sprites
