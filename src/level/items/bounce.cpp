// A mushroom throws an item to a side, until something stops it.
#include "items/item.h"

namespace {

class Bounce final : public State<Item> {
public:
    constexpr Bounce(std::string_view name, int direction) : State(name), direction(direction) {}

private:
    // The sign of direction picks both the animation and the side of the trail. The speed is set
    // back to its default on every entry, so nothing is left over from an earlier bounce.
    void enterState(Item& item) const override {
        const auto& animations = item.kind.animations;
        item.isBouncing = true;
        item.bounceSpeed = item.defBounceSpeed;
        item.play(direction < 0 ? animations.flyLeft : animations.flyRight);
        item.playSound(itemAudioData::itemThrown);
        item.trail.createTrail(direction < 0 ? MotionTrail::Side::left : MotionTrail::Side::right,
                               item.kind.gridInfo.fxTint);
    }

    void updateState(Item& item, double) const override {
        // When the bounce ends, actionComplete() clears isBouncing, so this line does nothing more
        // until the state is entered again.
        if (item.isBouncing) item.bounceUpdate(direction, [&item] { item.actionComplete(); });
        item.placeShadow();
    }

    // Cleans up whatever the next state is, so a bounce that is cut short also loses its flag and
    // trail.
    const State* exitState(Item& item, const State& next) const override {
        item.isBouncing = false;
        item.trail.removeTrail();
        return &next;
    }

    int direction;
};

constexpr Bounce left{"bounceLeft", -1};
constexpr Bounce right{"bounceRight", 1};

} // namespace

constinit const State<Item>& Item::bounceLeft = left;
constinit const State<Item>& Item::bounceRight = right;
