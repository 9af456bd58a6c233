// The digger leans against what stands beside him. He stays where he is, whether it moves or not.
#include "digger/digger.h"
#include "scene/scene.h"
#include "scene/worldManager.h"

namespace {

constexpr double pushDelay = 200; // ms until it gives way
constexpr double pushSpeed = 250;

class Push final : public State<Digger> {
public:
    constexpr Push(std::string_view name, int direction, std::string_view animation)
        : State(name), direction(direction), animation(animation) {}

private:
    void enterState(Digger& digger) const override {
        digger.playAnimation(animation);
        digger.playSound(digger.audio.push, channels::playerMoveH);
        digger.talk(Voice::exert, 0.25);
        digger.timers.newTimer(pushDelay + pushSpeed, [&digger] { digger.actionComplete(); });
        digger.scene.worldManager->pushObjects(digger.cell().beside(direction), direction, pushDelay);
    }

    void resumeState(Digger& digger) const override { digger.actionComplete(); }

    int direction;
    std::string_view animation;
};

constexpr Push left{"pushLeft", -1, "Push_Left"};
constexpr Push right{"pushRight", 1, "Push_Right"};

} // namespace

constinit const State<Digger>& Digger::pushLeft = left;
constinit const State<Digger>& Digger::pushRight = right;
