// The streak behind a mover that falls, leaps or is thrown. Its tail stays where the move began, then catches up.
#pragma once

#include "display/picture.h"
#include "display/timeline.h"
#include "world/gridInfo.h"

class Mover;

class MotionTrail {
public:
    enum class Side { left, right, down };

    /// Where the trail joins its owner, in units from the owner's graphic.
    struct Shape {
        double top = -45, bottom = 35;               ///< to a side
        double halfWidth = 35;                       ///< down
        double head = 0, tail = -10;                 ///< the same
        double sidePinTime = 300, downPinTime = 200; ///< ms until the tail begins to catch up
        Blend blend = Blend::normal;
        bool showsFalls = true;
    };

    MotionTrail(Mover& owner, const Shape& shape);
    ~MotionTrail();

    void createTrail(Side side, const Tint& tint = Tint{}.orWhite());
    /// Once a frame while there is one.
    void updateTrail();
    void removeTrail(); ///< it fades
    void cancel();      ///< it is gone

private:
    Mover& owner;
    const Shape shape;
    const Ref<const Texture> texture;
    Ref<Image> trail;
    Side side = Side::down;
    Point start;
    bool isPinned = false;
    Timers timers;
};
