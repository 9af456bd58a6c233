// Stone and carved stone hold for ever, but for the collapse wall.
#include "sound/tileAudio.h"
#include "sprites/tileSheets.h"
#include "tiles/tile.h"

namespace {

// Multiplies the tile scale of the sheet, for stone and carved stone alike.
constexpr double stoneScale = 1.1;

class Stone final : public Tile {
public:
    Stone(Scene& scene, const TileKind& kind, GridCell start) : Tile(scene, kind, start) {
        setGraphic({newImage(sprites::tiles1, "Stone_01", stoneScale)});
    }

private:
    // The stone dips once for each visit: `isSteppedOn` blocks a second dip until `stepOff` clears
    // it.
    void stepOn(Occupant&) override {
        if (isSteppedOn || breaking != Breaking::no) return;
        isSteppedOn = true;
        keepForUndo();
        // Both targets are worked out now, while the graphic is at rest. From y = 100 it sinks to
        // 108 in 80 ms, then returns to 100 by 240 ms, swinging a little past it on the way.
        timers.newTransition(graphic, {.time = 80, .y = graphic->y + 8, .transition = outSine});
        timers.newTransition(graphic, {.time = 160, .delay = 80, .y = graphic->y, .transition = outBack});
    }

    void stepOff(Occupant&) override { isSteppedOn = false; }
};

class Deco final : public Tile {
public:
    // The type in the level is itself the name of a frame. It is looked up first, so that a name
    // the sheet lacks shows the red block instead.
    Deco(Scene& scene, const TileKind& kind, GridCell start) : Tile(scene, kind, start) {
        const std::string& type = properties().type;
        const bool isKnown = std::ranges::any_of(sprites::decoTiles.frames,
                                                 [&](const sprites::Frames& frame) { return frame.name == type; });
        setGraphic({newImage(sprites::decoTiles, isKnown ? type : "Aztec_Red_01", stoneScale)});
    }
};

// A changed copy: `solidRock` itself stays as it is, so carved stone, which uses it directly,
// gains no step trigger from this.
constexpr GridInfo stoneInfo = [] {
    GridInfo stone = solidRock;
    stone.isStepTrigger = true;
    return stone;
}();

} // namespace

namespace tiles {
// With `isBackground`, its sound has low priority under the collapse wall, but not when
// `breakAtOnce` is called with another channel.
extern constexpr TileKind stone{
    .name = "stone",
    .gridInfo = stoneInfo,
    .scatter = 1,
    .breakSound = stone_audioData::tileStoneBreak,
    .isBackground = true,
    .chunkType = "stone",
    .make = create<Stone>,
};
extern constexpr TileKind deco{
    .name = "deco",
    .gridInfo = solidRock,
    .scatter = 1,
    .breakSound = stone_audioData::tileStoneBreak,
    .isBackground = true,
    .chunkType = "stone",
    .make = create<Deco>,
};
/// Closes a cell for good, and is never seen.
extern constexpr TileKind boundry{
    .name = "boundry",
    .gridInfo = {.isClosedTop = true, .isClosedLeft = true, .isClosedRight = true},
};
} // namespace tiles
