#include "world/backdrop.h"

#include "digger/digger.h"
#include "display/shadedImage.h"
#include "scene/scene.h"
#include "scene/viewManager.h"
#include "world/scenery.h"

#include <cmath>

namespace {

constexpr int meshes = 12;       // across a panel; with fewer the pool shows corners
constexpr double overlap = 8;    // units, of two panels
constexpr double reliefGain = 2; // turns the middle grey of a panel into the colour of the light

/// How strong something is at a distance from the lamp, in units. It runs evenly from one stop to the next.
struct Stop {
    double distance, strength;
};
constexpr Stop pool[] = {{0, 0.8}, {150, 0.37}, {260, 0.12}, {360, 0}};
constexpr Stop gloom[] = {{170, 0}, {560, 0.28}};

double strengthAt(std::span<const Stop> stops, double distance) {
    const auto next = std::ranges::upper_bound(stops, distance, {}, &Stop::distance);
    if (next == stops.begin()) return next->strength;
    const Stop& last = next[-1];
    if (next == stops.end()) return last.strength;
    return std::lerp(last.strength, next->strength, (distance - last.distance) / (next->distance - last.distance));
}

} // namespace

Backdrop::Backdrop(Scene& scene, const sprites::AreaArt& art, const Scroll& scroll)
    : scene(scene),
      light(art.light),
      top(scene.game.screen.visible.top - scroll.start),
      bottom(top + parallaxOf(ViewLayer::background) * scroll.way + scene.game.screen.visible.height()) {
    const SpriteData props = scene.game.spriteLoader->get(art.props);
    const Box& visible = scene.game.screen.visible;
    const double side = visible.width();
    const double pitch = side - overlap;
    // One more panel lies at either end, for when the camera leaves its way, as after a death.
    for (int i = -1; top + i * pitch < bottom + pitch; ++i) {
        const int position = props.getFrameIndex(i % 2 ? "backdrawing_2" : "backdrawing_1");
        const auto panel = std::make_shared<ShadedImage>(props.sheet, position, Size{side, side}, meshes,
                                                         [this](Point place) { return lightAt(place); });
        panel->x = (visible.left + visible.right) / 2;
        panel->y = top + i * pitch + side / 2;
        panel->xScale = (i + 1) / 2 % 2 ? -1 : 1;
        panels->insert(panel);
    }
    scene.viewManager->insertObject(panels, ViewLayer::background);
}

Colour Backdrop::lightAt(Point onScreen) const {
    const Point lamp = scene.digger->Mover::getAdjustedPosition();
    const double across = onScreen.x - lamp.x, down = onScreen.y - scene.viewManager->camera.onScreen(lamp.y);
    const double distance = std::sqrt(across * across + down * down);
    const Colour shine = between(light.lamp, light.lampRim, std::min(1.0, distance / pool[1].distance));
    const Colour lit = between(skyAt(onScreen.y), shine, strengthAt(pool, distance));
    const Colour seen = between(lit, light.dark, strengthAt(gloom, distance));
    return {reliefGain * seen.red, reliefGain * seen.green, reliefGain * seen.blue};
}

Colour Backdrop::skyAt(double screenY) const {
    const Camera& camera = scene.viewManager->camera;
    const double y = screenY - camera.onScreen(0) - (1 - parallaxOf(ViewLayer::background)) * camera.position();
    const double depth = std::clamp((y - top) / (bottom - top), 0.0, 1.0);
    const auto& [upper, middle, lower] = light.sky;
    return depth < 0.5 ? between(upper, middle, 2 * depth) : between(middle, lower, 2 * depth - 1);
}
