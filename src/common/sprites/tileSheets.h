// Tiles, debris and the decorative stones. The game picks a sheet by the kinds of tile that a level holds.
#pragma once

#include "sprites/definition.h"

namespace sprites {

// On screens with imageScale 2 a tile frame of 150 pixels covers about 100 units. The sheets of
// the five worlds store the reciprocal, about 1.5, as their secondScale, because that field counts
// pixels for one unit. SpriteLoader::get turns it round again for SpriteData::tileScale.
constexpr double tileScale = 0.667; ///< of the second resolution; the first one is drawn as it is
// The gold on a tile is scaled by this instead of tileScale. The constant feeds both the overlay
// frames of tiles1 and the goldScale that get hands out, so the two change together.
constexpr double goldScale = 0.784;

// An entry with a count stands for numbered frames: "Dirt1_" for "Dirt1_01" to "Dirt1_04", and
// "chunk_gold" with one digit for "chunk_gold1" to "chunk_gold4". An entry without a count, such
// as "Vine_1", is the full name. The gold overlays carry the ratio of the two scales, 0.784 /
// 0.667 or about 1.175, since they are shown at goldScale while the tile beneath them is shown at
// tileScale.
inline constexpr Frames tiles1Frames[] = {
    {.name = "Boulder_01"},
    {.name = "Dirt1_", .count = 4},
    {.name = "Dirt1_stepOff", .count = 4},
    {.name = "Dirt2_", .count = 4},
    {.name = "Dirt2_stepOff", .count = 4},
    {.name = "Dirt3_", .count = 4},
    {.name = "Dirt3_stepOff", .count = 4},
    {.name = "Stone_01", .drawnAt = 1.1},
    {.name = "Vine_1"},
    {.name = "chunk_gold", .count = 4, .digits = 1},
    {.name = "chunk_vine", .count = 2},
    {.name = "chunksBoulder_01"},
    {.name = "chunksDirt_", .count = 5},
    {.name = "chunksStone_01"},
    {.name = "gold1_overlay_01", .drawnAtSecond = goldScale / tileScale},
    {.name = "gold2_overlay_01", .drawnAtSecond = goldScale / tileScale},
    {.name = "gold3_overlay_01", .drawnAtSecond = goldScale / tileScale},
    {.name = "zchunk_plank01"},
};

// A sprite made without a sequence name stands on the first entry, so "stoneChunk" is the default
// of this sheet. "dirt_1" and "dirt_1_stepOn" both start at "Dirt1_01": a step begins on the
// picture of the tile at rest, and the change cannot be seen. "stepOff" has frames of its own. The
// same holds for the second and third kind of dirt.
inline constexpr Animation tiles1Animations[] = {
    {.name = "stoneChunk", .from = "chunksStone_01"},
    {.name = "plankChunk", .from = "zchunk_plank01"},
    {.name = "boulderChunk", .from = "chunksBoulder_01"},
    {.name = "dirtChunk1", .from = "chunksDirt_01"},
    {.name = "dirtChunk2", .from = "chunksDirt_02"},
    {.name = "dirtChunk3", .from = "chunksDirt_03"},
    {.name = "dirtChunk4", .from = "chunksDirt_04"},
    {.name = "dirtChunk5", .from = "chunksDirt_05"},
    {.name = "vineChunk1", .from = "chunk_vine01"},
    {.name = "vineChunk2", .from = "chunk_vine02"},
    {.name = "goldChunk1", .from = "chunk_gold1"},
    {.name = "goldChunk2", .from = "chunk_gold2"},
    {.name = "goldChunk3", .from = "chunk_gold3"},
    {.name = "goldChunk4", .from = "chunk_gold4"},
    {.name = "boulder", .from = "Boulder_01", .time = 1000},
    {.name = "dirt_1", .from = "Dirt1_01", .time = 1000},
    {.name = "dirt_1_stepOn", .from = "Dirt1_01", .count = 4, .time = 168},
    {.name = "dirt_1_stepOff", .from = "Dirt1_stepOff01", .count = 4, .time = 168},
    {.name = "dirt_2", .from = "Dirt2_01", .time = 1000},
    {.name = "dirt_2_stepOn", .from = "Dirt2_01", .count = 4, .time = 168},
    {.name = "dirt_2_stepOff", .from = "Dirt2_stepOff01", .count = 4, .time = 168},
    {.name = "dirt_3", .from = "Dirt3_01", .time = 1000},
    {.name = "dirt_3_stepOn", .from = "Dirt3_01", .count = 4, .time = 168},
    {.name = "dirt_3_stepOff", .from = "Dirt3_stepOff01", .count = 4, .time = 168},
    {.name = "vine", .from = "Vine_1", .time = 1000},
};

// isTiles together with both resolutions makes get return a scale of 1 in either case. With
// imageScale 2 it hands out 0.667 as tileScale and 0.784 as goldScale, with imageScale 1 it leaves
// both at 1. Sprites from this sheet therefore come unscaled, and whoever places the tile has to
// apply these factors.
inline constexpr Definition tiles1{
    .sheetName = "tiles_world1",
    .path = "world/1/tiles",
    .resolutions = Resolutions::both,
    .secondScale = 1 / tileScale,
    .frames = tiles1Frames,
    .animations = tiles1Animations,
    .isTiles = true,
};

// "PlankCrack_04" is a full name and not the fourth of a counted run, so there is no
// "PlankCrack_01" to start from.
inline constexpr Frames tiles2Frames[] = {
    {.name = "Dynamite_01"},
    {.name = "PlankBreak_", .count = 3},
    {.name = "PlankCrack_04"},
    {.name = "Plank_01"},
    {.name = "chunk_plank01"},
    {.name = "dynamiteExplode_", .count = 2},
    {.name = "plankPieces_backLeft"},
    {.name = "plankPieces_backRight"},
    {.name = "plankPieces_frontLeft"},
    {.name = "plankPieces_frontRight"},
    {.name = "plankPieces_midRight"},
    {.name = "plankPieces_suportLeft"},
    {.name = "plankPieces_suportRight"},
};

// The from field has to repeat the frame's own spelling, "suport", while callers ask for the
// sequence by "support". The two runs need neighbouring frames: if "PlankBreak_01" has index 7,
// "plank_break" shows 7, 8 and 9.
inline constexpr Animation tiles2Animations[] = {
    {.name = "dynamite", .from = "Dynamite_01", .time = 1000},
    {.name = "dynamiteBlow", .from = "dynamiteExplode_01", .count = 2, .time = 150},
    {.name = "plank", .from = "Plank_01", .time = 1000},
    {.name = "plank_crack", .from = "PlankCrack_04"},
    {.name = "plank_break", .from = "PlankBreak_01", .count = 3, .time = 150},
    {.name = "plankChunk", .from = "chunk_plank01", .time = 1000},
    {.name = "plankChunk_backLeft", .from = "plankPieces_backLeft", .time = 1000},
    {.name = "plankChunk_backRight", .from = "plankPieces_backRight", .time = 1000},
    {.name = "plankChunk_frontLeft", .from = "plankPieces_frontLeft", .time = 1000},
    {.name = "plankChunk_frontRight", .from = "plankPieces_frontRight", .time = 1000},
    {.name = "plankChunk_midRight", .from = "plankPieces_midRight", .time = 1000},
    {.name = "plankChunk_supportLeft", .from = "plankPieces_suportLeft", .time = 1000},
    {.name = "plankChunk_supportRight", .from = "plankPieces_suportRight", .time = 1000},
};

// The secondScale is the same in all five worlds, so code that places tiles gets the same
// tileScale whichever of these sheets a level uses.
inline constexpr Definition tiles2{
    .sheetName = "tiles_world2",
    .path = "world/2/tiles",
    .resolutions = Resolutions::both,
    .secondScale = 1 / tileScale,
    .frames = tiles2Frames,
    .animations = tiles2Animations,
    .isTiles = true,
};

/// The mushroom leans to the left. Mirrored or not, it stands in the middle of its tile, as its base does.
inline constexpr Frames tiles3Frames[] = {
    {.name = "Ice_", .count = 20, .held = 2, .drawnAt = 1.1},
    {.name = "chunk_Ice"},
    {.name = "chunksMushroom_", .count = 3},
    {.name = "mushroom_bounce_", .count = 10},
    {.name = "mushroom_idle_", .count = 10},
    {.name = "mushroom_mold_1"},
};

// The held value on the "Ice_" frames does not shorten the run: "iceShine" still counts all 20.
// "ice" rests on the first of them, so the shine starts from the picture that is already there.
// "mushroom_mold_1" is a full name with its single digit and has to be written so.
inline constexpr Animation tiles3Animations[] = {
    {.name = "ice", .from = "Ice_01"},
    {.name = "iceShine", .from = "Ice_01", .count = 20, .time = 800},
    {.name = "iceChunk", .from = "chunk_Ice"},
    {.name = "mushChunk1", .from = "chunksMushroom_01"},
    {.name = "mushChunk2", .from = "chunksMushroom_02"},
    {.name = "mushChunk3", .from = "chunksMushroom_03"},
    {.name = "mushroomIdle", .from = "mushroom_idle_01", .count = 10, .time = 500, .loopCount = 0},
    {.name = "mushroomBounce", .from = "mushroom_bounce_01", .count = 10, .time = 420},
    {.name = "mushroomBase", .from = "mushroom_mold_1"},
};

inline constexpr Definition tiles3{
    .sheetName = "tiles_world3",
    .path = "world/3/tiles",
    .resolutions = Resolutions::both,
    .secondScale = 1 / tileScale,
    .frames = tiles3Frames,
    .animations = tiles3Animations,
    .isTiles = true,
};

// The gear comes in two halves with the same six phases. Pair by pair, the back and the front have
// the same count and the same drawnAt of 1.1. A change to one half has to be made to the other
// too, or the halves no longer match in size or in length.
inline constexpr Frames tiles4Frames[] = {
    {.name = "Lava_", .count = 30, .held = 2},
    {.name = "chunksGear_", .count = 3},
    {.name = "gearBack_closed01", .drawnAt = 1.1},
    {.name = "gearBack_closing", .count = 12, .drawnAt = 1.1},
    {.name = "gearBack_open01", .drawnAt = 1.1},
    {.name = "gearBack_opening", .count = 12, .drawnAt = 1.1},
    {.name = "gearBack_preClose", .count = 13, .drawnAt = 1.1},
    {.name = "gearBack_preOpen", .count = 13, .drawnAt = 1.1},
    {.name = "gearFront_closed01", .drawnAt = 1.1},
    {.name = "gearFront_closing", .count = 12, .drawnAt = 1.1},
    {.name = "gearFront_open01", .drawnAt = 1.1},
    {.name = "gearFront_opening", .count = 12, .drawnAt = 1.1},
    {.name = "gearFront_preClose", .count = 13, .drawnAt = 1.1},
    {.name = "gearFront_preOpen", .count = 13, .drawnAt = 1.1},
};

// Each gear phase has a front and a back sequence with equal counts and times, such as 13 frames
// and 550 for both halves of "gearPreOpen". Two sprites started together keep in step only while
// these pairs agree. "lava" comes first and is what a sprite without a sequence name stands on.
inline constexpr Animation tiles4Animations[] = {
    {.name = "lava", .from = "Lava_01", .count = 30, .time = 1260, .loopCount = 0},
    {.name = "gearChunk1", .from = "chunksGear_01"},
    {.name = "gearChunk2", .from = "chunksGear_02"},
    {.name = "gearChunk3", .from = "chunksGear_03"},
    {.name = "gearOpen_front", .from = "gearFront_open01"},
    {.name = "gearPreOpen_front", .from = "gearFront_preOpen01", .count = 13, .time = 550},
    {.name = "gearOpening_front", .from = "gearFront_opening01", .count = 12, .time = 500},
    {.name = "gearClosed_front", .from = "gearFront_closed01"},
    {.name = "gearPreClose_front", .from = "gearFront_preClose01", .count = 13, .time = 550},
    {.name = "gearClosing_front", .from = "gearFront_closing01", .count = 12, .time = 500},
    {.name = "gearOpen_back", .from = "gearBack_open01"},
    {.name = "gearPreOpen_back", .from = "gearBack_preOpen01", .count = 13, .time = 550},
    {.name = "gearOpening_back", .from = "gearBack_opening01", .count = 12, .time = 500},
    {.name = "gearClosed_back", .from = "gearBack_closed01"},
    {.name = "gearPreClose_back", .from = "gearBack_preClose01", .count = 13, .time = 550},
    {.name = "gearClosing_back", .from = "gearBack_closing01", .count = 12, .time = 500},
};

inline constexpr Definition tiles4{
    .sheetName = "tiles_world4",
    .path = "world/4/tiles",
    .resolutions = Resolutions::both,
    .secondScale = 1 / tileScale,
    .frames = tiles4Frames,
    .animations = tiles4Animations,
    .isTiles = true,
};

// The two runs differ in length, 12 and 10, so a frame number of the base is not always one of the
// water.
inline constexpr Frames tiles5Frames[] = {
    {.name = "geyserBase_", .count = 12},
    {.name = "geyserWater_", .count = 10},
};

// Base and water are separate sequences with their own count and time. A geyser that shows both
// needs a sprite for each, as a sprite is on one sequence at a time.
inline constexpr Animation tiles5Animations[] = {
    {.name = "gesyerBase", .from = "geyserBase_01", .count = 12, .time = 600, .loopCount = 0},
    {.name = "geyserWater", .from = "geyserWater_01", .count = 10, .time = 400, .loopCount = 0},
};

inline constexpr Definition tiles5{
    .sheetName = "tiles_world5",
    .path = "world/5/tiles",
    .resolutions = Resolutions::both,
    .secondScale = 1 / tileScale,
    .frames = tiles5Frames,
    .animations = tiles5Animations,
    .isTiles = true,
};

// Five single stones with full names. Their drawnAt of 1.1 is the one that "Stone_01", the ice and
// the gear halves have.
inline constexpr Frames decoTilesFrames[] = {
    {.name = "Aztec_Blue_01", .drawnAt = 1.1}, {.name = "Aztec_Hollow_01", .drawnAt = 1.1},
    {.name = "Aztec_Red_01", .drawnAt = 1.1},  {.name = "Aztec_Table_01", .drawnAt = 1.1},
    {.name = "Aztec_Wall_01", .drawnAt = 1.1},
};

// isTiles alone changes nothing in get. tileScale and goldScale depart from 1 only when the second
// resolution is taken as well. No sequences are named here, so a stone is fetched by its frame
// name, through newImage.
inline constexpr Definition decoTiles{
    .sheetName = "tiles_aztec_deco",
    .path = "world/decoTiles",
    .frames = decoTilesFrames,
    .isTiles = true,
};

} // namespace sprites
