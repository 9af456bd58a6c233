// The digger walks one cell to a side. A second press on the way makes it a leap, which counts from the cell he came
// from and carries him over a gap.
#include "controls/uiManager.h"
#include "core/game.h"
#include "digger/digger.h"
#include "scene/fxManager.h"
#include "scene/scene.h"
#include "scene/worldManager.h"

namespace {

constexpr double dashSpeed = 100;   // ms
constexpr double returnSpeed = 150; // also for the last half of the way into the exit

Tint halfWhite(const Tint& tint) { return {(255 + tint.red) / 2, (255 + tint.green) / 2, (255 + tint.blue) / 2}; }

class Move : public State<Digger> {
public:
    constexpr Move(std::string_view name, int direction, std::string_view animation, std::string_view dust)
        : State(name), direction(direction), animation(animation), dust(dust) {}

protected:
    void enterState(Digger& digger) const override {
        digger.playAnimation(animation);
        const bool isLeft = direction < 0;
        digger.playSound(isLeft ? digger.audio.moveA : digger.audio.moveB,
                         isLeft ? channels::playerMoveH : channels::playerMoveL);
        digger.timers.newTimer(digger.scene.game.looks.whole(100, 150), [&digger, isLeft] {
            digger.playSound(isLeft ? digger.audio.moveB : digger.audio.moveA,
                             isLeft ? channels::playerMoveL : channels::playerMoveH);
        });
        digger.fadeShadow(0.4);
        digger.startMove_posX = digger.posX;
        digger.comboReady = true;
        go(digger, 1, stepTime, outQuad);
        const GridInfo* below = digger.neighbour(0, 1);
        if (below && below->isStepTrigger) {
            digger.scene.worldManager->stepOff(digger.cell().below(), digger);
        }
    }

    void updateState(Digger& digger, double) const override { takeUpCells(digger); }

    const State* exitState(Digger& digger, const State& next) const override {
        digger.comboReady = false;
        return &next;
    }

    void resumeState(Digger& digger) const override {
        if (digger.startMove_posX == digger.posX) enterState(digger);
        else digger.actionComplete();
    }

    void go(Digger& digger, int columns, double speed, Ease transition) const {
        digger.spawnFX(dust, halfWhite(digger.scene.worldManager->getTileTint(digger.cell().below())));
        digger.isTurningBack = false;
        digger.endSinking();
        digger.move({.gridX = *digger.startMove_posX + columns * direction,
                     .gridY = digger.posY,
                     .speed = speed,
                     .transition = transition,
                     .callback = [this, &digger] {
                         if (takeUpCells(digger)) arrive(digger);
                     }});
    }

    /// Where nothing simply carries him, he waits for the second tap that takes him on. If his floor goes meanwhile, he
    /// still has the usual moment to step off.
    void arrive(Digger& digger) const {
        const double wait = digger.stepsIntoDanger(direction) ? digger.scene.uiManager->timeToLeap() : 0;
        if (wait <= 0) return digger.actionComplete();
        const GridInfo& floor = *digger.neighbour(0, 1);
        digger.leapDelay = digger.timers.newTimer(wait, [&digger, &floor, hadFloor = floor.isClosedTop] {
            if (hadFloor && !floor.isClosedTop) digger.changeState(Digger::idle);
            else digger.actionComplete();
        });
    }

    /// The digger enters every cell on his way, however long the frame was. He turns back before one that has closed,
    /// and stays in the exit. Returns whether he is still moving.
    bool takeUpCells(Digger& digger) const {
        while (!digger.isTurningBack && (digger.pixelToPos().x - digger.posX) * direction > 0) {
            const GridInfo* next = digger.neighbour(direction, 0);
            if (next && next->isClosedTo(direction)) return stayInCell(digger);
            digger.changeGridPosition(digger.cell().beside(direction));
            if (digger.currentState != this) return false; // Something in that cell has changed his state.
            if (digger.hasArrived()) return stayInCell(digger);
        }
        return true;
    }

    static bool stayInCell(Digger& digger) {
        digger.isTurningBack = true;
        digger.move({.gridX = digger.posX, .gridY = digger.posY, .speed = returnSpeed, .callback = [&digger] {
                         digger.actionComplete();
                     }});
        return false;
    }

    int direction; ///< 1 is right
    std::string_view animation;

private:
    std::string_view dust;
};

class Dash final : public Move {
public:
    using Move::Move;

private:
    void enterState(Digger& digger) const override {
        digger.playAnimation(animation);
        digger.playSound(digger.audio.dash);
        digger.trail.createTrail(direction < 0 ? MotionTrail::Side::left : MotionTrail::Side::right);
        digger.comboReady = false;
        if (!digger.startMove_posX) digger.startMove_posX = digger.posX;
        const GridInfo* second = digger.scene.grid->getGridInfo({*digger.startMove_posX + 2 * direction, digger.posY});
        go(digger, second && !second->isClosedTo(direction) ? 2 : 1, dashSpeed, outSine);
        // His shout is a text effect that is named like the state.
        digger.scene.fxManager->spawnTextFx({.preset = name, .x = digger.graphic->x, .y = digger.graphic->y});
    }

    const State* exitState(Digger& digger, const State& next) const override {
        digger.trail.removeTrail();
        return &next;
    }
};

constexpr Move moveLeftState{"moveLeft", -1, "Move_Left", "playerMoveLeft"};
constexpr Move moveRightState{"moveRight", 1, "Move_Right", "playerMoveRight"};
constexpr Dash dashLeftState{"dashLeft", -1, "Dash_Left", "playerDashLeft"};
constexpr Dash dashRightState{"dashRight", 1, "Dash_Right", "playerDashRight"};

} // namespace

constinit const State<Digger>& Digger::moveLeft = moveLeftState;
constinit const State<Digger>& Digger::moveRight = moveRightState;
constinit const State<Digger>& Digger::dashLeft = dashLeftState;
constinit const State<Digger>& Digger::dashRight = dashRightState;
