// An item rests. Who lets it fall says so.
#include "items/item.h"

#include <utility>

namespace {

class Idle final : public State<Item> {
public:
    constexpr Idle() : State("idle") {}

private:
    void enterState(Item& item) const override {
        item.placeShadow();
        const double delay = std::exchange(item.idleDelay, 0);
        item.timers.newTimer(delay, [&item] { item.play(item.kind.animations.idle, true); });
    }
};

constexpr Idle state;

} // namespace

constinit const State<Item>& Item::idle = state;
