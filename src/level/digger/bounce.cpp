// A mushroom throws the digger to a side, until something stops him.
#include "digger/digger.h"

namespace {

// The state is a shared constant, so it holds only the side and the animation. Whatever changes
// during the throw lives in the digger.
class Bounce final : public State<Digger> {
public:
    constexpr Bounce(std::string_view name, int direction, std::string_view animation)
        : State(name), direction(direction), animation(animation) {}

private:
    void enterState(Digger& digger) const override {
        digger.countStat("bounces_total");
        digger.isBouncing = true;
        // Otherwise a press in flight could pass for the second one of a leap or dig.
        digger.comboReady = false;
        digger.trail.createTrail(direction < 0 ? MotionTrail::Side::left : MotionTrail::Side::right);
        digger.playAnimation(animation);
        digger.playSound(digger.audio.thrown, channels::playerMoveH);
    }

    void updateState(Digger& digger, double) const override {
        // When the throw ends, the callback leads to actionComplete(), where the cell below
        // decides whether he falls, dies, or comes to rest.
        if (digger.isBouncing) digger.bounceUpdate(direction, [&digger] { digger.actionComplete(); });
    }

    const State* exitState(Digger& digger, const State& next) const override {
        // Whatever ends the throw, death included, the flag, the speeds and the trail are cleared
        // here.
        digger.stopMotions();
        return &next;
    }

    int direction;
    std::string_view animation;
};

constexpr Bounce left{"bounceLeft", -1, "Bounce_Left"};
constexpr Bounce right{"bounceRight", 1, "Bounce_Right"};

} // namespace

constinit const State<Digger>& Digger::bounceLeft = left;
constinit const State<Digger>& Digger::bounceRight = right;
