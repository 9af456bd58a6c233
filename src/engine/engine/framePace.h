// Keeps the main loop at 60 frames a second. All times are in ms, on a clock that never stops.
#pragma once

#include "engine/engine.h"

#include <algorithm>
#include <cmath>

class FramePace {
public:
    /// From now on nothing is overdue.
    void restart(double now) { lastFrame = now; }

    double timeUntilNextFrame(double now) const { return std::max(0.0, lastFrame + frameTime - now); }

    /// Returns how many frames are due: one, unless something took long. What the machine has slept through isn't due.
    /// A wait may have ended a little early.
    double takeFrames(double now) {
        constexpr double slack = 0.1;         // of a frame
        constexpr double longestHitch = 1000; // longer, the game or the machine was stopped
        if (now - lastFrame > longestHitch) {
            restart(now);
            return 1;
        }
        const double frames = std::max(1.0, std::floor((now - lastFrame) / frameTime + slack));
        lastFrame += frames * frameTime;
        return frames;
    }

private:
    double lastFrame = 0; ///< when it was due, which may lie a little ahead of the clock
};
