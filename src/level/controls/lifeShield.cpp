/*
 * Shows the shield for as long as the profile grants it and keeps `scene.hasLifeShield` in step
 * with it. `startLifeShield` can be called again at any time, as it drops the old timers and asks
 * anew.
 */
#include "controls/lifeShield.h"

#include "core/game.h"
#include "profile/profileManager.h"
#include "scene/scene.h"
#include "scene/viewManager.h"
#include "sprites/interfaceSheets.h"
#include "sprites/spriteLoader.h"

namespace {

constexpr int lastSeconds = 5; // the shield blinks during these
constexpr double beat = 500;   // ms

} // namespace

LifeShield::LifeShield(Scene& scene, double x, double y)
    : scene(scene),
      icon(scene.game.spriteLoader->get(sprites::gameInterface).newImage("shieldIcon", 0.45)),
      timers(scene.game.tnt) {
    icon->x = x + icon->drawnWidth() / 2;
    icon->y = y;
    icon->isVisible = false;
    scene.viewManager->insertObject(icon, ViewLayer::HUD);
}

void LifeShield::startLifeShield() {
    timers.cancelAll();
    const std::optional<int> seconds = scene.game.profileManager->checkForEnergyShield();
    scene.hasLifeShield = icon->isVisible = seconds.value_or(0) > 0;
    if (!scene.hasLifeShield) return;
    // With 20 seconds left it waits 15 and blinks for 5; with 6 it blinks at once for all 6.
    if (*seconds <= lastSeconds + 1) return blink(*seconds);
    timers.newTimer(1000.0 * (*seconds - lastSeconds), [this] { blink(lastSeconds); });
}

void LifeShield::blink(int seconds) {
    // Two toggles a second are an even number and end visible, so the closing callback hides the
    // icon and ends the protection.
    timers.newTimer(
        beat, 2 * seconds, [this] { icon->isVisible = !icon->isVisible; },
        [this] { scene.hasLifeShield = icon->isVisible = false; });
}
