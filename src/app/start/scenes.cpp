#include "start/scenes.h"

#include "core/game.h"
#include "map/mainMenu.h"
#include "play/gameScene.h"
#include "play/overlays.h"
#include "victory/victoryOverlay.h"

void addScenes(Game& game) {
    const auto add = [&game](const char* name, std::unique_ptr<Screen> (*make)(Game&)) {
        game.scenes.add(name, [&game, make] { return make(game); });
    };
    add("mainMenu", newMainMenu);
    add("gameScene", [](Game& made) -> std::unique_ptr<Screen> { return std::make_unique<GameScene>(made); });
    add("pauseOverlay", newPauseOverlay);
    add("buyEnergyOverlay", newBuyEnergyOverlay);
    add("buyUndoOverlay", newBuyUndoOverlay);
    add("tutorialOverlay", newTutorialOverlay);
    add("deathOverlay", newDeathOverlay);
    add("rewindOverlay", newRewindOverlay);
    add("victoryOverlay", newVictoryOverlay);
}
