/*
 * Keeps the fixed tables that describe debris, effects and popping words, and finds their rows by
 * name. Three arrays hold the rows, and small builder functions fill in those texts that share one
 * motion, so that such a row states only what sets it apart. A single template does the searching,
 * and each public finder binds it to one table. Callers get pointers or spans into the arrays
 * themselves, never copies; the arrays are constant and live as long as the program, so a result
 * can be kept and shared.
 */
#include "sprites/presets.h"

#include <algorithm>

namespace sprites {
namespace {

// clang-format off
constexpr ChunkPreset chunks[] = {
    {.name = "plank", .scalar = 1.5, .force = 2, .sequence = "plankChunk"},

    // A breaking plank falls apart in its own shape.
    {.name = "plankChunk_backLeft", .scalar = 1.1, .force = 2, .forceOffsetY = -10, .lifeTime = 1800,
     .sequence = "plankChunk_backLeft", .noOffset = true},
    {.name = "plankChunk_backRight", .scalar = 1.1, .force = 2, .forceOffsetY = -10, .lifeTime = 1800,
     .sequence = "plankChunk_backRight", .noOffset = true},
    {.name = "plankChunk_frontLeft", .scalar = 1.1, .force = 2, .forceOffsetY = -10, .lifeTime = 1800,
     .sequence = "plankChunk_frontLeft", .noOffset = true},
    {.name = "plankChunk_frontRight", .scalar = 1.1, .force = 2, .forceOffsetY = -10, .lifeTime = 1800,
     .sequence = "plankChunk_frontRight", .noOffset = true},
    {.name = "plankChunk_supportLeft", .scalar = 1.1, .force = 1, .forceOffsetY = -10, .lifeTime = 3000,
     .sequence = "plankChunk_supportLeft", .noOffset = true},
    {.name = "plankChunk_supportRight", .scalar = 1.1, .force = 1, .forceOffsetY = -10, .lifeTime = 3000,
     .sequence = "plankChunk_supportRight", .noOffset = true},

    {.name = "stone", .gravity = 3, .force = 7, .sequence = "stoneChunk"},
    {.name = "dirt", .scalar = 1.2, .force = 3, .forceOffsetY = -10, .sequence = "dirtChunk",
     .numberRandom = 5, .tint = rgb(146, 96, 67)},
    {.name = "itemChest", .scalar = 1.3, .force = 6, .sequence = "plankChunk", .tint = rgb(230, 200, 190)},
    {.name = "gemChest", .force = 6, .sequence = "dirtChunk", .numberRandom = 5, .tint = rgb(170, 173, 98)},
    {.name = "artifactChest", .force = 6, .sequence = "dirtChunk", .numberRandom = 5,
     .tint = rgb(170, 173, 98)},
    {.name = "dynamite", .force = 8, .sequence = "dirtChunk", .numberRandom = 5, .tint = rgb(146, 96, 67)},
    {.name = "vine", .scalar = 1.5, .force = 7, .sequence = "vineChunk", .numberRandom = 2},
    {.name = "boulder", .gravity = 3, .scalar = 1.5, .force = 7, .sequence = "boulderChunk"},
    {.name = "mushroom", .scalar = 1.3, .force = 7, .sequence = "mushChunk", .numberRandom = 3},
    {.name = "ice", .gravity = 3, .scalar = 1.5, .force = 7, .sequence = "iceChunk"},
    {.name = "gold", .gravity = 1, .scalar = 1.3, .force = 5, .lifeTime = 4000, .sequence = "goldChunk",
     .numberRandom = 4, .col = false},
    {.name = "enemy", .scalar = 0.6, .force = 6, .sequence = "dirtChunk", .numberRandom = 5},
    {.name = "iceBoulder", .scalar = 1.2, .force = 2, .forceOffsetY = -10, .sequence = "dirtChunk", .numberRandom = 5},
    {.name = "clockPurple", .scalar = 1.2, .force = 3, .forceOffsetY = -10, .sequence = "dirtChunk",
     .numberRandom = 5, .tint = rgb(102, 85, 153)},
    {.name = "clockGray", .scalar = 1.2, .force = 3, .forceOffsetY = -10, .sequence = "dirtChunk",
     .numberRandom = 5, .tint = rgb(153, 153, 153)},
    {.name = "gear", .gravity = 3.5, .force = 6, .sequence = "gearChunk", .numberRandom = 3},
};

// No row gives a third alpha, so these effects have one stretch, `lifeTime` long. A negative
// `scaleX` mirrors the picture; both of its values need the same sign, or the picture would shrink
// to nothing and turn over on the way. The sign does not follow the side in the name:
// `playerMoveLeft` is mirrored, `playerLandLeft` is not. The digger's left and right rows are not
// mirrored about 0 either: `playerHitLeft` starts at -91 and `playerHitRight` at 75, which lie
// evenly about -8, so flipping a sign does not give the other side.
const FxPreset effects[] = {
    {.name = "default", .fxType = "collect_artifact"},

    // What breaks
    {.name = "tileBreakFront", .fxType = "tileBreak", .alpha = {1, 0.7}, .scaleX = {0.75, 1},
     .scaleY = {0.75, 1.2}, .offsetY = {25, 100}, .lifeTime = 700, .layer = FxLayer::gameSpaceOver},
    {.name = "tileBreakBack", .fxType = "tileBreakBack", .alpha = {1, 0.3}, .scaleX = {0.75, 1},
     .scaleY = {0.75, 1.5}, .offsetY = {80, 250}, .lifeTime = 1200, .layer = FxLayer::gameSpaceBack},
    {.name = "vineBreakFront", .fxType = "vineBreak", .scaleX = {1.3, 1.1}, .scaleY = {1.3, 1.5},
     .offsetY = {10, 200}, .lifeTime = 1300, .layer = FxLayer::gameSpaceOver},
    {.name = "vineBreakBack", .fxType = "vineBreak", .tint = rgb(230, 230, 230), .scaleX = {1.1, 0.8},
     .scaleY = {1.1, 1}, .offsetY = {60, 400}, .lifeTime = 1600, .layer = FxLayer::gameSpaceBack},
    {.name = "digLeft", .fxType = "dig_side", .scaleX = {1.5, 1.5}, .scaleY = {1.5, 1.5},
     .offsetY = {-70, 70}, .lifeTime = 1250},
    {.name = "digRight", .fxType = "dig_side", .scaleX = {-1.5, -1.5}, .scaleY = {1.5, 1.5},
     .offsetX = {20, 0}, .offsetY = {-100, 0}, .lifeTime = 1250},
    {.name = "digDown", .fxType = "dig_down", .scaleX = {1.5, 1.5}, .scaleY = {1.5, 1.5},
     .offsetY = {-80, 100}, .rotation = {-30, 0}, .lifeTime = 840},
    {.name = "explode", .fxType = "explode", .scaleX = {1.2, 1.6}, .scaleY = {1.2, 1.6}, .lifeTime = 630},
    {.name = "dynamite_trigger_l", .fxType = "dynamite_trigger1", .alpha = {1, 0.6}, .scaleX = {0.5, 0.7},
     .scaleY = {0.5, 0.7}, .offsetX = {-20, -30}, .offsetY = {-30, -16}, .lifeTime = 450},
    {.name = "dynamite_trigger_r", .fxType = "dynamite_trigger2", .scaleX = {0.8, 1.1}, .scaleY = {0.8, 1.1},
     .offsetX = {24, 8}, .offsetY = {-36, -8}, .lifeTime = 420},

    // What is found
    {.name = "artifact", .fxType = "collect_artifact", .scaleX = {1, 1.2}, .scaleY = {1, 1.2},
     .lifeTime = 882},
    {.name = "itemPoof", .fxType = "poof", .alpha = {1, 0.8}, .scaleX = {0.9, 1.2}, .scaleY = {0.9, 1.2},
     .lifeTime = 700},
    {.name = "gold", .fxType = "goldFX", .scaleX = {0.6, 0.8}, .scaleY = {0.6, 0.8}, .lifeTime = 420},
    {.name = "goldTile", .fxType = "goldTileFX", .scaleX = {0.5, 0.9}, .scaleY = {0.5, 0.9}, .lifeTime = 500},
    {.name = "tokenRefill", .fxType = "collect_item", .scaleX = {0.7, 1}, .scaleY = {0.7, 1}, .lifeTime = 420,
     .layer = FxLayer::feedback},

    // Who fights and who falls
    {.name = "enemyPoof", .fxType = "poof", .alpha = {1, 0.7}, .scaleX = {1, 1.5}, .scaleY = {1, 1.5},
     .offsetY = {0, -12}, .lifeTime = 700},
    {.name = "fight", .fxType = "fight", .alpha = {1, 0}, .scaleX = {1.08, 1.45}, .scaleY = {1.08, 1.45},
     .lifeTime = 1260, .transition = inExpo},
    {.name = "fightOff", .fxType = "poof", .alpha = {0.9, 0}, .scaleX = {1.2, 2}, .scaleY = {1.2, 2},
     .lifeTime = 1260, .layer = FxLayer::gameSpaceOver},

    // Dust at the feet. It flies off to the side that the name tells.
    {.name = "landLeft", .fxType = "dash", .alpha = {0.9, 0}, .scaleX = {0.55, 0.8}, .scaleY = {0.55, 0.8},
     .offsetX = {-24, -22}, .offsetY = {34, -4}, .lifeTime = 500, .layer = FxLayer::gameSpaceOver},
    {.name = "landRight", .fxType = "dash", .alpha = {0.9, 0}, .scaleX = {-0.55, -0.8}, .scaleY = {0.55, 0.8},
     .offsetX = {24, 22}, .offsetY = {34, -4}, .lifeTime = 500, .layer = FxLayer::gameSpaceOver},
    {.name = "landHardLeft", .fxType = "dash", .scaleX = {0.8, 1.3}, .scaleY = {0.8, 1.2},
     .offsetX = {-26, -40}, .offsetY = {30, -8}, .lifeTime = 700, .layer = FxLayer::gameSpaceOver},
    {.name = "landHardRight", .fxType = "dash", .scaleX = {-0.8, -1.3}, .scaleY = {0.8, 1.2},
     .offsetX = {26, 40}, .offsetY = {30, -8}, .lifeTime = 700, .layer = FxLayer::gameSpaceOver},

    // They start from the digger's feet, 60 below the middle of his cell. His dust stays behind him.
    {.name = "playerMoveLeft", .fxType = "dash", .alpha = {0.8, 0}, .scaleX = {-0.4, -0.55},
     .scaleY = {0.4, 0.5}, .offsetX = {14, 10}, .offsetY = {-20, -4}, .lifeTime = 400,
     .layer = FxLayer::gameSpaceOver},
    {.name = "playerMoveRight", .fxType = "dash", .alpha = {0.8, 0}, .scaleX = {0.4, 0.55},
     .scaleY = {0.4, 0.5}, .offsetX = {-28, -10}, .offsetY = {-20, -4}, .lifeTime = 400,
     .layer = FxLayer::gameSpaceOver},
    {.name = "playerDashLeft", .fxType = "dash", .scaleX = {-0.9, -1.2}, .scaleY = {0.8, 0.9},
     .offsetX = {22, 20}, .offsetY = {-28, -4}, .lifeTime = 600, .layer = FxLayer::gameSpaceOver},
    {.name = "playerDashRight", .fxType = "dash", .scaleX = {0.9, 1.2}, .scaleY = {0.8, 0.9},
     .offsetX = {-38, -20}, .offsetY = {-28, -4}, .lifeTime = 600, .layer = FxLayer::gameSpaceOver},
    {.name = "playerDigDown", .fxType = "dig_down", .scaleX = {1, 1.1}, .scaleY = {1, 1.1},
     .offsetX = {22, 0}, .offsetY = {-38, 0}, .lifeTime = 840},
    {.name = "playerDigLeft", .fxType = "dig_side", .scaleX = {1, 1.1}, .scaleY = {1, 1.1},
     .offsetX = {-55, 0}, .offsetY = {-38, 0}, .lifeTime = 840},
    {.name = "playerDigRight", .fxType = "dig_side", .scaleX = {-1, -1.1}, .scaleY = {1, 1.1},
     .offsetX = {39, 0}, .offsetY = {-38, 0}, .lifeTime = 840},
    {.name = "playerHitDown", .fxType = "hit", .offsetX = {34, 0}, .offsetY = {-10, 0}, .lifeTime = 170},
    {.name = "playerHitLeft", .fxType = "hit", .offsetX = {-91, 0}, .offsetY = {-28, 0}, .lifeTime = 170},
    {.name = "playerHitRight", .fxType = "hit", .offsetX = {75, 0}, .offsetY = {-28, 0}, .lifeTime = 170},
    {.name = "playerLandLeft", .fxType = "dash", .alpha = {0.9, 0}, .scaleX = {0.5, 0.7},
     .scaleY = {0.5, 0.6}, .offsetX = {-28, -16}, .offsetY = {-20, -4}, .lifeTime = 450,
     .layer = FxLayer::gameSpaceOver},
    {.name = "playerLandRight", .fxType = "dash", .alpha = {0.9, 0}, .scaleX = {-0.5, -0.7},
     .scaleY = {0.5, 0.6}, .offsetX = {12, 16}, .offsetY = {-20, -4}, .lifeTime = 450,
     .layer = FxLayer::gameSpaceOver},
    {.name = "playerLandHardLeft", .fxType = "dash", .scaleX = {0.8, 1.2}, .scaleY = {0.8, 1.1},
     .offsetX = {-32, -34}, .offsetY = {-28, -8}, .lifeTime = 650, .layer = FxLayer::gameSpaceOver},
    {.name = "playerLandHardRight", .fxType = "dash", .scaleX = {-0.8, -1.2}, .scaleY = {0.8, 1.1},
     .offsetX = {16, 34}, .offsetY = {-28, -8}, .lifeTime = 650, .layer = FxLayer::gameSpaceOver},
};
// clang-format on

/// A word that pops up, and goes.
constexpr FxPreset shout(std::string_view name, std::string_view text, double up, FxLayer layer) {
    // The third alpha brings in the second stretch: the word grows from 0.3 to 0.9 in 400 ms, then
    // fades at that size for 500 ms, 900 ms in all. `up` is where it starts, and its sign picks
    // where the first stretch ends: 30 goes to -15, while -120 goes to -50, as 0 would. The last
    // offset counts from the start of the second stretch, so 0 means that the word stays put while
    // it fades. The literals need their ".0", since an int that depends on `up` may not be
    // narrowed to double inside braces.
    return {.name = name,
            .text = text,
            .alpha = {1, 1, 0},
            .scaleX = {0.3, 0.9, 0.9},
            .scaleY = {0.3, 0.9, 0.9},
            .offsetX = {0, 0, 0},
            .offsetY = {up, up > 0 ? -15.0 : -50.0, 0},
            .rotation = {0, 0, 0},
            .lifeTime = 400,
            .lifeTime2 = 500,
            .transition = outExpo,
            .transition2 = outExpo,
            .layer = layer};
}

// Smaller than a shout, and `outBack` carries the size a little past 0.7 before it settles. Only
// the fade differs between callers: "click!" lasts 300 + 150 = 450 ms, the tutorial's words 300 +
// 400 = 700 ms. With `inOutExpo` most of the fading happens around the middle of that second
// stretch, so the word stays readable at first. No layer is given, which leaves it on the preset's
// default, `FxLayer::fx`.
constexpr FxPreset call(std::string_view name, std::string_view text, double lifeTime2) {
    return {.name = name,
            .text = text,
            .alpha = {1, 1, 0},
            .scaleX = {0.3, 0.7, 0.7},
            .scaleY = {0.3, 0.7, 0.7},
            .offsetX = {0, 0, 0},
            .offsetY = {0, -25, 0},
            .rotation = {0, 0, 0},
            .lifeTime = 300,
            .lifeTime2 = lifeTime2,
            .transition = outBack,
            .transition2 = inOutExpo};
}

// Shrinks where the other two grow: 1.2 to 0.9 in 200 ms, then down to 0.3 as it fades. The fixed
// alpha always makes a second stretch, so `x` and `y` should carry a third value, as all calls
// below do. That value counts from where the second stretch began: for `moleTurn_1`, `y` goes from
// -20 to -50 and then 60 onward, ending at 10. The three letters last 1200, 1125 and 1000 ms, so
// if they start together, the last one is gone first.
constexpr FxPreset letter(std::string_view name, std::string_view text, Keys x, Keys y, double lifeTime2) {
    return {.name = name,
            .text = text,
            .tint = rgb(250, 250, 206),
            .alpha = {1, 1, 0},
            .scaleX = {1.2, 0.9, 0.3},
            .scaleY = {1.2, 0.9, 0.3},
            .offsetX = x,
            .offsetY = y,
            .rotation = {0, 0, 0},
            .lifeTime = 200,
            .lifeTime2 = lifeTime2,
            .transition = outExpo,
            .transition2 = inOutQuad,
            .layer = FxLayer::feedback};
}

// clang-format off
const FxPreset texts[] = {
    {.name = "default", .text = "KA-CHING!"},
    shout("bump", "SMASH!", 30, FxLayer::gameSpaceOver),
    shout("boulder_land", "SMASH!", 30, FxLayer::gameSpaceOver),
    {.name = "dashRight", .text = "WHOOSH", .alpha = {1, 0.5, 0}, .scaleX = {0.01, 0.7, 0.85},
     .scaleY = {0.8, 0.8, 0.95}, .offsetX = {-70, 10, 5}, .offsetY = {-70, 0, 0}, .rotation = {0, 0, 0},
     .lifeTime = 300, .lifeTime2 = 300, .anchorX = 0},
    {.name = "dashLeft", .text = "WHOOSH", .alpha = {1, 0.5, 0}, .scaleX = {0.01, 0.7, 0.85},
     .scaleY = {0.8, 0.8, 0.95}, .offsetX = {60, 10, 10}, .offsetY = {-60, 0, 0}, .rotation = {0, 0, 0},
     .lifeTime = 300, .lifeTime2 = 300, .transition = outExpo, .anchorX = 1},
    {.name = "SleepZ", .text = "z", .alpha = {1, 1, 0}, .scaleX = {0.3, 0.75, 1}, .scaleY = {0.3, 0.75, 1},
     .offsetX = {0, -15, 15}, .offsetY = {-10, -30, -75}, .rotation = {0, 0, 0}, .lifeTime = 500,
     .lifeTime2 = 2000, .transition = inQuad, .layer = FxLayer::gameSpaceOver},
    letter("moleTurn_1", "G", {-30, 0, 0}, {-20, -50, 60}, 1000),
    letter("moleTurn_2", "r", {0, 0, 0}, {-25, -55, 60}, 925),
    letter("moleTurn_3", "r", {30, 0, 0}, {-30, -60, 60}, 800),
    call("dynamite_click", "click!", 150),
    call("tutorial_1", "Hey!", 400),
    call("tutorial_2", "Over Here!", 400),
    shout("plyrVoxHappy1", "Heh!", -120, FxLayer::fx),
    shout("plyrVoxHappy2", "Yeeah!", -120, FxLayer::fx),
    shout("plyrVoxHappy3", "Ahaaaa!", -120, FxLayer::fx),
    shout("plyrVoxHappy4", "Hehehe!", -120, FxLayer::fx),
    shout("plyrVoxHappy5", "Yeaaah!", -120, FxLayer::fx),
    shout("player_vox2", "Ahaa!", 30, FxLayer::gameSpaceOver),
};
// clang-format on

template <class Preset> const Preset* find(std::span<const Preset> table, std::string_view name) {
    // Compares whole names from the front of the table, with case, so of two rows with the same
    // name the later one is never found. `&*found` turns the span's iterator into the address of
    // the row in the array behind it, which outlives the span passed by value. An unknown or empty
    // name gives null. The rows called "default" are not used as a fallback here; a caller who
    // wants one has to ask for it by that name.
    const auto found = std::ranges::find(table, name, &Preset::name);
    return found == table.end() ? nullptr : &*found;
}

} // namespace

// The template argument must be spelled out here and in the two finders below, because an array is
// not converted to a span while the type is being deduced. The row found may need one more step:
// "dirt" has the sequence "dirtChunk" and `numberRandom` 5, so the user still has to add a number
// from 1 to 5.
const ChunkPreset* findChunk(std::string_view name) { return find<ChunkPreset>(chunks, name); }
// Expects the name of the preset, not of the sequence it plays: "itemPoof" and "enemyPoof" are
// found, but "poof", which both of them play, gives null.
const FxPreset* findFx(std::string_view name) { return find<FxPreset>(effects, name); }
// Names are unique to a table at best, not across them: "default" is the effect `collect_artifact`
// in `findFx` and the words "KA-CHING!" here, so the caller has to know which kind it wants.
const FxPreset* findTextFx(std::string_view name) { return find<FxPreset>(texts, name); }
// The array turns into a span with its length, so a row added to the table reaches those who go
// through it without any other change.
std::span<const ChunkPreset> chunkPresets() { return chunks; }
// Rows come in table order, with "default" first. An index shifts when a row is put in before it,
// so the name is what should be kept. The texts have no such function and are reached by name
// alone.
std::span<const FxPreset> fxPresets() { return effects; }

} // namespace sprites
