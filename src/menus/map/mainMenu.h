// The scene between levels: the treasure map of the current area before the area's picture, under the HUD.
#pragma once

#include "core/scenes.h"

class Game;

std::unique_ptr<Page> newMainMenu(Game& game, const NoParams&);
