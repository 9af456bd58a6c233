// The list of all sheets, in the order of the alphabet. Only the baker, the light table and the tests include it.
#pragma once

#include "sprites/areaSheets.h"
#include "sprites/beastSheets.h"
#include "sprites/effectSheets.h"
#include "sprites/hudSheets.h"
#include "sprites/interfaceSheets.h"
#include "sprites/itemSheets.h"
#include "sprites/livesSheet.h"
#include "sprites/mapSheets.h"
#include "sprites/museumSheets.h"
#include "sprites/outfitShopSheet.h"
#include "sprites/outfits.h"
#include "sprites/polaroidSheets.h"
#include "sprites/settingsSheet.h"
#include "sprites/startAreaSheets.h"
#include "sprites/storeSheets.h"
#include "sprites/tileSheets.h"
#include "sprites/tutorialSheets.h"
#include "sprites/unlockSheets.h"
#include "sprites/victorySheets.h"

namespace sprites {

// The array holds addresses, not copies. An inline constexpr definition is one object in the whole
// program, so a pointer from here equals the address that other code gets from the sheet's own
// header. SpriteLoader relies on the same identity when it keys its tables by address. The entries
// are the names of the variables, which can differ from sheetName: startArea5 has the sheetName
// "startArea". A definition that is missing here can still be loaded through SpriteLoader::get,
// but a walk over this list passes it by, so a new sheet needs both its include above and its line
// below.
inline constexpr const Definition* sheets[] = {
    // clang-format off
    &airplane,
    &artifacts,
    &buttonCorners,
    &buttonIcons,
    &buttonStretch,
    &chestItems,
    &chests,
    &clouds,
    &dash,
    &decoTiles,
    &diamondSpin,
    &diamondStore,
    &gameFX,
    &gameHud,
    &gameHudStretch,
    &gameIcons,
    &gameInterface,
    &glowUnlock,
    &goldSpin,
    &goldStore,
    &ironChest,
    &levelSelectMap,
    &lives,
    &loading,
    &mapWorld1,
    &mapWorld2,
    &mapWorld3,
    &mapWorld4,
    &mapWorld5,
    &menuDog,
    &moleBatFrog,
    &museumParts,
    &museumStretchParts,
    &newsArrow,
    &normalLoot,
    &outfitShop,
    &polaroid,
    &props1,
    &props2,
    &props3,
    &props4,
    &rankBadge,
    &shovel,
    &scrollUnlock,
    &settingsIcons,
    &skyProps,
    &sparkFx,
    &specialOffer,
    &startArea1,
    &startArea2,
    &startArea3,
    &startArea4,
    &startArea5,
    &swipeTitle,
    &tiles1,
    &tiles2,
    &tiles3,
    &tiles4,
    &tiles5,
    &time,
    &timeFlag,
    &trap,
    &tutorialDog,
    &tutorialPortraits,
    &undoAssets,
    &victoryAssets,
    &victoryAssets_artifact,
    &victoryScroll,
    // clang-format on
};

} // namespace sprites
