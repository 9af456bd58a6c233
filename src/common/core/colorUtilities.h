// Fades the fill of a picture from one colour to another, in steps of 50 ms.
#pragma once

#include "display/picture.h"
#include "display/timeline.h"

struct TintRequest {
    Ref<Picture> object;
    Colour currentColor{};
    Colour targetColor = rgb(0, 0, 0);
    double time = 500;    ///< ms; less than a step sets the target at once
    Handle timerHandle{}; ///< of an earlier fade, which stops
};

Handle transitionTint(Timers& timers, TintRequest request);
