/*
 * Fills three views with clouds and moves each cloud by a transition of its own to the left bound
 * of its layer, from where it restarts at the right bound. The ranges for place, size, opacity and
 * angle come from a table by area and layer, scaled to the visible screen. `scatter` draws a full
 * set of looks, while `cross` and `respawn` call each other to keep the movement going until the
 * timers are cancelled.
 */
#include "museum/cloudCreator.h"

#include "core/game.h"
#include "core/loaderService.h"
#include "museum/drawRange.h"
#include "sprites/polaroidSheets.h"

namespace {

// The values index both `layers` and the columns of the settings table, so their order must match
// there, with `layerCount` last.
enum Layer { back, mid, front, fast, layerCount };

struct LayerInfo {
    int count;
    double crossTime;    ///< ms for the whole of `xPos`
    double respawnDelay; ///< ms that a cloud waits at most before it crosses again
};
// The fast layer crosses in 400 ms and may then pause for up to 300 ms, so its clouds come in
// short streaks. For `mid` and `front` both bounds of the pause are 50, which makes it fixed.
constexpr LayerInfo layers[layerCount] = {{10, 14000, 150}, {7, 8000, 50}, {5, 3000, 50}, {5, 400, 300}};
constexpr double shortestDelay = 50, firstDelay = 150; // ms

constexpr Colour backCloudTints[areaCount] = {rgb(217, 234, 247), rgb(255, 247, 175), rgb(191, 134, 184),
                                              rgb(93, 98, 101), rgb(62, 137, 124)};

struct Settings {
    DrawRange rotation, xPos, yPos, scaleX, scaleY, alpha;
};

// The area counts from 1 and must not exceed `areaCount`. The table is built anew on each call, so
// it follows the current size of the screen.
Settings cloudLayerSettings(const Box& visible, int area, int layer) {
    const double w = visible.width(), h = visible.height();
    // On a screen 900 wide, `far` runs from -300 to 1350, `near` from -900 to 1800 and `past` from
    // -450 to 1800. The bounds lie outside the screen so that clouds turn back out of sight.
    const DrawRange far{-w / 3, 1.5 * w}, near{-w, 2 * w}, past{-w / 2, 2 * w};
    // clang-format off
    const Settings table[areaCount][layerCount] = {
        // rotation, xPos,              yPos,                scaleX,     scaleY,     alpha
        {{{12},      far,               {-h / 7, h},         {1.4, 4},   {1.5, 2},   {0.5}},
         {{4, 12},   far,               {h / 7, h / 1.2},    {1, 1.4},   {1.3, 1.8}, {0.9, 1}},
         {{-6, 6},   near,              {h / 1.1, 1.2 * h},  {3, 4},     {4.5, 5.5}, {1}},
         {{0},       past,              {-h / 8, h / 1.5},   {2.5, 4},   {1.5, 2},   {0.3}}},

        {{{12},      far,               {-h / 7, h},         {1.4, 4},   {1.5, 2},   {0.6, 1}},
         {{12},      far,               {h / 2.5, h},        {1.2},      {1.2},      {1}},
         {{12},      near,              {h / 1.3, 1.4 * h},  {3, 4},     {4, 5},     {1}},
         {{0},       past,              {-h / 8, h / 1.5},   {2, 4},     {1.5, 2},   {0.3}}},

        {{{12},      far,               {-h / 7, h},         {1.4, 4},   {1.5, 2},   {0.6, 1}},
         {{12},      far,               {h / 2.5, h},        {1.2},      {1.2},      {1}},
         {{12},      near,              {h / 1.3, 1.4 * h},  {3, 4},     {4, 5},     {1}},
         {{0},       past,              {-h / 8, h / 1.5},   {2.5, 4},   {1.5, 2},   {0.075, 0.125}}},

        {{{12},      far,               {-h / 7, h},         {1.4, 4},   {1.5, 2},   {0.7, 1}},
         {{4, 12},   {-w / 1.5, 2 * w}, {-200, h / 2},       {1.6, 2.5}, {2, 3.5},   {0.9, 1}},
         {{12},      near,              {h / 1.6, 1.4 * h},  {3, 4},     {4, 5},     {1}},
         {{0},       past,              {-h / 8, h / 1.5},   {2, 4},     {1.5, 2},   {0.1}}},

        {{{-12},     far,               {h / 2.5, h},        {1.4, 4},   {1.5, 2},   {0.4, 0.7}},
         {{-12},     far,               {h / 1.8, h},        {1.2, 2.5}, {0.8, 1.5}, {1}},
         {{-12},     near,              {h / 1.15, 1.2 * h}, {3, 4},     {2, 3},     {1}},
         {{0},       past,              {-h / 8, h / 1.5},   {2.5, 4},   {1.5, 2},   {0.05, 0.1}}},
    };
    // clang-format on
    return table[area - 1][layer];
}

} // namespace

