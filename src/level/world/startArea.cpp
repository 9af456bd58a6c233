/*
 * Builds the open-sky picture of a level once, from the sky at the back to the foreground, and
 * then keeps its clouds drifting. The constructor only places the pictures; initialize() must run
 * before a cloud moves, and starts one endless chain of transitions per cloud. An index means the
 * same cloud in `clouds`, `places.clouds` and `passes`, so the three must keep the same order.
 */
#include "world/startArea.h"

#include "core/game.h"
#include "scene/scene.h"
#include "scene/viewManager.h"
#include "sprites/areaSheets.h"

namespace {

constexpr sprites::StartArea1Places places;

/// A cloud is some way across already when the level begins.
constexpr struct {
    // The third cloud, for example, takes 90000 ms from its first place to the left side, then
    // 100000 ms for each full crossing.
    double first, later; // ms
} passes[] = {{40000, 40000}, {20000, 60000}, {90000, 100000}};

} // namespace

StartArea::StartArea(Scene& scene) : scene(scene), timers(scene.game.tnt) {
    const Box& visible = scene.game.screen.visible;
    const SpriteData art = scene.game.spriteLoader->get(sprites::startArea1);
    const auto add = [&](const Ref<Picture>& picture, Point place, ViewLayer layer) {
        picture->x = place.x;
        picture->y = place.y;
        scene.viewManager->insertObject(picture, layer);
        return picture;
    };

    // Hung by its lower edge at places.back.y, the sky ends at -(490 + 100) = -590, whatever that
    // y is.
    const auto sky = std::make_shared<Rectangle>(visible.width(), places.back.y + cameraStart + 100);
    sky->gradient = places.sky;
    add(sky, {(visible.left + visible.right) / 2, places.back.y}, ViewLayer::gameSpaceBack)->anchorY = 1;
    add(art.newImage("startArea_sun"), places.sun, ViewLayer::gameSpaceBack);
    for (const auto& [place, scale, tint] : places.clouds) {
        const Ref<Image> cloud = art.newImage("startArea_cloud");
        cloud->xScale = scale.x;
        cloud->yScale = scale.y;
        cloud->fill = tint;
        add(cloud, place, ViewLayer::gameSpaceBack);
        clouds.push_back(cloud);
    }
    add(art.newImage("startArea_back"), places.back, ViewLayer::gameSpaceBack)->anchorY = 1;
    add(art.newImage("startArea_front"), places.front, ViewLayer::foreground)->anchorY = 0;
}

void StartArea::initialize() {
    // Without this, a second start would leave the old transitions running, and two chains would
    // pull at each cloud.
    timers.cancelAll();
    for (std::size_t i = 0; i < clouds.size(); ++i) {
        clouds[i]->x = places.clouds[i].place.x;
        drift(i, passes[i].first);
    }
}

void StartArea::drift(std::size_t index, double time) {
    const Ref<Image>& cloud = clouds[index];
    // The callback keeps a reference into `clouds`, so that vector must not grow or shrink after
    // the constructor.
    timers.newTransition(cloud, {.time = time, .x = -cloud->imageWidth, .onEnd = [this, index, &cloud] {
                                     cloud->x = scene.game.screen.contentWidth + cloud->imageWidth;
                                     drift(index, passes[index].later);
                                 }});
}
