// The victory show: its scroll, its stars and marks, and what comes out of the chests.
#pragma once

#include "sprites/definition.h"

namespace sprites {

// The scroll has three pieces, each with nine frames for down and nine for up. Only the middle
// piece keeps its whole cell.
inline constexpr Frames victoryScrollFrames[] = {
    {.name = "mapBorder", .cut = Cut::wholeCell},
    {.name = "mapSquare", .cut = Cut::wholeCell},
    {.name = "scrollLeft_down_", .count = 9},
    {.name = "scrollLeft_up_", .count = 9},
    {.name = "scrollMid_down_", .count = 9, .cut = Cut::wholeCell},
    {.name = "scrollMid_up_", .count = 9, .cut = Cut::wholeCell},
    {.name = "scrollRight_down_", .count = 9},
    {.name = "scrollRight_up_", .count = 9},
};
// All six sequences have 9 frames and a time of 600, so the three pieces move as one scroll when
// they are started together. Change the count or time of one and the others have to follow.
inline constexpr Animation victoryScrollAnimations[] = {
    {.name = "scrollLeft_down", .from = "scrollLeft_down_01", .count = 9, .time = 600},
    {.name = "scrollLeft_up", .from = "scrollLeft_up_01", .count = 9, .time = 600},
    {.name = "scrollMid_down", .from = "scrollMid_down_01", .count = 9, .time = 600},
    {.name = "scrollMid_up", .from = "scrollMid_up_01", .count = 9, .time = 600},
    {.name = "scrollRight_down", .from = "scrollRight_down_01", .count = 9, .time = 600},
    {.name = "scrollRight_up", .from = "scrollRight_up_01", .count = 9, .time = 600},
};
// Down and up are drawn separately, so no reversed twins are made: ask for "scrollLeft_up", as
// "scrollLeft_down_reverse" does not exist.
inline constexpr Definition victoryScroll{
    .sheetName = "victoryScrollSheet",
    .path = "fe/victory/victoryScroll",
    .frames = victoryScrollFrames,
    .animations = victoryScrollAnimations,
    .hasReverse = false,
};

// "DirtGold_2_01" is a full name, while "check_", "crownFx_", "goldChunkbig_", "star_" and
// "xAppear_" are numbered runs.
inline constexpr Frames victoryAssetsFrames[] = {
    {.name = "DirtGold_2_01"},
    {.name = "check_", .count = 16},
    {.name = "crown"},
    {.name = "crownFx_", .count = 9},
    {.name = "crownGlow"},
    {.name = "goldChunkbig_", .count = 4},
    {.name = "star_", .count = 16},
    {.name = "victoryHighlight", .cut = Cut::wholeCell},
    {.name = "xAppear_", .count = 17},
    {.name = "twinkle"},
};
// The name of a sequence is free of that of its frames: "x" starts at "xAppear_01". Each count
// equals that of its run above; a larger one would go on into the frames of the next entry.
inline constexpr Animation victoryAssetsAnimations[] = {
    {.name = "check", .from = "check_01", .count = 16, .time = 700},
    {.name = "x", .from = "xAppear_01", .count = 17, .time = 700},
    {.name = "star", .from = "star_01", .count = 16, .time = 630},
    {.name = "crownFx", .from = "crownFx_01", .count = 9, .time = 400},
};
// The crown, its glow, the highlight and the twinkle are in no sequence and have to be fetched by
// frame name.
inline constexpr Definition victoryAssets{
    .sheetName = "victoryAssets",
    .path = "fe/victory/victoryAssets",
    .frames = victoryAssetsFrames,
    .animations = victoryAssetsAnimations,
    .hasReverse = false,
};

/// The treasures keep their whole cell, because they stand on its lower edge.
inline constexpr Frames normalLootFrames[] = {
    {.name = "diamond", .cut = Cut::wholeCell},
    {.name = "emerald", .cut = Cut::wholeCell},
    {.name = "fx_artifactBack"},
    {.name = "goldBar", .cut = Cut::wholeCell},
    {.name = "goldStack", .cut = Cut::wholeCell},
    {.name = "junk_", .count = 3, .cut = Cut::wholeCell},
    {.name = "ruby", .cut = Cut::wholeCell},
    {.name = "silverBar", .cut = Cut::wholeCell},
    {.name = "silverStack", .cut = Cut::wholeCell},
    {.name = "trasureCheap_", .count = 5},
};
// Both sequences start at "trasureCheap_01", so the chest opens from the picture it idles on. The
// idle one comes first and is the default of a new sprite.
inline constexpr Animation normalLootAnimations[] = {
    {.name = "chest_idle", .from = "trasureCheap_01"},
    {.name = "chest_open", .from = "trasureCheap_01", .count = 5, .time = 300},
};
// Only the chest has sequences. The treasures are fetched by frame name, the junk as "junk_01" to
// "junk_03".
inline constexpr Definition normalLoot{
    .sheetName = "normalLoot",
    .path = "fe/victory/normalLoot",
    .frames = normalLootFrames,
    .animations = normalLootAnimations,
    .hasReverse = false,
};

inline constexpr Frames victoryArtifactFrames[] = {{.name = "goldenTreasure_", .count = 5}};
// Built like the chest of normalLoot, with the same 5 frames and time of 300, but under other
// names: code that can show either chest has to choose the sequence names along with the sheet.
inline constexpr Animation victoryArtifactAnimations[] = {
    {.name = "goldChestIdle", .from = "goldenTreasure_01"},
    {.name = "goldChestOpen", .from = "goldenTreasure_01", .count = 5, .time = 300},
};
// Without reversed twins, the sheet has no sequence that closes the chest again.
inline constexpr Definition victoryAssets_artifact{
    .sheetName = "victoryAssets_artifact",
    .path = "fe/victory/victoryAssets_artifact",
    .frames = victoryArtifactFrames,
    .animations = victoryArtifactAnimations,
    .hasReverse = false,
};

} // namespace sprites
