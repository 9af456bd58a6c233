// The states of the HUD that hold the panels of the store.
#pragma once

class HudStates;

/// The diamond shop, the gold shop and the starter offer.
void addShopStates(HudStates& states);
/// The energy shop of the map and that of play.
void addEnergyStates(HudStates& states);
/// The pause menu, and the offer of undos.
void addUndoStates(HudStates& states);
