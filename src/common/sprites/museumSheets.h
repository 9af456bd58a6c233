// The museum, and the chest of its earnings.
#pragma once

#include "sprites/definition.h"

namespace sprites {

/// Pieces that meet others keep their whole cell, since they are placed by its edges.
inline constexpr Frames museumPartsFrames[] = {
    {.name = "chestIcon"},
    {.name = "collect_side", .cut = Cut::wholeCell},
    {.name = "collect_sidePatch", .cut = Cut::wholeCell},
    {.name = "floor", .cut = Cut::wholeCell},
    {.name = "museumLamp", .cut = Cut::wholeCell},
    {.name = "placaGoldenSlice_botLeft", .cut = Cut::wholeCell},
    {.name = "placaGoldenSlice_topLeft", .cut = Cut::wholeCell},
    {.name = "placaSlice_botLeft", .cut = Cut::wholeCell},
    {.name = "placaSlice_topLeft", .cut = Cut::wholeCell},
    {.name = "pointingHand_", .count = 20, .cut = Cut::wholeCell},
    {.name = "pole_top", .cut = Cut::wholeCell},
    {.name = "rope", .cut = Cut::wholeCell},
    {.name = "shelfBar_side", .cut = Cut::wholeCell},
    {.name = "shelfBar_sidePatch", .cut = Cut::wholeCell},
    {.name = "shelfSlice_bump", .cut = Cut::wholeCell},
    {.name = "shelfSlice_side", .cut = Cut::wholeCell},
};
// The run starts at "pointingHand_01" and takes 20 frames, which is exactly what the prefix
// "pointingHand_" with its count of 20 gives in the table above. The two counts have to change
// together, or the animation asks for hands that the sheet does not list.
inline constexpr Animation museumPartsAnimations[] = {
    {.name = "hand", .from = "pointingHand_01", .count = 20, .time = 900, .loopCount = 0},
};
// An animation refers to its frames by the same strings as the frame table, so a frame renamed in
// one must be renamed in the other.
inline constexpr Definition museumParts{
    .sheetName = "museumPartsSheet",
    .path = "museum/museumParts",
    .resolutions = Resolutions::both,
    .frames = museumPartsFrames,
    .animations = museumPartsAnimations,
    .hasReverse = false,
};

// These pieces go with the ends and corners in `museumParts`: `collect_slice` belongs to
// `collect_side`, and a plate takes its two left corners from there and its edges and middle from
// here. Neither table lists a right-hand piece.
inline constexpr Frames museumStretchPartsFrames[] = {
    {.name = "collect_slice", .cut = Cut::wholeCell},         {.name = "placaGoldenSlice_bot", .cut = Cut::wholeCell},
    {.name = "placaGoldenSlice_left", .cut = Cut::wholeCell}, {.name = "placaGoldenSlice_mid", .cut = Cut::wholeCell},
    {.name = "placaGoldenSlice_top", .cut = Cut::wholeCell},  {.name = "placaSlice_bot", .cut = Cut::wholeCell},
    {.name = "placaSlice_left", .cut = Cut::wholeCell},       {.name = "placaSlice_mid", .cut = Cut::wholeCell},
    {.name = "placaSlice_top", .cut = Cut::wholeCell},        {.name = "pole_slice", .cut = Cut::wholeCell},
    {.name = "shelfBar_slice", .cut = Cut::wholeCell},        {.name = "shelfSlice_base", .cut = Cut::wholeCell},
    {.name = "wallpaperSlice", .cut = Cut::wholeCell},
};
// `isNearest` holds for the sheet as a whole, and `museumParts` leaves it at its default, so
// moving a piece between the two tables also changes this setting for it.
inline constexpr Definition museumStretchParts{
    .sheetName = "museumStretchPartsSheet",
    .path = "museum/museumStretchParts",
    .resolutions = Resolutions::both,
    .frames = museumStretchPartsFrames,
    .isNearest = true,
};

/// Its drawing is a link to that of `normalLoot`, which holds the same chest.
inline constexpr Frames ironChestFrames[] = {{.name = "trasureCheap_", .count = 5}};
// "open" begins with the very frame that "idle" shows, so the change from one to the other starts
// at the picture already in view and ends at the fifth.
inline constexpr Animation ironChestAnimations[] = {
    {.name = "idle", .from = "trasureCheap_01"},
    {.name = "open", .from = "trasureCheap_01", .count = 5, .time = 300},
};
// The sheet has a path of its own although the drawing is shared. A change to the shared drawing
// shows here too, so the frame table has to go on fitting it.
inline constexpr Definition ironChest{
    .sheetName = "ironChestSheet",
    .path = "store/ironChest",
    .resolutions = Resolutions::both,
    .frames = ironChestFrames,
    .animations = ironChestAnimations,
    .hasReverse = false,
};

} // namespace sprites
