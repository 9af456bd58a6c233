// Dirt opens its cell at the first dig and crumbles a moment later.
#include "tiles/tile.h"

namespace {

class Dirt final : public Tile {
    using Tile::Tile;

    void takeDig(int power) override {
        currentHP -= power;
        if (currentHP <= 0) breakTile();
    }
};

} // namespace

namespace tiles {
extern constexpr TileKind dirt{
    .name = "dirt",
    .gridInfo = {.isClosedTop = true, .isClosedLeft = true, .isClosedRight = true, .isDiggable = true,
                 .isStepTrigger = true},
    .hp = 1,
    .breakDelay = 250,
    .make = create<Dirt>,
};
} // namespace tiles
