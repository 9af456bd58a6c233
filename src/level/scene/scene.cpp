/*
 * Builds a level from its managers and occupants, runs it frame by frame and puts it back for
 * another run. The constructor leaves the level built but not running. start records it in the
 * history and sets the occupants going, update then drives the managers, and restart returns to
 * the built state, after which start is needed again.
 */
#include "scene/scene.h"

#include "controls/uiManager.h"
#include "core/game.h"
#include "digger/digger.h"
#include "profile/profileManager.h"
#include "scene/fxManager.h"
#include "scene/gameManager.h"
#include "scene/rewindManager.h"
#include "scene/viewManager.h"
#include "scene/worldManager.h"
#include "world/chunkPool.h"
#include "world/occupant.h"

Scene::Scene(Game& game, LevelData level, const SceneSetup& setup)
    : game(game),
      levelData(std::move(level)),
      setup(setup),
      view(*game.stage.scenes),
      viewManager(std::make_unique<ViewManager>(*this)),
      grid(std::make_unique<Grid>(*this, levelData.width, levelData.height)),
      rewindManager(std::make_unique<RewindManager>(*this)),
      gameManager(std::make_unique<GameManager>(*this)),
      fxManager(std::make_unique<FxManager>(*this)),
      chunkPool(std::make_unique<ChunkPool>(*this)),
      worldManager(std::make_unique<WorldManager>(*this)),
      uiManager(std::make_unique<UiManager>(*this)) {
    readProgress();
    worldManager->loadWorld();
    // The digger is made after loadWorld, because playerInfo must hold his starting cell by then.
    auto newDigger = std::make_unique<Digger>(*this, playerInfo);
    digger = newDigger.get();
    occupants.push_back(std::move(newDigger));
    for (const auto& occupant : occupants) {
        if (occupant->inGrid) occupant->enterGrid();
        occupant->show();
        occupant->reportToTally();
    }
    uiManager->initialize();
    worldManager->initializeWorld();
    viewManager->initialize();
}

// Members are destroyed in reverse order of declaration, so the managers would go before the
// occupants. Cleared here, the occupants still find them alive.
Scene::~Scene() { occupants.clear(); }

void Scene::start() {
    hasStarted = true;
    uiManager->initialize();
    // The history opens before startGame, so that restart leads back to the level from before it;
    // the start of play is kept afterwards.
    rewindManager->startHistory();
    worldManager->startGame();
    rewindManager->keepStartOfPlay();
    forEachOccupant([](Occupant& occupant) { occupant.resume(); });
}

void Scene::forEachOccupant(const std::function<void(Occupant&)>& call) const {
    for (const auto& occupant : occupants) {
        if (occupant.get() != digger) call(*occupant);
    }
    call(*digger);
}

void Scene::update(double dt) {
    if (isInUndo) return;
    // dt counts frames: 1 adds one frameTime.
    playTime += dt * frameTime;
    worldManager->update(dt);
    fxManager->update();
    uiManager->update();
    // Comes last, so that it films the occupants after the other managers have had their turn.
    rewindManager->update();
}

bool Scene::isAtRest() const {
    return std::none_of(occupants.rbegin(), occupants.rend(), [](const auto& occupant) { return occupant->isBusy(); });
}

void Scene::restart() {
    hasStarted = wasMoved = hasWon = false;
    hasRestarted = true;
    readProgress();
    rewindManager->restart();
    gameManager->clearScore(); // By now every restored item has taken back what it paid.
    for (const auto& occupant : occupants) occupant->reportToTally();
    fxManager->restartFX();
    chunkPool->restartChunks();
    uiManager->initialize();
    worldManager->initializeWorld();
    viewManager->initialize();
}

/// It is read before every run, since the last run may have found something.
void Scene::readProgress() {
    if (!setup.currentStage.level.empty()) currentProgress = game.profileManager->getProgress(setup.currentStage);
}
