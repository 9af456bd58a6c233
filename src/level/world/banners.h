// The names of area and level slide in when play begins, and out again.
#pragma once

#include "base/events.h"
#include "display/text.h"
#include "display/timeline.h"

#include <array>

class Scene;

class Banners {
public:
    /// The line between the two names, in units of the level.
    Banners(Scene& scene, double y);

    /// Out of sight, ready to come.
    void initialize();
    void start();

private:
    struct Banner {
        Ref<Text> text, shadow;
        int side; ///< from which it comes: -1 left, 1 right
    };
    Banner newBanner(double y, int side, double width);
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
