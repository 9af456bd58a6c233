// The frog watches its row, winds up, shoots its tongue, and pulls in what it has caught.
#include "beasts/frog.h"
#include "core/game.h"
#include "scene/scene.h"
#include "sound/beastAudio.h"

namespace {

constexpr double idleDelay = 1600;                  // ms
constexpr double alertDelay = 800, lungeTime = 171; // the lunge is the end of the alert
constexpr double aimTime = 200, shotTime = 40;
constexpr double hitHoldTime = 900, missHoldTime = 80;
constexpr double retractTime = 50, interruptTime = 10; // for each column
constexpr double swallowTime = 300;
constexpr double cooldownTime = 800;

// Measures the tongue in columns, whichever way the frog faces, since the retract times are
// counted by column. A tip three columns away costs 150 ms in a normal retract and 30 ms in an
// interrupted one. With no reach set the answer is 0.
double columnsOut(const Frog& frog) {
    if (!frog.reachX) return 0;
    return std::abs(frog.pixelToPos(frog.tongue.tipX() - frog.graphic->x).x - frog.posX);
}

/// Also what was falling past comes to the height of the row.
void liftToTongue(Frog& frog, Mover& victim) {
    // The row is the frog's, but the victim converts it to pixels itself. Pixel y grows downwards,
    // so taking off the lift raises it. The move lasts as long as the shot, so both end together.
    const double y = victim.posToPixel(frog.cell()).y - victim.onTongue().lift;
    frog.timers.newTransition(victim.graphic, {.time = shotTime, .y = y});
}

/// Idling and breathing take turns.
class Watch final : public StateOf<Frog> {
public:
    // The view is kept as it is, so the text must outlive the state. The string literals given
    // below do.
    constexpr Watch(std::string_view name, std::string_view sequence) : StateOf(name), sequence(sequence) {}

private:
    void enterState(Frog& frog) const override {
        frog.playAtRest(sequence);
        frog.placeShadow();
        // One class serves both states, so the object's own address tells which one this is.
        const bool isIdle = this == &Frog::idle;
        // Idling lasts anything from 800 to 2400 ms, breathing a fixed 1600 ms.
        frog.completeAfter(isIdle ? frog.scene.game.random.whole(idleDelay / 2, idleDelay * 1.5) : idleDelay);
    }

    void updateState(Frog& frog, double dt) const override {
        // The row is searched only when the pace is due, not in each frame. What was found is
        // dropped here, because the shot searches again.
        if (frog.lookout.isDue(dt) && frog.checkForTargets().found) frog.changeState(Frog::alert);
    }

    std::string_view sequence;
};

// The wind-up between seeing something and shooting. Once it has begun the attack follows, even if
// the prey has gone in the meantime.
class Alert final : public StateOf<Frog> {
public:
    constexpr Alert() : StateOf("alert") {}

private:
    void enterState(Frog& frog) const override {
        frog.play("frog_toAlert");
        frog.playSound(frogAudioData::awake);
        // Starts the lunge at 629 ms, so that its 171 ms run out just as the alert ends at 800 ms.
        frog.timers.newTimer(alertDelay - lungeTime, [&frog] { frog.play("frog_alertToAttack"); });
        frog.completeAfter(alertDelay);
    }

    /// Only a fall or a crusher keeps it from attacking.
    const EntityState* exitState(Frog&, const EntityState& next) const override {
        // States are told apart by address. What is returned here takes the place of the state
        // that was asked for.
        return &next == &Frog::preFall || &next == &Frog::preCrush ? &next : &Frog::tongueAttack;
    }
};

/// Whatever is asked of a frog with its tongue out has to wait until the tongue is back.
const EntityState* interruptFor(Frog& frog, const EntityState& next) {
    // Only the address is kept, which stays valid because the states are static objects.
    // TongueInterrupt reads it when the tongue is in.
    frog.params = {.newState = &next};
    return &Frog::tongueInterrupt;
}

// Aims for 200 ms with nothing out, then shoots for 40 ms. It moves on with `enter`, because
// `changeState` would go through `exitState` and end up in the interrupt.
class TongueAttack final : public StateOf<Frog> {
public:
    constexpr TongueAttack() : StateOf("tongueAttack") {}

private:
    void enterState(Frog& frog) const override {
        frog.play("frog_attack");
        frog.tongueChannel = frog.playSound(frogAudioData::tongueOut);
        frog.timers.newTimer(aimTime, [&frog] { shoot(frog); });
    }

