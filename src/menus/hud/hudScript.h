// What a script may ask of the HUD:
//
//     print hud                           its state, path, counters, and the buttons that would answer now
//     hud buyGoldMenu                     asks for a state
//     hud getEnergy {"currentLives": 2}   the same with the fields of its record
#pragma once

#include "base/json.h"

class GameHud;
struct ScriptLine;

void answerScript(GameHud& hud, const ScriptLine& line);
Value describeHud(const GameHud& hud);
