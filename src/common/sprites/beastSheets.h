// Bat, mole and frog share one sheet. Their frames are posed by three rigs that lie beside its drawing.
#pragma once

#include "sprites/definition.h"

namespace sprites {

// Builds constant tables that tell the baker which rig poses to cut and the game which runs of
// them to play. Frame entries come first, sequences then pick their starting frame by its full
// name, and the definition at the end ties both to the sheet's path. One count of frame numbers
// runs through all the name prefixes, so the order of the entries matters as much as their names.
// The scale here goes to what `posed` makes; the tongue and its tip are written out by hand and
// keep the scale 1.
constexpr double enemyScale = 0.81;

/// The frames from `first` to `last` show one animation of a rig.
constexpr Frames posed(std::string_view name, int first, int last, std::string_view rig, std::string_view animation) {
    // Both ends belong to the run, hence the 1 that is added: 15 to 16 gives 2 frames, and 36 to
    // 36 gives 1. `last` must not lie below `first`: with `last` one less, the count would be 0,
    // which `size()` takes for a single unnumbered frame. Three digits make the names "A_bat_001"
    // and so on, and sequences must spell them that way. The second resolution's scale is not
    // given, so it follows `drawnAt` and is 0.81 too.
    return {.name = name,
            .count = last - first + 1,
            .drawnAt = enemyScale,
            .digits = 3,
            .first = first,
            .rig = rig,
            .animation = animation};
}

// The runs join without a gap from 1 to 396, across all prefixes: the frog begins at 212 because
// the mole ends at 211. Thus a numbered frame's number is also its place in the table, counted
// from 1, and `frogEatUp` relies on such numbers. A frame put in the middle would shift what
// follows, so new ones go behind "Tongue_Tip". The tongue has 11 frames from 368, so it ends at
// 378, just before the hits. The hits have a prefix of their own but are posed by the rigs of the
// bat and the mole.
inline constexpr Frames moleBatFrogFrames[] = {
    posed("A_bat_", 1, 14, "bat", "alert"),
    posed("A_bat_", 15, 16, "bat", "dive"),
    posed("A_bat_", 17, 22, "bat", "land"),
    posed("A_bat_", 23, 35, "bat", "fly"),
    posed("A_bat_", 36, 36, "bat", "glide"),
    posed("A_bat_", 37, 51, "bat", "hang"),
    posed("A_bat_", 52, 59, "bat", "doze"),
    posed("A_bat_", 60, 90, "bat", "sleep"),
    posed("A_bat_", 91, 104, "bat", "turn"),

    posed("B_mole_", 105, 135, "mole", "bump"),
    posed("B_mole_", 136, 145, "mole", "fall"),
    posed("B_mole_", 146, 156, "mole", "land"),
    posed("B_mole_", 157, 176, "mole", "move"),
    posed("B_mole_", 177, 196, "mole", "idle"),
    posed("B_mole_", 197, 203, "mole", "turnAway"),
    posed("B_mole_", 204, 211, "mole", "turnOn"),

    posed("C_frog_", 212, 221, "frog", "toAlert"),
    posed("C_frog_", 222, 231, "frog", "calmDown"),
    posed("C_frog_", 232, 235, "frog", "lunge"),
    posed("C_frog_", 236, 249, "frog", "giveUp"),
    posed("C_frog_", 250, 254, "frog", "attack"),
    posed("C_frog_", 255, 259, "frog", "strain"),
    posed("C_frog_", 260, 273, "frog", "miss"),
    posed("C_frog_", 274, 282, "frog", "blowUp"),
    posed("C_frog_", 283, 292, "frog", "breathe"),
    posed("C_frog_", 293, 316, "frog", "idle"),
    posed("C_frog_", 317, 322, "frog", "fall"),
    posed("C_frog_", 323, 335, "frog", "eatUp"),
    posed("C_frog_", 336, 340, "frog", "puff"),
    posed("C_frog_", 341, 350, "frog", "land"),
    posed("C_frog_", 351, 365, "frog", "stepOff"),
    posed("C_frog_", 366, 367, "frog", "stepOn"),
    {.name = "C_frog_", .count = 11, .cut = Cut::wholeCell, .digits = 3, .first = 368}, // the tongue

    posed("D_hit_", 379, 380, "bat", "crush"),
    posed("D_hit_", 381, 385, "mole", "stun"),
    posed("D_hit_", 386, 390, "mole", "burn"),
    posed("D_hit_", 391, 396, "mole", "frogHit"),
    {.name = "Tongue_Tip"},
};

/// The gulp, then the puff of the ball there and back.
inline constexpr int frogEatUp[] = {323, 324, 325, 326, 327, 328, 329, 330, 331, 332,
                                    333, 334, 335, 336, 337, 338, 339, 338, 337, 336};

// A sequence counts on through the frame table and may cross from one entry to the next.
// "bat_alert" takes 16 frames from 1: the 14 of "alert" and the 2 of "dive". "bat_sleep_idle"
// takes 52 to 82, all of "doze" and the first 23 of "sleep". Others are slices: "mole_preMove" has
// 6 frames and "mole_finishMove" the other 14 of "mole_move", and their times, 250 and 590, add up
// to its 840. "frog_eatUp" plays its list of frames, which goes before `from` and `count`.
inline constexpr Animation moleBatFrogAnimations[] = {
    {.name = "bat_alert", .from = "A_bat_001", .count = 16, .time = 675},
    {.name = "bat_divetoturn", .from = "A_bat_017", .count = 6, .time = 250},
    {.name = "bat_crush", .from = "D_hit_379", .count = 2, .time = 150},
    {.name = "bat_dive", .from = "A_bat_015", .count = 2, .time = 300, .loopCount = 0, .isBouncing = true},
    {.name = "bat_fly", .from = "A_bat_023", .count = 13, .time = 600, .loopCount = 0},
    {.name = "bat_hang", .from = "A_bat_037", .count = 15, .time = 620},
    {.name = "bat_sleep", .from = "A_bat_060", .count = 31, .time = 1600},
    {.name = "bat_sleep_idle", .from = "A_bat_052", .count = 31, .time = 1200, .loopCount = 0},
    {.name = "bat_turn", .from = "A_bat_091", .count = 14, .time = 750},

    {.name = "mole_bump", .from = "B_mole_105", .count = 31, .time = 1300},
    {.name = "mole_bounce_start", .from = "B_mole_112", .count = 4, .time = 170},
    {.name = "mole_bounce_finish", .from = "B_mole_171", .count = 5, .time = 200},
    {.name = "mole_fall", .from = "B_mole_136", .count = 10, .time = 420, .loopCount = 0, .isBouncing = true},
    {.name = "mole_idle", .from = "B_mole_177", .count = 20, .time = 840, .loopCount = 0},
    {.name = "mole_frozen", .from = "B_mole_177"},
    {.name = "mole_land", .from = "B_mole_146", .count = 11, .time = 462},
    {.name = "mole_move", .from = "B_mole_157", .count = 20, .time = 840},
    {.name = "mole_preMove", .from = "B_mole_157", .count = 6, .time = 250},
    {.name = "mole_finishMove", .from = "B_mole_163", .count = 14, .time = 590},
    {.name = "mole_turn", .from = "B_mole_197", .count = 15, .time = 630},
    {.name = "mole_turn_part1", .from = "B_mole_197", .count = 7, .time = 300},
    {.name = "mole_turn_part2", .from = "B_mole_204", .count = 8, .time = 340},
    {.name = "mole_crush", .from = "D_hit_386", .count = 5, .time = 200},
    {.name = "mole_stun", .from = "D_hit_381", .count = 5, .time = 230},
    {.name = "mole_recover", .from = "B_mole_153", .count = 4, .time = 230},
    {.name = "mole_slide", .from = "B_mole_148", .count = 4, .time = 350, .loopCount = 0, .isBouncing = true},
    {.name = "mole_frogHit", .from = "D_hit_391", .count = 6, .time = 230},

    {.name = "frog_toAlert", .from = "C_frog_212", .count = 10, .time = 420},
    {.name = "frog_alert", .from = "C_frog_221"},
    {.name = "frog_Alert1ToIdle", .from = "C_frog_222", .count = 10, .time = 420},
    {.name = "frog_alertToAttack", .from = "C_frog_232", .count = 4, .time = 170},
    {.name = "frog_Alert2ToIdle", .from = "C_frog_236", .count = 13, .time = 546},
    {.name = "frog_attack", .from = "C_frog_250", .count = 5, .time = 300},
    {.name = "frog_attack_still", .from = "C_frog_254"},
    {.name = "frog_attackToAlert", .from = "C_frog_260", .count = 14, .time = 800},
    {.name = "frog_toInflated", .from = "C_frog_274", .count = 9, .time = 300},
    {.name = "frog_idle", .from = "C_frog_293", .count = 24, .time = 1000, .loopCount = 0},
    {.name = "frog_frozen", .from = "C_frog_293"},
    {.name = "frog_breathing", .from = "C_frog_283", .count = 10, .time = 400, .isBouncing = true},
    {.name = "frog_fall", .from = "C_frog_317", .count = 6, .time = 120},
    {.name = "frog_land", .from = "C_frog_341", .count = 10, .time = 400},
    {.name = "frog_eatUp", .from = "C_frog_323", .time = 500, .frames = frogEatUp},
    {.name = "frog_inflated", .from = "C_frog_336", .count = 4, .time = 300, .isBouncing = true},
    {.name = "frog_stepOn", .from = "C_frog_366", .count = 2},
    {.name = "frog_stepOff", .from = "C_frog_351", .count = 15, .time = 2050},
    {.name = "frog_tongue", .from = "C_frog_368"},
    {.name = "frog_tongue_hit", .from = "C_frog_368", .count = 11, .time = 500},
    {.name = "frog_tongue_stretch", .from = "C_frog_378"},
};

// The spans only point at the arrays above, which last as long as the program. `hasReverse` keeps
// its default, so "bat_fly" also gets a twin "bat_fly_reverse" for undo, and no sequence here may
// take such a name itself.
inline constexpr Definition moleBatFrog{
    .sheetName = "enemies_gameplay",
    .path = "objects/enemies/moleBatFrog",
    .resolutions = Resolutions::unmarked,
    .frames = moleBatFrogFrames,
    .animations = moleBatFrogAnimations,
    .fineness = 1.5,
};

} // namespace sprites
