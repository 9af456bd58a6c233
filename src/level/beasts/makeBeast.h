// Every kind of beast that lives in a level.
#pragma once

#include "core/levelData.h"
#include "world/mover.h"

/// Null for an unknown kind. What the level tells of the cell may hold more about it.
std::unique_ptr<Mover> makeBeast(Scene& scene, std::string_view kind, int posX, int posY, const TileProperties& cell);
