/*
 * Answers each request for a beast with null, whatever its arguments.
 */
#include "beasts/makeBeast.h"

std::unique_ptr<Mover> makeBeast(Scene&, std::string_view, int, int, const TileProperties&) { return nullptr; }
