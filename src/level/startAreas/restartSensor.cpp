/*
 * Sends RestartSession by two routes: the physics body reports debris as it collides, while
 * occupants that are not tiles are compared with the box in update(). For these, watched holds the
 * answer of the frame before, so one that stays inside asks only once. A rewind clears that list,
 * and the next update() fills it again with the occupants where they then stand.
 */
#include "startAreas/restartSensor.h"

#include "scene/rewindManager.h"
#include "scene/scene.h"
#include "scene/viewManager.h"
#include "tiles/tile.h"
#include "world/mover.h"

namespace {

constexpr double reach = 35; // units from the middle of an occupant to its edge

/// Only debris has a body that meets this one.
constexpr BodyShape sensor{.isSensor = true, .filter = bodies::filters::boulder};

} // namespace

RestartSensor::RestartSensor(Scene& scene, const Box& box)
    : scene(scene), box(box), graphic(std::make_shared<Rectangle>(box.width(), box.height())) {
    graphic->x = (box.left + box.right) / 2;
    graphic->y = (box.top + box.bottom) / 2;
    scene.viewManager->insertObject(graphic, ViewLayer::fx);
    Body& body = scene.game.physics.addBody(*graphic, sensor);
    body.setGravityScale(0);
    // The callback captures the bus alone, so it does not depend on the sensor's own members.
    body.onCollision = [&bus = scene.game.bus](const Collision& collision) {
        if (collision.began && collision.other.colType != "gold") bus.send(RestartSession{});
    };
    scene.rewindManager->join(*this);
}

void RestartSensor::update() {
    if (watched.empty()) findWatched();
    for (Watched& one : watched) {
        // The new answer is stored and the old one handed back in one step, so only the change
        // from outside to inside counts.
        const bool wasInside = std::exchange(one.isInside, touches(*one.occupant));
        if (one.isInside && !wasInside) scene.game.bus.send(RestartSession{});
    }
}

void RestartSensor::findWatched() {
    for (const auto& occupant : scene.occupants) {
        // Whoever is inside at this moment is entered as such and must leave before it can set off
        // a restart.
        if (!dynamic_cast<const Tile*>(occupant.get())) watched.push_back({occupant.get(), touches(*occupant)});
    }
}

bool RestartSensor::touches(const Occupant& occupant) const {
    if (!occupant.inGrid) return false;
    const auto* mover = dynamic_cast<const Mover*>(&occupant);
    const Point middle =
        mover ? mover->Mover::getAdjustedPosition() : Point{cellCentre(occupant.posX), cellCentre(occupant.posY)};
    // Edges that merely meet do not count: with a left side at 70, a middle at x 35 is outside and
    // one at 36 touches.
    return middle.x + reach > box.left && middle.x - reach < box.right && middle.y + reach > box.top &&
           middle.y - reach < box.bottom;
}
