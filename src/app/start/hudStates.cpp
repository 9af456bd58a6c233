#include "start/hudStates.h"

#include "hud/barStates.h"

void addHudStates(HudStates& states) { addBarStates(states); }
