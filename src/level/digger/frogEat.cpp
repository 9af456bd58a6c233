// A frog has the digger on its tongue, or swallows him from below. It pulls his picture itself.
#include "digger/digger.h"

#include "controls/uiManager.h"
#include "scene/scene.h"
#include "scene/viewManager.h"

namespace {

// Holds a digger whom a frog has caught, in one of two ways: with facingDirection 0 he shrinks
// away and then leaves the grid, otherwise he leaves it at once and hangs on the tongue. Both lead
// to the dying state after deathDelay, unless letGo() or getSwallowed() comes first.
constexpr double catchTime = 600; // ms
constexpr double deathDelay = 800;
constexpr double swallowTime = 100;

class FrogEat final : public State<Digger> {
public:
    constexpr FrogEat() : State("frogEat") {}

private:
    void enterState(Digger& digger) const override {
        digger.scene.viewManager->fadeLayer(ViewLayer::HUD, false);
        digger.isAlive = false;
        digger.shadow->isVisible = false;
        if (digger.params.facingDirection == 0) {
            digger.playAnimation("Fall");
            digger.timers.newTransition(
                digger.graphic, {.time = swallowTime, .xScale = 0.001, .yScale = 0.001, .onComplete = [&digger] {
                                     digger.isSwallowed = true;
                                     digger.leaveGrid();
                                 }});
        } else {
            // A positive direction takes the Left pictures, unlike in moves, where 1 is right. The
            // catch fills the first 600 ms, which leaves 200 ms of pulling before he dies at 800.
            const bool isLeft = digger.params.facingDirection > 0;
            digger.playAnimation(isLeft ? "Frog_Catch_Left" : "Frog_Catch_Right");
            digger.leaveGrid();
            digger.timers.newTimer(catchTime, [&digger, isLeft] {
                digger.playAnimation(isLeft ? "Frog_Pull_Left" : "Frog_Pull_Right", true);
            });
        }
        digger.deathTimer = digger.lasting.newTimer(
            deathDelay, [&digger] { digger.changeState(Digger::dying, {.dCause = DeathCause::frogEat}); });
    }

    const State* exitState(Digger& digger, const State& next) const override {
        // While he is dead, nothing but dying gets through. letGo() therefore sets isAlive before
        // it sends its command, and the timer is cancelled so that it can't kill him afterwards.
        if (&next != &Digger::dying && !digger.isAlive) return nullptr;
        digger.deathTimer.cancel();
        return &next;
    }
};

constexpr FrogEat state;

} // namespace

constinit const State<Digger>& Digger::frogEat = state;

void Digger::getCaught(int facingDirection) { sendCommand(frogEat, {.facingDirection = facingDirection}); }

void Digger::getSwallowed() {
    keepForUndo();
    isSwallowed = true;
    graphic->isVisible = false;
    // If he is dying already, he only disappears, and his death is not started twice.
    if (currentState != &dying) sendCommand(dying, {.dCause = DeathCause::frogEat});
}

void Digger::letGo(int gridX) {
    if (isSwallowed) return;
    posX = gridX;
    if (currentState == &frogEat) {
        isAlive = true;
        scene.uiManager->showHud();
        show();
    } else {
        graphic->x = posToPixel(cell()).x;
    }
    sendCommand(falling);
    // Back in the grid, he passes the inGrid test again that a dead digger needs to fall.
    enterGrid();
}
