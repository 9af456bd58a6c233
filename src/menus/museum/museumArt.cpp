/*
 * Loads the sheets of the museum screen and builds its shared pieces from them. `addEnds` and
 * `addSlice` put together stretchable shapes from two ends and a middle, and `FillBar` layers
 * these with a fill that is scaled to show a fraction. `flash` reuses a spark from `newSpark` for
 * one burst and hides it again.
 */
#include "museum/museumArt.h"

#include "core/game.h"
#include "sprites/hudSheets.h"
#include "sprites/itemSheets.h"
#include "sprites/museumSheets.h"

namespace {

constexpr double sparkScale = 0.8;

} // namespace

MuseumArt::MuseumArt(Game& game)
    : parts(game.spriteLoader->get(sprites::museumParts)),
      stretchParts(game.spriteLoader->get(sprites::museumStretchParts)),
      artifacts(game.spriteLoader->get(sprites::artifacts)),
      coins(game.spriteLoader->get(sprites::goldSpin)),
      sparks(game.spriteLoader->get(sprites::sparkFx)) {}

void MuseumArt::addEnds(Group& group, std::string_view frame, double gap, double y) const {
    for (const int side : {-1, 1}) {
        const Ref<Image> end = parts.newImage(frame);
        // The anchor is the inner edge of both ends. With a gap of 200 the left end stops at -100,
        // and the right one, mirrored by a negative scale, starts at 100 and extends outwards.
        end->anchorX = 1;
        end->xScale = -side;
        end->x = side * gap / 2;
        end->y = y;
        group.insert(end);
    }
}

void MuseumArt::addSlice(Group& group, std::string_view frame, double gap, double y) const {
    const Ref<Image> slice = stretchParts.newImage(frame);
    slice->imageWidth = gap + 2; // reaches under the ends, so that no seam shows
    slice->y = y;
    group.insert(slice);
}

Ref<Sprite> MuseumArt::newSpark() const {
    const Ref<Sprite> spark = sparks.newSprite("spark");
    spark->blend = Blend::screen;
    spark->isVisible = false;
    return spark;
}

FillBar::FillBar(const MuseumArt& art, const Style& style) {
    constexpr double inset = 8, radius = 8;
    art.addSlice(*view, style.frames + "_slice", style.gap);
    art.addEnds(*view, style.frames + "_side", style.gap);

    // Measured while the view holds just the trough, so the fill must be inserted after this.
    const double width = view->width() - 2 * inset, height = view->height() - 15;
    const auto addStripe = [&](double top, double stripeHeight, double margin, const Colour& colour) {
        const auto stripe =
            std::make_shared<Rectangle>(width - 2 * margin, stripeHeight, std::min(radius, stripeHeight / 2));
        // The stripes start at x = 0 of the fill group, so scaling the group keeps the left end in
        // place. Vertically they are placed from the top of the fill: at a height of 40, a stripe
        // of 4 with `top` 4 gets y = -14 and covers -16 to -12.
        stripe->x = width / 2;
        stripe->y = top + (stripeHeight - height) / 2;
        stripe->fill = colour;
        fill->insert(stripe);
    };
    addStripe(0, height, 0, style.shade);
    addStripe(0, height * 0.68, 0, style.colour);
    addStripe(4, 4, 20, rgb(255, 251, 216));
    fill->x = -width / 2;
    view->insert(fill);
    // Added after the fill so that the patches lie over its ends.
    art.addEnds(*view, style.frames + "_sidePatch", style.gap);
    show(0);
}

void FillBar::show(double fraction) {
    // Zero and less hide the fill, and the lower clamp keeps the scale above zero. A fraction of
    // 1.2 shows a full bar.
    fill->isVisible = fraction > 0;
    fill->xScale = std::clamp(fraction, 0.0001, 1.0);
}

void flash(Game& game, Timers& timers, const Ref<Sprite>& spark, double growth) {
    spark->isVisible = true;
    spark->xScale = spark->yScale = sparkScale;
    // Back to the first frame, since the spark may have played before. Its angle is not reset, so
    // it turns from wherever the last flash left it.
    spark->setFrame(1);
    spark->play();
    timers.newTransition(spark, {.time = 440,
                                 .xScale = sparkScale * growth,
                                 .yScale = sparkScale * growth,
                                 .rotation = game.looks.whole(-180, 180),
                                 .transition = outQuad,
                                 .onEnd = [spark] { spark->isVisible = false; }});
}
