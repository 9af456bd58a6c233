// A page with one of everything that the engine draws, and much of it.
#pragma once

#include "core/game.h"

void fillPage(Game& game);
