/*
 * Fills the scene from its level data and passes what happens to a cell on to whoever occupies it.
 * loadWorld() has to come first, since update() walks the occupants that it makes. Digging,
 * stepping and pushing go through the grid instead, so they reach only occupants that have entered
 * it.
 */
#include "world/worldManager.h"

#include "play/scene.h"
#include "tiles/tile.h"
#include "world/occupant.h"

void WorldManager::loadWorld() {
    const LevelData& level = scene.levelData;
    for (int y = 1; y <= level.height; ++y) {
        for (int x = 1; x <= level.width; ++x) {
            const std::string& kind = level.at(x, y).name;
            // The start tile only marks where the player begins and gets no occupant.
            if (kind == "startTile") scene.playerInfo = {x, y};
            else if (auto tile = makeTile(scene, kind, x, y)) scene.occupants.push_back(std::move(tile));
        }
    }
}

void WorldManager::update(double dt) {
    for (const auto& occupant : scene.occupants) occupant->update(dt);
}

void WorldManager::dig(int gridX, int gridY, int power) {
    scene.grid->forEach(gridX, gridY, [=](Occupant& occupant) { occupant.takeDig(power); });
}

void WorldManager::stepOn(int gridX, int gridY, Occupant& mover) {
    scene.grid->forEach(gridX, gridY, [&](Occupant& occupant) { occupant.stepOn(mover); });
}

void WorldManager::stepOff(int gridX, int gridY, Occupant& mover) {
    scene.grid->forEach(gridX, gridY, [&](Occupant& occupant) { occupant.stepOff(mover); });
}

void WorldManager::pushObjects(int gridX, int gridY, int direction, double delay) {
    scene.grid->forEach(gridX, gridY, [=](Occupant& occupant) { occupant.takePush(direction, delay); });
}

Tint WorldManager::getTileTint(int gridX, int gridY) const {
    const GridInfo* info = scene.grid->getGridInfo(gridX, gridY);
    return (info ? info->fxTint : Tint{}).orWhite();
}
