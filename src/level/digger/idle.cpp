// The digger waits for a command. When his floor goes, he falls.
#include "digger/digger.h"
#include "world/shadow.h"

namespace {

constexpr double turnDelay = 100; // ms before he turns to face the player, in case another move follows

class Idle final : public State<Digger> {
public:
    constexpr Idle() : State("idle") {}

private:
    void enterState(Digger& digger) const override {
        digger.timers.newTimer(turnDelay, [&digger] { digger.playAnimation("Idle", true); });
        digger.fadeShadow(shadowAlpha, 150);
        digger.comboReady = false;
        digger.startMove_posX.reset();
        digger.checkTick = -10;
    }

    void updateState(Digger& digger, double dt) const override { digger.checkFloor(dt); }

    const State* exitState(Digger&, const State& next) const override { return &next == this ? nullptr : &next; }
};

constexpr Idle state;

} // namespace

constinit const State<Digger>& Digger::idle = state;
