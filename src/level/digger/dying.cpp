// The digger's death. Only undo and restart lead out of this state.
#include "controls/uiManager.h"
#include "core/game.h"
#include "digger/digger.h"
#include "scene/fxManager.h"
#include "scene/scene.h"
#include "scene/viewManager.h"

namespace {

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
            for (const auto& [delay, lift] : {std::pair(1, -30), std::pair(200, -35)}) {
                scene.fxManager->spawnFX({.preset = "enemyPoof",
                                          .x = x,
                                          .y = y,
                                          .delay = double(delay),
                                          .tint = smoke,
                                          .offsetY = sprites::Keys{double(lift), 0}});
            }
        }
        if (!death.dontAnimate) {
            digger.playAnimation(isBurnt || death.dCause == DeathCause::frogEat ? "Death_Burn" : "Death");
        }
        digger.settleOnRow(settleTime, death.dType == DeathType::crush ? sinkDepth : 0);
    }

    const State* exitState(Digger&, const State& next) const override {
        return &next == &Digger::falling ? &next : nullptr;
    }
};

constexpr Dying state;

} // namespace

constinit const State<Digger>& Digger::dying = state;
