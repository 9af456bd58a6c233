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

// Makes the boulder a blocking item that destroys much of what it meets. Changes of state pass
// through enter(), which registers it in its cell anew when it starts or stops resting, so that
// the cell's info and the occupants' reactions match. The handlers named after a visitor decide
// what becomes of it. The depth in a frog's ball is shared: infoIn() reads it, and sinkTo() passes
// it on to what lies above.
constexpr double crushDelay = 50; // ms

/// One that has sunk into a frog's ball notices who comes to rest on it.
constexpr GridInfo boulderInfo(bool isPushable, bool hasSunk) {
    return {.isClosedTop = true,
            .isClosedLeft = true,
            .isClosedRight = true,
            .isStepTrigger = hasSunk,
            .isPushable = isPushable,
            .moveOrder = 1,
            .slideOrder = 5,
            .bounceOrder = 6,
            .fxTint = {141, 150, 158},
            .surfaceTint = {217, 220, 223}};
}

class Boulder final : public Item {
public:
    Boulder(Scene& scene, const ItemKind& kind, GridCell start, const TileProperties& cell)
        : Item(scene, kind, start, cell) {
        const SpriteData data = scene.game.spriteLoader->get(sprites::tiles1);
        setGraphic(data.newImage("Boulder_01", data.tileScale));
    }

private:
    void countWay() override {
        scene.game.achievementManager->recordStats({.category = "boulderDist_total", .type = "total", .value = 1});
    }

    /// A boulder can be pushed only while it rests.
    const GridInfo& infoIn(GridCell) const override {
        // The first index is 1 while it rests, the second 1 while it is sunk. A resting boulder 12
        // units deep thus gets infos[1][1]: pushable, and a step trigger. The table is static
        // because the result is a reference.
        static constexpr GridInfo infos[2][2] = {{boulderInfo(false, false), boulderInfo(false, true)},
                                                 {boulderInfo(true, false), boulderInfo(true, true)}};
        return infos[currentState == &idle][sunk > 0];
    }

    /// Whatever rests on it sinks as deep.
    void sinkTo(double depth, double time) override {
        Item::sinkTo(depth, time);
        // The depth must be set before the cells are updated and the occupants above are called,
        // since infoIn() and stepOn() read it. A second boulder on top passes it on in the same
        // way.
        sunk = depth;
        updateCells();
        scene.grid->forEach(cell().above(), [this](Occupant& occupant) {
            if (!occupant.isBusy()) stepOn(occupant);
        });
    }

    void stepOn(Occupant& stepper) override {
        constexpr double time = 80; // ms
        if (auto* mover = dynamic_cast<Mover*>(&stepper)) mover->sinkTo(sunk, time);
    }

    void enter(const EntityState& next, EntityParams newParams) override {
        // Read before Item::enter() changes the state, or the end of a rest would go unnoticed.
        const bool wasIdle = currentState == &idle;
        // Idle and landing keep the depth; in any other state the boulder no longer lies in the
        // ball.
        if (&next != &idle && &next != &landing) sunk = 0;
        Item::enter(next, newParams);
        if (inGrid && (wasIdle || &next == &idle || &next == &preFall)) togglePush();
    }

    /// Whenever the boulder comes to rest or ends it, it enters its cell anew, and so meets all who are still there.
    void togglePush() {
        scene.grid->removeEntity({.gridX = posX, .gridY = posY, .object = *this, .doNotCheck = true});
        enterGrid();
    }

    bool smashesTraps() const override { return true; }

    void takePush(int direction, double delay) override {
        if (currentState == &idle) giveWay(direction, delay);
    }

    void tileOpenBelow(GridCell cell) override {
        if (currentState != &rolling) Item::tileOpenBelow(cell);
    }

    int countShakes(bool hasLostFloor) const override {
        // A resting boulder shakes slowFall times, 5 here, before it falls. One that comes rolling
        // to a gap, with no floor lost, shakes once.
        return hasLostFloor || currentState == &idle || currentState == &landing ? kind.slowFall : 1;
    }

    void begin(Motion motion) override {
        Item::begin(motion);
        if (motion == Motion::shake) {
            scene.game.audioManager->playSound(
                {.cue = itemAudioData::tileBoulderRoll, .duration = jitterTime(params.jitterAmmount)});
            fadeShadow();
        } else if (motion == Motion::roll) {
            countWay();
            playSound(itemAudioData::tileBoulderRoll);
        }
    }

    // The counterpart of the handlers below: here the one already in the cell reacts to the
    // boulder, a prize for instance by being crushed.
    void announceTo(Occupant& earlier) override { earlier.boulderEnter(*this); }
    void playerEnter(Digger& digger) override {
        // The digger gets the command after 50 ms and begins to follow when his grip time of 30 ms
        // is over, so 80 ms after the meeting.
        lasting.newTimer(crushDelay,
                         [this, &digger] { digger.sendCommand(Digger::preCrush, {.objectToFollow = this}); });
    }
    void moleEnter(Mover& mole) override { mole.crush(*this); }
    void batEnter(Mover& bat) override { bat.crush(*this); }
    void frogEnter(Mover& frog) override { frog.crush(*this); }
    void chestEnter(Mover& chest) override { static_cast<Item&>(chest).destroy(); }
    void keyEnter(Mover& key) override { static_cast<Item&>(key).destroy(); }
    void trapEnter(Mover& trap) override {
        // The trap breaks only if neither of the two is idle and the boulder isn't bouncing. The
        // cast is unchecked and needs a visitor that is an Item.
        if (currentState != &idle && !isBouncing && static_cast<Item&>(trap).currentState != &idle) {
            static_cast<Item&>(trap).destroy();
        }
    }
    void collapseEnter(Occupant&) override { destroy(); }

    /// The ball under it lets it sink again.
    void restore(int keyframe) override {
        Item::restore(keyframe);
        sunk = 0;
    }

    double sunk = 0; ///< units, into a frog's ball
};

} // namespace

namespace items {
// A constexpr at namespace level is visible only in its own file unless it is declared extern. The
// slowFall given here is the count that countShakes() returns.
extern constexpr ItemKind boulder{
    .name = "boulder",
    .make = createItem<Boulder>,
    .gridInfo = boulderInfo(false, false),
    .place = {0, 3},
    .shadowPlace = Point{0, 48},
    .slowFall = 5,
    .endsOnTop = false,
    .landSound = itemAudioData::tileBoulderLand,
    .landDust = {"landHardLeft", "landHardRight"},
    .chunks = {{"boulder", 4}},
};
} // namespace items
