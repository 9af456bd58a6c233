// What all beasts share.
#pragma once

#include "core/levelData.h"
#include "world/mover.h"

struct BeastKind {
    std::string_view name; ///< in level files
    std::unique_ptr<Mover> (*make)(Scene&, const BeastKind&, int, int, const TileProperties&);
};
