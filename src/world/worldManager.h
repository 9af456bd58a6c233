// Builds the level and runs its world: tiles, things and beasts, backdrop and music.
#pragma once

#include "core/levelData.h"

class Occupant;
class Scene;
struct GridInfo;
struct Tint;

class WorldManager {
public:
    explicit WorldManager(Scene& scene) : scene(scene) {}

    /// Makes all that lives in the level, in reading order. Nobody stands in the grid yet.
    void loadWorld();
    void update(double dt);

    // What the digger, things and beasts ask of a cell.
    void dig(int gridX, int gridY, int power);
    void stepOn(int gridX, int gridY, Occupant& mover);
    void stepOff(int gridX, int gridY, Occupant& mover);
    void pushObjects(int gridX, int gridY, int direction, double delay);
    Tint getTileTint(int gridX, int gridY) const; ///< white where there is none

private:
    Scene& scene;
};
