// What a level looks like behind and around its cells: the back of the cave, its walls, ceiling and floor,
// the ways in and out. All of it is made once, as long as the level, and only the camera moves it.
#pragma once

#include "scene/viewManager.h"
#include "sprites/areaSheets.h"
#include "sprites/spriteLoader.h"

class Scene;

/// The camera's way through a level.
struct Scroll {
    double start;           ///< where the top of the first row is on the screen, in the first picture
    double way;             ///< so far down the camera goes
    double foregroundStart; ///< from here on the foreground is faster than the level

    /// Where to put what shall be seen at that height of the level when the camera has come to its end.
    double atEnd(double y, ViewLayer layer) const;
};

class Scenery {
public:
    /// With a start area the cave has no ceiling and no way in; where a treasure is the goal it has no way
    /// out.
    Scenery(Scene& scene, const Scroll& scroll, bool hasStartArea, bool hasExitArea);

private:
    void makeBackdrop();
    void makeBeams(int index);
    void makeSideWalls(double top);
    void makeEdges();
    void makeCeiling();
    void makeFloor();
    void makeGloom();
    void makeGrid();
    void makeOpening(const sprites::AreaPlacement::Opening& places, Point cell, bool isFlipped, bool isExit);
    Ref<Image> add(std::string_view frame, ViewLayer layer, Point place);

    Scene& scene;
    const sprites::AreaArt& art;
    const SpriteData props;
    const Scroll scroll;
    const Box visible;
    const Point start, exit;             ///< the centres of their cells
    std::vector<Ref<Rectangle>> edges{}; ///< of the screen, for debris; never seen
};
