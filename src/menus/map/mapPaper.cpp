/*
 * Draws the still parts of the map screen: a backdrop fixed to the visible screen, a paper
 * measured in map cells, and a title that follows the language. The paper is built from the bottom
 * up, as sheet, borders, the area's drawing, decorations and shades, and each later layer covers
 * the earlier ones. Its helpers share the coordinates of MapLayout, in which x is 0 in the middle
 * of the paper and y is 0 at the top of row 1, so the paper itself begins three cells higher.
 */
#include "map/mapPaper.h"

#include "core/game.h"
#include "core/kv_fonts.h"
#include "profile/language.h"
#include "profile/profileManager.h"
#include "sprites/mapSheets.h"
#include "sprites/spriteLoader.h"

namespace {

constexpr Colour edgeShade = rgb(221, 209, 208, 0.25), titleColour = rgb(112, 84, 54);
constexpr double titleY = -42, widestTitle = 460; // units

// Hands the object back, so that callers can set anchor, scale or a small shift after it is in the
// group.
template <class Shown> Shown& place(Group& group, const Ref<Shown>& object, Point at) {
    object->x = at.x;
    object->y = at.y;
    group.insert(object);
    return *object;
}

void addSheet(Game& game, Group& paper, const MapLayout& layout) {
    const auto sheet = std::make_shared<Rectangle>(MapLayout::columns * layout.cellSize, layout.paperHeight());
    // The scales are fractions of the sheet, so that one copy of the texture covers one cell: a
    // fifth of the width and one of finalHeight rows.
    sheet->pattern = Pattern{.texture = game.textures.get("images/FE/temp/mapSquare.png"),
                             .scaleX = 1.0 / MapLayout::columns,
                             .scaleY = 1.0 / layout.finalHeight};
    place(paper, sheet, {0, layout.paperTop()}).anchorY = 0;
}

void addBorders(Group& paper, const SpriteData& sheet, const MapLayout& layout) {
    const double edge = MapLayout::columns * layout.cellSize / 2;
    // The height is a multiple of four cells, so whole pieces fill it: 10 rows give 16 cells, with
    // pieces at 0, 4, 8 and 12.
    for (int row = 0; row < layout.finalHeight; row += MapLayout::cellsPerBorder) {
        for (const double side : {-1, 1}) {
            const Point at{side * edge, layout.paperTop() + row * layout.cellSize};
            Image& border = place(paper, sheet.newImage("mapBorder", layout.contentScale), at);
            border.anchorY = 0;
            // The left side keeps a scale of 1 and the right side gets -1, which mirrors the same
            // image.
            border.xScale = -side;
        }
    }
}

void addDecorations(Group& paper, const SpriteData& sheet, const MapLayout& layout, std::vector<MapDecoration> decos) {
    constexpr int depthOfType[] = {0, 4, 2, 1, 0, 3, 0, 0, 0, 0}; // a larger one lies further up
    // Sorts its own copy of the list. Types of equal depth keep their given order, and type 1, the
    // deepest in the table, is drawn last. A type is used as an index unchecked, so it must lie
    // from 0 to 9.
    std::ranges::stable_sort(decos, {}, [&](const MapDecoration& deco) { return depthOfType[deco.type]; });
    for (const auto& [cell, type, isMirrored] : decos) {
        const Ref<Image> image = sheet.newImage("mapDecos_0" + std::to_string(type), layout.contentScale);
        image->xScale = isMirrored ? -1 : 1;
        place(paper, image, layout.centreOf(cell)).x += isMirrored ? 2 : -2;
    }
}

/// The paper darkens a little towards its sides. The shade ends under the ink of the border.
void addShades(Group& paper, const MapLayout& layout) {
    // Each shade starts a quarter of the width from the middle and runs outwards. With cells of
    // 100 that is from 125 to 260, or 10 past the paper's edge at 250. The negative scale turns
    // the left one round its inner edge.
    const double width = MapLayout::columns * layout.cellSize;
    Colour clear = edgeShade;
    clear.alpha = 0;
    for (const double side : {-1, 1}) {
        const auto shade = std::make_shared<Rectangle>(width / 4 + 10, layout.paperHeight());
        shade->gradient = Gradient{.from = clear, .to = edgeShade, .direction = Direction::right};
        shade->blend = Blend::multiply;
        shade->anchorX = shade->anchorY = 0;
        place(paper, shade, {side * width / 4, layout.paperTop()}).xScale = side;
    }
}

} // namespace

Ref<Group> newMapBackdrop(Game& game, int area) {
    const sprites::MapWorld& world = sprites::mapWorld(area);
    const Box& screen = game.screen.visible;
    const SpriteData sheet = game.spriteLoader->get(world.sheet);
    // One image is made just to learn its width. The one that is shown is enlarged to fill a wider
    // screen, such as 1.2 times for 900 over 750, but is not shrunk for a narrower one.
    const double frameWidth = sheet.newImage(world.picture)->width();
    const Ref<Image> picture = sheet.newImage(world.picture, std::max(1.0, screen.width() / frameWidth));

    const auto ground = std::make_shared<Rectangle>(picture->width(), screen.height());
    ground->fill = world.background;
    // Fills the height that the picture leaves free, clear at its start and in the world's colour
    // at its end.
    const auto gloom = std::make_shared<Rectangle>(picture->width(), screen.height() - picture->height());
    gloom->gradient = Gradient{.from = world.fadeTo, .to = world.fadeTo};
    gloom->gradient->from.alpha = 0;

    const auto backdrop = std::make_shared<Group>();
    const double middle = (screen.left + screen.right) / 2;
    place(*backdrop, ground, {middle, screen.top}).anchorY = 0;
    place(*backdrop, gloom, {middle, screen.bottom}).anchorY = 1;
    place(*backdrop, picture, {middle, screen.top}).anchorY = 0;
    return backdrop;
}

Ref<Group> newMapPaper(Game& game, const MapLayout& layout, const StageMap& map, int area) {
    const SpriteData sheet = game.spriteLoader->get(sprites::levelSelectMap);
    const auto paper = std::make_shared<Group>();
    addSheet(game, *paper, layout);
    addBorders(*paper, sheet, layout);

    const sprites::MapWorld& art = sprites::mapWorld(area);
    const Ref<Image> drawing = game.spriteLoader->get(art.sheet).newImage(art.areaDrawing, layout.contentScale);
    // Two cells below the top of the paper, which is one cell above row 1.
    place(*paper, drawing, {0, layout.paperTop() + 2 * layout.cellSize});
    addDecorations(*paper, sheet, layout, map.decos);
    addShades(*paper, layout);
    return paper;
}

MapTitle::MapTitle(Game& game, int world, int area)
    : text(game.newText("", {.font = std::string(kv_fonts::title), .size = 62, .fill = titleColour})),
      listeners(game.bus) {
    text->y = titleY;
    const std::string stage = std::to_string(world) + "-" + std::to_string(area);
    // A new language changes the width, so the scale is worked out after each setText: a name 575
    // wide is shown at 0.8, and one up to 460 at full size. The callback holds this object, which
    // must therefore not move.
    keepTranslated(listeners, [this, &profile = *game.profileManager, stage] {
        text->setText(profile.getText({"areaNames", stage}));
        text->xScale = text->yScale = std::min(1.0, widestTitle / text->width());
    });
}
