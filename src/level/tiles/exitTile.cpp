// The way out of a level.
#include "controls/uiManager.h"
#include "core/game.h"
#include "digger/digger.h"
#include "scene/scene.h"
#include "scene/viewManager.h"
#include "tiles/tile.h"

namespace {

class ExitTile final : public Tile {
    using Tile::Tile;

    void playerEnter(Digger& digger) override {
        if (scene.hasWon || !digger.isAlive) return;
        scene.hasWon = true;
        scene.grid->updateGridInfo(cell());
        const Mode mode = scene.levelData.properties.mode;
        if (mode != Mode::artifact && mode != Mode::scroll) return scene.game.bus.send(WinGame{});
        // The HUD fades, so that the player watches the treasure open.
        scene.viewManager->fadeLayer(ViewLayer::HUD, false);
        scene.uiManager->lockControls(true);
        lasting.newTimer(300, [this] { scene.game.bus.send(WinGame{}); });
    }

    char letter() const override { return 'E'; }
};

} // namespace

namespace tiles {
extern constexpr TileKind exitTile{.name = "exitTile", .make = create<ExitTile>};
} // namespace tiles
