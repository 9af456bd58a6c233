// Treasure and what else lies in a level, and the marks of its modes.
#pragma once

#include "sprites/definition.h"

namespace sprites {

// Describes the sheets of what can be picked up, opened or passed in a level, each as a frame
// table, often a list of sequences, and a definition that points to both. They are of two kinds:
// pictures that are shown or played by name, and parts of skeletons, which keep their whole cells
// and have no sequences because the skeleton moves them. The definitions hold spans of the arrays,
// so each array has to stand above its definition. Sheets that spin or loop without regard to the
// player's moves have no twins for undo.
inline constexpr Frames goldSpinFrames[] = {{.name = "coinSpin_", .count = 8}};
// Eight frames in 400 ms, for ever. A loop has no end of its own, so the coin's owner has to stop
// or remove it.
inline constexpr Animation goldSpinAnimations[] = {
    {.name = "coinSpin", .from = "coinSpin_01", .count = 8, .time = 400, .loopCount = 0}};
// A coin looks much the same turning either way, so undo needs no "coinSpin_reverse".
inline constexpr Definition goldSpin{
    .sheetName = "coinSpinSheet",
    .path = "coinSpin",
    .resolutions = Resolutions::both,
    .frames = goldSpinFrames,
    .animations = goldSpinAnimations,
    .hasReverse = false,
};

// With whole cells the eight frames are of one size, whatever the width of the diamond in each.
inline constexpr Frames diamondSpinFrames[] = {{.name = "diamondSpin_", .count = 8, .cut = Cut::wholeCell}};
// As many frames as the coin, but a turn takes 600 ms and not 400.
inline constexpr Animation diamondSpinAnimations[] = {
    {.name = "diamondSpin", .from = "diamondSpin_01", .count = 8, .time = 600, .loopCount = 0}};
// Two resolutions, as for the coin, so both keep the same sharpness side by side.
inline constexpr Definition diamondSpin{
    .sheetName = "diamondSpinSheet",
    .path = "diamondSpin",
    .resolutions = Resolutions::both,
    .frames = diamondSpinFrames,
    .animations = diamondSpinAnimations,
    .hasReverse = false,
};

/// Parts of the skeletons of the iron chest, the golden chest and the scroll.
inline constexpr Frames chestItemsFrames[] = {
    {.name = "GoldenChest_floorCircle", .cut = Cut::wholeCell},
    {.name = "goldenChest_bot", .cut = Cut::wholeCell},
    {.name = "goldenChest_floorCircle", .cut = Cut::wholeCell},
    {.name = "goldenChest_floorLight_", .count = 6, .cut = Cut::wholeCell},
    {.name = "goldenChest_topClosed", .cut = Cut::wholeCell},
    {.name = "goldenChest_topOpen", .cut = Cut::wholeCell},
    {.name = "goldenChest_topTrail", .cut = Cut::wholeCell},
    {.name = "ironChest_bot", .cut = Cut::wholeCell},
    {.name = "ironChest_glow", .cut = Cut::wholeCell},
    {.name = "ironChest_light", .cut = Cut::wholeCell},
    {.name = "ironChest_shine_", .count = 7, .cut = Cut::wholeCell},
    {.name = "ironChest_topClosed", .cut = Cut::wholeCell},
    {.name = "ironChest_topOpen", .cut = Cut::wholeCell},
    {.name = "ironChest_topTrail", .cut = Cut::wholeCell},
    {.name = "scroll_knot", .cut = Cut::wholeCell},
    {.name = "scroll_paper", .cut = Cut::wholeCell},
    {.name = "scroll_seal", .cut = Cut::wholeCell},
    {.name = "scroll_string", .cut = Cut::wholeCell},
};
// The frames are found by the names that the skeletons use. "GoldenChest_floorCircle" and
// "goldenChest_floorCircle" differ in their first letter alone, so names must be compared with
// regard to case.
inline constexpr Definition chestItems{
    .sheetName = "chestsSpine_gameplay",
    .path = "objects/items/chestSpine",
    .frames = chestItemsFrames,
};

// The glow keeps its whole cell, while the chests and the other keys are trimmed and placed by the
// table. A run such as "chestGold_open_" has its numbers from 01, and the idle frames have none.
inline constexpr Frames chestsFrames[] = {
    {.name = "chestGold_idle"},
    {.name = "chestGold_land_", .count = 4},
    {.name = "chestGold_open_", .count = 5},
    {.name = "chestIron_idle"},
    {.name = "chestIron_land_", .count = 4},
    {.name = "chestIron_open_", .count = 5},
    {.name = "key"},
    {.name = "key_ghost"},
    {.name = "key_glow", .cut = Cut::wholeCell},
    {.name = "key_not_collected"},
};
// "chest" plays the iron chest and "artifact" the golden one. Both have the same counts and times,
// so code can treat them alike but for the name. The keys have no sequence and are shown by frame.
inline constexpr Animation chestsAnimations[] = {
    {.name = "chest_idle", .from = "chestIron_idle"},
    {.name = "chest_land", .from = "chestIron_land_01", .count = 4, .time = 167},
    {.name = "chest_open", .from = "chestIron_open_01", .count = 5, .time = 210},
    {.name = "artifact_idle", .from = "chestGold_idle"},
    {.name = "artifact_land", .from = "chestGold_land_01", .count = 4, .time = 167},
    {.name = "artifact_open", .from = "chestGold_open_01", .count = 5, .time = 210},
};
// The twins matter here: when an opening is undone, "chest_open_reverse" shuts the chest again.
inline constexpr Definition chests{
    .sheetName = "chests_gameplay",
    .path = "objects/items/chests",
    .resolutions = Resolutions::unmarked,
    .frames = chestsFrames,
    .animations = chestsAnimations,
};

/// The clock. Whoever shows it scales it by 0.8.
inline constexpr Frames timeFrames[] = {{.name = "clock_", .count = 10, .drawnAt = 0.8}};
// "time_idle" is the first frame of "time_count", so the clock starts to run without a jump.
inline constexpr Animation timeAnimations[] = {
    {.name = "time_idle", .from = "clock_01"},
    {.name = "time_count", .from = "clock_01", .count = 10, .time = 420, .loopCount = 0},
};
// Inside this namespace the name hides the C library's `time`, which has to be called as
// `std::time` or `::time`. The twin "time_count_reverse" lets the hand run back during undo.
inline constexpr Definition time{
    .sheetName = "timeExtension_gameplay",
    .path = "objects/items/time",
    .resolutions = Resolutions::unmarked,
    .frames = timeFrames,
    .animations = timeAnimations,
};

/// Parts of its skeleton.
inline constexpr Frames trapFrames[] = {
    {.name = "trapAxis", .cut = Cut::wholeCell},
    {.name = "trapBiteFx", .cut = Cut::wholeCell},
    {.name = "trapClosed", .cut = Cut::wholeCell},
    {.name = "trapEplosion", .cut = Cut::wholeCell},
    {.name = "trapShine_", .count = 4, .cut = Cut::wholeCell},
    {.name = "trapShine_", .count = 3, .cut = Cut::wholeCell, .digits = 1},
    {.name = "trapTeeth_back", .cut = Cut::wholeCell},
    {.name = "trapTeeth_front", .cut = Cut::wholeCell},
    {.name = "trapTrail", .cut = Cut::wholeCell},
    {.name = "trapTrigger", .cut = Cut::wholeCell},
};
// Two runs share the prefix "trapShine_" but not the digits: one gives "trapShine_01" to
// "trapShine_04", the other "trapShine_1" to "trapShine_3". They are seven different frames, and
// the skeleton has to name the right ones.
inline constexpr Definition trap{
    .sheetName = "trapSheet",
    .path = "objects/items/trap",
    .frames = trapFrames,
};

// Four sets of three: dinosaur, hats, paintings and Rome. The names hold no number, so the order
// here means nothing to whoever asks by name.
inline constexpr Frames artifactsFrames[] = {
    {.name = "artifact_dinoClaw"},     {.name = "artifact_dinoHead"},       {.name = "artifact_dinoRibs"},
    {.name = "artifact_hatCleo"},      {.name = "artifact_hatIndian"},      {.name = "artifact_hatWig"},
    {.name = "artifact_paintingMona"}, {.name = "artifact_paintingScream"}, {.name = "artifact_paintingSon"},
    {.name = "artifact_romanCoin"},    {.name = "artifact_romanColumn"},    {.name = "artifact_romanStandard"},
};
// An artifact does not move by itself, so there are no sequences and nothing to make twins of.
inline constexpr Definition artifacts{
    .sheetName = "artifacts",
    .path = "objects/items/artifacts",
    .resolutions = Resolutions::unmarked,
    .frames = artifactsFrames,
};

/// Repeated along the checkpoint lines of dig levels.
inline constexpr Frames dashFrames[] = {{.name = "Dash", .cut = Cut::wholeCell}};
// The whole cell includes the gap beside the dash. Trimmed, the copies would touch and the line
// would have no breaks.
inline constexpr Definition dash{
    .sheetName = "dashSheet",
    .path = "gameModes/dash",
    .frames = dashFrames,
};

// The numbers run from "shovelsIcon_01" to "shovelsIcon_18".
inline constexpr Frames shovelFrames[] = {{.name = "shovelsIcon_", .count = 18}};
// One round takes 500 ms and then starts again, until its owner stops it.
inline constexpr Animation shovelAnimations[] = {
    {.name = "shovel", .from = "shovelsIcon_01", .count = 18, .time = 500, .loopCount = 0}};
// It turns as an icon and not as part of a move, so it has no twin for undo.
inline constexpr Definition shovel{
    .sheetName = "shovelSpriteSheet",
    .path = "gameModes/shovel",
    .frames = shovelFrames,
    .animations = shovelAnimations,
    .hasReverse = false,
};

/// Parts of the flag's skeleton.
inline constexpr Frames timeFlagFrames[] = {
    {.name = "flagpole_ball", .cut = Cut::wholeCell},
    {.name = "flagpole_flag_", .count = 8, .cut = Cut::wholeCell},
    {.name = "flagpole_pole", .cut = Cut::wholeCell},
    {.name = "flagpole_target", .cut = Cut::wholeCell},
};
// The cloth has eight frames, but no sequence plays them: the skeleton changes from one to the
// next. Unlike the other skeletons' sheets in this group, it is baked in two resolutions.
inline constexpr Definition timeFlag{
    .sheetName = "timeFlagSheet",
    .path = "gameModes/flagPole",
    .resolutions = Resolutions::both,
    .frames = timeFlagFrames,
};

} // namespace sprites
