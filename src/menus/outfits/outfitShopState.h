// The HUD state that shows the outfit shop.
#pragma once

class HudStates;

void addOutfitShopState(HudStates& states);
