// The boulder: pushed by one cell, or as far as the ice goes. Whatever it moves onto is crushed.
#include "core/game.h"
#include "digger/digger.h"
#include "items/item.h"
#include "profile/achievementManager.h"
#include "scene/scene.h"
#include "sound/audioManager.h"
#include "sprites/spriteLoader.h"
#include "sprites/tileSheets.h"

namespace {

constexpr double rollTime = 800; // ms
constexpr double returnTime = 150;
constexpr double crushDelay = 50;
constexpr double fallenAlpha = 0.1; // of its shadow, from its first fall on

class Boulder final : public Item {
public:
    Boulder(Scene& scene, const ItemKind& kind, int posX, int posY, const TileProperties& cell)
        : Item(scene, kind, posX, posY, cell), pushable(kind.gridInfo) {
        const SpriteData data = scene.game.spriteLoader->get(sprites::tiles1);
        setPicture(data.newImage("Boulder_01", data.tileScale));
        pushable.isPushable = true;
    }

    static Boulder& of(Item& item) { return static_cast<Boulder&>(item); }
    void countWay() override {
        scene.game.achievementManager->recordStats({.category = "boulderDist_total", .type = "total", .value = 1});
    }

    double pushDelay = 0; ///< ms until it gives way

private:
    /// It takes a push only at rest.
    const GridInfo& infoIn(int, int) const override { return currentState == &idle ? pushable : gridInfo; }

    bool smashesTraps() const override { return true; }
    void takePush(int direction, double delay) override;
    void tileOpenBelow(int gridX, int gridY) override;
    int countShakes(bool hasLostFloor) const override {
        return hasLostFloor || currentState == &idle || currentState == &landing ? kind.slowFall : 1;
    }

    void tremble() override {
        scene.game.audioManager->playSound({.cue = itemAudioData::tileBoulderRoll, .duration = jitterTime(shakes)});
        groundAlpha = fallenAlpha;
        timers.newTransition(shadow, {.time = 50, .alpha = fallenAlpha});
    }

    void announceTo(Occupant& earlier) override { earlier.boulderEnter(*this); }
    void playerEnter(Digger& digger) override {
        lasting.newTimer(crushDelay,
                         [this, &digger] { digger.sendCommand(Digger::preCrush, {.objectToFollow = this}); });
    }
    void moleEnter(Mover& mole) override { mole.crush(*this); }
    void batEnter(Mover& bat) override { bat.crush(*this); }
    void frogEnter(Mover& frog) override { frog.crush(*this); }
    void chestEnter(Mover& chest) override { static_cast<Item&>(chest).destroy(); }
    void keyEnter(Mover& key) override { static_cast<Item&>(key).destroy(); }
    void trapEnter(Mover& trap) override {
        if (currentState != &idle && !isBouncing && static_cast<Item&>(trap).currentState != &idle) {
            static_cast<Item&>(trap).destroy();
        }
    }
    void collapseEnter(Occupant&) override { destroy(); }

    GridInfo pushable;
};

class Roll final : public State<Item> {
public:
    constexpr Roll(std::string_view name, int direction) : State(name), direction(direction) {}

private:
    void enterState(Item& item) const override {
        Boulder& boulder = Boulder::of(item);
        boulder.countWay();
        boulder.playSound(itemAudioData::tileBoulderRoll);
        roll(boulder, boulder.posX + direction, boulder.pushDelay, rollTime);
    }

    void updateState(Item& item, double) const override {
        item.placeShadow();
        const auto [x, y] = item.pixelToPos();
        if (x == item.posX) return;
        const GridInfo* cell = item.scene.grid->getGridInfo(x, y);
        if (!cell || cell->isClosedRight) return roll(item, item.posX, 0, returnTime);
        item.changeGridPosition(x, y);
    }

    static void roll(Item& item, int gridX, double delay, double speed) {
        item.roll({.gridX = gridX, .gridY = item.posY, .delay = delay, .speed = speed, .callback = [&item] {
                       item.actionComplete();
                   }});
    }

    int direction;
};

class Slide final : public State<Item> {
public:
    constexpr Slide(std::string_view name, int direction) : State(name), direction(direction) {}

private:
    void enterState(Item& item) const override {
        item.slideSpeed = item.defSlideSpeed;
        item.timers.newTimer(Boulder::of(item).pushDelay, [this, &item] {
            item.isSliding = true;
            item.trail.createTrail(direction < 0 ? MotionTrail::Side::left : MotionTrail::Side::right,
                                   item.kind.gridInfo.fxTint);
        });
    }

    void updateState(Item& item, double dt) const override {
        if (item.isSliding) item.slideUpdate(direction, dt, [&item] { item.actionComplete(); });
        item.placeShadow();
    }

    const State* exitState(Item& item, const State& next) const override {
        item.isSliding = false;
        item.trail.removeTrail();
        return &next;
    }

    int direction;
};

constexpr Roll rollLeft{"rolling", -1};
constexpr Roll rollRight{"rolling", 1};
constexpr Slide slideLeft{"slide", -1};
constexpr Slide slideRight{"slide", 1};

void Boulder::takePush(int direction, double delay) {
    if (currentState != &idle) return;
    pushDelay = delay;
    const GridInfo* floor = neighbour(0, 1);
    if (floor && floor->isSliding) changeState(direction < 0 ? slideLeft : slideRight);
    else changeState(direction < 0 ? rollLeft : rollRight);
}

void Boulder::tileOpenBelow(int gridX, int gridY) {
    if (currentState != &rollLeft && currentState != &rollRight) Item::tileOpenBelow(gridX, gridY);
}

} // namespace

namespace items {
extern constexpr ItemKind boulder{
    .name = "boulder",
    .make = createItem<Boulder>,
    .gridInfo = {.isClosedTop = true,
                 .isClosedLeft = true,
                 .isClosedRight = true,
                 .moveOrder = 1,
                 .slideOrder = 5,
                 .bounceOrder = 6,
                 .fxTint = {141, 150, 158},
                 .surfaceTint = {217, 220, 223}},
    .place = {0, 3},
    .shadowPlace = Point{0, 48},
    .slowFall = 5,
    .landSound = itemAudioData::tileBoulderLand,
    .landDust = {"landHardLeft", "landHardRight"},
    .chunks = {{"boulder", 4}},
};
} // namespace items
