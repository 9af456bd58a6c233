// A geyser carries the digger up or down, or pushes him aside.
#include "digger/digger.h"

#include "scene/scene.h"
#include "tiles/geyser.h"

namespace {

class OnGeyser final : public State<Digger> {
public:
    constexpr OnGeyser() : State("onGeyser") {}

private:
    void enterState(Digger& digger) const override {
        digger.comboReady = false;
        digger.startMove_posX.reset();
        digger.endSinking();
        digger.playAnimation("Slide_Left", true);
        digger.fadeShadow(0);
        digger.startRide(digger.params.ride);
    }

    void updateState(Digger& digger, double) const override { digger.geyserUpdate(digger.params.ride); }
};

constexpr OnGeyser state;

} // namespace

constinit const State<Digger>& Digger::onGeyser = state;

/// Under a ceiling he stays where he is, and he sinks with the water only while he stands.
bool Digger::canRide(int direction) const {
    if (!isInPlay() || currentState == &preCrush || currentState == &frogEat) return false;
    if (direction < 0) return !stopsWater(*scene.grid, cell().above());
    return direction == 0 || currentState == &idle || (currentState == &falling && !isFalling);
}
