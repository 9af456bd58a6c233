// The digger falls until a floor stops him, and needs a moment to get up.
#include "digger/digger.h"

#include "scene/scene.h"
#include "scene/worldManager.h"
#include "world/shadow.h"

namespace {

// Takes the digger from the loss of his floor to standing again. enterState() sets the flags, and
// fallUpdate() moves him frame by frame until its callback reports the end through
// actionComplete(). exitState() turns a request for idle into a landing: it refuses the change, so
// that he stays in this state until landingTime has passed.
constexpr double landingTime = 300; // ms
constexpr int hardDrop = 5;         // rows

class Falling final : public State<Digger> {
public:
    constexpr Falling() : State("falling") {}

private:
    void enterState(Digger& digger) const override {
        digger.fadeShadow(0.1);
        digger.isFalling = true;
        digger.isCrushing = true;
        digger.fallStartY = digger.posY;
        digger.startMove_posX.reset();
        // A dead digger gets what makes him fall, but no trail, sound or new animation.
        if (!digger.isAlive) return;
        digger.trail.createTrail(MotionTrail::Side::down);
        digger.playAnimation("Fall");
        digger.playSound(digger.audio.fallA, channels::playerMoveH);
        digger.playSound(digger.audio.fallB, channels::playerMoveL);
    }

    void updateState(Digger& digger, double dt) const override {
        // The state outlasts the fall by the 300 ms of the landing, in which fallUpdate() must not
        // run again.
        if (!digger.isFalling) return;
        if (digger.sunk > 0) { // A fall from soft earth takes as long as any other.
            digger.endSinking();
            digger.graphic->y = digger.posToPixel(digger.cell()).y;
        }
        digger.fallUpdate(dt, [&digger] { digger.actionComplete(); });
    }

    const State* exitState(Digger& digger, const State& next) const override {
        // Both values are read before stopMotions() and put back after it, so that the dying state
        // goes on with the fall at the same speed.
        const bool diesInTheAir = digger.isFalling && &next == &Digger::dying;
        const double speed = digger.fallSpeed;
        digger.stopMotions();
        if (diesInTheAir) { // He falls on.
            digger.isFalling = true;
            digger.fallSpeed = speed;
        }
        digger.fadeShadow(shadowAlpha);
        if (!digger.isAlive) return &next == &Digger::dying || &next == &Digger::frogEat ? &next : nullptr;
        if (&next != &Digger::idle) return &next;
        land(digger);
        // exitState() would answer another request for idle with another landing, so the timer
        // enters it through enterStateOf().
        digger.timers.newTimer(landingTime, [&digger] { enterStateOf(digger, Digger::idle); });
        return nullptr;
    }

    static void land(Digger& digger) {
        digger.playAnimation("Land");
        digger.playSound(digger.audio.land, channels::playerMoveH);
        digger.playSound(digger.audio.land, channels::playerMoveL);
        const GridInfo* floor = digger.neighbour(0, 1);
        const Tint tint = (floor ? floor->surfaceTint : Tint{}).orWhite();
        // A drop of 5 rows still lands lightly, one of 6 lands hard.
        const bool isHard = digger.dropHeight > hardDrop;
        if (isHard) digger.talk(Voice::exert);
        digger.spawnFX(isHard ? "playerLandHardRight" : "playerLandRight", tint);
        digger.spawnFX(isHard ? "playerLandHardLeft" : "playerLandLeft", tint);
    }
};

constexpr Falling state;

} // namespace

constinit const State<Digger>& Digger::falling = state;
