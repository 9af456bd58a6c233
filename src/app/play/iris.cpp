/*
 * Draws the hole as a picture with four large dark rectangles around it, and lays them out anew on
 * every Frame event, so a changed scale needs no further call.
 */
#include "play/iris.h"

#include "engine/engine.h"

namespace {

constexpr double sideLength = 3000;
constexpr double leastOverlap = 4;          // units of side over picture, so that no seam shows
constexpr Colour darkness = rgb(13, 6, 16); // as in the picture
constexpr Point directions[] = {{-1, 0}, {1, 0}, {0, -1}, {0, 1}};

} // namespace

Iris::Iris(Engine& engine, Point centre, double scale)
    : centre(centre), scale(scale), mask(engine.newImage("images/FE/temp/mask.png")), listeners(engine.bus) {
    view->x = centre.x;
    view->y = centre.y;
    view->insert(mask);
    for (Ref<Rectangle>& side : sides) {
        side = std::make_shared<Rectangle>(sideLength, sideLength);
        side->fill = darkness;
        view->insert(side);
    }
    place();
    listeners.listen<Frame>([this](const Frame&) { place(); });
}

void Iris::place() {
    mask->xScale = mask->yScale = scale;
    // A side's inner edge lies at distance - 1500. With radius 200 and scale 1 that is 196, an
    // overlap of 4; at scale 3 it is 594, an overlap of 6.
    const double distance = radius() * scale - std::max(leastOverlap, 2 * scale) + sideLength / 2;
    for (std::size_t i = 0; i < sides.size(); ++i) {
        sides[i]->x = directions[i].x * distance;
        sides[i]->y = directions[i].y * distance;
    }
}
