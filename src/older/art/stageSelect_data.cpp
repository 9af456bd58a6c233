#include "art/stageSelect_data.h"

#include "core/game.h"
#include "sprites/hudSheets.h"
#include "sprites/interfaceSheets.h"
#include "sprites/itemSheets.h"
#include "sprites/mapSheets.h"
#include "sprites/tutorialSheets.h"
#include "sprites/victorySheets.h"

namespace older::stageSelect_data {

namespace {

constexpr const sprites::Definition& map = sprites::levelSelectMap;
constexpr double liveRingRadius = 73, ringScale = ringRadius / liveRingRadius;
constexpr double stepTime = 480; // ms; the second picture comes halfway, with the sound of the unlock

/// The picture of the row steps to a second one, if that is named.
constexpr Borrowed stepping(Borrowed row, std::string_view then) {
    row.then = then;
    row.time = stepTime;
    return row;
}

/// The picture of the row is the first of so many, which take `time` ms.
constexpr Borrowed moving(Borrowed row, int count, double time, int loopCount = 1) {
    row.count = count;
    row.time = time;
    row.loopCount = loopCount;
    return row;
}

// The offsets of both looks put the level's name on the middle of the badge.
constexpr Borrowed puck(std::string_view name, std::string_view from, std::string_view then = {}) {
    return stepping({name, map, from, {120, 138}, 1.15, {0, 20}}, then);
}
constexpr Borrowed cross(std::string_view name, std::string_view from, std::string_view then = {}) {
    return stepping({name, map, from, {166, 128}, 1.15, {-15, 45}}, then);
}

constexpr Borrowed star(std::string_view name, std::string_view from, int count = 1) {
    return moving({name, map, from, {48, 48}}, count, 700);
}

/// The offset lifts the icon of a level above its name.
constexpr Borrowed icon(std::string_view name, std::string_view from, Point offset, int count = 1, double time = 100) {
    return moving({name, map, from, {60, 60}, 1, offset}, count, time, forever);
}

constexpr Borrowed crown(std::string_view name, std::string_view from) {
    return {name, map, from, {72, 60}, 1, {-5, -32}};
}

/// Sparks fly in front of the crown, which stays.
constexpr Borrowed crownEarn() {
    Borrowed row = moving(crown("crownEarn", "puckCrownFx_01"), 9, 440);
    row.over = row.then = "puckCrown";
    return row;
}

constexpr Borrowed rim(std::string_view name, std::string_view from, double middle) {
    Borrowed row{name, sprites::gameHud, from, {185, 185}, ringScale, {0, middle * ringScale}};
    row.mirror = Mirror::doubled;
    return row;
}

constexpr Borrowed exitButton(std::string_view name, Colour fill) {
    Borrowed row{name, sprites::buttonIcons, "buttonIcon_exit", {72, 72}, 1.15, {-6, -6}};
    row.fill = fill;
    return row;
}

// Each row begins with the older name, the live sheet and frame, the cell, the scale and the offset.
constexpr Borrowed rows[] = {
    puck("buttonLocked", "badgePuck_locked"),
    puck("buttonUnlocked", "badgePuck_open"),
    puck("buttonCleared", "badgePuck_cleared"),
    puck("buttonUnlock", "badgePuck_locked", "badgePuck_open"),
    puck("buttonClear", "badgePuck_open", "badgePuck_cleared"),
    {"xLocked", map, "badgeCross_locked", {166, 128}, 1.6, {-23, 0}}, // larger, or its name would cover it
    cross("xUnlocked", "badgeCross_open"),
    cross("xCleared", "badgeCross_cleared"),
    cross("xUnlock", "badgeCross_locked", "badgeCross_open"),
    cross("xClear", "badgeCross_open", "badgeCross_cleared"),
    star("starEmpty", "puckStar_01"),
    star("starFull", "puckStar_16"),
    star("starFill", "puckStar_01", 16),
    crown("crown", "puckCrown"),
    crownEarn(),
    icon("coin", "coinIcon_01", {12, 0}, 8, 336), // It is shown turned by a quarter, so its x runs down.
    icon("clock", "clockIcon_01", {0, -26}, 12, 504),
    icon("artifact", "treasureIcon_01", {0, 18}),
    icon("collapse", "colapseIcon_01", {0, -72}, 18, 756),
    icon("limitedMoves", "shovelsIcon_01", {0, -6}, 18, 500),
    {"movie", sprites::gameIcons, "watchAdIcon_01", {60, 60}, 1, {0, -44}},

    // The three statistics. Their offsets bring them onto one line, and clear of their counts.
    {"mapStar_16", map, "puckStar_16", {50, 50}, 1, {20, 6}},
    {"chestGold_iddle_01", sprites::chests, "chestGold_idle", {55, 50}, 0.6, {25, 26}},
    {"perfect_crown_18", map, "puckCrown", {50, 50}, 0.75, {12, 24}},
    exitButton("button_Exit", {}),
    exitButton("button_Exit_pressed", rgb(170, 170, 170)),

    {"coinStack_01", sprites::normalLoot, "goldStack", {100, 84}, 1.05, {0, -10}},
    rim("portrait_topRim", "portrait_rim_back", -35),
    rim("portrait_btmRim", "portrait_rim_front", 65),
    {"facebookPortrait", sprites::tutorialPortraits, "Digger_neutral", {50, 50}, 0.2},
};

} // namespace

Ref<BorrowedSprite> newSprite(Game& game, std::string_view name) {
    return std::make_shared<BorrowedSprite>(game, rows, name);
}

Ref<MaskedGroup> newPortraitMask(Game& game, Point ringCentre) {
    constexpr double holeRadius = 54.75, holeY = 63; // as the mask is drawn, from its middle
    constexpr double scale = ringRadius / holeRadius;
    const auto group = std::make_shared<MaskedGroup>(game.textures.get("assets/images/fe/hudPortraitMask.png"));
    group->maskScaleX = group->maskScaleY = scale;
    group->maskX = ringCentre.x;
    group->maskY = ringCentre.y - holeY * scale;
    return group;
}

} // namespace older::stageSelect_data
