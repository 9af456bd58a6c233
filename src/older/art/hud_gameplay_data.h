// The pictures of the two paper scrolls.
#pragma once

#include "art/borrowedSprite.h"

namespace older::hud_gameplay_data {

inline constexpr double pieceScale = 0.667; ///< at which the scrolls show them

Ref<BorrowedSprite> newSprite(Game& game, std::string_view name);

/// "Paperslice_12", the plain paper between the two borders.
Ref<Rectangle> newPaper(Game& game, Size size);
/// "map_back": a length of paper with both borders, about its middle.
Ref<Group> newMapBack(Game& game, Size size);

} // namespace older::hud_gameplay_data
