#include "tiles/tile.h"

#include "core/alphabet.h"
#include "play/scene.h"

#include <algorithm>

// A kind is known once it stands here and in the list below. Its row is in the file with its name.
namespace tiles {
extern const TileKind dirt;
}

namespace {

constexpr TileKind stone{
    .name = "stone",
    .gridInfo = {.isClosedTop = true, .isClosedLeft = true, .isClosedRight = true, .isStepTrigger = true,
                 .showInvalid = true},
};

constexpr const TileKind* kinds[] = {&tiles::dirt, &stone};

} // namespace

std::unique_ptr<Tile> makeTile(Scene& scene, std::string_view name, int posX, int posY) {
    const auto kind = std::ranges::find(kinds, name, &TileKind::name);
    return kind == std::end(kinds) ? nullptr : (*kind)->make(scene, **kind, posX, posY);
}

Tile::Tile(Scene& scene, const TileKind& kind, int posX, int posY) : Rewinds(scene, posX, posY), kind(kind) {
    gridInfo = kind.gridInfo;
    currentHP = kind.hp;
}

void Tile::breakTile() { leaveGrid(); }

char Tile::letter() const { return letterOf(scene.levelData.at(startX, startY))->letter; }
