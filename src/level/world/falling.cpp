// A fall: an item or beast shakes, then falls until a floor stops it. How it lands is up to its kind.
#include "world/entity.h"

#include <cmath>

namespace {

constexpr double shakeTime = 200; // ms

/// Whoever was on his way into the cell comes to its middle first, which takes the time of one shake.
class PreFall final : public EntityState {
public:
    constexpr PreFall() : State("preFall") {}

private:
    void enterState(Entity& entity) const override {
        constexpr double slack = 5; // units
        entity.begin(Motion::shake);
        const int shakes = entity.params.jitterAmmount;
        const double middle = entity.posToPixel(entity.cell()).x;
        if (std::abs(entity.graphic->x - middle) <= slack) return shake(entity, shakes);
        entity.keepForUndo();
        entity.timers.newTransition(entity.graphic, {.time = shakeTime, .x = middle, .transition = outQuad});
        entity.timers.newTimer(shakeTime, [&entity, shakes] { shake(entity, shakes - 1); });
    }

    static void shake(Entity& entity, int times) {
        const auto fall = [&entity] { entity.changeState(Entity::falling); };
        if (times > 0) entity.jitter(times, fall);
        else entity.timers.newTimer(Entity::jitterTime(0), fall);
    }

    const State* exitState(Entity& entity, const State& next) const override { return entity.afterShake(next); }
};

class Falling final : public EntityState {
public:
    constexpr Falling() : State("falling") {}

private:
    void enterState(Entity& entity) const override {
        entity.isFalling = true;
        entity.fallSpeed = entity.defFallSpeed;
        entity.trail.createTrail(MotionTrail::Side::down, entity.gridInfo.fxTint);
        entity.begin(Motion::fall);
    }

    void updateState(Entity& entity, double dt) const override {
        if (entity.isFalling) entity.fallUpdate(dt, [&entity] { entity.actionComplete(); });
        entity.placeShadow();
    }

    const State* exitState(Entity& entity, const State& next) const override { return entity.afterFall(next); }
};

constexpr PreFall preFallState;
constexpr Falling fallingState;

} // namespace

constinit const EntityState& Entity::preFall = preFallState;
constinit const EntityState& Entity::falling = fallingState;
