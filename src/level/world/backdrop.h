// The back of the cave: a column of panels, and the light on them. The panels are drawn as a relief on middle grey.
// Their colour is the area's sky, which darkens with depth and away from the digger, and the pool of his lamp.
#pragma once

#include "sprites/areaSheets.h"
#include "sprites/spriteLoader.h"

class Scene;
struct Scroll;

class Backdrop {
public:
    Backdrop(Scene& scene, const sprites::AreaArt& art, const Scroll& scroll);

private:
    Colour lightAt(Point onScreen) const;
    Colour skyAt(double screenY) const;

    Scene& scene;
    const sprites::AreaLight& light;
    const double top, bottom; ///< of all that the camera sees of the background layer on its way
    const View panels;
};
