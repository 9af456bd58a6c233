// A running level as a drawing, in the letters of its alphabet.
#pragma once

#include <string>
#include <vector>

class Scene;

/// One string for each row. Of several occupants in a cell, the digger shows before items and beasts, and those before
/// tiles.
std::vector<std::string> lettersOf(const Scene& scene);