CloudCreator::CloudCreator(Game& game, int area) : game(game), area(area), timers(game.timeline) {
    const SpriteData sheet = game.spriteLoader->get(sprites::clouds);
    for (const int layer : {back, mid, front, fast}) {
        // Four layers share three views: the fast clouds go into the middle view, after the `mid`
        // ones.
        const View& view = layer == back ? backView : layer == front ? frontView : midView;
        for (int i = 0; i < layers[layer].count; ++i) {
            const bool isThin = layer == back || layer == fast;
            // Both branches must have one type, hence the explicit `Ref<Picture>`.
            const Ref<Picture> picture = isThin ? Ref<Picture>(sheet.newImage("cloudThin")) : sheet.newSprite();
            view->insert(picture);
            // Running transitions keep references to these elements, so the vector must not change
            // its size once `start` has been called.
            clouds.push_back({picture, layer});
        }
    }
    scatter();
}

double CloudCreator::drawY(const Cloud& cloud) {
    const Box& visible = game.screen.visible;
    return cloudLayerSettings(visible, area, cloud.layer).yPos.tenths(game.looks) + visible.top;
}

void CloudCreator::scatter() {
    const Box& visible = game.screen.visible;
    for (const Cloud& cloud : clouds) {
        const Settings settings = cloudLayerSettings(visible, area, cloud.layer);
        Picture& picture = *cloud.picture;
        picture.x = settings.xPos.tenths(game.looks) + visible.left;
        picture.y = drawY(cloud);
        picture.xScale = settings.scaleX.tenths(game.looks);
        picture.yScale = settings.scaleY.tenths(game.looks);
        picture.alpha = settings.alpha.tenths(game.looks);
        picture.rotation = settings.rotation.tenths(game.looks);
        // The other layers are never tinted, so a change of area leaves no old tint behind on
        // them.
        if (cloud.layer == back) picture.fill = backCloudTints[area - 1];
        // The cast fails for plain images, which are left as they are. Sprites switch to the
        // sequence named after the area, such as "3".
        if (auto* sprite = dynamic_cast<Sprite*>(&picture)) sprite->setSequence(std::to_string(area));
    }
}

void CloudCreator::start() {
    // The first crossings wait 50 to 150 ms in every layer, whatever its `respawnDelay` is.
    for (const Cloud& cloud : clouds) cross(cloud, firstDelay);
    // Other drawing code takes its numbers from `game.looks` too, so this reseeding every second
    // also affects its draws.
    timers.newTimer(1000, forever, [this] { game.looks.seed(game.calendar.time); });
}

void CloudCreator::cross(const Cloud& cloud, double longestDelay) {
    const auto [left, right] = cloudLayerSettings(game.screen.visible, area, cloud.layer).xPos;
    // Scaling the time by the distance left gives all clouds of a layer the same speed. With
    // bounds of -300 and 1350, a back cloud at 525 has half the way to go and gets 7,000 of the
    // 14,000 ms. A respawned cloud has a share of 1.
    const double share = (cloud.picture->x - left) / (right - left);
    timers.newTransition(cloud.picture, {.time = share * layers[cloud.layer].crossTime,
                                         .delay = DrawRange{shortestDelay, longestDelay}.whole(game.looks),
                                         .x = left,
                                         .onEnd = [this, &cloud] { respawn(cloud); }});
}

void CloudCreator::respawn(const Cloud& cloud) {
    cloud.picture->x = cloudLayerSettings(game.screen.visible, area, cloud.layer).xPos.most;
    // Only the height is drawn again. Scale, opacity and angle stay as `scatter` set them.
    cloud.picture->y = drawY(cloud);
    cross(cloud, layers[cloud.layer].respawnDelay);
}

void CloudCreator::changeArea(int newArea) {
    area = newArea;
    // The old transitions must end before the clouds are scattered, or they would go on pulling
    // them to the left. This also ends the reseeding timer, which `start` would otherwise add a
    // second time.
    stop();
    scatter();
    start();
}
