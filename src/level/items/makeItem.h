// Every kind of thing that can lie or stand in a level.
#pragma once

#include "core/levelData.h"
#include "items/item.h"

/// Null for an unknown kind. What the level tells of the cell may hold more about it.
std::unique_ptr<Item> makeItem(Scene& scene, std::string_view kind, int posX, int posY, const TileProperties& cell);
