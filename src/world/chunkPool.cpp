/*
 * Takes requests for debris and for a restart without any effect.
 */
#include "world/chunkPool.h"

void ChunkPool::spawnChunks(const SpawnChunks&) {}
void ChunkPool::restartChunks() { static_cast<void>(scene); }
