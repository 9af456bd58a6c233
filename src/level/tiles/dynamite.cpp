// Dynamite burns for a moment and lights the dynamite beside it, each link of the chain faster than the last.
// It harms nobody.
#include "core/game.h"
#include "scene/fxManager.h"
#include "scene/scene.h"
#include "sound/tileAudio.h"
#include "sprites/tileSheets.h"
#include "tiles/tile.h"

namespace {

constexpr double fusePerLink = 90; // ms
constexpr double shortestFuse = 260;
constexpr Tint spark{255, 247, 184};

// A dig, a fall or a neighbour's explosion leads to takeDig(), which lights the fuse.
// finishBreak() ends it and passes the fire on through lightOthers(), with link telling the next
// tile how far down the chain it is.
class Dynamite final : public Tile {
public:
    Dynamite(Scene& scene, const TileKind& kind, GridCell start)
        : Tile(scene, kind, start), sticks(newSprite(sprites::tiles2, "dynamite")) {
        setGraphic({newImage(sprites::tiles1, "Dirt1_01"), sticks});
    }

private:
    void show() override {
        Tile::show();
        sticks->setSequence("dynamite");
    }

    void restore(int keyframe) override {
        Tile::restore(keyframe);
        // This must follow Tile::restore(), since it is worked out from the state of breaking that
        // a rewind brings back.
        gridInfo = breaking == Breaking::no ? kind.gridInfo : litInfo();
        // A chain that has been rewound starts again with the longest fuse.
        link = 1;
    }

    // Burning dynamite can no longer be dug, stepped on or set off, but its closed sides stay
    // closed until it leaves the grid. It starts from the kind's own values, so calling it again
    // gives the same result.
    GridInfo litInfo() const {
        GridInfo info = kind.gridInfo;
        info.isDiggable = info.isStepTrigger = info.isUnstable = false;
        return info;
    }

    void takeDig(int power) override {
        if (breaking != Breaking::no) return;
        currentHP -= power;
        breaking = Breaking::begun;
        gridInfo = litInfo();
        // The grid is told after gridInfo has changed, so that it takes up the new flags.
        scene.grid->updateGridInfo(cell());
        playSound(dynamite_audioData::tileDynamiteActivate);
        jitter(3);
        spawnSparks("dynamite_trigger_l", -115, -75);
        spawnSparks("dynamite_trigger_r", 75, 115);
        timers.newTimer(400, [this] {
            // Comes before the change of picture, as in Earth::play().
            keepForUndo();
            sticks->setSequence("dynamiteBlow");
            sticks->play();
            count("dynamite_total");
        });
        // The fuse for links 1 to 4 is 600, 510, 420 and 330 ms. Link 5 would come to 240 and is
        // held at 260, as is every later one.
        timers.newTimer(std::max(kind.breakDelay - (link - 1) * fusePerLink, shortestFuse), [this] { finishBreak(); });
    }

    void spawnSparks(std::string_view preset, int from, int to) const {
        scene.fxManager->spawnFX({.preset = preset,
                                  .x = graphic->x,
                                  .y = graphic->y,
                                  .tint = spark,
                                  .rotation = sprites::Keys{double(scene.game.looks.whole(from, to)), 0}});
    }

    void finishBreak() override {
        spawnBreakFX();
        spawnChunks();
        playSound(kind.breakSound);
        breakTile();
        lightOthers();
    }

    // Dynamite destroyed without burning down still lights its neighbours, at once and with no
    // fuse of its own.
    void destroy() override {
        Tile::destroy();
        lightOthers();
    }

    void lightOthers() {
        leaveGrid();
        // Above, below, left and right; dynamite that touches only at a corner is not lit.
        for (const auto& [columns, rows] : {std::pair{0, -1}, {0, 1}, {-1, 0}, {1, 0}}) {
            scene.grid->forEach(cell().beside(columns).below(rows),
                                [this](Occupant& other) { other.triggerUnstable(link); });
        }
    }

    void triggerUnstable(int count) override {
        // The first neighbour to light it decides its link. This also stops two tiles side by side
        // from lighting each other without end.
        if (breaking != Breaking::no) return;
        // Set before takeDig(), which works out the fuse from it: lit by link 1, this becomes link
        // 2 and burns for 510 ms.
        link = count + 1;
        takeDig(kind.hp);
    }

    /// Walking over dynamite is safe. Falling onto it lights it.
    void stepOn(Occupant& mover) override {
        // Unlit dynamite has link 1, so a fall makes it link 2 and it burns for the shorter 510
        // ms.
        if (mover.hasFallen()) triggerUnstable(link);
    }

    void spawnBreakFX() const override {
        spawnFX("tileBreakBack", gridInfo.fxTint);
        spawnFX("explode");
    }

    const Ref<Sprite> sticks;
    int link = 1; ///< in the chain of explosions
};

} // namespace

namespace tiles {
extern constexpr TileKind dynamite{
    .name = "dynamite",
    .gridInfo = {.isClosedTop = true,
                 .isClosedLeft = true,
                 .isClosedRight = true,
                 .isDiggable = true,
                 .isStepTrigger = true,
                 .isUnstable = true,
                 .isRisky = true,
                 .fxTint = {146, 96, 67},
                 .surfaceTint = {218, 202, 192}},
    .hp = 1,
    .breakDelay = 600,
    .breakSound = dynamite_audioData::tileDynamiteExplode,
    .make = create<Dynamite>,
};
} // namespace tiles