    /// Only now it chooses its victim.
    static void shoot(Frog& frog) {
        const auto [found, lastColumn] = frog.checkForTargets();
        const Point mouth = frog.mouth();
        frog.victim = found;
        // A line that is closed at once leaves the tip at the mouth, so the tongue has no way to
        // go. Otherwise it aims at the middle of the last open column.
        frog.reachX = lastColumn == frog.posX ? mouth.x : cellCentre(lastColumn);
        // Has to come before the shot below, because a hit moves `reachX` from the column to the
        // victim.
        if (found) hit(frog, *found);
        frog.tongue.show(mouth, frog.facing, mouth.x);
        frog.tongue.shoot(*frog.reachX, shotTime, [&frog] {
            // The victim is looked up again when the tongue arrives, not captured at the shot, so
            // one that was let go in between is not used.
            if (frog.victim) frog.tongue.twang();
            frog.enter(Frog::tongueStretched);
        });
    }

    static void hit(Frog& frog, Mover& victim) {
        victim.getCaught(frog.facing);
        // The victim may be between two columns, so the tongue goes to where it is drawn.
        frog.reachX = victim.graphic->x;
        liftToTongue(frog, victim);
        frog.playSound(frogAudioData::tongueHit, {frog.tongueChannel});
    }

    const EntityState* exitState(Frog& frog, const EntityState& next) const override {
        return interruptFor(frog, next);
    }

    void resumeState(Frog& frog) const override {
        // `reachX` is set by the shot, so it tells how far the attack had come. After the shot the
        // frog goes on with the tongue stretched; before it, the aiming starts afresh.
        if (frog.reachX) frog.enter(Frog::tongueStretched);
        else enterState(frog);
    }
};

// Holds the tongue out, for 900 ms with a victim and 80 ms without. Here too the timers use
// `enter`, to get past the state's own `exitState`.
class TongueStretched final : public StateOf<Frog> {
public:
    constexpr TongueStretched() : StateOf("tongueStretched") {}

private:
    void enterState(Frog& frog) const override {
        frog.play("frog_attack_still");
        if (frog.victim) liftToTongue(frog, *frog.victim); // undo shows it at its usual height
        if (frog.victim) frog.timers.newTimer(hitHoldTime, [&frog] { frog.enter(Frog::tongueHitRetract); });
        else frog.timers.newTimer(missHoldTime, [&frog] { frog.enter(Frog::tongueMissRetract); });
    }

    const EntityState* exitState(Frog& frog, const EntityState& next) const override {
        return interruptFor(frog, next);
    }
};

class TongueHitRetract final : public StateOf<Frog> {
public:
    constexpr TongueHitRetract() : StateOf("tongueHitRetract") {}

private:
    void enterState(Frog& frog) const override {
        // Needs a victim. The stretched state comes here only with one, and `resumeState` checks
        // for it.
        Mover& victim = *frog.victim;
        const double time = retractTime * columnsOut(frog);
        const double tilt = victim.onTongue().tilt;
        // A victim that isn't tilted is drawn to the frog's middle. A tilted one stops a tongue's
        // width in front of it, on the side the frog faces.
        const double endX = frog.graphic->x + (tilt == 0 ? 0 : frog.facing * frog.tongue.width());
        frog.tongueChannel = frog.playSoundHere(frogAudioData::tongueRetract, {frog.tongueChannel});
        victim.keepForUndo();
        // Victim and tongue get the same time, so they come in together. From four columns away
        // that is 200 ms.
        frog.timers.newTransition(victim.graphic,
                                  {.time = time, .x = endX, .rotation = tilt * frog.facing, .transition = outExpo});
        frog.tongue.retract(time, [&frog] { swallow(frog); });
    }

