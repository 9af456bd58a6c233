// Lava bubbles: the three pools nearest to the digger are heard.
#pragma once

#include "display/timeline.h"

#include <array>
#include <vector>

class Occupant;
class Scene;

class LavaManager {
public:
    explicit LavaManager(Scene& scene);

    void registerTile(const Occupant& lava) { tiles.push_back(&lava); }
    /// Once a frame.
    void update();

private:
    void audioUpdate();

    Scene& scene;
    std::vector<const Occupant*> tiles, nearest;
    std::array<bool, 3> isPlaying{}; ///< by channel
    int frame = 0;
};
