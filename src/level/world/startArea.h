// The first level of an area begins under the open sky, at the way down.
#pragma once

#include "display/timeline.h"
#include "sprites/spriteLoader.h"

class Scene;

/// The old mine: hills, a sun, and three clouds that drift.
class StartArea {
public:
    explicit StartArea(Scene& scene);

    // What it asks of the camera and the side walls.
    static constexpr double cameraStart = 490;             ///< the top of the first row on the screen
    static constexpr double fgStartMove = 800;             ///< until then the foreground goes with the level
    static constexpr double fgOffsetY = 200;               ///< the top of the side walls in the level
    static constexpr double cameraStartsTrackingAtY = 300; ///< below the camera's focus
    static constexpr double bannerY = -270;

    /// When the level begins, and begins again.
    void initialize();

private:
    void drift(std::size_t cloud, double time);

    Scene& scene;
    Timers timers;
    std::vector<Ref<Image>> clouds;
};
