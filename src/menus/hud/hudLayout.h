// Places all parts of the HUD in one go. No screen uses it; the states name their moves one by one.
#pragma once

#include "hud/hudMoves.h"

#include <map>

/// A part without an entry goes off the screen. Delays are in ms, and count only in `transitionHud`.
struct HudLayout {
    struct Entry {
        double value, delay = 0;
    };
    struct Place {
        double x, y, delay = 0;
    };
    std::optional<Entry> colorCard{};                    ///< alpha
    std::optional<Entry> upperHudView{}, lowerHudView{}; ///< y
    std::optional<Entry> energy{}, rank{};               ///< x
    std::optional<Place> diggerBar{}, diggerPortrait{};
    std::map<BarButton, Entry> buttons{}; ///< y
};

/// At once. It doesn't show or hide the card.
void setHud(HudMoves& hud, const HudLayout& layout);
void transitionHud(HudMoves& hud, const HudLayout& layout, double time = 400);
