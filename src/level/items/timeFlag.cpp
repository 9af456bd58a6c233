// Two flags near the end of each stretch of a dig level. They stand outside the grid, and rise when the digger comes
// near.
#include "core/game.h"
#include "core/spineHelper.h"
#include "digger/digger.h"
#include "items/item.h"
#include "scene/digScreen.h"
#include "scene/scene.h"
#include "scene/viewManager.h"
#include "sprites/itemSheets.h"
#include "world/grid.h"

namespace {

// About 1333 ms, after which the raised flags go on to their looping animation.
constexpr double raiseTime = 4000.0 / 3; // ms

// One item drives two figures, which are put into the view directly and not through the item's
// graphic. The first show() places them; after that, isTaken alone decides how they look.
class Flags final : public Item {
public:
    Flags(Scene& scene, const ItemKind& kind, GridCell start, const TileProperties& cell)
        : Item(scene, kind, start, cell),
          flags{newFigure("flag", sprites::timeFlag), newFigure("flag", sprites::timeFlag)} {
        inGrid = false;
    }

    ~Flags() override {
        // The view holds the figures on its own account, so they would stay on screen after the
        // item is gone.
        for (const auto& flag : flags) flag->removeSelf();
    }

private:
    /// Finds the first column, from the wall inward, with an open cell above a floor.
    int findColumn(int wall, int inward, int row) const {
        // Stops before the middle column from either side. In a level 9 wide, the left flag tries
        // columns 1 to 4 and the right one 9 down to 6, so the two searches cannot meet.
        for (int column = wall; column != levelWidth / 2 + 1; column += inward) {
            const GridInfo *cell = scene.grid->getGridInfo({column, row}),
                           *floor = scene.grid->getGridInfo({column, row + 1});
            if (cell && floor && !cell->isClosedLeft && !cell->isClosedRight && floor->isClosedTop) return column;
        }
        // With no suitable place the flag stands at the wall, whatever is there.
        return wall;
    }

    void stand(const Ref<SpineHelper>& flag, int wall, int inward) {
        const int row = flagRow(scene.levelData, posY), column = findColumn(wall, inward, row);
        const Point place = posToPixel({column, row});
        flag->x = place.x;
        flag->y = place.y;
        // The last argument numbers the cells row by row from 1: with 9 columns, row 3 and column
        // 2 give 2 * 9 + 2 = 20.
        scene.viewManager->insertObject(flag, ViewLayer::gameSpace, (row - 1) * levelWidth + column);
    }

    void playBoth(std::string_view animation, bool loop = true) {
        for (const auto& flag : flags) flag->changeAnimation({.newAnimation = animation, .loop = loop});
    }

    void take() override {
        isTaken = true;
        playBoth("activate", false);
        // Drops timers from before, so that an old one cannot cut short the raising that has just
        // begun.
        lasting.cancelAll();
        lasting.newTimer(raiseTime, [this] { playBoth("activated"); });
        playSound(kind.takeSound);
        scene.digger->talk(Voice::happy);
    }

    void restore(int keyframe) override {
        // Only going back to the start of the level lowers the flags; after a return to any other
        // keyframe they stay taken.
        if (keyframe == levelState) isTaken = false;
    }

    void show() override {
        // A flag has no parent until it is first placed. Later calls skip the search, so the flags
        // keep their columns even if the ground around them has changed since.
        if (!flags[0]->parentGroup()) {
            stand(flags[0], 1, 1);
            stand(flags[1], levelWidth, -1);
        }
        // Flags already taken appear raised at once, without the raising animation.
        playBoth(isTaken ? "activated" : "inactive");
    }

    void resume() override {}

    const Ref<SpineHelper> flags[2];
};

} // namespace

namespace items {

extern constexpr ItemKind timeFlag{
    .name = "timeFlag",
    .make = createItem<Flags>,
    .place = {0, 34},
    .animations = {.idle = "inactive"},
    .outlastsUndo = true,
};

} // namespace items
