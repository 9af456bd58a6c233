/*
 * Takes requests for effects and leaves the scene as it is.
 */
#include "play/fxManager.h"

void FxManager::spawnFX(const SpawnFx&) {}
void FxManager::spawnTextFx(const SpawnFx&) {}
void FxManager::restartFX() { static_cast<void>(scene); }
