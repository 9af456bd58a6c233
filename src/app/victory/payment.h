// What a win leaves behind: gold, progress, statistics and reports.
#pragma once

#include "victory/scoring.h"

class Game;

/// Pays and saves the win in one save, then reports it.
void payWin(Game& game, const VictoryParams& win, const PlayerScore& score);

/// The figures that the level's mode adds to the report of a win.
Value::Record analyticsParams(const VictoryParams& win, const PlayerScore& score);
