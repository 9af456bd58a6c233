/*
 * Gives the older names of the scroll and its borders to live art, and builds the paper and the
 * back of the map from them. Cells and art are enlarged by 1 / pieceScale, so a piece that a
 * layout puts in at pieceScale comes out at its live size.
 */
#include "art/hud_gameplay_data.h"

#include "core/game.h"
#include "sprites/victorySheets.h"
#include "victory/showKit.h"

namespace older::hud_gameplay_data {

namespace {

constexpr double lifeSize = 1 / pieceScale;

/// The middle of a roll reaches 20 units under each end, which is the middle of an end's cell.
constexpr Size endCell{40 * lifeSize, 64 * lifeSize}, middleCell{16 * lifeSize, 64 * lifeSize};

/// Turning up shows the frames of turning down backwards, so frame 10 - f of the one is frame f of the other.
constexpr Borrowed roll(std::string_view name, std::string_view from, Size cell) {
    // The name decides how the roll plays: "scrollLeft_up_tMap" runs backwards and without end,
    // "scrollLeft_down" forwards and once.
    return {.name = name,
            .sheet = sprites::victoryScroll,
            .from = from,
            .cell = cell,
            .scale = lifeSize,
            .count = 9,
            .time = 600,
            .loopCount = name.ends_with("_tMap") ? forever : 1,
            .isBackwards = name.find("_up") != std::string_view::npos};
}
constexpr Borrowed left(std::string_view name) { return roll(name, "scrollLeft_down_01", endCell); }
constexpr Borrowed middle(std::string_view name) { return roll(name, "scrollMid_down_01", middleCell); }
constexpr Borrowed right(std::string_view name) { return roll(name, "scrollRight_down_01", endCell); }

constexpr Size borderCell{25 * lifeSize, 400 * lifeSize};
constexpr double borderShift = 7.5 * lifeSize; // puts the line of ink on the inner edge of the cell

// A side of -1 is the left border, shifted to the right, and 1 the right one, mirrored and shifted
// to the left.
constexpr Borrowed border(std::string_view name, double side) {
    return {.name = name,
            .sheet = sprites::victoryScroll,
            .from = "mapBorder",
            .cell = borderCell,
            .scale = lifeSize,
            .offset = {-side * borderShift, 0},
            .mirror = side > 0 ? Mirror::flipped : Mirror::none};
}

constexpr Borrowed rows[] = {
    left("scrollLeft_down"),      middle("scrollMid_down"),      right("scrollRight_down"),
    left("scrollLeft_up"),        middle("scrollMid_up"),        right("scrollRight_up"),
    left("scrollLeft_down_tMap"), middle("scrollMid_down_tMap"), right("scrollRight_down_tMap"),
    left("scrollLeft_up_tMap"),   middle("scrollMid_up_tMap"),   right("scrollRight_up_tMap"),
    border("Paperslice_11", -1),  border("Paperslice_13", 1),
};

} // namespace

Ref<BorrowedSprite> newSprite(Game& game, std::string_view name) {
    // The sprite keeps a view of the table, which is static and so outlives it.
    return std::make_shared<BorrowedSprite>(game, rows, name);
}

Ref<Rectangle> newPaper(Game& game, Size size) {
    const Ref<const Texture> square = game.textures.get("images/FE/temp/mapSquare.png");
    const auto paper = std::make_shared<Rectangle>(size.width, size.height);
    // The scale is the share of the paper that one square takes: 100 on a paper of 400 gives 0.25.
    paper->pattern = Pattern{
        .texture = square, .scaleX = square->size.width / size.width, .scaleY = square->size.height / size.height};
    return paper;
}

Ref<Group> newMapBack(Game& game, Size size) {
    // The two scales cancel out, which leaves 25.
    constexpr double borderWidth = borderCell.width * pieceScale;
    const auto back = std::make_shared<Group>();
    back->insert(newPaper(game, {size.width - 2 * borderWidth, size.height}));
    for (const auto& [name, side] : {std::pair("Paperslice_11", -1), std::pair("Paperslice_13", 1)}) {
        // A back 500 wide has paper of 450 and borders centred at -237.5 and 237.5.
        const Point place{side * (size.width - borderWidth) / 2, 0};
        // Only the height is stretched, so the border keeps its width. The cell's height already
        // contains 1 / pieceScale, so this yScale replaces the one given by putInto().
        putInto(*back, newSprite(game, name), place, pieceScale)->yScale = size.height / borderCell.height;
    }
    return back;
}

} // namespace older::hud_gameplay_data
