// The two ways in which others get an item: something moves onto it and carries it along until it breaks, or a frog
// eats it.
#include "items/item.h"

namespace {

// Between being caught and following the crusher; until then the item stays where it was.
constexpr double gripTime = 30; // ms
// Counted from the end of the grip time, so an item whose crusher is not falling breaks 30 + 100 =
// 130 ms after it was caught.
constexpr double lastTime = 100;
constexpr double lift = 50; // units, while its crusher falls
constexpr double swallowTime = 100;

// One constant object serves all items, so whatever changes is kept in the item: crusher, grip and
// isFollowing. The crusher must be set before this state is entered, and must outlive it, because
// it is read again at every update.
class PreCrush final : public State<Item> {
public:
    constexpr PreCrush() : State("preCrush") {}

private:
    void enterState(Item& item) const override {
        const Mover& crusher = *item.crusher;
        item.stir();
        item.shadow->isVisible = false;
        item.isFollowing = false;
        // Crusher minus item, so that following starts without a jump. With the crusher at x = 100
        // and the item at 110, grip is -10, and the update puts the item at 100 - (-10) = 110.
        item.grip = {crusher.graphic->x - item.graphic->x, crusher.graphic->y - item.graphic->y};
        item.timers.newTimer(gripTime, [&item, &crusher] {
            item.isFollowing = true;
            // A falling crusher sets no time limit; then the item lasts until updateState finds
            // the crusher no longer under way.
            if (!crusher.isFalling) item.timers.newTimer(lastTime, [&item] { item.destroy(); });
        });
    }

    void updateState(Item& item, double) const override {
        if (!item.isFollowing) return;
        const Mover& crusher = *item.crusher;
        item.graphic->x = crusher.graphic->x - item.grip.x;
        item.graphic->y = crusher.graphic->y - item.grip.y - (crusher.isFalling ? lift : 0);
        if (!crusher.isUnderWay()) item.destroy();
    }

    const State* exitState(Item& item, const State&) const override {
        // Being pushed out of this state breaks the item too, whichever state was to follow.
        item.destroy();
        return nullptr;
    }
};

class FrogEat final : public State<Item> {
public:
    constexpr FrogEat() : State("frogEat") {}

private:
    void enterState(Item& item) const override {
        item.stir();
        // Also locks the state: exitState refuses to leave while this is set, so it must be
        // cleared first.
        item.isCollected = true;
        item.shadow->isVisible = false;
        // Without swallowing, the item leaves the grid at once. Otherwise it shrinks to a
        // hundredth of its size first, and stays in the grid for those 100 ms.
        if (!item.isSwallowed) return item.leaveGrid();
        item.timers.newTransition(item.graphic, {.time = swallowTime, .xScale = 0.01, .yScale = 0.01, .onEnd = [&item] {
                                                     item.graphic->isVisible = false;
                                                     item.leaveGrid();
                                                 }});
    }

    /// Only who lets go of it brings it back.
    const State* exitState(Item& item, const State& next) const override {
        if (item.isCollected) return nullptr;
        // The item may reappear far from where it was eaten. Its cell is worked out from the
        // picture and stored before enterGrid, which places it by posX and posY.
        const auto [x, y] = item.pixelToPos();
        item.posX = x;
        item.posY = y;
        item.graphic->rotation = 0;
        item.graphic->isVisible = item.shadow->isVisible = true;
        item.enterGrid();
        return &next;
    }
};

constexpr PreCrush preCrushState;
constexpr FrogEat frogEatState;

} // namespace

// Bound at compile time, so code that runs during static initialisation can already use these
// states.
constinit const State<Item>& Item::preCrush = preCrushState;
constinit const State<Item>& Item::frogEat = frogEatState;
