// What a player without lives sees: the time until the next one, and a full refill for diamonds.
#pragma once

#include "base/events.h"
#include "hud/clocks.h"
#include "hud/panelBoard.h"

class EnergyPanel final : public PanelBoard {
public:
    EnergyPanel(GameHud& hud, Size size);

    /// Sets the clock and the button by the profile. With a life left, the panel goes back as soon as the HUD is free.
    void updateTimer();

    /// False after a paid refill, behind a shop, and on the way out. Then the panel runs no back action.
    bool mayClose = true;

private:
    void addClockBox(double top);
    void addRefillBox(double top);
    void refill();
    void checkAgainSoon();
    void closeWhenFree();

    NumberClock clock;
    SlicedButton* refillButton = nullptr;
    Timers timers;
    ClockWatch clockWatch; ///< The clock counts no time while the device sleeps, but the lives come back.
};
