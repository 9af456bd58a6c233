// The touch style of steering, in which the whole screen is one button. A tap moves toward its side, a held finger
// repeats that, a swipe leaps, digs or pushes, and a swipe up looks ahead.
#pragma once

#include "digger/digger.h"
#include "display/picture.h"

#include <set>

class CommandButtons;
class LookAhead;

class TouchControl {
public:
    TouchControl(Scene& scene, CommandButtons& buttons, LookAhead& lookAhead);

    void toggle(bool isOn);

private:
    bool touchPress(const Touch& touch);
    void follow(const Touch& touch);
    Button zoneAt(double x, double y) const;

    Scene& scene;
    CommandButtons& buttons;
    LookAhead& lookAhead;
    const Ref<Rectangle> area;
    const Ref<Rectangle> strip; ///< where a tap digs down
    const Ref<Image> arrow;
    Timers timers;
    std::set<int> fingers; ///< that have touched here and not yet lifted
    int lastFinger = 0;    ///< that has touched here; only its way is a slow swipe
    double startTime = 0;
};
