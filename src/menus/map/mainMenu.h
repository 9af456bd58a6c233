// The levels there are, and the way into each.
#pragma once

#include "core/scenes.h"

class Game;

/// After a win, it goes on to the next level at once, if there is one.
std::unique_ptr<Page> newMainMenu(Game& game, const MenuParams& params);
