// All sheets of the game that are cut from one drawing each.
#pragma once

#include "sprites/areaSheets.h"
#include "sprites/effectSheets.h"
#include "sprites/interfaceSheets.h"
#include "sprites/itemSheets.h"
#include "sprites/outfits.h"
#include "sprites/tileSheets.h"

namespace sprites {

inline constexpr const Definition* sheets[] = {
    &tiles1,   &tiles2,      &tiles3,     &tiles4, &decoTiles,     &props1,    &startArea1,
    &goldSpin, &diamondSpin, &chestItems, &chests, &time,          &trap,      &artifacts,
    &dash,     &shovel,      &timeFlag,   &gameFX, &gameInterface, &gameIcons, &undoAssets,
};

} // namespace sprites
