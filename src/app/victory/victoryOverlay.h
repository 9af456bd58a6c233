// The end of a won level: the run is scored, paid once and kept, then shown.
#pragma once

#include "ui/pages.h"
#include "victory/scoring.h"

class Game;

namespace overlays {

inline constexpr PageName<VictoryParams> victory{"victoryOverlay"};

} // namespace overlays

std::unique_ptr<Page> newVictoryOverlay(Game& game, const VictoryParams& params);
