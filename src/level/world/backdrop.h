// The back of the cave: a column of panels, and the light on them. The panels are drawn as a relief on middle grey.
// Their colour is the area's sky, which darkens with depth and away from the digger, and the pool of his lamp.
#pragma once

#include "sprites/areaSheets.h"
#include "sprites/spriteLoader.h"

class Scene;

class Backdrop {
public:
    /// The sky runs from `top` to `bottom`, which are heights of the background layer.
    Backdrop(Scene& scene, const sprites::AreaArt& art, double top, double bottom);

private:
    Colour lightAt(Point onScreen) const;
    Colour skyAt(double screenY) const;

    Scene& scene;
    const sprites::AreaLight& light;
    const double top, bottom;
    const View panels;
};
