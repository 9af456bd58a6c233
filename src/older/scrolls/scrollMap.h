// The frame of the older treasure map: a long paper that scrolls out from under a fixed roll, which turns with it.
#pragma once

#include "scrolls/rolls.h"
#include "ui/scrollView.h"

namespace older {

class ScrollMap final : public RolledPage {
public:
    /// It is made open, at the top of its paper. `scale` is that of the paper.
    explicit ScrollMap(Game& game, const ScrollMargins& margins = {}, double scale = 1);

    /// Gives the paper room to scroll beyond its end, and sets `closedHeight`.
    void setScrollSize();

    // A y is that of the paper's top edge, and is negative when it has scrolled. Times are in ms.
    void animate_scroll(double y = -150, double time = 200);
    void animate_open(double y = -150, double time = 500, double delay = 1);
    /// The contents stay visible.
    void animate_closed(double time = 500, double delay = 1);
    void initScroll_open() { jumpTo(ScrollState::open, 0); }
    void initScroll_closed() { jumpTo(ScrollState::closed, closedHeight); }

    const Roll& fixedRoll() const { return topRoll; }

    const double scale, paperHeight;
    ScrollView midContainer;
    double closedHeight = 0; ///< the y of the closed map, which lies halfway down the paper

private:
    void animate(ScrollState goal, double y, double time, double delay);
    void jumpTo(ScrollState goal, double y);
    void onScroll();
    void turn(Turn direction);

    int tickCount = 0;     ///< frames since the last check of the roll
    double scrollLast = 0; ///< the y at that check
    Timers timers;
    Handle resetScrollSound; ///< pending while the paper may not rustle again
    Listeners listeners;
};

/// The same page under its second name.
using ScrollClass_scrollable = ScrollMap;

} // namespace older
