// The end of a won level: the run is scored, paid once and kept, then shown.
#pragma once

#include "ui/scenes.h"
#include "victory/scoring.h"

std::unique_ptr<Screen> newVictoryOverlay(Game& game);
