#include "items/makeItem.h"

std::unique_ptr<Mover> makeItem(Scene&, std::string_view, int, int, const TileProperties&) { return nullptr; }
