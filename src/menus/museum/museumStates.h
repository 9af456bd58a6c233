// The states of the HUD that hold the museum, its earnings popup and the polaroid screen.
#pragma once

class GameHud;
class HudStates;

/// The museum screen and the earnings popup.
void addMuseumStates(HudStates& states);
void addPolaroidState(HudStates& states);

/// From the open museum: shows the tutorial "museum_comeBack", whose way back leads into the museum again.
void showComeBackTutorial(GameHud& hud);
