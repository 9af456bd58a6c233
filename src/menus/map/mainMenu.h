// The levels there are, and the way into each.
#pragma once

#include "ui/scenes.h"

class Game;

/// Shown with `true` after a victory, it goes on to the next level at once, if there is one.
std::unique_ptr<Screen> newMainMenu(Game& game);
