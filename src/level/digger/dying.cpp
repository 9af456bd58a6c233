// The digger's death. Only undo and restart lead out of this state. Wherever he lies, he falls when his floor goes, and
// whoever has died in the air falls on.
#include "controls/uiManager.h"
#include "core/game.h"
#include "digger/digger.h"
#include "scene/fxManager.h"
#include "scene/scene.h"
#include "scene/viewManager.h"
#include "tiles/geyser.h"

namespace {

// Ends the digger's life and then looks after his body. On entry he is marked dead, the HUD and
// his shadow go, and params choose the sounds and the animation. After that updateState() either
// hands the frame to fallUpdate(), which gets lieDown() for the landing, or counts checkTick up to
// the next look at the floor. The state object holds no data of its own; what changes is kept in
// the Digger.
constexpr double cameraDelay = 500; // ms
constexpr double secondHit = 500;
constexpr double settleTime = 200;
constexpr double sinkDepth = 10; // units
constexpr Tint smoke{140, 140, 140};

class Dying final : public State<Digger> {
public:
    constexpr Dying() : State("dying") {}

private:
    void enterState(Digger& digger) const override {
        Scene& scene = digger.scene;
        const DiggerParams& death = digger.params;
        scene.viewManager->fadeLayer(ViewLayer::HUD, false);
        // A cause that is already known stays. The choices below go by params and not by
        // deathCause.
        if (digger.deathCause == DeathCause::unknown) digger.deathCause = death.dCause;
        digger.isAlive = false;
        digger.shadow->isVisible = false;
        digger.timers.newTimer(cameraDelay, [&scene] {
            scene.uiManager->cancelLookAhead();
            scene.viewManager->camera.enterDeathMode();
        });
        digger.announceDeath();

        if (death.dCause == DeathCause::moleFight) {
            digger.playSound(digger.audio.dieAnimal, channels::playerMoveH);
            digger.timers.newTimer(secondHit,
                                   [&digger] { digger.playSound(digger.audio.dieAnimal, channels::playerMoveH); });
        }
        const bool isBurnt = death.dType == DeathType::burn;
        if (isBurnt) {
            digger.playSound(digger.audio.dieBurn, channels::playerMoveH);
            const double x = digger.graphic->x, y = digger.graphic->y;
            // The position was read on entry, so both puffs belong to the place where he burnt,
            // even if he falls meanwhile: one after 1 ms, the other after 200 ms.
            for (const auto& [delay, lift] : {std::pair(1, -30), std::pair(200, -35)}) {
                scene.fxManager->spawnFX({.preset = "enemyPoof",
                                          .x = x,
                                          .y = y,
                                          .delay = double(delay),
                                          .tint = smoke,
                                          .offsetY = sprites::Keys{double(lift), 0}});
            }
        }
        // The preCrush state sets dontAnimate, since it has played "Death" itself.
        if (!death.dontAnimate) {
            digger.playAnimation(isBurnt || death.dCause == DeathCause::frogEat ? "Death_Burn" : "Death");
        }
        if (!digger.isFalling) lieDown(digger);
    }

    void updateState(Digger& digger, double dt) const override {
        if (digger.isFalling) return digger.fallUpdate(dt, [&digger] { lieDown(digger); });
        digger.checkTick += dt;
        if (digger.checkTick < 0 || !losesFloor(digger)) return;
        const double middle = digger.posToPixel(digger.cell()).x;
        // He drops only from the exact middle of his column. Otherwise he is moved there first,
        // and moveToMiddle() puts off the next look at the floor.
        if (digger.graphic->x != middle) return moveToMiddle(digger, middle);
        digger.endSinking();
        digger.isFalling = true;
        digger.fallSpeed = digger.defFallSpeed;
    }

    /// A frog holds whom it has caught, and gears and fallen rock hold whom they have buried.
    static bool losesFloor(const Digger& digger) {
        const GridInfo* below = digger.neighbour(0, 1);
        // Outside the grid, or with no cell below him, he counts as held and stays where he is.
        return digger.inGrid && below && !below->isClosedTop && !stopsWater(*digger.scene.grid, digger.cell());
    }

    static void lieDown(Digger& digger) {
        digger.settleOnRow(settleTime, digger.params.dType == DeathType::crush ? sinkDepth : 0);
        if (losesFloor(digger)) moveToMiddle(digger, digger.posToPixel(digger.cell()).x);
        else rest(digger);
    }

    static void moveToMiddle(Digger& digger, double middle) {
        digger.keepForUndo();
        // The move and the pause set by rest() both last settleTime, so the floor is looked at
        // again when he has had time to reach the middle.
        digger.timers.newTransition(digger.graphic, {.time = settleTime, .x = middle, .transition = outQuad});
        rest(digger);
    }

    /// He looks at his floor again once he has settled.
    static void rest(Digger& digger) { digger.checkTick = -settleTime / frameTime; }
};

constexpr Dying state;

} // namespace

constinit const State<Digger>& Digger::dying = state;
