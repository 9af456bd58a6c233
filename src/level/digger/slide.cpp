// On ice the digger slides until the ice ends or something stands in his way.
#include "core/game.h"
#include "digger/digger.h"
#include "scene/scene.h"
#include "sound/audioManager.h"

namespace {

// Moves the digger over the ice with slideUpdate() while isSliding is set, and calls
// actionComplete() when that reports the end. Leaving the state stops both the motion and the
// sound, whatever ended it. The two directions share this code and differ only in sign, name and
// animation.
class Slide final : public State<Digger> {
public:
    constexpr Slide(std::string_view name, int direction, std::string_view animation)
        : State(name), direction(direction), animation(animation) {}

private:
    void enterState(Digger& digger) const override {
        digger.countStat("slides_total");
        digger.isSliding = true;
        digger.playAnimation(animation, true);
        digger.playSound(digger.audio.slide, channels::playerMoveH, -1);
    }

    void updateState(Digger& digger, double dt) const override {
        if (digger.isSliding) digger.slideUpdate(direction, dt, [&digger] { digger.actionComplete(); });
    }

    const State* exitState(Digger& digger, const State& next) const override {
        digger.stopMotions();
        // Other states play on this channel too, so it is silenced before the next one starts its
        // own sound there.
        digger.scene.game.audioManager->stopChannel(channels::playerMoveH);
        return &next;
    }

    int direction;
    std::string_view animation;
};

constexpr Slide left{"slideLeft", -1, "Slide_Left"};
constexpr Slide right{"slideRight", 1, "Slide_Right"};

} // namespace

constinit const State<Digger>& Digger::slideLeft = left;
constinit const State<Digger>& Digger::slideRight = right;
