/*
 * Paints one picture of all the tiles for the treasure maps, each 100 pixels square, in ten
 * columns. newTiles builds them as display objects in a fixed order, and the position in that list
 * alone decides where a tile lands: index 23 goes to column 3 of row 2, counted from zero. Each is
 * then drawn in a window of its own and pasted in, so a change of order moves tiles to other
 * places.
 */
#include "stagePalette.h"

#include "core/game.h"
#include "render/canvas.h"
#include "sprites/mapSheets.h"
#include "sprites/spriteLoader.h"

namespace {

constexpr int tileSize = 100, columns = 10; // as the tileset of each map file has them
constexpr int decorations = 10;

/// A room fills its cell, so only a dot tells on which sides it is open.
void markOpenSides(Group& tile, const SpriteData& sheet, std::string_view key) {
    struct OpenSide {
        std::string_view first, further; ///< as a key spells it
        Point place;
    };
    constexpr OpenSide sides[] = {
        {"top", "Top", {0, -38}}, {"left", "Left", {-38, 0}}, {"right", "Right", {38, 0}}, {"bot", "Bot", {0, 38}}};
    for (const OpenSide& side : sides) {
        // A side is spelled small at the start of a key and with a capital further in, so a key
        // such as "topLeft_Room" gets dots at the top and the left.
        if (!key.starts_with(side.first) && key.find(side.further) == key.npos) continue;
        const Ref<Image> dot = sheet.newImage("mapDot");
        dot->x = side.place.x;
        dot->y = side.place.y;
        tile.insert(dot);
    }
}

Ref<Group> newPathTile(const SpriteData& sheet, const sprites::PathName& piece) {
    const Ref<Image> image = sheet.newImage("map_path_" + std::string(piece.file));
    image->anchorX = piece.anchorX;
    image->anchorY = piece.anchorY;
    // Positions count from the middle of the tile. An image anchored at its left edge, 0, goes to
    // -50, the left edge of the tile; one anchored at 0.5 stays in the middle.
    image->x = (piece.anchorX - 0.5) * tileSize;
    image->y = (piece.anchorY - 0.5) * tileSize;

    const auto tile = std::make_shared<Group>();
    tile->insert(image);
    if (piece.key.find("_Room") != piece.key.npos) markOpenSides(*tile, sheet, piece.key);
    return tile;
}

std::vector<Ref<DisplayObject>> newTiles(const SpriteData& sheet) {
    std::vector<Ref<DisplayObject>> tiles;
    for (const sprites::PathName& piece : sprites::pathNames) tiles.push_back(newPathTile(sheet, piece));
    tiles.push_back(sheet.newImage("badgePuck_open", 0.7));
    tiles.push_back(sheet.newImage("badgeCross_open", 0.55));
    for (const double xScale : {1, -1}) {
        for (int type = 0; type < decorations; ++type) {
            tiles.push_back(sheet.newImage("mapDecos_0" + std::to_string(type), 0.85));
            tiles.back()->xScale = xScale;
        }
    }
    return tiles;
}

} // namespace

Pixels paintStagePalette(const Files& resources) {
    Canvas canvas;
    Game game({.resources = resources});
    const std::vector<Ref<DisplayObject>> tiles = newTiles(game.spriteLoader->get(sprites::levelSelectMap));
    const int count = int(tiles.size());
    // The division counts whole rows, so the palette has room for every tile only while their
    // number is a multiple of ten.
    Pixels palette = Pixels::clear(columns * tileSize, count / columns * tileSize);
    for (int i = 0; i < count; ++i) {
        Window cell(tileSize, tileSize);
        cell.insert(tiles[i]);
        palette.paste(canvas.shot(cell, 1), i % columns * tileSize, i / columns * tileSize);
    }
    return palette;
}
