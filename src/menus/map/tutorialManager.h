// The digger explains the map at six fixed moments. Their texts stand under "screenTutorials" in the language files.
#pragma once

#include "hud/hudRequest.h"

class GameHud;

/// Before the map shows the last win, after it, or at the end of the update sequence.
enum class TutorialPhase { pre, post, end };

/// Returns the first tutorial that is due in this phase, ready for the HUD. The caller must start it, since the one
/// about the rank has given its experience by then.
std::optional<hudState::Tutorial> takeDueTutorial(GameHud& hud, TutorialPhase phase);
