// The digger stands, walks, digs and falls.
#include "digger/digger.h"

#include "play/scene.h"
#include "world/worldManager.h"

namespace {

class Idle final : public State<Digger> {
public:
    constexpr Idle() : State("idle") {}

private:
    void enterState(Digger&) const override {}

    void updateState(Digger& digger, double) const override {
        const GridInfo* below = digger.neighbour(0, 1);
        if (below && !below->isClosedTop) digger.changeState(Digger::falling);
    }
};

class Move final : public State<Digger> {
public:
    constexpr Move(std::string_view name, int direction) : State(name), direction(direction) {}

private:
    void enterState(Digger& digger) const override {
        digger.stir();
        digger.move({.gridX = digger.posX + direction, .gridY = digger.posY, .speed = 220, .callback = [&digger] {
                         digger.actionComplete();
                     }});
    }

    void updateState(Digger& digger, double) const override {
        const Mover::Cell cell = digger.pixelToPos();
        if (cell.x != digger.posX) digger.changeGridPosition(cell.x, cell.y);
    }

    int direction;
};

class Dig final : public State<Digger> {
public:
    constexpr Dig(std::string_view name, int columns, int rows) : State(name), columns(columns), rows(rows) {}

private:
    void enterState(Digger& digger) const override {
        digger.stir();
        digger.timers.newTimer(100, [this, &digger] {
            digger.scene.worldManager->dig(digger.posX + columns, digger.posY + rows, 1);
        });
        digger.timers.newTimer(510, [&digger] { digger.actionComplete(); });
    }

    int columns;
    int rows;
};

class Falling final : public State<Digger> {
public:
    constexpr Falling() : State("falling") {}

private:
    void enterState(Digger& digger) const override {
        digger.stir();
        digger.isFalling = true;
    }

    void updateState(Digger& digger, double dt) const override {
        if (digger.isFalling) digger.fallUpdate(dt, [&digger] { digger.actionComplete(); });
    }

    const State* exitState(Digger& digger, const State& next) const override {
        digger.fallSpeed = digger.defFallSpeed;
        return &next;
    }
};

constexpr Idle idleState;
constexpr Move moveLeftState{"moveLeft", -1};
constexpr Move moveRightState{"moveRight", 1};
constexpr Dig digLeftState{"digLeft", -1, 0};
constexpr Dig digRightState{"digRight", 1, 0};
constexpr Dig digDownState{"digDown", 0, 1};
constexpr Falling fallingState;

} // namespace

constinit const State<Digger>& Digger::idle = idleState;
constinit const State<Digger>& Digger::moveLeft = moveLeftState;
constinit const State<Digger>& Digger::moveRight = moveRightState;
constinit const State<Digger>& Digger::digLeft = digLeftState;
constinit const State<Digger>& Digger::digRight = digRightState;
constinit const State<Digger>& Digger::digDown = digDownState;
constinit const State<Digger>& Digger::falling = fallingState;
