// The two states of the HUD that the map's pass opens after a win: "rankUp" and "unlock".
#pragma once

class HudStates;

void addProgressStates(HudStates& states);
