// The room around the museum's shelves: wallpaper, lamps, floor and rope. Nothing in it moves.
#pragma once

#include "museum/museumArt.h"

namespace museumHall {

constexpr double floorY = 1790; ///< of the floor's centre
constexpr double height = floorY + 15;

/// From the top of the hall. Pack 1 stands lowest.
double shelfY(int pack);

/// The hall's origin is the middle of its top edge.
Ref<Group> create(Game& game, const MuseumArt& art);

} // namespace museumHall
