// What never changes on the screen of the map: the area behind it, and the paper with its sketches.
#pragma once

#include "map/mapLayout.h"

#include "display/display.h"

class Game;

/// The area's picture at the top of the screen, and its ground below.
Ref<Group> newMapBackdrop(Game& game, int area);

/// The paper with its edges, the area's sketch and name, and the decorations.
Ref<Group> newMapPaper(Game& game, const MapLayout& layout, const StageMap& map, int world, int area);
