// A running level as a drawing, in the letters of its alphabet.
#pragma once

#include <string>
#include <vector>

class Scene;

/// Row by row. Who is in the grid shows; of several in a cell the last to come, but the digger always.
std::vector<std::string> pictureOf(const Scene& scene);
