// A round hole in a dark screen, which closes on a point.
#pragma once

#include "base/events.h"
#include "display/picture.h"

#include <array>

class Engine;

class Iris {
public:
    Iris(Engine& engine, Point centre, double scale);

    const View view;
    const Point centre;
    double scale; ///< Tween it; the picture follows in the same frame.

    /// Half the height of the hole's picture at scale 1.
    double radius() const { return mask->height() / 2; }

private:
    void place();

    const Ref<Image> mask;
    std::array<Ref<Rectangle>, 4> sides; ///< They cover the screen around the picture.
    Listeners listeners;
};
