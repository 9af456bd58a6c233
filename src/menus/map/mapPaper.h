// What never changes on the screen of the map: the area behind it, and the paper with its sketches.
#pragma once

#include "map/mapLayout.h"

#include "base/events.h"
#include "display/text.h"

class Game;

/// The area's picture at the top of the screen, and its ground below.
Ref<Group> newMapBackdrop(Game& game, int area);

/// The paper with its edges, the area's sketch and the decorations.
Ref<Group> newMapPaper(Game& game, const MapLayout& layout, const StageMap& map, int area);

/// The name of an area upon its paper, in the player's language.
class MapTitle {
public:
    MapTitle(Game& game, int world, int area);

    const Ref<Text> text;

private:
    Listeners listeners;
};
