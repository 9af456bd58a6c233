/*
 * Fades a fill with a repeating timer, whose callback keeps its own copy of the request.
 */
#include "core/colorUtilities.h"

Handle transitionTint(Timers& timers, TintRequest request) {
    constexpr double stepTime = 50; // ms
    // Rounded down: 120 ms gives 2 steps, at 1/2 and 1.
    const int steps = int(request.time / stepTime);
    request.timerHandle.cancel();
    if (steps < 1) {
        request.object->fill = request.targetColor;
        return {};
    }
    return timers.newTimer(stepTime, steps, [request, steps, step = 0]() mutable {
        request.object->fill = between(request.currentColor, request.targetColor, double(++step) / steps);
    });
}
