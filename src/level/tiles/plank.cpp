// A plank cracks under the first that stops on it, and soon gives way.
#include "core/game.h"
#include "scene/scene.h"
#include "sound/tileAudio.h"
#include "sprites/tileSheets.h"
#include "tiles/tile.h"
#include "world/chunkPool.h"

namespace {

/// It falls apart in its own shape.
constexpr struct {
    // Each piece is spawned once, at this offset from the middle of the graphic: with the graphic
    // at x = 200, the left ones start at 170 and the right ones at 230.
    std::string_view chunkType;
    Point offset;
} pieces[] = {
    {"plankChunk_backLeft", {-30, 10}},    {"plankChunk_backRight", {30, 10}},   {"plankChunk_supportLeft", {-30, 20}},
    {"plankChunk_supportRight", {30, 20}}, {"plankChunk_frontLeft", {-30, -10}}, {"plankChunk_frontRight", {30, -10}},
};

class Plank final : public Tile {
public:
    Plank(Scene& scene, const TileKind& kind, GridCell start)
        : Tile(scene, kind, start), plank(newSprite(sprites::tiles2, "plank")) {
        setGraphic({plank});
    }

private:
    // A plank whose break has begun comes back from undo with its crack. One that is done gets the
    // same picture, but the base class has hidden it.
    void show() override {
        Tile::show();
        plank->setSequence(breaking == Breaking::no ? "plank" : "plank_crack");
    }

    // The full hp of the kind is taken, so one step is enough even for a plank that no dig has
    // weakened.
    void stepOn(Occupant&) override { takeDig(kind.hp); }

    // A weak dig cracks the plank without breaking it: power 4 leaves 6 of 10 hp, `breaking` stays
    // `no`, and `finishBreak` merely shakes it. Once the break has begun, further digs and steps
    // are ignored.
    void takeDig(int power) override {
        if (breaking != Breaking::no) return;
        currentHP -= power;
        if (currentHP <= 0) {
            breaking = Breaking::begun;
            // Counted here and not in `finishBreak`, which `resume` calls again after undo and
            // which would then count the same plank twice.
            count("plankTiles_total");
        }
        // Kept after hp and `breaking` have changed, so that undo finds the crack under way.
        keepForUndo();
        plank->setSequence("plank_crack");
        playSound(plank_audioData::tilePlankStepOn);
        finishBreak();
    }

    /// After undo a cracked plank holds for its whole time again.
    void finishBreak() override {
        if (breaking == Breaking::no) {
            jitter(2);
            return;
        }
        jitter(4);
        // The cell stays closed while this timer runs, so the plank still bears whoever stands on
        // it; `leaveGrid` gives it up only at the end.
        timers.newTimer(kind.breakDelay, [this] {
            plank->setSequence("plank_break");
            plank->play();
            playSound(kind.breakSound);
            spawnBreakFX();
            for (const auto& [chunkType, offset] : pieces) {
                scene.chunkPool->spawnChunks(
                    {.number = 1, .x = graphic->x + offset.x, .y = graphic->y + offset.y, .chunkType = chunkType});
            }
            breakTile();
            leaveGrid();
        });
    }

    const Ref<Sprite> plank;
};

} // namespace

namespace tiles {
// No hp is given, so it has the usual 10. The picture goes 200 ms after the break, 1000 ms after
// the step.
extern constexpr TileKind plank{
    .name = "plank",
    .gridInfo = {.isClosedTop = true,
                 .isClosedLeft = true,
                 .isClosedRight = true,
                 .isStepTrigger = true,
                 .showInvalid = true,
                 .isRisky = true,
                 .fxTint = {213, 155, 102},
                 .surfaceTint = {241, 221, 204}},
    .breakDelay = 800,
    .breakSound = plank_audioData::tilePlankBreak,
    .chunkType = "plank",
    .make = create<Plank>,
};
} // namespace tiles
