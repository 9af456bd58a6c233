/*
 * Paints the sky as two gradient rectangles that meet at one colour, and lays rain, lightning and
 * aurora in three more layers around it. The constructor only places the layers and paints, and
 * `changeArea` then repaints, builds weather at its first use and afterwards just shows or hides
 * it. Rain and aurora run on `weather`, which keeps going while they are hidden. The lightning has
 * its own `lightning` timers, so that it can be stopped alone, and it needs the `flash` made with
 * the rain.
 */
#include "museum/skyModule.h"

#include "base/centre.h"
#include "core/game.h"
#include "core/loaderService.h"
#include "sprites/polaroidSheets.h"

struct SkyModule::AuroraBand {
    double fillScale, maskScale, scale, rotation;
    double y;
    Colour tint{};
    int direction; ///< 1 drifts to the right
    double slowness;
};

namespace {

constexpr int stormArea = 4, auroraArea = 5;

struct SkyColours {
    Colour top, stop, bottom;
    double topGradientRatio; ///< the share of the screen's height above the stop
};
// In the order of the areas, which count from 1, so area 4 is the fourth row.
constexpr SkyColours skies[areaCount] = {
    {rgb(92, 166, 223), rgb(128, 198, 252), rgb(156, 208, 255), 1.0 / 3},
    {rgb(128, 179, 206), rgb(214, 204, 184), rgb(238, 170, 136), 2.0 / 3},
    {rgb(29, 45, 96), rgb(120, 99, 169), rgb(200, 98, 148), 3.0 / 4},
    {rgb(43, 61, 71), rgb(56, 74, 83), rgb(61, 80, 98), 2.0 / 3},
    {rgb(27, 38, 72), rgb(47, 116, 122), rgb(171, 205, 185), 5.0 / 6},
};

} // namespace

SkyModule::SkyModule(Game& game, int area)
    : game(game),
      props(game.spriteLoader->get(sprites::skyProps)),
      upper(std::make_shared<Rectangle>(game.screen.visible.width(), 0)),
      lower(std::make_shared<Rectangle>(game.screen.visible.width(), 0)),
      weather(game.timeline),
      lightning(game.timeline) {
    const Box& visible = game.screen.visible;
    for (const View* layer : {&backView, &propView_back, &propView_mid, &propView_front}) {
        (*layer)->x = centreOf(visible).x;
        (*layer)->y = centreOf(visible).y;
    }
    // The upper part hangs from the screen's top edge and the lower one stands on its bottom edge.
    // So `paint` need only change their heights.
    upper->anchorY = 0;
    upper->y = -visible.height() / 2;
    lower->anchorY = 1;
    lower->y = visible.height() / 2;
    backView->insert(upper);
    backView->insert(lower);
    paint(area);
}

// `area` must lie between 1 and `areaCount`, as it is not checked before the lookup. On a screen
// 900 high, area 1 gets an upper part of 301 and a lower one of 600. Both use `stop` where they
// meet, so the two gradients read as one.
void SkyModule::paint(int area) {
    const SkyColours& sky = skies[area - 1];
    const double height = game.screen.visible.height();
    upper->rectHeight = height * sky.topGradientRatio + 1; // under the lower one, so that no gap shows
    upper->gradient = Gradient{sky.top, sky.stop};
    lower->rectHeight = height * (1 - sky.topGradientRatio);
    lower->gradient = Gradient{sky.stop, sky.bottom};
}

void SkyModule::changeArea(int area) {
    paint(area);

    // This comes first, because a pending step of the old storm would otherwise light the flash
    // again in the new area. A cancelled flash may stop half lit, which is why its alpha is reset
    // below. The rain must exist before `startLightning`, which uses `flash`.
    lightning.cancelAll();
    if (area == stormArea && !flash) createRain();
    if (flash) flash->alpha = 0;
    if (area == stormArea) startLightning();
    propView_mid->isVisible = propView_front->isVisible = area == stormArea;

    // The empty layer tells that the aurora has not been built. Later visits find it filled and
    // only show it again.
    if (area == auroraArea && propView_back->isEmpty()) {
        const double high = -game.screen.visible.height() / 3;
        createAurora(
            {.fillScale = 2, .maskScale = 2.3, .scale = 1.3, .rotation = -6, .y = high, .direction = 1, .slowness = 5});
        createAurora({.fillScale = 5,
                      .maskScale = 3,
                      .scale = 1.6,
                      .rotation = -10,
                      .y = 50,
                      .tint = {0.9, 1, 0.9},
                      .direction = -1,
                      .slowness = 3});
    }
    propView_back->isVisible = area == auroraArea;
}

// Lays square tiles in a grid around the layer's middle, rounding up so that it covers the screen.
// With a width of 1000 and a side of 300 there are 4 columns, at -450, -150, 150 and 450.
Ref<Group> SkyModule::newRainLayer(std::string_view sequence, double tileScale) const {
    // The first frame is made only to measure it. Its side spaces the tiles of either sequence.
    const double side = props.newImage("rain_01", tileScale)->width();
    const int columns = int(std::ceil(game.screen.visible.width() / side));
    const int rows = int(std::ceil(game.screen.visible.height() / side));
    const auto layer = std::make_shared<Group>();
    for (int i = 0; i < columns * rows; ++i) {
        const Ref<Sprite> tile = props.newSprite(sequence);
        tile->xScale = -tileScale;
        tile->yScale = tileScale;
        tile->x = (i % columns - (columns - 1) / 2.0) * side;
        tile->y = (i / columns - (rows - 1) / 2.0) * side;
        tile->play();
        layer->insert(tile);
    }
    return layer;
}

