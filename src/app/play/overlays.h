// What lies over the play while it stands still. Each gets what it may ask of the play scene, and asks for one thing
// once, after it has cleared its place.
#pragma once

#include "core/levelData.h"
#include "ui/scenes.h"

#include <string>

class Game;
class Scene;

struct PauseParams {
    CurrentPosition place;
    std::function<void()> resume, restart, quit;
};
std::unique_ptr<Screen> newPauseOverlay(Game& game);

struct BuyEnergyParams {
    std::function<void()> resume, quit;
};
std::unique_ptr<Screen> newBuyEnergyOverlay(Game& game);

struct BuyUndoParams {
    std::function<void()> resume, openUndo; ///< the second with an undo in the purse
};
std::unique_ptr<Screen> newBuyUndoOverlay(Game& game);

struct TutorialParams {
    CurrentPosition place;
    int index;
    std::function<void(const std::string& command)> callBack; ///< for the digger; may be empty
};
std::unique_ptr<Screen> newTutorialOverlay(Game& game);

struct DeathParams {
    Scene& scene;
    std::string cause;
    std::function<void()> restart, undoDeath;
};
std::unique_ptr<Screen> newDeathOverlay(Game& game);

struct RewindParams {
    Scene& scene;
    bool isDeathRewind;
    std::function<void()> resume;
};
std::unique_ptr<Screen> newRewindOverlay(Game& game);
