// The two ways in which others get an item or beast: something moves onto it and carries it along to its end, or a
// frog eats it.
#include "world/entity.h"

namespace {

constexpr double gripTime = 30; // ms
constexpr double lastTime = 100;
constexpr double swallowTime = 100;

class PreCrush final : public EntityState {
public:
    constexpr PreCrush() : State("preCrush") {}

private:
    void enterState(Entity& entity) const override {
        const Mover* crusher = entity.params.objectToFollow;
        entity.keepForUndo();
        entity.shadow->isVisible = false;
        entity.begin(Motion::crush);
        if (!crusher) return entity.endRide();
        entity.grip = {crusher->graphic->x - entity.graphic->x, crusher->graphic->y - entity.graphic->y};
        entity.timers.newTimer(gripTime, [&entity, crusher] {
            entity.isFollowing = true;
            if (!crusher->isFalling) entity.timers.newTimer(lastTime, [&entity] { entity.endRide(); });
        });
    }

    void updateState(Entity& entity, double) const override {
        if (!entity.isFollowing) return;
        const Mover& crusher = *entity.params.objectToFollow;
        entity.graphic->x = crusher.graphic->x - entity.grip.x;
        entity.graphic->y = entity.rideHeight(crusher, crusher.graphic->y - entity.grip.y);
        if (!entity.ridesUnder(crusher)) entity.endRide();
    }

    /// Nothing saves what is being crushed. Only an item hears further requests here, and they break it at once.
    const State* exitState(Entity& entity, const State&) const override {
        entity.endRide();
        return nullptr;
    }

    void resumeState(Entity& entity) const override { entity.endRide(); }
};

/// On the tongue it waits outside the grid, and the frog moves its picture. From below it is swallowed at once.
class FrogEat final : public EntityState {
public:
    constexpr FrogEat() : State("frogEat") {}

private:
    void enterState(Entity& entity) const override {
        entity.keepForUndo();
        entity.shadow->isVisible = false;
        entity.begin(Motion::caught);
        if (entity.params.direction != 0) return entity.leaveGrid();
        const auto swallow = [&entity] { entity.getSwallowed(); };
        entity.timers.newTransition(entity.graphic,
                                    {.time = swallowTime, .xScale = 0.01, .yScale = 0.01, .onEnd = swallow});
    }

    /// Only `letGo` brings it back.
    const State* exitState(Entity&, const State&) const override { return nullptr; }

    void resumeState(Entity& entity) const override {
        if (!entity.isSwallowed) enterState(entity);
    }
};

constexpr PreCrush preCrushState;
constexpr FrogEat frogEatState;

} // namespace

constinit const EntityState& Entity::preCrush = preCrushState;
constinit const EntityState& Entity::frogEat = frogEatState;
