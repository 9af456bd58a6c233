// The dog's airplane over the photographs. It arrives, sways in the wind of the area, and leaves.
#pragma once

#include "core/spineHelper.h"

class PolaroidPlane {
public:
    /// It waits off the screen.
    PolaroidPlane(Game& game, int area);

    /// A second later it idles and begins to sway.
    void arrive();
    void idle();
    /// A plane that is arriving leaves afterwards. One that has not come stays away.
    void leave();

    /// The y of the top of the dog's head where the plane sways highest in this area.
    double top() const;

    const Ref<SpineHelper> skeleton;
    int area; ///< decides animations and sway from now on

private:
    void play(const std::string& animation, bool loop);
    void swayAfter(double wait);
    /// Schedules a few moves out and back. Answers for how many ms the plane moves.
    double sway();

    Game& game;
    const Point rest;
    Timers timers;
    Handle arrival;
};
