// The frog as a ball: how a meal from above makes it one, how it rests, bears and is pushed, and how either form lands.
#include "beasts/frog.h"
#include "core/game.h"
#include "scene/fxManager.h"
#include "scene/scene.h"
#include "sound/beastAudio.h"
#include "sprites/beastSheets.h"

namespace {

constexpr double firstPuffDelay = 1500; // ms
constexpr double sinkDepth = 20;        // units, of who stands on the ball
constexpr double sinkTime = 80;

/// A soft shape of the ball. Sizes are parts of its own, and `depth` is units below its place.
struct Squash {
    // The delay counts from the call, so several shapes can be queued at once, each with a later
    // start.
    double time, delay = 0;
    double width = 1, height = 1, depth = 0;
    int cycle = 1; ///< with 2 it goes there and back
};

// Place and scales are worked out from the cell and the normal size, not from how the ball looks
// now, so shapes that follow each other don't add up. The sign of the x scale keeps the ball
// turned the way it faces.
void squash(Frog& frog, const Squash& shape, std::function<void()> onEnd = {}) {
    frog.keepForUndo();
    frog.timers.newTransition(frog.graphic, {.time = shape.time,
                                             .delay = shape.delay,
                                             .y = frog.posToPixel(frog.cell()).y + shape.depth,
                                             .xScale = -frog.facing * sprites::enemyScale * shape.width,
                                             .yScale = sprites::enemyScale * shape.height,
                                             .cycle = shape.cycle,
                                             .backAndForth = true,
                                             .onEnd = std::move(onEnd)});
}

/// It eats what has fallen into its cell.
class AttackUp final : public StateOf<Frog> {
public:
    constexpr AttackUp() : StateOf("attackUp") {}

private:
    void enterState(Frog& frog) const override {
        // Shares the whole course of the meal with undo. Only the message is left out there, so
        // that one meal isn't reported twice.
        resumeState(frog);
        frog.scene.game.bus.send(FrogFeed{});
    }

    void resumeState(Frog& frog) const override {
        frog.play("frog_eatUp");
        // It turns into a ball 50 ms into the meal. If undo brings it back as a ball already, that
        // step is skipped.
        if (!frog.isBall) frog.timers.newTimer(50, [&frog] { frog.switchToInflated(); });
        frog.timers.newTimer(150, [&frog] { frog.playSound(frogAudioData::swallow); });
        frog.changeStateAfter(520, Frog::inflated);
    }
};

class Inflated final : public StateOf<Frog> {
public:
    constexpr Inflated() : StateOf("inflated") {}

private:
    void enterState(Frog& frog) const override {
        // A ball may come to rest at any angle, and its resting sequences are drawn upright.
        frog.graphic->rotation = 0;
        frog.placeShadow();
        // The floor comes first: a ball with nothing below it falls, and starts neither flattening
        // nor puffing.
        if (!frog.hasFloor()) return frog.changeState(Frog::preFall);
        // Someone may have stepped on it while it was busy. `stepOn` only set the flag then, and
        // the flattening is made up for here.
        if (frog.isSteppedOn) return frog.flatten();
        frog.playAtRest("frog_inflated");
        frog.puffAfter(firstPuffDelay);
    }

    /// Not all who leave it say so: a chest may be taken, or a boulder pushed off.
    void updateState(Frog& frog, double) const override {
        // `stepOff` doesn't look at its argument, so the frog can pass itself for the one who has
        // left.
        if (frog.isSteppedOn && frog.scene.grid->getGrid(frog.cell().above()).empty()) frog.stepOff(frog);
    }

    /// Undo has put who stands on it at the usual height.
    void resumeState(Frog& frog) const override {
        enterState(frog);
        if (!frog.isSteppedOn) return;
        frog.scene.grid->forEach(frog.cell().above(), [](Occupant& occupant) {
            auto* mover = dynamic_cast<Mover*>(&occupant);
            // Occupants that are no movers give null and are passed over, and so are movers that
            // are busy with something else.
            if (mover && !mover->isBusy()) mover->sinkTo(sinkDepth, sinkTime);
        });
    }
};

class Landing final : public StateOf<Frog> {
public:
    constexpr Landing() : StateOf("landing") {}

private:
    void enterState(Frog& frog) const override {
        // Needs `params.newState`, which tells what comes after the landing.
        const EntityState& next = *frog.params.newState;
        const bool isThrown = &next == &Frog::bounceLeft || &next == &Frog::bounceRight;
        frog.placeShadow();
        // There are three ways on. A frog bound for idle lands on its feet, a ball that isn't
        // thrown on wobbles first, and all others go straight to the next state.
        if (&next == &Frog::idle) landOnFeet(frog);
        else if (frog.isBall && !isThrown) wobble(frog, next);
        else frog.changeState(next);
    }

