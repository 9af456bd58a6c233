// The row of photographs, one screen width apart, with an arrow on either side. Three photographs serve the five
// areas: the one that has left the view is dressed for the area that comes next.
#pragma once

#include "core/namedButton.h"
#include "museum/polaroid.h"

#include <deque>

class PolaroidStrip {
public:
    struct Params {
        int area;                                   ///< that it opens on
        std::function<void(int area)> onAreaChange; ///< called when a step begins
        std::function<bool()> mayStep;              ///< asked when an arrow is tapped
    };
    PolaroidStrip(Game& game, Params params);

    void showSceneMap() { current().showSceneMap(); }
    /// Shrinks the map into its photograph, then brings the arrows in.
    void exitPolaroid();
    /// Grows the photograph on show into the map.
    void enterPolaroid();
    /// One area to the right for 1, to the left for -1.
    void movePolaroids(int direction);
    /// For good: the strip stays busy, and no arrow comes back.
    void fadeArrowsOut();

    bool isBusy() const { return isShrinking || isStepping || isLeaving; }

    const View view;

private:
    struct Arrow {
        Ref<Image> image;
        int direction;
    };
    Polaroid& slotOf(int area) { return slots[area % slots.size()]; }
    Polaroid& current() { return slotOf(pCurrentIndex); }
    double xOf(const Polaroid& polaroid, int areaOnShow) const;
    void cyclePolaroid(int area);
    void endStep(int direction);

    void addArrow(int direction);
    /// Brings in each hidden arrow that leads somewhere.
    void popArrowsIn(double delay);
    void popOut(const Arrow& arrow, double delay);

    Game& game;
    const Params params;
    std::vector<SpriteData> mapSheets; ///< of all areas, so that no step has to load one
    std::deque<Polaroid> slots;
    std::vector<Arrow> arrows;
    std::deque<NamedButton> arrowNames;
    double arrowY = 0;
    int pCurrentIndex;
    bool isEnter = true; ///< the photograph on show is in the map look
    bool isShrinking = true, isStepping = false, isLeaving = false;
    Timers timers, arrowTimers;
};
