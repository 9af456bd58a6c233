// A fall: an item or beast shakes, then falls until a floor stops it. How it lands is up to its kind.
#include "world/entity.h"

namespace {

class PreFall final : public EntityState {
public:
    constexpr PreFall() : State("preFall") {}

private:
    void enterState(Entity& entity) const override {
        entity.begin(Motion::shake);
        entity.jitter(entity.params.jitterAmmount, [&entity] { entity.changeState(Entity::falling); });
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
