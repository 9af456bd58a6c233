// Lava bubbles, and the three pools nearest to what the player looks at are heard. During a step of undo it flows
// backward or forward.
#pragma once

#include "base/events.h"
#include "display/sheet.h"

#include <vector>

class Occupant;
class Scene;
struct RewindStep;

class LavaManager {
public:
    explicit LavaManager(Scene& scene);

    void registerTile(const Occupant& lava, const Ref<Sprite>& sprite);
    /// Once a frame.
    void update();

private:
    void audioUpdate();
    void wind(const RewindStep& step);

    Scene& scene;
    Listeners listeners;
    Timers winding;
    std::vector<const Occupant*> tiles, nearest;
    std::vector<Ref<Sprite>> sprites;
    int frame = 0, lastStart = -1000; ///< in frames; a thousand ago is long enough
};
