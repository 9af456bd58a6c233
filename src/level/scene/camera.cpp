#include "scene/camera.h"

#include "controls/uiManager.h"
#include "core/game.h"
#include "digger/digger.h"
#include "scene/digScreen.h"
#include "scene/scene.h"
#include "world/grid.h"

#include <cmath>

namespace {

constexpr double focusLine = 300, focusLineOfDeath = 450; // units of the screen
constexpr double escapeFocus = 1.5;                       // times the focus line, in a collapse level
constexpr double lowestEscapeLine = 720;                  // units; below it the digger would get behind the buttons
constexpr double minimumChange = 20;                      // units; a smaller distance does not move the camera down
constexpr double minimumStep = 0.5;                       // units; closer than this, the camera has arrived
constexpr double parkedFocus = -200;                      // y of the level, until the camera follows the digger
constexpr int puzzleScreenSize = 8;                       // rows of a dig level that are held
constexpr double fastestToScreen = 8;                     // units a frame
// In each frame the camera goes its distance divided by one of these.
constexpr double followSpeed = 11, followSpeedDeath = 20, freeLookSpeed = 5;

} // namespace

void Camera::initialize() {
    settings = scene.worldManager->getCameraSettings();
    currentPosition_Y = 0;
    hasStartedTracking = isInFreeLook = playerIsDead = isComingBack = false;
    focus = parkedFocus;
}

double Camera::onScreen(double y) const {
    return scene.game.screen.visible.top + settings.startPosition_Y + y - currentPosition_Y;
}

double Camera::focusCameraAt() const { return playerIsDead ? focusLineOfDeath : focusLine; }

GridCell Camera::getTargetGrid() const {
    return {scene.digger->posX, isInFreeLook ? int(std::floor(focus / cellSize)) + 1 : scene.digger->posY};
}

void Camera::startFreeLook(std::optional<double> lookAdjust) {
    isInFreeLook = true;
    if (lookAdjust) focus += *lookAdjust;
    else focus = currentPosition_Y - settings.startPosition_Y + focusLine;
}

void Camera::endFreeLook() {
    isInFreeLook = false;
    focus = hasStartedTracking ? scene.digger->graphic->y : parkedFocus;
}

void Camera::update() {
    const double step = findStep(findWay());
    currentPosition_Y += step;
    if (findWayBack() == 0 && step >= 0) isComingBack = false;
}

/// A death takes the camera past the ends of the level.
double Camera::findWayBack() const {
    return std::clamp(currentPosition_Y, 0.0, std::max(0.0, settings.limitPosition_Y)) - currentPosition_Y;
}

/// In a dig level the camera rests while the digger is in the first rows below a checkpoint. Returns the level's y at
/// the top of the screen.
std::optional<double> Camera::findHeldScreen() const {
    if (settings.cameraMode != CameraMode::puzzle || playerIsDead) return {};
    const CameraObject& checkpoint = scene.levelData.camera[std::size_t(scene.uiManager->getCheckpoint())];
    if (scene.digger->posY >= checkpoint.posY + puzzleScreenSize) return {};
    return topOfDigScreen(checkpoint);
}

double Camera::findWay() {
    if (isInFreeLook) return onScreen(focus) - focusCameraAt();
    const double digger = onScreen(scene.digger->graphic->y);
    if (const auto top = findHeldScreen()) return onScreen(*top) - scene.game.screen.visible.top;
    if (settings.cameraMode == CameraMode::puzzle) return digger - focusCameraAt();
    if (settings.cameraMode == CameraMode::escape) return findEscapeWay(digger);
    const double way = digger - focusCameraAt();
    // His row decides, because soft earth gives a little under him.
    const double row = onScreen(scene.digger->posToPixel(scene.digger->cell()).y);
    if (!hasStartedTracking && row - focusCameraAt() > settings.startTrackingTargetAt_Y) {
        hasStartedTracking = true;
        scene.game.bus.send(CameraShouldStartTracking{});
    }
    return hasStartedTracking ? way : -currentPosition_Y;
}

/// Once the collapse has come down to the focus line, the camera stays with it until the digger has got away.
double Camera::findEscapeWay(double diggerOnScreen) const {
    const DisplayObject* cave = scene.worldManager->getCollapseGraphic();
    const double front = cave ? onScreen(cave->y + cave->bounds().bottom) : 0;
    if (front > focusCameraAt() && diggerOnScreen < lowestEscapeLine) return front - focusCameraAt();
    return diggerOnScreen - escapeFocus * focusCameraAt();
}

double Camera::findStep(double way) const {
    const double wayBack = isComingBack && !playerIsDead ? findWayBack() : 0;
    if (wayBack != 0) way = wayBack > 0 ? std::max(way, wayBack) : std::min(way, wayBack);
    double step = 0;
    if (playerIsDead) step = way / followSpeedDeath;
    else if (wayBack != 0) step = way / followSpeed;
    else if (way < -1 && currentPosition_Y > 0) step = way / (isComingBack ? followSpeed : freeLookSpeed);
    else if (currentPosition_Y >= settings.limitPosition_Y) return 0;
    else if (isInFreeLook && way > 1) step = way / freeLookSpeed;
    else if (!isInFreeLook && way > minimumChange) step = way / followSpeed;
    if (step != 0 && settings.cameraMode == CameraMode::puzzle && !playerIsDead) {
        step = findHeldScreen() ? std::min(step, fastestToScreen) : way / (2 * followSpeed);
    }
    if (step != 0 && std::abs(step) < minimumStep) step = way;
    return playerIsDead || wayBack != 0 ? step : std::max(step, -currentPosition_Y); // never above the start
}
