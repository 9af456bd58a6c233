// The picture of the giant who sleeps on the door of the storm temple. His tile (tiles/pushGiant.cpp) takes the pushes
// and tells of them: at the first two he lurches, and the third shoves him aside.
#pragma once

#include "base/events.h"
#include "display/picture.h"
#include "display/timeline.h"

#include <span>

class Scene;

class Giant {
public:
    struct Pieces {
        Ref<Image> armBack, body, armFront, head;
        Ref<Picture> glow; ///< rises from the door once he is gone
    };
    /// The pieces stand where he sleeps.
    Giant(Scene& scene, Pieces pieces);

    /// At once and at rest: on the door, never pushed, or beside it.
    void show(bool isAside);

private:
    /// Where a piece sleeps, and how the last push moves it.
    struct Limb {
        Ref<Image> image;
        double way, time, delay; ///< units, ms, ms
        double restX = image->x;
    };
    struct Puff;
    void takePush();
    void raiseDust(std::span<const Puff> puffs) const;
    void lurch(double way, double time, Ease ease, std::function<void()> onEnd = {});
    void shove();

    Scene& scene;
    Timers timers;
    Listeners listeners;
    const Pieces pieces;
    const std::array<Limb, 4> limbs;
    const double glowY = pieces.glow->y;
    int pushCount = 0;
};
