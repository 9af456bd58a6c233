// The two states that only items have: it raises dust where it lands, and it rests.
#include "items/item.h"

#include <utility>

namespace {

constexpr double landTime = 50; // ms
constexpr double landAnimationTime = 600;

class Landing final : public StateOf<Item> {
public:
    constexpr Landing() : StateOf("landing") {}

private:
    void enterState(Item& item) const override {
        item.placeShadow();
        item.play(item.kind.animations.land);
        item.playSound(item.kind.landSound);
        item.spawnDust();
        item.stepOnFloor(); // once more, now that it has fallen
        item.idleDelay = landAnimationTime;
        // The item counts as resting after 50 ms, long before its landing animation is over.
        // isBusy() is false from then on.
        item.timers.newTimer(landTime, [&item] { item.changeState(Item::idle); });
    }

    const EntityState* exitState(Item& item, const EntityState& next) const override {
        // The delay is meant for the rest that follows directly, so any other next state drops it.
        if (&next != &Item::idle) item.idleDelay = 0;
        return &next;
    }
};

class Idle final : public StateOf<Item> {
public:
    constexpr Idle() : StateOf("idle") {}

private:
    void enterState(Item& item) const override {
        item.placeShadow();
        // Reads and clears in one step, so the wait applies once. After a landing the idle loop
        // starts 50 + 600 = 650 ms after touchdown; after other states the delay is 0.
        const double delay = std::exchange(item.idleDelay, 0);
        item.timers.newTimer(delay, [&item] { item.play(item.kind.animations.idle, true); });
    }
};

constexpr Landing landingState;
constexpr Idle idleState;

} // namespace

constinit const EntityState& Item::landing = landingState;
constinit const EntityState& Item::idle = idleState;
