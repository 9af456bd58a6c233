/*
 * Fills the table of HUD states by letting the bars, shops, panels and museum add their own.
 * Game's constructor calls it right after making the table.
 */
#include "start/hudStates.h"

#include "hud/barStates.h"
#include "museum/museumStates.h"
#include "outfits/outfitShopState.h"
#include "panels/livesStates.h"
#include "panels/progressStates.h"
#include "panels/settingsStates.h"
#include "store/storeStates.h"

void addHudStates(HudStates& states) {
    addBarStates(states);
    addShopStates(states);
    addEnergyStates(states);
    addUndoStates(states);
    addLivesStates(states);
    addProgressStates(states);
    addSettingsStates(states);
    addMuseumStates(states);
    addPolaroidState(states);
    addOutfitShopState(states);
}
