// Buttons, counters and signs.
#pragma once

#include "sprites/definition.h"

namespace sprites {

/// What the player sees and touches during play. A command button is a sprite of "all": it shows the frame
/// named by its direction and state.
inline constexpr Frames gameInterfaceFrames[] = {
    {.name = "chestIconCollected", .drawnAt = 0.8},
    {.name = "chestIconEmpty", .drawnAt = 0.8},
    {.name = "clockIcon_01"},
    {.name = "coinIcon"},
    {.name = "diamondIcon", .cut = Cut::wholeCell},
    {.name = "downArrow"},
    {.name = "down_Combo"},
    {.name = "down_Invalid"},
    {.name = "down_InvalidPress"},
    {.name = "down_Valid"},
    {.name = "down_ValidPress"},
    {.name = "keyIconCollected", .cut = Cut::wholeCell, .drawnAt = 0.8},
    {.name = "keyIconEmpty", .cut = Cut::wholeCell, .drawnAt = 0.8},
    {.name = "left_Combo"},
    {.name = "left_Invalid"},
    {.name = "left_InvalidPress"},
    {.name = "left_Valid"},
    {.name = "left_ValidPress"},
    {.name = "lookEnd_", .count = 6},
    {.name = "lookIdle_01"},
    {.name = "lookStart_", .count = 6},
    {.name = "pause_pressed", .cut = Cut::wholeCell},
    {.name = "pause_unpressed", .cut = Cut::wholeCell},
    {.name = "right_Combo"},
    {.name = "right_Invalid"},
    {.name = "right_InvalidPress"},
    {.name = "right_Valid"},
    {.name = "right_ValidPress"},
    {.name = "shieldIcon", .drawnAt = 0.75},
    {.name = "shovelsIcon_01"},
    {.name = "undoBlue_pressed", .cut = Cut::wholeCell},
    {.name = "undoBlue_unpressed", .cut = Cut::wholeCell},
    {.name = "undoGold_pressed", .cut = Cut::wholeCell},
    {.name = "undoGold_unpressed", .cut = Cut::wholeCell},
};

// "all" must span the whole frame table, or a button could not reach its frame. It starts at the
// first entry and counts 44: the 32 single frames and the two runs of 6. Whoever adds a frame has
// to raise the count, and whoever puts one in front has to change `from`. The eye begins
// "lookIcon_start" with the very frame of "lookIcon_off", so nothing jumps when it is touched. The
// other sequences hold one frame and serve as names for a state.
inline constexpr Animation gameInterfaceAnimations[] = {
    {.name = "all", .from = "chestIconCollected", .count = 44, .time = 1000},
    {.name = "blue_unpressed", .from = "undoBlue_unpressed"},
    {.name = "blue_pressed", .from = "undoBlue_pressed"},
    {.name = "gold_unpressed", .from = "undoGold_unpressed"},
    {.name = "gold_pressed", .from = "undoGold_pressed"},
    {.name = "lookIcon_off", .from = "lookStart_01"},
    {.name = "lookIcon_start", .from = "lookStart_01", .count = 6, .time = 300},
    {.name = "lookIcon_on", .from = "lookIdle_01"},
    {.name = "lookIcon_end", .from = "lookEnd_01", .count = 6, .time = 300},
    {.name = "chestEmpty", .from = "chestIconEmpty"},
    {.name = "chestFull", .from = "chestIconCollected"},
    {.name = "keyEmpty", .from = "keyIconEmpty"},
    {.name = "keyFull", .from = "keyIconCollected"},
};

// No twins are made for undo, since these sequences show states of the interface and not moves in
// the level. With one resolution and the default fineness, 2 pixels are baked for each one of the
// frame table.
inline constexpr Definition gameInterface{
    .sheetName = "gameInterfaceSheet",
    .path = "fe/gameInterface",
    .frames = gameInterfaceFrames,
    .animations = gameInterfaceAnimations,
    .hasReverse = false,
};

// The button's three states share the scale 0.85 with the gold icon, so they keep their proportion
// to each other; a new state needs the same scale. In "puckStar_16" the number is part of the name
// and not a count: there is one frame, and no "puckStar_01" in this sheet. "diamondIcon" is
// trimmed here but keeps its whole cell in `gameInterface`, so the two can differ in size.
inline constexpr Frames gameIconsFrames[] = {
    {.name = "currencyButton_locked", .drawnAt = 0.85},
    {.name = "currencyButton_pressed", .drawnAt = 0.85},
    {.name = "currencyButton_unpressed", .drawnAt = 0.85},
    {.name = "diamondIcon"},
    {.name = "goldIcon", .drawnAt = 0.85},
    {.name = "puckStar_16"},
    {.name = "watchAdIcon_01"},
};
// One frame each, so that a currency or the star can be chosen by a short name. The states of the
// button have no sequence and go by the names of their frames.
inline constexpr Animation gameIconsAnimations[] = {
    {.name = "diamond", .from = "diamondIcon"},
    {.name = "gold", .from = "goldIcon"},
    {.name = "star", .from = "puckStar_16"},
};
// Unlike `gameInterface`, this sheet is baked in two resolutions, the second with 2 frame pixels
// for one unit on the screen.
inline constexpr Definition gameIcons{
    .sheetName = "gameHudIconsSheet",
    .path = "fe/gameHudIcons",
    .resolutions = Resolutions::both,
    .frames = gameIconsFrames,
    .animations = gameIconsAnimations,
    .hasReverse = false,
};

/// The undo screen: its step buttons, its way out, and the marks of a video recorder.
inline constexpr Frames undoAssetsFrames[] = {
    {.name = "shop_blueUndo", .cut = Cut::wholeCell},
    {.name = "shop_goldUndo", .cut = Cut::wholeCell},
    {.name = "undoControl_off"},
    {.name = "undoControl_pressed"},
    {.name = "undoControl_unpressed"},
    {.name = "undoDone_pressed"},
    {.name = "undoDone_unpressed"},
    {.name = "vhsHud_arrow"},
    {.name = "vhsHud_bar"},
};
// The three states of a step button, one frame each, so that a single sprite can change between
// them by name. "undoDone" has two states but no sequences, and is shown by frame.
inline constexpr Animation undoAssetsAnimations[] = {
    {.name = "control_unpressed", .from = "undoControl_unpressed"},
    {.name = "control_pressed", .from = "undoControl_pressed"},
    {.name = "control_off", .from = "undoControl_off"},
};
// The controls of undo are not undone themselves, so `hasReverse` is off. Only the names listed
// above can be played.
inline constexpr Definition undoAssets{
    .sheetName = "undoAssetsSheet",
    .path = "undoAssets",
    .resolutions = Resolutions::both,
    .frames = undoAssetsFrames,
    .animations = undoAssetsAnimations,
    .hasReverse = false,
};

} // namespace sprites
