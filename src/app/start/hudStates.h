// Who serves each state of the HUD.
#pragma once

class HudStates;

void addHudStates(HudStates& states);
