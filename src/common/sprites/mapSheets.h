// The treasure map, and what stands between it and a level: the wipe and the loading screen.
#pragma once

#include "base/geometry.h"
#include "sprites/definition.h"

namespace sprites {

// Describes the sheets of the map and of the screens around it, with two small tables that lead
// from the game's terms to frames. For a way or a room, the open sides make a key, and `pathNames`
// gives the number of the piece and the point to hang it by. For an area, `mapWorld` gives the
// sheet to load, its two frames and the colours around the picture. The frame names in these
// tables are plain text, so they have to be changed together with the sheets. The wipe and the
// loading screen stand alone at the end.
inline constexpr Frames levelSelectMapFrames[] = {
    {.name = "badgeCross_cleared"},
    {.name = "badgeCross_locked"},
    {.name = "badgeCross_open"},
    {.name = "badgeCross_shut"},
    {.name = "badgeLock"},
    {.name = "badgeLock_open"},
    {.name = "badgePuck_cleared"},
    {.name = "badgePuck_locked"},
    {.name = "badgePuck_open"},
    {.name = "badgePuck_shut"},
    {.name = "badgeRing"},
    {.name = "badgeShadow"},
    {.name = "clockIcon_", .count = 12},
    {.name = "coinIcon_", .count = 8},
    {.name = "colapseIcon_", .count = 18},
    {.name = "mapBorder", .cut = Cut::wholeCell},
    {.name = "mapDecos_", .count = 10, .first = 0},
    {.name = "mapDot"},
    {.name = "map_path_", .count = 28, .cut = Cut::wholeCell},
    {.name = "puckCrown"},
    {.name = "puckCrownFx_", .count = 9},
    {.name = "puckCrownGlow"},
    {.name = "puckStar_", .count = 16},
    {.name = "scrollIcon"},
    {.name = "scrollLeft_down_", .count = 9},
    {.name = "scrollLeft_up_", .count = 9},
    {.name = "scrollMid_down_", .count = 9},
    {.name = "scrollMid_up_", .count = 9},
    {.name = "scrollRight_down_", .count = 9},
    {.name = "scrollRight_up_", .count = 9},
    {.name = "shovelsIcon_", .count = 18},
    {.name = "treasureIcon_", .count = 5},
    {.name = "tutorial_circle"},
};
// A still state shares a frame with the sequence that leads to or from it, so nothing jumps:
// "star_collect" begins with the frame of "star_empty" and ends with that of "star_full".
// "artifactLevel_open" begins in the same way with the idle frame. Coin, clock and collapse keep
// one pace: 336 by 8, 504 by 12 and 756 by 18 all make 42 ms a frame.
inline constexpr Animation levelSelectMapAnimations[] = {
    {.name = "scrollLevel", .from = "scrollIcon"},
    {.name = "coinLevel", .from = "coinIcon_01", .count = 8, .time = 336, .loopCount = 0},
    {.name = "timeLevel", .from = "clockIcon_01", .count = 12, .time = 504, .loopCount = 0},
    {.name = "collapseLevel", .from = "colapseIcon_01", .count = 18, .time = 756, .loopCount = 0},
    {.name = "shovelLevel", .from = "shovelsIcon_01", .count = 18, .time = 500, .loopCount = 0},
    {.name = "artifactLevel_idle", .from = "treasureIcon_01"},
    {.name = "artifactLevel_open", .from = "treasureIcon_01", .count = 5, .time = 210},
    {.name = "scrollLeft_up", .from = "scrollLeft_up_01", .count = 9, .time = 600, .loopCount = 0},
    {.name = "scrollLeft_down", .from = "scrollLeft_down_01", .count = 9, .time = 600, .loopCount = 0},
    {.name = "scrollMid_up", .from = "scrollMid_up_01", .count = 9, .time = 600, .loopCount = 0},
    {.name = "scrollMid_down", .from = "scrollMid_down_01", .count = 9, .time = 600, .loopCount = 0},
    {.name = "scrollRight_up", .from = "scrollRight_up_01", .count = 9, .time = 600, .loopCount = 0},
    {.name = "scrollRight_down", .from = "scrollRight_down_01", .count = 9, .time = 600, .loopCount = 0},
    {.name = "star_empty", .from = "puckStar_01"},
    {.name = "star_collect", .from = "puckStar_01", .count = 16, .time = 700},
    {.name = "star_full", .from = "puckStar_16"},
    {.name = "crown_fx", .from = "puckCrownFx_01", .count = 9, .time = 400},
};
// The decorations count from 0, so their ten names are "mapDecos_00" to "mapDecos_09"; the other
// runs start at 01. Nothing on the map is undone, so there are no twins.
inline constexpr Definition levelSelectMap{
    .sheetName = "levelSelectMapSheet",
    .path = "map/levelSelect",
    .resolutions = Resolutions::both,
    .frames = levelSelectMapFrames,
    .animations = levelSelectMapAnimations,
    .hasReverse = false,
};

/// The piece that draws a way or a room with these open sides. `file` is the number in "map_path_01".
struct PathName {
    // The key lists the open sides in the order top, left, right, bottom, then "Path" or "Room",
    // and for some a variant. `file` is text because its leading zero belongs to the frame's name:
    // "04" makes "map_path_04".
    std::string_view key, file;
    double anchorX, anchorY; ///< on the side that is open, or in the middle
};
// In each direction the anchor lies at 0 if only left or top is open, at 1 if only right or bottom
// is, and at 0.5 if both or neither are. So "leftRightBot_Path" has 0.5 across and 1 down, the
// middle of its lower edge. Pieces that run straight through exist as "_a" and "_b", and a key
// without that ending finds nothing. The rows follow the numbers and not the keys, so a key has to
// be searched for. The 28 rows match the count of "map_path_".
inline constexpr PathName pathNames[] = {
    {"bot_Room", "01", 0.5, 1},           {"leftBot_Path", "02", 0, 1},         {"leftBot_Room", "03", 0, 1},
    {"leftRightBot_Path", "04", 0.5, 1},  {"leftRightBot_Room", "05", 0.5, 1},  {"leftRight_Path_b", "06", 0.5, 0.5},
    {"leftRight_Room_a", "07", 0.5, 0.5}, {"leftRight_Room_b", "08", 0.5, 0.5}, {"leftRight_Path_a", "09", 0.5, 0.5},
    {"left_Room", "10", 0, 0.5},          {"rightBot_Room", "11", 1, 1},        {"rightBot_Path", "12", 1, 1},
    {"right_Room", "13", 1, 0.5},         {"topBot_Path_a", "14", 0.5, 0.5},    {"topBot_Room_a", "15", 0.5, 0.5},
    {"topBot_Room_b", "16", 0.5, 0.5},    {"topBot_Path_b", "17", 0.5, 0.5},    {"topLeftBot_Path", "18", 0, 0.5},
    {"topLeftRight_Path", "19", 0.5, 0},  {"topLeftRight_Room", "20", 0.5, 0},  {"topLeft_Path", "21", 0, 0},
    {"topLeft_Room", "22", 0, 0},         {"topRightBot_Room", "23", 1, 0.5},   {"topRightBot_Path", "24", 1, 0.5},
    {"topRight_Path", "25", 1, 0},        {"topRight_Room", "26", 1, 0},        {"topLeftBot_Room", "27", 0, 0.5},
    {"top_Room", "28", 0.5, 0},
};

// Each area has a sketch for the head of its map, and a picture for the backdrop and its photograph.
inline constexpr Frames mapWorld1Frames[] = {{.name = "areaDrawing_01"}, {.name = "map_area_1", .cut = Cut::wholeCell}};
// The number is part of each name, with two digits for the sketch and one for the picture. The
// sketch is trimmed; the picture keeps its cell, so that it fills the same space in each area.
inline constexpr Frames mapWorld2Frames[] = {{.name = "areaDrawing_02"}, {.name = "map_area_2", .cut = Cut::wholeCell}};
inline constexpr Frames mapWorld3Frames[] = {{.name = "areaDrawing_03"}, {.name = "map_area_3", .cut = Cut::wholeCell}};
inline constexpr Frames mapWorld4Frames[] = {{.name = "areaDrawing_04"}, {.name = "map_area_4", .cut = Cut::wholeCell}};
inline constexpr Frames mapWorld5Frames[] = {{.name = "areaDrawing_05"}, {.name = "map_area_5", .cut = Cut::wholeCell}};
// A sheet for each area allows one large picture to be loaded without the other four. There is one
// resolution, at the default fineness of 2.
inline constexpr Definition mapWorld1{.sheetName = "mapWorld1Sheet", .path = "map/world1", .frames = mapWorld1Frames};
inline constexpr Definition mapWorld2{.sheetName = "mapWorld2Sheet", .path = "map/world2", .frames = mapWorld2Frames};
inline constexpr Definition mapWorld3{.sheetName = "mapWorld3Sheet", .path = "map/world3", .frames = mapWorld3Frames};
inline constexpr Definition mapWorld4{.sheetName = "mapWorld4Sheet", .path = "map/world4", .frames = mapWorld4Frames};
inline constexpr Definition mapWorld5{.sheetName = "mapWorld5Sheet", .path = "map/world5", .frames = mapWorld5Frames};

// Ties an area's sheet to the frames and colours that go with it. The sheet is held by reference,
// so nothing is copied, but the definition has to outlive the entry and an entry can't be assigned
// to.
struct MapWorld {
    const Definition& sheet;
    std::string_view areaDrawing, picture; ///< frames
    Colour background;                     ///< below the picture
    Colour fadeTo;                         ///< at the bottom of the screen
};
// The place in this list is the area's number less 1, so the order is fixed: area 3 reads entry 2,
// which is `mapWorld3`. `mapWorld` takes 1 to 5 and does not check; a sixth area needs its frames,
// its definition and a row here.
inline constexpr MapWorld mapWorlds[] = {
    {mapWorld1, "areaDrawing_01", "map_area_1", rgb(86, 100, 52), rgb(111, 48, 75, 0.65)},
    {mapWorld2, "areaDrawing_02", "map_area_2", rgb(250, 209, 128), rgb(254, 212, 129, 0.65)},
    {mapWorld3, "areaDrawing_03", "map_area_3", rgb(1, 25, 27), rgb(61, 163, 169, 0.65)},
    {mapWorld4, "areaDrawing_04", "map_area_4", rgb(38, 44, 66), rgb(38, 44, 66, 0.65)},
    {mapWorld5, "areaDrawing_05", "map_area_5", rgb(217, 235, 244), rgb(38, 44, 66, 0.65)},
};
/// Areas count from 1.
constexpr const MapWorld& mapWorld(int area) { return mapWorlds[area - 1]; }

// Cut to the ink, without a record of the place in the cell, so whatever shows these two has to
// place them itself.
inline constexpr Frames swipeTitleFrames[] = {{.name = "altSmall", .cut = Cut::toInk},
                                              {.name = "kovSmall", .cut = Cut::toInk}};
// No sequences: the movement of the wipe comes from outside the sheet.
inline constexpr Definition swipeTitle{
    .sheetName = "swipeTitle", .path = "transition/swipeTitle", .frames = swipeTitleFrames};

// The names run from "loading_01" to "loading_31".
inline constexpr Frames loadingFrames[] = {{.name = "loading_", .count = 31}};
// Loops because the length of a wait isn't known beforehand; a round takes 1300 ms.
inline constexpr Animation loadingAnimations[] = {
    {.name = "loading", .from = "loading_01", .count = 31, .time = 1300, .loopCount = 0}};
// Waiting is not a move that can be undone, so the loop has no twin.
inline constexpr Definition loading{
    .sheetName = "loadingSheet",
    .path = "fe/loading",
    .resolutions = Resolutions::unmarked,
    .frames = loadingFrames,
    .animations = loadingAnimations,
    .hasReverse = false,
};

} // namespace sprites
