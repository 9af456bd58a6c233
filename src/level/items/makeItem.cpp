#include "items/makeItem.h"

#include "items/item.h"

#include <algorithm>

// A kind is known once it stands here and in the list below. Its row is in the file with its name.
namespace items {
extern const ItemKind boulder, chest, key, coin, diamond, timeExtension, artifact, scroll, trap, timeFlag;
}

namespace {

constexpr const ItemKind* kinds[] = {&items::boulder, &items::chest,         &items::key,      &items::coin,
                                     &items::diamond, &items::timeExtension, &items::artifact, &items::scroll,
                                     &items::trap,    &items::timeFlag};

} // namespace

std::unique_ptr<Item> makeItem(Scene& scene, std::string_view name, int posX, int posY, const TileProperties& cell) {
    const auto kind = std::ranges::find(kinds, name, &ItemKind::name);
    return kind == std::end(kinds) ? nullptr : (*kind)->make(scene, **kind, posX, posY, cell);
}
