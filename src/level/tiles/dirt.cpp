// Dirt opens its cell at the first dig and crumbles a moment later.
#include "digger/digger.h"
#include "scene/scene.h"
#include "sound/tileAudio.h"
#include "tiles/earth.h"

namespace {

class Dirt final : public Earth {
public:
    // Earth's constructor has already settled gold, so the choice of pictures can rest on it.
    Dirt(Scene& scene, const TileKind& kind, GridCell start) : Earth(scene, kind, start) {
        if (gold) setGraphic({earth, goldOverlay});
        else setGraphic({earth});
    }

private:
    void takeDig(int power) override {
        // A second dig during the delay must neither count the tile twice nor start another timer.
        if (breaking != Breaking::no) return;
        currentHP -= power;
        breaking = Breaking::begun;
        // This has to stop the repeating sparkle, which would otherwise go on over crumbling gold.
        endSparkle();
        leaveGrid();
        count("dirtTiles_total");
        if (gold) count("goldTiles_total");
        jitter();
        timers.newTimer(kind.breakDelay, [this] { finishBreak(); });
    }

    void finishBreak() override {
        play(false);
        spawnBreakFX();
        spawnChunks();
        playSound(kind.breakSound);
        // Does nothing for a tile without gold; otherwise the text with the gain appears 240 ms
        // later.
        payGold(240);
        breakTile();
    }

    void stepOn(Occupant& mover) override {
        // Gold, a tile already pressed down and one that is breaking all refuse to sink, so
        // nothing below happens for them.
        if (!sink()) return;
        timers.newTransition(graphic,
                             {.time = sinkTime, .y = graphic->y + sinkDepth, .cycle = 2, .backAndForth = true});
        // Any mover presses the tile down, but the digger alone is lowered with it.
        if (&mover == scene.digger) scene.digger->sinkTo(sinkDepth, 120);
    }
};

} // namespace

namespace tiles {
extern constexpr TileKind dirt{
    .name = "dirt",
    .gridInfo = {.isClosedTop = true,
                 .isClosedLeft = true,
                 .isClosedRight = true,
                 .isDiggable = true,
                 .isStepTrigger = true,
                 .fxTint = {146, 96, 67},
                 .surfaceTint = {218, 202, 192}},
    .hp = 1,
    .breakDelay = 250,
    .removeDelay = 50,
    .breakSound = dirt_audioData::tileDirtBreak,
    .isBackground = true,
    .make = create<Dirt>,
};
// Holds 2 to 4 pieces of gold, never none, so it takes the gold branches of the same class and is
// worth 10 to 20 when collected.
extern constexpr TileKind dirtGold{
    .name = "dirtGold",
    .gridInfo = darkEarth,
    .hp = 1,
    .breakDelay = 250,
    .removeDelay = 50,
    .goldMin = 2,
    .goldMax = 4,
    .breakSound = dirt_audioData::tileDirtBreak,
    .isBackground = true,
    .make = create<Dirt>,
};
} // namespace tiles
