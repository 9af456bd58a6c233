// A mushroom throws the first that comes to rest on it to one side, and breaks.
#include "scene/fxManager.h"
#include "scene/scene.h"
#include "sound/tileAudio.h"
#include "sprites/tileSheets.h"
#include "tiles/tile.h"

#include <utility>

namespace {

// Both waits run from the step: the throw comes at 80 ms and the mushroom's dig at itself at 80 +
// 120 = 200 ms.
constexpr double launchDelay = 80; // ms
constexpr double digDelay = 120;   // after the launch
constexpr Tint spores{146, 255, 243}, flesh{79, 100, 89};

// Undo keeps this beside the tile's own record, so a mushroom can come back in the moment between
// step and throw. The pointer does not own the occupant, and two records are equal only if they
// name the same one.
struct MushroomRecord {
    Occupant* toThrow = nullptr; ///< what has stepped on it and is not yet thrown
    bool operator==(const MushroomRecord&) const = default;
};

class Mushroom final : public Rewinds<MushroomRecord, Tile> {
public:
    // Only "left" throws to the left; every other value, an empty one included, throws to the
    // right.
    Mushroom(Scene& scene, const TileKind& kind, GridCell start)
        : Rewinds(scene, kind, start),
          direction(properties().direction == "left" ? -1 : 1),
          cap(newSprite(sprites::tiles3, "mushroomIdle")) {
        // The cap's own scale stays for a throw to the left (factor 1) and is mirrored for one to
        // the right (factor -1).
        cap->xScale *= -direction;
        setGraphic({newSprite(sprites::tiles3, "mushroomBase"), cap});
    }

private:
    // The cap goes back to its idle loop, since undo may find it in the middle of a bounce.
    void show() override {
        Tile::show();
        cap->setSequence("mushroomIdle");
        cap->play();
    }

    // An occupant still waiting to be thrown gets the whole launch again, with full delays. Once
    // it has been thrown, a begun break goes to `finishBreak` by way of the base class.
    void resume() override {
        if (toThrow) launch();
        else Tile::resume();
    }

    // `breaking` is set at once, so whoever steps on next is ignored and the tile counts as busy
    // until it has broken.
    void stepOn(Occupant& mover) override {
        if (breaking != Breaking::no) return;
        breaking = Breaking::begun;
        toThrow = &mover;
        launch();
    }

    // Needs `toThrow` to be set, as the first timer follows it unchecked.
    void launch() {
        cap->setSequence("mushroomBounce");
        cap->play();
        jitter();
        playSound(mushroom_audioData::tileMushroomLaunch, {});
        // `toThrow` is emptied before the bounce, so that a record kept later does not throw the
        // same occupant twice.
        timers.newTimer(launchDelay, [this] { std::exchange(toThrow, nullptr)->bounce(direction); });
        timers.newTimer(launchDelay + digDelay, [this] { takeDig(kind.hp); });
    }

    // The guard is the hp and not `breaking`, because `stepOn` has already set that and the
    // mushroom's own dig would be lost. If a digger strikes at 100 ms, hp falls from 1 to 0 and
    // the dig due at 200 ms does nothing.
    void takeDig(int power) override {
        if (currentHP <= 0) return;
        currentHP -= power;
        breaking = Breaking::begun;
        timers.newTimer(kind.breakDelay, [this] { finishBreak(); });
    }

    // Cleared first, because the base class keeps the tile for undo, and the record of a destroyed
    // mushroom must not ask for a launch.
    void destroy() override {
        toThrow = nullptr;
        Tile::destroy();
    }

    void finishBreak() override {
        jitter(2);
        scene.fxManager->spawnFX({.preset = "tileBreakBack",
                                  .x = graphic->x,
                                  .y = graphic->y,
                                  .tint = flesh,
                                  .offsetX = sprites::Keys{10, 0},
                                  .offsetY = sprites::Keys{60, 0}});
        scene.fxManager->spawnFX({.preset = "tileBreakFront",
                                  .x = graphic->x,
                                  .y = graphic->y,
                                  .delay = 150,
                                  .tint = spores,
                                  .scaleX = sprites::Keys{0.75, 0.75},
                                  .scaleY = sprites::Keys{0.9, 0.9},
                                  .offsetX = sprites::Keys{30, 0},
                                  .offsetY = sprites::Keys{-30, 0}});
        playSound(kind.breakSound);
        spawnChunks("mushroom");
        breakTile();
        leaveGrid();
    }

    // Serves `destroy` in the base class; `finishBreak` spawns its own clouds with other offsets.
    void spawnBreakFX() const override {
        spawnFX("tileBreakFront", flesh);
        spawnFX("tileBreakBack", spores);
    }

    const int direction; ///< in which it throws
    const Ref<Sprite> cap;
};

} // namespace

namespace tiles {
// After a step the break comes at 200 + 350 = 550 ms. As `breakDelay` is longer than
// `launchDelay`, a dig right after the step still leaves time for the throw.
extern constexpr TileKind mushroom{
    .name = "mushroom",
    .gridInfo = {.isClosedTop = true,
                 .isClosedLeft = true,
                 .isClosedRight = true,
                 .isStepTrigger = true,
                 .showInvalid = true,
                 .isRisky = true,
                 .fxTint = {255, 200, 200},
                 .surfaceTint = {255, 236, 236}},
    .hp = 1,
    .breakDelay = 350,
    .breakSound = mushroom_audioData::tileMushroomBreak,
    .make = create<Mushroom>,
};
} // namespace tiles
