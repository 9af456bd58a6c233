// How far a level has scrolled up. The camera follows the digger down, looks where the player wants to look, and comes
// closer when he has died. It goes a part of its way in every frame, so it starts at once and arrives softly.
#pragma once

#include "scene/worldManager.h"

#include <optional>
#include <utility>

class Scene;

/// The digger has come far enough down for the camera to follow him. It is sent once in a run.
struct CameraShouldStartTracking {
    static constexpr std::string_view name = "CameraShouldStartTracking";
    static void fields(auto&, auto&&) {}
};

class Camera {
public:
    explicit Camera(Scene& scene) : scene(scene) {}

    /// The level begins, and begins again.
    void initialize();
    /// One frame.
    void update();

    /// How far the level has moved on the screen since the start, in units.
    double position() const { return currentPosition_Y; }
    /// Converts a y of the level to a y of the screen.
    double onScreen(double y) const;

    /// The cell that it looks at: the digger's, or the one in the focus of a free look.
    GridCell getTargetGrid() const;

    /// Lets the player look away from the digger. Each drag moves the view by its length in units.
    void startFreeLook(std::optional<double> lookAdjust = {});
    /// Also parks the focus, so that the next `lookAdjust` counts from the digger and not from this look.
    void endFreeLook();
    void enterDeathMode() { playerIsDead = true; }
    /// The death has been taken back, and the camera glides to where it may be in life.
    void exitDeathMode() { isComingBack |= std::exchange(playerIsDead, false); }

private:
    double focusCameraAt() const;
    std::optional<double> findHeldScreen() const;
    double findWay();
    double findEscapeWay(double diggerOnScreen) const;
    double findStep(double way) const;
    double findWayBack() const;

    Scene& scene;
    CameraSettings settings{};
    double currentPosition_Y = 0;
    double focus = 0; ///< of a free look, a height of the level
    bool hasStartedTracking = false;
    bool isInFreeLook = false;
    bool playerIsDead = false;
    bool isComingBack = false; ///< from a death
};
