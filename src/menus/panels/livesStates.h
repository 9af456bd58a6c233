// The two states of the HUD that show the lives popup: "useEnergy" and "getEnergy".
#pragma once

class HudStates;

void addLivesStates(HudStates& states);
