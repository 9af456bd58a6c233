// A running level as a drawing, in the letters of its alphabet.
#pragma once

#include <string>
#include <vector>

class Scene;

/// Row by row. Who is in the grid shows; of several in a cell things before tiles, and the digger before all.
std::vector<std::string> lettersOf(const Scene& scene);
