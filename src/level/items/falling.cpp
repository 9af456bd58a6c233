// A fall: the item shakes, falls, and raises dust where it lands.
#include "items/item.h"

namespace {

constexpr double landTime = 50; // ms
constexpr double landAnimationTime = 600;

class PreFall final : public State<Item> {
public:
    constexpr PreFall() : State("preFall") {}

private:
    void enterState(Item& item) const override {
        item.tremble();
        // The fall starts only from the callback of the shake; this state has no update of its own
        // that would end it.
        item.jitter(item.shakes, [&item] { item.changeState(Item::falling); });
    }
};

class Falling final : public State<Item> {
public:
    constexpr Falling() : State("falling") {}

private:
    void enterState(Item& item) const override {
        item.isFalling = true;
        item.fallSpeed = item.defFallSpeed;
        item.play(item.kind.animations.fall, true);
        item.trail.createTrail(MotionTrail::Side::down, item.kind.gridInfo.fxTint);
    }

    void updateState(Item& item, double dt) const override {
        // With a floor below, actionComplete() asks for idle, which exitState() turns into
        // landing. Without one it starts another preFall.
        if (item.isFalling) item.fallUpdate(dt, [&item] { item.actionComplete(); });
        item.placeShadow();
    }

    const State* exitState(Item& item, const State& next) const override {
        item.isFalling = false;
        item.trail.removeTrail();
        // Each state is a single object, so comparing addresses is enough. Only a change to idle
        // is redirected; a change to preFall, for example, passes through as asked.
        return &next == &Item::idle ? &Item::landing : &next;
    }
};

class Landing final : public State<Item> {
public:
    constexpr Landing() : State("landing") {}

private:
    void enterState(Item& item) const override {
        // May be null, in which case the dust gets its colour from a default Tint.
        const GridInfo* floor = item.neighbour(0, 1);
        item.placeShadow();
        item.play(item.kind.animations.land);
        item.playSound(item.kind.landSound);
        item.spawnDust((floor ? floor->surfaceTint : Tint{}).orWhite());
        item.stepOnFloor(); // once more, now that it has fallen
        // The state lasts 50 ms but its animation is allowed 600. The delay is handed to idle,
        // which holds back its own animation for that long.
        item.idleDelay = landAnimationTime;
        item.timers.newTimer(landTime, [&item] { item.changeState(Item::idle); });
    }

    const State* exitState(Item& item, const State& next) const override {
        // Only idle uses up the delay. If another state cuts in, a leftover 600 would hold back
        // the animation of some later rest.
        if (&next != &Item::idle) item.idleDelay = 0;
        return &next;
    }
};

constexpr PreFall preFallState;
constexpr Falling fallingState;
constexpr Landing landingState;

} // namespace

constinit const State<Item>& Item::preFall = preFallState;
constinit const State<Item>& Item::falling = fallingState;
constinit const State<Item>& Item::landing = landingState;
