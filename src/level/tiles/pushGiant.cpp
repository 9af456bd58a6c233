#include "tiles/pushGiant.h"

#include "core/game.h"
#include "scene/scene.h"
#include "sound/tileAudio.h"
#include "tiles/tile.h"

namespace {

constexpr double pushTime = 800; // ms until he can be pushed again

class GiantTile final : public Tile {
public:
    using Tile::Tile;

private:
    bool isBusy() const override { return isMoving; }

    void takePush(int, double) override {
        if (isMoving || pushes == 0) return;
        isMoving = true;
        --pushes;
        scene.game.bus.send(PushGiant{});
        playSound(pushGiant_audioData::giantPush, {});
        timers.newTimer(pushTime, [this] {
            isMoving = false;
            if (pushes > 0) return;
            breaking = Breaking::done;
            leaveGrid();
        });
    }

    /// Undo leaves him where he was pushed to, unless he comes back as a whole.
    void restore(int keyframe) override {
        const bool wasGone = breaking == Breaking::done;
        Tile::restore(keyframe);
        isMoving = false;
        const bool isGone = breaking == Breaking::done;
        if (keyframe != levelState && isGone == wasGone) return;
        pushes = isGone ? 0 : kind.hp;
        scene.game.bus.send(RestoreGiant{isGone});
    }

    /// The last push may have been cut short.
    void resume() override {
        if (pushes > 0 || breaking == Breaking::done) return;
        breaking = Breaking::done;
        leaveGrid();
    }

    int pushes = kind.hp; ///< still needed
    bool isMoving = false;
};

} // namespace

namespace tiles {
extern constexpr TileKind pushGiant{
    .name = "pushGiant",
    .gridInfo = {.isClosedTop = true,
                 .isClosedLeft = true,
                 .isClosedRight = true,
                 .isPushable = true,
                 .isStaticPushable = true,
                 .fxTint = {59, 69, 74},
                 .surfaceTint = {189, 193, 194}},
    .hp = 3,
    .make = create<GiantTile>,
};
} // namespace tiles
