// The two states of the HUD that show the settings: "settingsMenu" on the map and "game_settings" in a pause.
#pragma once

class HudStates;

void addSettingsStates(HudStates& states);
