/*
 * Listens for GameScore events on the bus of the scene's game and hands each one to score.
 */
#include "play/gameManager.h"

#include "core/game.h"
#include "play/scene.h"

GameManager::GameManager(Scene& scene) : scene(scene), listeners(scene.game.bus) {
    listeners.listen<GameScore>([this](const GameScore& event) { score(event); });
}

void GameManager::clearScore() {}
GameManager::Points GameManager::getPoints(std::string_view) const { return {}; }
void GameManager::score(const GameScore&) {}
