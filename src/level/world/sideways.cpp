// The three ways in which an item or beast goes to a side without walking: a mushroom throws it, it slides over ice,
// or it rolls one cell.
#include "scene/scene.h"
#include "world/entity.h"

namespace {

constexpr double rollTime = 800; // ms
constexpr double returnTime = 150;

void createTrail(Entity& entity, int direction) {
    entity.trail.createTrail(direction < 0 ? MotionTrail::Side::left : MotionTrail::Side::right,
                             entity.gridInfo.fxTint);
}

/// The exit of a throw or slide. During the kind's pause the motion goes on, if it hasn't stopped yet.
const EntityState* leaveAfterPause(Entity& entity, Motion motion, const EntityState& next) {
    const double pause = entity.recoverFrom(motion, next);
    if (pause == 0) return &next;
    entity.enterAfter(pause, next);
    return nullptr;
}

class Bounce final : public EntityState {
public:
    constexpr Bounce(std::string_view name, int direction) : State(name), direction(direction) {}

private:
    void enterState(Entity& entity) const override {
        entity.params.direction = direction;
        entity.isBouncing = true;
        entity.bounceSpeed = entity.defBounceSpeed;
        createTrail(entity, direction);
        entity.begin(Motion::bounce);
    }

    void updateState(Entity& entity, double) const override {
        if (entity.isBouncing) entity.bounceUpdate(direction, [&entity] { entity.actionComplete(); });
        entity.placeShadow();
    }

    const State* exitState(Entity& entity, const State& next) const override {
        return leaveAfterPause(entity, Motion::bounce, next);
    }

    int direction;
};

class Slide final : public EntityState {
public:
    constexpr Slide() : State("slide") {}

private:
    void enterState(Entity& entity) const override {
        entity.slideSpeed = entity.defSlideSpeed;
        const auto setOut = [&entity] {
            entity.isSliding = true;
            createTrail(entity, entity.params.direction);
        };
        if (entity.params.delay > 0) entity.timers.newTimer(entity.params.delay, setOut);
        else setOut();
        entity.begin(Motion::slide);
    }

    void updateState(Entity& entity, double dt) const override {
        if (entity.isSliding) entity.slideUpdate(entity.params.direction, dt, [&entity] { entity.actionComplete(); });
        entity.placeShadow();
    }

    const State* exitState(Entity& entity, const State& next) const override {
        return leaveAfterPause(entity, Motion::slide, next);
    }
};

class Rolling final : public EntityState {
public:
    constexpr Rolling() : State("rolling") {}

private:
    void enterState(Entity& entity) const override {
        entity.params.fromX = entity.posX;
        entity.begin(Motion::roll);
        roll(entity, entity.posX + entity.params.direction, entity.params.delay, rollTime);
    }

    void updateState(Entity& entity, double) const override {
        entity.placeShadow();
        takeUpCell(entity);
    }

    /// It turns back before a cell that has closed. Returns whether it still rolls where it did.
    static bool takeUpCell(Entity& entity) {
        const int gridX = entity.pixelToPos().x;
        if (gridX == entity.posX || entity.isTurningBack) return true;
        const GridInfo* cell = entity.scene.grid->getGridInfo({gridX, entity.posY});
        if (cell && !cell->isClosedRight) {
            entity.changeGridPosition({gridX, entity.posY});
            return entity.currentState == &Entity::rolling; // Something in that cell may have changed its state.
        }
        entity.isTurningBack = true;
        roll(entity, entity.posX, 0, returnTime);
        return false;
    }

    /// A roll that had reached the next cell ends there.
    void resumeState(Entity& entity) const override {
        if (entity.posX != entity.params.fromX) return entity.actionComplete();
        entity.params.delay = 0;
        enterState(entity);
    }

    static void roll(Entity& entity, int gridX, double delay, double speed) {
        const auto arrive = [&entity] {
            if (takeUpCell(entity)) entity.actionComplete(); // A long frame may have skipped the way.
        };
        entity.roll({.gridX = gridX, .gridY = entity.posY, .delay = delay, .speed = speed, .callback = arrive});
    }
};

constexpr Bounce left{"bounceLeft", -1};
constexpr Bounce right{"bounceRight", 1};
constexpr Slide slideState;
constexpr Rolling rollingState;

} // namespace

constinit const EntityState& Entity::bounceLeft = left;
constinit const EntityState& Entity::bounceRight = right;
constinit const EntityState& Entity::slide = slideState;
constinit const EntityState& Entity::rolling = rollingState;
