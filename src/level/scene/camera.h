// How far a level has scrolled up. The camera follows the digger down, looks where the player wants to look, and comes
// closer when he has died. It goes a part of its way in every frame, so it starts at once and arrives softly.
#pragma once

#include "scene/worldManager.h"

#include <optional>

class Scene;

class Camera {
public:
    explicit Camera(Scene& scene) : scene(scene) {}

    /// The level begins, and begins again.
    void initialize();
    /// One frame.
    void update();

    /// Of the level on the screen, in units from where it started.
    double position() const { return currentPosition_Y; }
    /// Where a height of the level is on the screen.
    double onScreen(double y) const;

    /// Looks where the digger can't see. Each drag moves it on by so many units.
    void startFreeLook(std::optional<double> lookAdjust = {});
    void endFreeLook() { isInFreeLook = false; }
    void enterDeathMode() { playerIsDead = true; }
    void exitDeathMode() { playerIsDead = false; }

private:
    double focusCameraAt() const;
    std::optional<double> findHeldScreen() const;
    double findWay();
    double findStep(double way) const;

    Scene& scene;
    CameraSettings settings{};
    double currentPosition_Y = 0;
    double focus = 0; ///< of a free look, a height of the level
    bool hasStartedTracking = false;
    bool isInFreeLook = false;
    bool playerIsDead = false;
};