void SkyModule::createRain() {
    const Ref<Group> back = newRainLayer("rain", 1.5);
    // A turned grid would leave the screen's corners bare, so it is also enlarged.
    back->xScale = back->yScale = 1.2;
    back->rotation = 12;
    propView_mid->insert(back);

    const Ref<Group> front = newRainLayer("rainFront", 2);
    front->xScale = front->yScale = 1.3;
    front->rotation = 20;
    propView_front->insert(front);
    // A sway takes at most 600 of delay and 500 of movement, so it is over before the next one
    // starts at 1200.
    weather.newTimer(1200, forever, [this, front] {
        weather.newTransition(front, {.time = double(game.looks.whole(300, 500)),
                                      .delay = double(game.looks.whole(100, 600)),
                                      .rotation = game.looks.whole(13, 22),
                                      .transition = outQuad});
    });

    // The flash sways with the clouds, so it is larger than the screen.
    constexpr double overhang = 40;
    const Box& visible = game.screen.visible;
    flash = std::make_shared<Rectangle>(visible.width() + overhang, visible.height() + overhang);
    flash->fill = {0.91, 0.92, 1};
    flash->blend = Blend::add;
    propView_front->insert(flash);
}

// Waits, flickers, flashes once more, fades out and then calls itself, so the storm goes on until
// `lightning` is cancelled.
void SkyModule::startLightning() {
    const auto fadeOut = [this] {
        lightning.newTransition(flash,
                                {.time = 400, .alpha = 0, .transition = inQuad, .onEnd = [this] { startLightning(); }});
    };
    lightning.newTimer(game.looks.whole(2000, 8000), [this, fadeOut] {
        // The steps go light, dark, light, dark, and the longer flash follows. An even number is
        // needed for that one to start from the dark.
        constexpr int steps = 4; // Three flashes, with the last. More within a second can cause seizures.
        lightning.newTimer(50, steps, [this] { flicker(); }, [this, fadeOut] { lightUp(100, fadeOut); });
    });
}

void SkyModule::flicker() {
    // Without this, a rise that is still running would bring the light back after the alpha is set
    // to 0. The rise of 48 is meant to fit into a step of 50.
    flashRise.cancel();
    if (flash->alpha > 0) flash->alpha = 0;
    else flashRise = lightUp(48);
}

// Rises to a random alpha between 0.5 and 0.75. The handle lets `flicker` break off the rise.
Handle SkyModule::lightUp(double time, std::function<void()> onEnd) {
    const double alpha = game.looks.whole(50, 75) / 100.0;
    return lightning.newTransition(flash,
                                   {.time = time, .alpha = alpha, .transition = outQuad, .onEnd = std::move(onEnd)});
}

void SkyModule::createAurora(const AuroraBand& band) {
    // Two equal fills. When the second has drifted to the place of the first, both jump back unnoticed.
    const auto fills = std::make_shared<Group>();
    // The second fill waits on the side that the drift comes from: at minus one width when the
    // band drifts to the right.
    for (const int place : {0, -band.direction}) {
        const Ref<Image> fill = props.newImage("auroraFill", band.fillScale);
        fill->x = place * fill->width();
        fill->fill = band.tint;
        fill->blend = Blend::add;
        fills->insert(fill);
    }
    // The mask belongs to the holder and the drift moves only the fills inside it, so the colours
    // slide past a shape that stays in place.
    const auto holder = std::make_shared<MaskedGroup>(game.textures.get("assets/images/polaroid/auroraMask.png"));
    holder->maskScaleX = holder->maskScaleY = band.maskScale;
    holder->xScale = holder->yScale = band.scale;
    holder->rotation = band.rotation;
    holder->y = band.y;
    holder->insert(fills);
    propView_back->insert(holder);
    drift(fills, band);
}

void SkyModule::drift(const Ref<Group>& fills, const AuroraBand& band) {
    // Only x jumps back. Alpha and y go on from where the last round left them, as a jump there
    // would show.
    fills->x = 0;
    // The group is two fills wide, so half its width is exactly one fill. `band` is captured by
    // value, because the caller's temporary is gone when the round ends.
    weather.newTransition(fills, {.time = 5000 * band.slowness,
                                  .x = band.direction * fills->width() / 2,
                                  .onEnd = [this, fills, band] { drift(fills, band); }});
    // Four glows take 3920 and two swells 4800 times the slowness. Both end within the round of
    // 5000, so they never run into those of the next.
    const double glowTime = 980 * band.slowness, swellTime = 2400 * band.slowness;
    for (int i = 0; i < 4; ++i) {
        weather.newTransition(fills,
                              {.time = glowTime, .delay = i * glowTime, .alpha = game.looks.whole(75, 100) / 100.0});
    }
    for (int i = 0; i < 2; ++i) {
        weather.newTransition(fills, {.time = swellTime, .delay = i * swellTime, .y = game.looks.whole(-100, 100)});
    }
}
