/*
 * Puts one image on the refused cell, shakes it, plays a sound and fades it out. There is a single
 * marker, so a new cell moves it. Shake and fade have separate timers, so that the stay can be
 * renewed without a new shake.
 */
#include "controls/invalidMarker.h"

#include "core/game.h"
#include "digger/digger.h"
#include "scene/scene.h"
#include "scene/viewManager.h"

namespace {

constexpr double stayTime = 1200; // ms
constexpr double fadeTime = 300;
constexpr double swing = 5; // units
constexpr double tilt = 3;  // degrees

} // namespace

InvalidMarker::InvalidMarker(Scene& scene)
    : scene(scene),
      graphic(scene.game.newImage("assets/images/digDenied.png", Size{100, 100})),
      shake(scene.game.tnt),
      fade(scene.game.tnt) {
    graphic->isVisible = false;
    scene.viewManager->insertObject(graphic, ViewLayer::feedback);
}

void InvalidMarker::commandInvalid(GridCell newCell) {
    const Point place{cellCentre(newCell.x), cellCentre(newCell.y)};
    if (!graphic->isVisible || newCell != cell) {
        cell = newCell;
        shake.cancelAll();
        // Swings to 5 units left, 5 right and back to the middle. The 30 ms moves do not overlap,
        // and the last ends upright at 230 ms.
        for (const auto& [delay, side] : {std::pair(60, -1), std::pair(120, 1), std::pair(200, 0)}) {
            shake.newTransition(
                graphic, {.time = 30, .delay = double(delay), .x = place.x + side * swing, .rotation = side * tilt});
        }
    }
    graphic->x = place.x;
    graphic->y = place.y;
    graphic->alpha = 1;
    graphic->isVisible = true;
    scene.digger->playSound(scene.digger->audio.buttonPressInvalid);
    // Otherwise the fade of an earlier press would hide the marker too soon.
    fade.cancelAll();
    fade.newTransition(graphic,
                       {.time = fadeTime, .delay = stayTime, .alpha = 0, .onEnd = [this] { cancelInvalid(); }});
}

void InvalidMarker::cancelInvalid() {
    graphic->isVisible = false;
    fade.cancelAll();
}
