// Builds the level and runs its world: tiles, things and beasts, scenery and music.
#pragma once

#include "core/levelData.h"
#include "display/timeline.h"
#include "tiles/gear.h"
#include "tiles/geyser.h"
#include "tiles/lavaManager.h"
#include "world/pathFind.h"

#include <string>

class Banners;
class CollapseWall;
class DisplayObject;
class Item;
class Occupant;
class Scene;
class Scenery;
class StartArea;
struct GridInfo;
struct Scroll;
struct Tint;

enum class CameraMode {
    classic, ///< follows the digger
    puzzle,  ///< rests on the screen below each checkpoint of a dig level
    escape   ///< keeps the front of the collapse wall in sight
};

/// Where the camera starts and stops. Heights are units of the screen or of the level.
struct CameraSettings {
    CameraMode cameraMode;
    double startPosition_Y; ///< of the first row's top on the screen
    double limitPosition_Y; ///< so far down it goes
    double startTrackingTargetAt_Y;
    double startForegroundParallaxAt_Y; ///< negative
};

class WorldManager {
public:
    explicit WorldManager(Scene& scene);
    ~WorldManager();

    /// Says why the level cannot be played. Empty if it can.
    static std::string findFault(const LevelData& level);

    GridCell exitTile;

    /// Makes all that lives in the level. Nobody stands in the grid yet.
    void loadWorld();
    /// When the level begins, and whenever it begins again.
    void initializeWorld();
    /// Play begins, and begins again.
    void startGame();
    /// Starts the level's music from its beginning.
    void playLevelMusic();
    /// In an area's first level, the sounds of the open air give way to those of the cave.
    void startMusic();
    /// Things, then beasts, then the digger.
    void update(double dt);
    CameraSettings getCameraSettings() const;

    // What the digger, things and beasts ask of a cell.
    void dig(GridCell cell, int power);
    void stepOn(GridCell cell, Occupant& mover);
    void stepOff(GridCell cell, Occupant& mover);
    void pushObjects(GridCell cell, int direction, double delay);
    /// Digs up all neighbours of that kind.
    void checkForShatter(GridCell cell, const TileKind& kind);
    Tint getTileTint(GridCell cell) const; ///< white where there is none
    /// Units by which the picture of a cell's tile lies off the centre; none without a tile.
    Point getTileOffset(GridCell cell) const;
    /// Breaks the tile of a cell at once, as the collapse wall would.
    void destroyTile(GridCell cell);
    /// The shortest way through solid ground, from its end back to its start. Empty if there is none.
    std::vector<GridCell> getPath(GridCell from, GridCell to) const;

    /// Raises the flags below a line of a dig level, counted from 1.
    void activateCheckpoint(int line);
    /// Its lower edge is the front of the falling cave. Null in levels without one.
    const DisplayObject* getCollapseGraphic() const;

    GearManager gearManager;
    GeyserManager geyserManager;
    LavaManager lavaManager;

private:
    bool hasScenery() const;
    bool isFirstLevel() const;
    void makeScenery();
    void openWays();
    void makeTiles();
    void makeEntities();
    void updateExitMusic();

    Scene& scene;
    Timers timers;

    // None in pictures of the grid.
    std::unique_ptr<Scenery> scenery;
    std::unique_ptr<StartArea> startArea; ///< of the first level of an area
    std::unique_ptr<Banners> banners;

    std::unique_ptr<CollapseWall> collapse;
    std::vector<Item*> flags;
    std::size_t tileCount = 0; ///< those who move come after them
};