    static void swallow(Frog& frog) {
        // The frog lets go of the pointer before the victim is told, so nothing that this call
        // sets off finds it still on the tongue.
        std::exchange(frog.victim, nullptr)->getSwallowed();
        frog.reachX.reset();
        frog.tongue.hide();
        frog.playSoundHere(frogAudioData::swallow);
        frog.switchToInflated();
        // The state stays the same while the ball blows up; only its end, 300 ms later, completes
        // the action.
        blowUp(frog);
        frog.scene.game.bus.send(FrogFeed{});
    }

    static void blowUp(Frog& frog) {
        frog.play("frog_toInflated");
        frog.jitter(3);
        frog.completeAfter(swallowTime);
    }

    void resumeState(Frog& frog) const override {
        // Without a victim the meal is already down. Only the blowing up is repeated then, and no
        // second FrogFeed is sent.
        if (frog.victim) enterState(frog);
        else blowUp(frog);
    }
};

class TongueMissRetract final : public StateOf<Frog> {
public:
    constexpr TongueMissRetract() : StateOf("tongueMissRetract") {}

private:
    void enterState(Frog& frog) const override {
        frog.tongueChannel = frog.playSoundHere(frogAudioData::tongueRetract, {frog.tongueChannel});
        // This state has no `exitState` that would turn the change into an interrupt, so a plain
        // `changeState` will do.
        frog.tongue.retract(retractTime * columnsOut(frog), [&frog] { frog.changeState(Frog::tongueMissCooldown); });
    }
};

class TongueMissCooldown final : public StateOf<Frog> {
public:
    constexpr TongueMissCooldown() : StateOf("tongueMissCooldown") {}

private:
    void enterState(Frog& frog) const override {
        frog.play("frog_attackToAlert");
        frog.completeAfter(cooldownTime);
    }
};

/// An attack that was cut short. The victim is free already, and the tongue comes back in a hurry.
class TongueInterrupt final : public StateOf<Frog> {
public:
    constexpr TongueInterrupt() : StateOf("tongueInterrupt") {}

private:
    void enterState(Frog& frog) const override {
        // Needs `params.newState`, which `interruptFor` has set. The state that was asked for is
        // entered only once the tongue is in, after 50 ms for five columns.
        frog.tongue.retract(interruptTime * columnsOut(frog), [&frog] { frog.enter(*frog.params.newState); });
    }
};

// There is one object for each state, except that Watch has two. Comparisons go by address, so a
// copy would count as another state.
constexpr Watch idleState{"idle", "frog_idle"}, breathingState{"breathing", "frog_breathing"};
constexpr Alert alertState;
constexpr TongueAttack attackState;
constexpr TongueStretched stretchedState;
constexpr TongueHitRetract hitRetractState;
constexpr TongueMissRetract missRetractState;
constexpr TongueMissCooldown cooldownState;
constexpr TongueInterrupt interruptState;

} // namespace

// `constinit` has the references bound before any code runs, so other files can use them during
// their own static initialisation.
constinit const EntityState& Frog::idle = idleState;
constinit const EntityState& Frog::breathing = breathingState;
constinit const EntityState& Frog::alert = alertState;
constinit const EntityState& Frog::tongueAttack = attackState;
constinit const EntityState& Frog::tongueStretched = stretchedState;
constinit const EntityState& Frog::tongueHitRetract = hitRetractState;
constinit const EntityState& Frog::tongueMissRetract = missRetractState;
constinit const EntityState& Frog::tongueMissCooldown = cooldownState;
constinit const EntityState& Frog::tongueInterrupt = interruptState;
