// The pictures of the older stage select, of its level buttons and of the friends list.
#pragma once

#include "art/borrowedSprite.h"

namespace older::stageSelect_data {

Ref<BorrowedSprite> newSprite(Game& game, std::string_view name);

/// A group that shows its children inside the portrait's ring, and anywhere above the ring's middle.
Ref<MaskedGroup> newPortraitMask(Game& game, Point ringCentre);

inline constexpr double ringRadius = 80; ///< inside the two rims

} // namespace older::stageSelect_data
