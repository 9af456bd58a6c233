// The screen between a tap on the map and the level: the digger takes a nap.
#pragma once

#include "core/scenes.h"

class Game;

std::unique_ptr<Page> newLoadGameScene(Game& game, const NoParams&);
