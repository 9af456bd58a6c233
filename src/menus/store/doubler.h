// While the starter pack is owned, every panel that pays gold pays twice as much and shows a badge.
#pragma once

#include "core/game.h"
#include "profile/profileManager.h"
#include "store/products.h"

inline bool ownsDoubler(const Game& game) {
    return game.profileManager->getPurchases(std::string(products::starterPack));
}

inline Ref<Image> newDoublerBadge(Game& game) { return game.newImage("images/FE/multiplier_icon.png", Size{92, 58}); }
