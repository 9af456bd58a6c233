// Dust, sparks and blasts.
#pragma once

#include "sprites/definition.h"

namespace sprites {

// Lists the frames of the short effects, the sequences played of them, and the definition that
// joins the two for the baker and the game. Several sequences share one run of frames and differ
// in time or looping alone, so a changed drawing shows in each of them. `held` does not add to the
// size of an entry: 20 frames held by twos come of 10 drawings, and sequences count the 20.
inline constexpr Frames gameFXFrames[] = {
    {.name = "fx_artifactBack"},
    {.name = "fx_artifactFront_", .count = 15, .held = 2},
    {.name = "fx_collect_artifact_", .count = 21, .held = 2},
    {.name = "fx_collect_item_", .count = 10, .held = 2},
    {.name = "fx_dig_down_", .count = 20, .held = 2},
    {.name = "fx_dig_side_", .count = 20, .held = 2},
    {.name = "fx_dynamite_", .count = 16, .held = 2},
    {.name = "fx_fight_", .count = 15, .held = 2},
    {.name = "fx_hit_", .count = 4},
    {.name = "fx_move_dash_", .count = 19, .held = 2},
    {.name = "fx_move_slide_", .count = 20, .held = 2},
    {.name = "fx_puff_", .count = 12},
    {.name = "fx_tileBreak_", .count = 10, .held = 2},
    {.name = "fx_vineBreak_", .count = 14, .held = 2},
};

// The ten frames of "fx_collect_item_" serve five sequences, which last from 420 to 500 ms. "dash"
// and "dash_loop" are the same 19 frames, once through and for ever. What loops, such as "fight"
// and "slide", has to be stopped by whoever plays it. "fx_artifactBack" is named without a number,
// because its entry has no count.
inline constexpr Animation gameFXAnimations[] = {
    {.name = "artifact_back", .from = "fx_artifactBack", .time = 2000},
    {.name = "artifact_front", .from = "fx_artifactFront_01", .count = 15, .time = 2000, .loopCount = 0},
    {.name = "collect_artifact", .from = "fx_collect_artifact_01", .count = 21, .time = 882},
    {.name = "titleSpark", .from = "fx_collect_artifact_01", .count = 21, .time = 800},
    {.name = "collect_item", .from = "fx_collect_item_01", .count = 10, .time = 420},
    {.name = "title_bling", .from = "fx_collect_item_01", .count = 10, .time = 460},
    {.name = "dig_down", .from = "fx_dig_down_01", .count = 20, .time = 840},
    {.name = "dig_side", .from = "fx_dig_side_01", .count = 20, .time = 840},
    {.name = "explode", .from = "fx_dynamite_01", .count = 16, .time = 630},
    {.name = "fight", .from = "fx_fight_01", .count = 15, .time = 630, .loopCount = 0},
    {.name = "hit", .from = "fx_hit_01", .count = 4, .time = 170},
    {.name = "dash", .from = "fx_move_dash_01", .count = 19, .time = 800},
    {.name = "dash_loop", .from = "fx_move_dash_01", .count = 19, .time = 800, .loopCount = 0},
    {.name = "slide", .from = "fx_move_slide_01", .count = 20, .time = 400, .loopCount = 0},
    {.name = "poof", .from = "fx_puff_01", .count = 12, .time = 700},
    {.name = "dynamite_trigger1", .from = "fx_puff_01", .count = 12, .time = 450},
    {.name = "dynamite_trigger2", .from = "fx_collect_item_01", .count = 10, .time = 420},
    {.name = "goldFX", .from = "fx_collect_item_01", .count = 10, .time = 420},
    {.name = "goldTileFX", .from = "fx_collect_item_01", .count = 10, .time = 500},
    {.name = "tileBreak", .from = "fx_tileBreak_01", .count = 10, .time = 700},
    {.name = "tileBreakBack", .from = "fx_tileBreak_01", .count = 10, .time = 900},
    {.name = "vineBreak", .from = "fx_vineBreak_01", .count = 14, .time = 900},
};

// With a single resolution, which is the default, `fineness` applies: 1.5 pixels are baked for
// each one of the frame table instead of 2. The sequences have twins for undo, such as
// "dig_down_reverse".
inline constexpr Definition gameFX{
    .sheetName = "gameFXSheet",
    .path = "fx/gameFX",
    .frames = gameFXFrames,
    .animations = gameFXAnimations,
    .fineness = 1.5,
};

} // namespace sprites
