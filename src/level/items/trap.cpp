// A trap snaps shut, once, on the first thing that comes to rest in its cell. To notice that, a resting trap also
// occupies the cell below it. A moving trap crushes like a boulder.
#include "items/item.h"
#include "scene/scene.h"
#include "sprites/itemSheets.h"
#include "world/grid.h"

namespace {

constexpr double snapTime = 800, smashTime = 100; // ms until it is gone

/// The trap's cell info in its floor. It has no slide or bounce order, or a boulder would slide into the ground.
constexpr GridInfo trapStep{.isStepTrigger = true, .isTrapped = true};

class Trap final : public Item {
public:
    Trap(Scene& scene, const ItemKind& kind, GridCell start, const TileProperties& cell)
        : Item(scene, kind, start, cell) {
        setFigure("trap", sprites::trap);
    }

private:
    bool isMoving() const { return currentState != &idle; }
    Placement floor() { return {.gridX = posX, .gridY = posY + 1, .object = *this}; }

    const GridInfo& infoIn(GridCell cell) const override { return cell.y == posY ? gridInfo : trapStep; }

    void enterGrid() override {
        Item::enterGrid();
        if (inGrid) updateCells();
    }

    void leaveGrid() override {
        scene.grid->removeEntity(floor());
        Item::leaveGrid();
    }

    void updateCells() override {
        if (currentState == &idle || currentState == &landing) scene.grid->placeEntity(floor());
        else scene.grid->removeEntity(floor());
    }

    /// A trap that the level places in the air hangs there until a cell near it opens.
    void resume() override {
        if (isMoving()) Item::resume();
    }

    /// Unlike other items, it drops out of a throw when the floor under it opens.
    void tileOpenBelow(GridCell cell) override {
        if (cell.y == posY && currentState != &preFall && currentState != &falling) startFall(true);
    }

    void stepOn(Occupant& stepper) override {
        if (&stepper == this) return;
        if (stepper.smashesTraps()) return destroy(smashTime);
        leavePlay();
        play("activate");
        hideAfter(snapTime);
        stepper.bite();
    }

    void announceTo(Occupant& earlier) override {
        if (earlier.posY == posY && isMoving()) earlier.trapEnter(*this);
    }

    void meet(Mover& other) const {
        if (isMoving()) other.crush(*this);
    }

    void boulderEnter(Mover& boulder) override { boulder.trapEnter(*this); }
    void trapEnter(Mover&) override { destroy(); }
    void chestEnter(Mover& chest) override { meet(chest); }
    void moleEnter(Mover& mole) override { meet(mole); }
    void batEnter(Mover& bat) override { meet(bat); }
    void frogEnter(Mover& frog) override {
        if (!frog.smashesTraps()) meet(frog);
    }
    void collapseEnter(Occupant&) override { destroy(); }
};

} // namespace

namespace items {

extern constexpr ItemKind trap{
    .name = "trap",
    .make = createItem<Trap>,
    .gridInfo = {.isPassableThrown = true,
                 .isSlideOpen = true,
                 .moveOrder = 5,
                 .slideOrder = 2,
                 .bounceOrder = 6,
                 .fxTint = {255, 255, 112}},
    .place = {5, 42},
    .shadowPlace = Point{0, 4},
    .animations = {.idle = "idle",
                   .fall = "fall",
                   .land = "land",
                   .flyLeft = "flyLeft",
                   .flyRight = "flyRight",
                   .destroy = "destroy"},
    .trail = {.head = 20, .tail = 10},
    .slowFall = 3,
    .breakCount = Statistic("trapsDestroyed_total"),
    .breakSound = {},
    .chunks = {{"itemChest", 3}, {"gemChest", 3}},
};

} // namespace items
