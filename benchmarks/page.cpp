/*
 * Fills the scenes group of a game with a fixed grid of images, and lays texts, skeletons and one
 * masked rectangle among them. The index of a place alone decides its sheet, frame, blend mode and
 * extras, so equal games get equal pages. One helper places, scales and inserts whatever belongs
 * to the grid; the masked group comes last, at coordinates of its own.
 */
#include "page.h"

#include "core/kv_fonts.h"
#include "core/spineHelper.h"
#include "sprites/areaSheets.h"
#include "sprites/interfaceSheets.h"
#include "sprites/itemSheets.h"
#include "sprites/outfits.h"
#include "sprites/spriteLoader.h"
#include "sprites/tileSheets.h"

namespace {

const sprites::Definition* const sheets[] = {&sprites::tiles1, &sprites::tiles2,     &sprites::tiles3,
                                             &sprites::props1, &sprites::chestItems, &sprites::time,
                                             &sprites::trap,   &sprites::gameIcons};
// 30 is no multiple of 8, so the place below also takes another sheet, six further on in the list.
constexpr int columns = 30, rows = 50;

} // namespace

/// Neighbours come from different sheets, as they do in play.
void fillPage(Game& game) {
    Group& page = *game.stage.scenes;
    const double width = game.screen.contentWidth / columns, height = game.screen.contentHeight / rows;
    const auto put = [&](const Ref<DisplayObject>& object, int place, double size) {
        object->x = (place % columns + 0.5) * width;
        object->y = (place / columns % rows + 0.5) * height;
        // The longer side becomes `size`: an image of 50 by 50 put at 40 is scaled by 0.8. The 1.0
        // prevents a division by zero for an object without extent.
        object->xScale = object->yScale = size / std::max({1.0, object->width(), object->height()});
        page.insert(object);
    };

    for (int i = 0; i < columns * rows; ++i) {
        const SpriteData data = game.spriteLoader->get(*sheets[i % std::size(sheets)]);
        // Frames count from 1 and move on after each round of the eight sheets: place 17 takes the
        // second sheet and, if it has that many, frame 3.
        const auto image = std::make_shared<Image>(data.sheet, i / 8 % data.sheet->count() + 1, Size{50, 50});
        image->blend = i % 97 ? Blend::normal : Blend(i / 97 % 4);
        put(image, i, 40);
        if (i % 38 == 0) {
            put(game.newText("Moustache " + std::to_string(i), {.font = std::string(kv_fonts::title), .size = 24}), i,
                120);
        }
        if (i % 150 == 75) {
            const SpineParams digger{.spineJson = "data/spine/player/skeleton.json",
                                     .spriteData = sprites::outfit("Explorer")};
            put(std::make_shared<SpineHelper>(game, digger), i, 130);
        }
    }

    const auto masked = std::make_shared<MaskedGroup>(game.textures.get("images/FE/temp/mask.png"));
    masked->insert(std::make_shared<Rectangle>(300, 300, 40));
    masked->x = 320, masked->y = 500;
    page.insert(masked);
}
