// Lava burns the digger and most beasts. It flows down from tile to tile.
#include "core/game.h"
#include "scene/scene.h"
#include "scene/worldManager.h"
#include "sound/tileAudio.h"
#include "sprites/tileSheets.h"
#include "tiles/lavaManager.h"
#include "tiles/tile.h"

namespace {

constexpr int framesBehind = 7; ///< how far a tile's animation lags behind that of the lava above it

class Lava final : public Tile {
public:
    Lava(Scene& scene, const TileKind& kind, GridCell start)
        : Tile(scene, kind, start), lava(newSprite(sprites::tiles4, "lava")) {
        setGraphic({lava});
        scene.worldManager->lavaManager.registerTile(*this, lava);
    }

private:
    void show() override {
        Tile::show();
        if (!phase) phase = findPhase();
        lava->setFrame(phase);
        lava->play();
    }

    int findPhase() const {
        const int frames = lava->numFrames();
        for (const Occupant* occupant : scene.grid->getGrid(cell().above())) {
            if (const auto* above = dynamic_cast<const Lava*>(occupant)) {
                return (above->phase - framesBehind + frames - 1) % frames + 1;
            }
        }
        return scene.game.looks.whole(1, frames);
    }

    void stepOn(Occupant& mover) override {
        playSound(lava_audioData::tileLavaSplash);
        mover.burn();
    }

    void spawnBreakFX() const override {
        spawnFX("tileBreakFront", gridInfo.fxTint);
        spawnFX("tileBreakBack", Tint{180, 62, 4});
    }

    const Ref<Sprite> lava;
    int phase = 0; ///< the frame that it starts from, for the whole level
};

} // namespace

namespace tiles {
extern constexpr TileKind lava{
    .name = "lava",
    .gridInfo = {.isClosedTop = true,
                 .isClosedLeft = true,
                 .isClosedRight = true,
                 .isStepTrigger = true,
                 .showInvalid = true,
                 .isDeadly = true,
                 .isDeadly_burn = true,
                 .fxTint = {255, 232, 28},
                 .surfaceTint = {255, 187, 28}},
    .breakSound = lava_audioData::tileLavaBreak,
    .make = create<Lava>,
};
} // namespace tiles
