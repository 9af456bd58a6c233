// What a level looks like behind and around its cells: the back of the cave, its walls, ceiling and floor,
// the ways in and out. All of it is made once, as long as the level, and only the camera moves it.
#pragma once

#include "scene/viewManager.h"
#include "sprites/areaSheets.h"
#include "sprites/spriteLoader.h"
#include "world/backdrop.h"

class Scene;
class StartArea;

/// The camera's way through a level.
struct Scroll {
    double start;           ///< where the top of the first row is on the screen, in the first picture
    double way;             ///< so far down the camera goes
    double foregroundStart; ///< from here on the foreground is faster than the level

    /// Where to put what shall be seen at that height of the level when the camera has come to its end.
    double atEnd(double y, ViewLayer layer) const;
};

/// Sheet, colours and places of the area that a level is shown in.
const sprites::AreaArt& areaArtOf(const Scene& scene);

class Scenery {
public:
    /// Under a start area, which may be null, the cave has no ceiling and no way in. Where a treasure is the goal it
    /// has no way out.
    Scenery(Scene& scene, const Scroll& scroll, const StartArea* startArea, bool hasExitArea);

private:
    void makeStalactites(bool hasCeiling);
    void makeBeams(std::size_t index, double top);
    Ref<Image> addFarPart(std::string_view frame, std::size_t index, double y);
    void makeSideWalls(double top);
    void makeEdges();
    void makeCeiling();
    void makeFloor();
    void makeGloom();
    void makeGrid();
    void makeOpening(GridCell cell, bool isExit);
    void keepInsideArch(const Ref<Image>& gallery, Point centre);
    Ref<Image> add(std::string_view frame, ViewLayer layer, Point place);

    Scene& scene;
    const sprites::AreaArt& art;
    const SpriteData props;
    const Scroll scroll;
    const Box visible;
    const Point start, exit; ///< the centres of their cells
    const Backdrop backdrop;
    std::vector<Ref<Rectangle>> edges{}; ///< of the screen, for debris; never seen
};
