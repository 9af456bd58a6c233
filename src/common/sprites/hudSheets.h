// The bars of the menus, and the pieces of buttons and panels of any size.
#pragma once

#include "sprites/definition.h"

namespace sprites {

/// A frame that meets others at its edges, so nothing is trimmed off it.
constexpr Frames piece(std::string_view name) { return {.name = name, .cut = Cut::wholeCell}; }

// Corners exist for the left side only, in three sets: base, pressed and unpressed. Trimming would
// take off clear margins and shift a corner against the edges that it has to meet.
inline constexpr Frames buttonCornersFrames[] = {
    piece("buttonBase_botLeft"),    piece("buttonBase_topLeft"),      piece("buttonPressed_botLeft"),
    piece("buttonPressed_topLeft"), piece("buttonUnpressed_botLeft"), piece("buttonUnpressed_topLeft"),
};
// The corners have a sheet apart from the edges because `isNearest` holds for a whole sheet: here
// it stays off, so corners are smoothed when scaled.
inline constexpr Definition buttonCorners{
    .sheetName = "buttonCornerPartsSheet",
    .path = "fe/buttonCornerParts",
    .resolutions = Resolutions::both,
    .frames = buttonCornersFrames,
};

// The same three sets as the corners, each with a bottom, a left edge, a middle and a top. A right
// edge has no picture of its own.
inline constexpr Frames buttonStretchFrames[] = {
    piece("buttonBase_bot"),       piece("buttonBase_left"),     piece("buttonBase_mid"),
    piece("buttonBase_top"),       piece("buttonPressed_bot"),   piece("buttonPressed_left"),
    piece("buttonPressed_mid"),    piece("buttonPressed_top"),   piece("buttonUnpressed_bot"),
    piece("buttonUnpressed_left"), piece("buttonUnpressed_mid"), piece("buttonUnpressed_top"),
};
// These pieces are pulled to the size of the button. Smoothing would blend their borders with what
// lies next to them in the sheet or with clear pixels, and seams would show.
inline constexpr Definition buttonStretch{
    .sheetName = "buttonStretchPartsSheet",
    .path = "fe/buttonStretchParts",
    .resolutions = Resolutions::both,
    .frames = buttonStretchFrames,
    .isNearest = true,
};

// An icon stands alone, so it may be trimmed; the table remembers where it lay in its cell, and it
// keeps its place.
inline constexpr Frames buttonIconsFrames[] = {
    {.name = "buttonIcon_back"},         {.name = "buttonIcon_exit"},     {.name = "buttonIcon_exitGame"},
    {.name = "buttonIcon_gameSettings"}, {.name = "buttonIcon_inbox"},    {.name = "buttonIcon_leaderboard"},
    {.name = "buttonIcon_museum"},       {.name = "buttonIcon_polaroid"}, {.name = "buttonIcon_retry"},
    {.name = "buttonIcon_settings"},     {.name = "buttonIcon_social"},
};
// There are no sequences, so an icon is chosen by the name of its frame.
inline constexpr Definition buttonIcons{
    .sheetName = "buttonIconsSheet",
    .path = "fe/buttonIcons/mainHud",
    .resolutions = Resolutions::both,
    .frames = buttonIconsFrames,
};

// Pieces that keep their shape: corners, rims and ends. Only "bubblePoint" has another scale for
// the second resolution, which would otherwise follow `drawnAt` and be 1.
inline constexpr Frames gameHudFrames[] = {
    {.name = "bubblePoint", .cut = Cut::wholeCell, .drawnAtSecond = 2}, // shown at its size in pixels
    piece("capsuleBarStroke"),
    piece("claimFrame_corner"),
    piece("overlayHole_botLeft"),
    piece("overlayHole_topLeft"),
    piece("overlayInnerFrame_botLeft"),
    piece("overlayInnerFrame_topLeft"),
    piece("overlayWhiteFrame_topLeft"),
    piece("portraitFrame_corner"),
    piece("portrait_rim_back"),
    piece("portrait_rim_front"),
    piece("ribbonSide"),
    piece("topFrame_corner"),
};
// In the second resolution 100 units on the screen take 196 frame pixels, not the 200 of the other
// sheets here that have two.
inline constexpr Definition gameHud{
    .sheetName = "gameHudSheet",
    .path = "fe/gameHud",
    .resolutions = Resolutions::both,
    .secondScale = 1.96,
    .frames = gameHudFrames,
};

// Edges, middles and slices that are stretched between the pieces of `gameHud`. A frame such as
// "overlayHole" is thus put together from both sheets, and its parts must fit across them.
inline constexpr Frames gameHudStretchFrames[] = {
    piece("botHud_stroke"),
    piece("claimFrame_left"),
    piece("claimFrame_up"),
    piece("currencySlice"),
    piece("lineSlice"),
    piece("overlayHole_bot"),
    piece("overlayHole_left"),
    piece("overlayHole_mid"),
    piece("overlayHole_top"),
    piece("overlayInnerFrame_bot"),
    piece("overlayInnerFrame_left"),
    piece("overlayInnerFrame_mid"),
    piece("overlayInnerFrame_top"),
    piece("overlayWhiteFrame_left"),
    piece("overlayWhiteFrame_mid"),
    piece("overlayWhiteFrame_top"),
    piece("portraitFrame_stroke"),
    piece("ribbonSlice"),
    piece("topFrame_slice"),
};
// `secondScale` stays at 2 here, unlike in `gameHud`, so sizes in frame pixels can't be carried
// from one sheet to the other.
inline constexpr Definition gameHudStretch{
    .sheetName = "gameHudStretchSheet",
    .path = "fe/gameHudStretch",
    .resolutions = Resolutions::both,
    .frames = gameHudStretchFrames,
    .isNearest = true,
};

// `piece` takes no count, so the three edges, "notificationArrow_edge_01" to "03", are written out
// with the same cut.
inline constexpr Frames newsArrowFrames[] = {
    piece("notificationArrow"),
    {.name = "notificationArrow_edge_", .count = 3, .cut = Cut::wholeCell},
};
// The path has no folder, so picture and drawing lie directly below their roots.
inline constexpr Definition newsArrow{
    .sheetName = "NewsArrowSheet",
    .path = "newsArrow",
    .resolutions = Resolutions::both,
    .frames = newsArrowFrames,
};

/// Baked larger than it stands in the bar, since the rank-up popup shows it at twice that size.
constexpr Frames badgePart(std::string_view name, int count = 0) {
    // At 0.625 a part of 80 units stands in the bar at 50, and in the popup at 100. A count of 0
    // means one frame of this very name; with 6, "badgeEdge_" becomes "badgeEdge_01" to
    // "badgeEdge_06".
    return {.name = name, .count = count, .cut = Cut::wholeCell, .drawnAt = 0.625};
}
// The glow and the shine do not go through `badgePart`, so their scale stays 1 while the other
// parts have 0.625. Whoever puts the badge together has to allow for the difference.
inline constexpr Frames rankBadgeFrames[] = {
    badgePart("badgeBigCompass"),
    badgePart("badgeChestGold"),
    badgePart("badgeChestIron"),
    badgePart("badgeCircleHalf"),
    badgePart("badgeCrown"),
    badgePart("badgeEdge_", 6),
    piece("badgeGlowQuarter"),
    badgePart("badgeRibbon_back"),
    badgePart("badgeRibbon_front"),
    badgePart("badgeRibbon_slice"),
    {.name = "badgeShineHalf_", .count = 4, .cut = Cut::wholeCell},
    badgePart("badgeShovel"),
    badgePart("badgeSmallCompass"),
};
// No sequences: the four frames of the shine are reached by name or number.
inline constexpr Definition rankBadge{
    .sheetName = "rankBadgeSheet",
    .path = "rankBadge/rankBadge",
    .resolutions = Resolutions::both,
    .frames = rankBadgeFrames,
};

// Named like a run in `gameFX`, but `held` stays 1 here, so each of the ten frames has its own
// drawing.
inline constexpr Frames sparkFxFrames[] = {{.name = "fx_collect_item_", .count = 10}};
// Plays once. Sparks that go on have to be started again.
inline constexpr Animation sparkFxAnimations[] = {
    {.name = "spark", .from = "fx_collect_item_01", .count = 10, .time = 480},
};
// Nothing here is undone, so there is no "spark_reverse" to ask for.
inline constexpr Definition sparkFx{
    .sheetName = "sparkFxSheet",
    .path = "store/sparkFx",
    .frames = sparkFxFrames,
    .animations = sparkFxAnimations,
    .hasReverse = false,
};

} // namespace sprites
