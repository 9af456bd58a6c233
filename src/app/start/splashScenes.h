// The films that open the game. The logo leads to the intro and the first level on a first play, and later to the
// title and the map.
#pragma once

#include "core/scenes.h"

class Game;

std::unique_ptr<Page> newLogoScene(Game& game, const NoParams&);
std::unique_ptr<Page> newIntroScene(Game& game, const NoParams&);
std::unique_ptr<Page> newTitleScene(Game& game, const TitleParams& params);
