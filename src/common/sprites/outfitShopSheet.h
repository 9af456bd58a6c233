// The outfit shop: its room and closet, and the parts of its curtains and its dog.
#pragma once

#include "sprites/definition.h"

namespace sprites {

// The strings are keys, odd spellings included: `courtain_left` and `curtainShadow` are spelled
// differently, and whoever asks for a frame must write it as it stands here. `pole_slice` is also
// a frame of `museumStretchParts`, so that name tells the two pictures apart only together with
// its sheet. No entry has a count, hence each one is a single picture, and all keep the whole
// cell, which a new part has to do as well to be cut like its neighbours.
inline constexpr Frames outfitShopFrames[] = {
    {.name = "bevel_full", .cut = Cut::wholeCell},
    {.name = "cloth", .cut = Cut::wholeCell},
    {.name = "clothShadow", .cut = Cut::wholeCell},
    {.name = "courtain_back", .cut = Cut::wholeCell},
    {.name = "courtain_left", .cut = Cut::wholeCell},
    {.name = "courtain_mid", .cut = Cut::wholeCell},
    {.name = "courtain_patch", .cut = Cut::wholeCell},
    {.name = "curtainShadow", .cut = Cut::wholeCell},
    {.name = "hanger", .cut = Cut::wholeCell},
    {.name = "olofote_off", .cut = Cut::wholeCell},
    {.name = "olofote_on", .cut = Cut::wholeCell},
    {.name = "outfitShop_floor", .cut = Cut::wholeCell},
    {.name = "pole_edge", .cut = Cut::wholeCell},
    {.name = "pole_slice", .cut = Cut::wholeCell},
    {.name = "priceTag", .cut = Cut::wholeCell},
    {.name = "ring", .cut = Cut::wholeCell},
    {.name = "rodape_slice_back", .cut = Cut::wholeCell},
    {.name = "rodape_slice_diagonal", .cut = Cut::wholeCell},
    {.name = "rodape_slice_front", .cut = Cut::wholeCell},
    {.name = "shopDog_body", .cut = Cut::wholeCell},
    {.name = "shopDog_ear", .cut = Cut::wholeCell},
    {.name = "shopDog_elbow", .cut = Cut::wholeCell},
    {.name = "shopDog_eyebraw", .cut = Cut::wholeCell},
    {.name = "shopDog_eyelidLower", .cut = Cut::wholeCell},
    {.name = "shopDog_eyelidUpper", .cut = Cut::wholeCell},
    {.name = "shopDog_front", .cut = Cut::wholeCell},
    {.name = "shopDog_head", .cut = Cut::wholeCell},
    {.name = "shopDog_leg", .cut = Cut::wholeCell},
    {.name = "shopDog_longEar_bot", .cut = Cut::wholeCell},
    {.name = "shopDog_longEar_patch", .cut = Cut::wholeCell},
    {.name = "shopDog_longEar_top", .cut = Cut::wholeCell},
    {.name = "shopDog_moustache", .cut = Cut::wholeCell},
    {.name = "shopDog_moustache_patch", .cut = Cut::wholeCell},
    {.name = "shopDog_nose", .cut = Cut::wholeCell},
    {.name = "shopDog_tail", .cut = Cut::wholeCell},
    {.name = "tagChain", .cut = Cut::wholeCell},
};
// Each state of the lamp is a sequence with a single picture and no time of its own, so the light
// is chosen by the name of the state and not by that of the frame.
inline constexpr Animation outfitShopAnimations[] = {
    {.name = "lights_on", .from = "olofote_on"},
    {.name = "lights_off", .from = "olofote_off"},
};
// The sheet's name has no "Sheet" at its end, unlike those of the museum and the flight, so it
// can't be formed by their pattern.
inline constexpr Definition outfitShop{
    .sheetName = "outfitShop",
    .path = "store/outfitShop",
    .frames = outfitShopFrames,
    .animations = outfitShopAnimations,
    .hasReverse = false,
};

} // namespace sprites
