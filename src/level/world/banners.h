// The names of area and level slide in when play begins, and out again.
#pragma once

#include "base/events.h"
#include "display/text.h"
#include "display/timeline.h"
#include "scene/viewManager.h"

#include <array>

class Scene;

class Banners {
public:
    /// `y` is the line between the two names, in units of the layer.
    Banners(Scene& scene, double y, ViewLayer layer = ViewLayer::foreground);

    /// Out of sight, ready to come.
    void initialize();
    void start();

private:
    struct Banner {
        Ref<Text> text, shadow;
        int side; ///< from which it comes: -1 left, 1 right
    };
    Banner newBanner(double y, ViewLayer layer, int side, double width);
    void writeNames();
    void slide(const Banner& banner, double x, double delay, std::function<void()> onEnd = {});
    void leaveAtOnce();
    double hiddenAt(const Banner& banner, int side) const;

    Scene& scene;
    Timers timers;
    Timers leaving; ///< These also run while play stands still.
    Listeners listeners;
    std::array<Banner, 2> banners;
};
