// The older clock, which shows the time to the next point of energy.
#pragma once

#include "hud/clocks.h"

namespace older {

class Timer : public MinutesAndSeconds {
public:
    explicit Timer(Engine& engine);

    DropShadowText counter; ///< 300 wide, and anchored at its right
    const View& view = counter.view;

    /// The text changes only with the next tick or start.
    void setClock(int newTotalSec);
    void setClock(int newMin, int newSec);
    /// Adds `step` seconds in every second. The callback may start the clock again.
    void startClock(int step = -1, std::function<void()> newCallBack = {});
    void updateClock(int step);
    /// Stops at 0:00 and calls back. The callback stays, so every further stop calls it again.
    void stopClock();

    int totalSec = 0; ///< as it was set; ticks don't change it
    bool isActive = false;

private:
    std::function<void()> callBack;
    Timers timers;
};

} // namespace older
