// A vine holds earth together: the first dig tears it, the second breaks the earth.
#include "scene/scene.h"
#include "sound/tileAudio.h"
#include "sprites/tileSheets.h"
#include "tiles/earth.h"
#include "world/mover.h"

namespace {

class Vine final : public Earth {
public:
    Vine(Scene& scene, const TileKind& kind, GridCell start)
        : Earth(scene, kind, start), vine(newImage(sprites::tiles1, "Vine_1")) {
        if (gold) setGraphic({earth, goldOverlay, vine});
        else setGraphic({earth, vine});
    }

private:
    void show() override {
        Earth::show();
        vine->isVisible = currentHP >= kind.hp;
    }

    void takeDig(int power) override {
        if (breaking != Breaking::no) return;
        currentHP -= power;
        if (currentHP <= 0) {
            breaking = Breaking::begun;
            endSparkle();
            leaveGrid();
        }
        timers.newTimer(kind.breakDelay, [this] {
            jitter();
            if (breaking == Breaking::begun) finishBreak();
            else tear();
        });
    }

    void tear() {
        play(false);
        spawnFX("vineBreakFront");
        spawnFX("vineBreakBack");
        spawnChunks("vine");
        playSound(vine_audioData::tileVineBreak);
        vine->isVisible = false;
    }

    void finishBreak() override {
        play(false);
        count("vine_total");
        if (gold) count("goldTiles_total");
        payGold(0);
        spawnBreakFX();
        spawnChunks();
        if (vine->isVisible) playSound(vine_audioData::tileVineBreak); // One strong blow has torn and broken it.
        playSound(kind.breakSound);
        breakTile();
    }

    /// A second cloud of dust stands in for the leaves that a torn vine no longer has.
    void destroy() override {
        Earth::destroy();
        if (!vine->isVisible) spawnFX("tileBreakFront", gridInfo.fxTint);
    }

    void spawnBreakFX() const override {
        Earth::spawnBreakFX();
        if (vine->isVisible) spawnFX("vineBreakFront");
    }

    const Cue& breakSound() const override { return vine->isVisible ? vine_audioData::tileVineBreak : kind.breakSound; }

    /// Only bare earth gives way, and whoever stands on it goes down with it.
    void stepOn(Occupant& stepper) override {
        if (vine->isVisible || !sink()) return;
        if (auto* mover = dynamic_cast<Mover*>(&stepper)) mover->sinkTo(sinkDepth, sinkTime);
    }

    const Ref<Image> vine;
};

} // namespace

namespace tiles {
extern constexpr TileKind vine{
    .name = "vine",
    .gridInfo = darkEarth,
    .hp = 2,
    .breakDelay = 50,
    .removeDelay = 250,
    .breakSound = vine_audioData::tileDirtBreak,
    .make = create<Vine>,
};
extern constexpr TileKind vineGold{
    .name = "vineGold",
    .gridInfo = darkEarth,
    .hp = 2,
    .breakDelay = 50,
    .removeDelay = 250,
    .goldMin = 2,
    .goldMax = 4,
    .breakSound = vine_audioData::tileDirtBreak,
    .make = create<Vine>,
};
} // namespace tiles
