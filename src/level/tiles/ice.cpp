// Ice bears all that slides over it. Now and then a gleam runs along it.
#include "core/game.h"
#include "scene/fxManager.h"
#include "scene/scene.h"
#include "scene/worldManager.h"
#include "sound/tileAudio.h"
#include "sprites/tileSheets.h"
#include "tiles/tile.h"

namespace {

constexpr double shinePeriod = 5000; // ms
// Shorter than the kind's breakDelay of 800 ms, so the neighbours are looked for 300 ms before
// this tile is gone.
constexpr double shatterDelay = 500;
constexpr Tint spark{123, 225, 255};

class Ice final : public Tile {
public:
    Ice(Scene& scene, const TileKind& kind, GridCell start)
        : Tile(scene, kind, start), ice(newSprite(sprites::tiles3, "ice", 1.1)) {
        setGraphic({ice});
        // When the gleam has run out, the tile goes back to its still picture.
        ice->onSprite = [this](SpritePhase phase) {
            if (phase == SpritePhase::ended) ice->setSequence("ice");
        };
    }

private:
    void show() override {
        Tile::show();
        ice->setSequence("ice");
    }

    void resume() override {
        Tile::resume();
        if (breaking != Breaking::no) return;
        // 0 stands for a delay not chosen yet. Once found it is kept, so after undo the tiles
        // gleam with the same gaps between them.
        if (!shineDelay) shineDelay = findShineDelay();
        lasting.newTimer(shineDelay, [this] {
            shine();
            // Starting the repeat from within the first timer keeps the tile's offset: a delay of
            // 2900 gleams at 2900, 7900 and 12900 ms.
            lasting.newTimer(shinePeriod, forever, [this] { shine(); });
        });
    }

    void shine() {
        ice->setSequence("iceShine");
        ice->play();
    }

    /// The gleam runs through each row from the right, a little earlier than through the row below.
    double findShineDelay() const {
        // The first column asks the tile above, the others the one to their left, and that tile
        // must have its delay already. From 3000 in column 1 come 2900 in column 2, 2800 in column
        // 3, and 3200 in column 1 of the row below. A tile that finds no ice there draws a delay
        // of its own.
        const bool isFirst = posX == 1;
        for (const Occupant* occupant : scene.grid->getGrid(isFirst ? cell().above() : cell().beside(-1))) {
            const auto* other = dynamic_cast<const Ice*>(occupant);
            if (other) return other->shineDelay + (isFirst ? 200 : -100);
        }
        return scene.game.looks.whole(1200, 6000);
    }

    /// Breaking one tile of ice breaks all that touch it, in waves.
    void takeDig(int) override {
        if (breaking != Breaking::no) return;
        // Set before the neighbours are looked for, so that a further dig, or a wave that comes
        // back, finds the tile breaking and starts nothing twice.
        breaking = Breaking::begun;
        for (const Point place : {Point{75, -10}, {55, 10}, {35, 0}}) {
            scene.fxManager->spawnFX({.preset = "tokenRefill",
                                      .x = graphic->x + place.x,
                                      .y = graphic->y + place.y,
                                      .tint = spark,
                                      .scaleX = sprites::Keys{2, 2},
                                      .scaleY = sprites::Keys{2, 2},
                                      .rotation = sprites::Keys{double(scene.game.looks.whole(-80, 80)), 0},
                                      .layer = sprites::FxLayer::fx});
        }
        timers.newTimer(shatterDelay, [this] { scene.worldManager->checkForShatter(cell(), kind); });
        timers.newTimer(kind.breakDelay, [this] { finishBreak(); });
    }

    void finishBreak() override { breakTile(); }

    const Ref<Sprite> ice;
    double shineDelay = 0; ///< ms; kept for the whole level
};

} // namespace

namespace tiles {
extern constexpr TileKind ice{
    .name = "ice",
    .gridInfo = {.isClosedTop = true,
                 .isClosedLeft = true,
                 .isClosedRight = true,
                 .showInvalid = true,
                 .isSliding = true,
                 .fxTint = {177, 228, 227},
                 .surfaceTint = {229, 246, 245}},
    .breakDelay = 800,
    .breakSound = ice_audioData::tileIceBreak,
    .make = create<Ice>,
};
} // namespace tiles