    static void landOnFeet(Frog& frog) {
        constexpr double landTime = 420; // ms
        frog.play("frog_land");
        frog.playSound(frogAudioData::land);
        frog.raiseDust();
        frog.changeStateAfter(landTime, Frog::idle);
    }

    // The ball is pressed flat by 120 ms, is nearly round again at 300, stretches until 350 and
    // has its own shape at 430, when the next state begins.
    static void wobble(Frog& frog, const EntityState& next) {
        frog.playSound(frogAudioData::ballLand);
        raiseDust(frog, "landHardRight", {60, 75});
        raiseDust(frog, "landHardLeft", {-55, -70});
        squash(frog, {.time = 120, .width = 1.2, .height = 0.85, .depth = 10});
        squash(frog, {.time = 80, .delay = 220, .depth = 3});
        squash(frog, {.time = 50, .delay = 300, .width = 0.95, .height = 1.05});
        // `next` refers to a static state object, not to a local one, so the captured reference is
        // still good when the timer ends.
        squash(frog, {.time = 80, .delay = 350}, [&frog, &next] { frog.changeState(next); });
    }

    static void raiseDust(const Frog& frog, std::string_view preset, sprites::Keys way) {
        frog.scene.fxManager->spawnFX({.preset = preset,
                                       .x = frog.graphic->x,
                                       .y = frog.graphic->y - frog.offsetY,
                                       .tint = frog.floorTint(),
                                       .offsetX = way,
                                       .offsetY = sprites::Keys{-5, 60}});
    }

    const EntityState* exitState(Frog& frog, const EntityState& next) const override {
        frog.params.jitterAmmount = 1;
        return &next;
    }
};

constexpr AttackUp attackUpState;
constexpr Inflated inflatedState;
constexpr Landing landingState;

} // namespace

constinit const EntityState& Frog::attackUp = attackUpState;
constinit const EntityState& Frog::inflated = inflatedState;
constinit const EntityState& Frog::landing = landingState;

void Frog::takePush(int direction, double delay) {
    // A push counts only while the ball is at rest. In any other state it is dropped, not kept for
    // later.
    if (currentState == &inflated) giveWay(direction, delay);
}

void Frog::puffAfter(double delay) {
    timers.newTimer(delay, [this] {
        playAtRest("frog_inflated");
        // Each puff sets the timer for the next, 1 to 5 seconds ahead, so the chain goes on until
        // the timers are cancelled.
        puffAfter(scene.game.looks.whole(1000, 5000));
    });
}

void Frog::flatten() {
    // Ends the chain of puffs, which would otherwise show the round ball under whoever stands on
    // it.
    timers.cancelAll();
    play("frog_stepOn");
    squash(*this, {.time = 140, .width = 1.1, .height = 0.98, .depth = 3});
}

/// A ball that is still busy flattens when it comes to rest.
void Frog::stepOn(Occupant& stepper) {
    // Each mover that steps on sinks, but the sound and the flattening below are for the first one
    // only.
    if (auto* mover = dynamic_cast<Mover*>(&stepper)) mover->sinkTo(sinkDepth, sinkTime);
    if (std::exchange(isSteppedOn, true)) return;
    playSound(frogAudioData::ballSteppedOn);
    if (currentState == &inflated) flatten();
}

void Frog::stepOff(Occupant&) {
    constexpr double riseTime = 180; // ms
    // The flag is cleared in any state, but only a resting ball shows that it rises. A second call
    // finds the flag false and does nothing.
    if (!std::exchange(isSteppedOn, false) || currentState != &inflated) return;
    timers.cancelAll();
    play("frog_stepOff");
    // It first regains its full size, then stretches a little, 2 units up, and settles again.
    squash(*this, {.time = riseTime},
           [this] { squash(*this, {.time = 80, .width = 0.95, .height = 1.05, .depth = -2, .cycle = 2}); });
    // Has to follow `cancelAll`, which would remove it. The first puff comes just when the ball is
    // round again.
    puffAfter(riseTime);
}
