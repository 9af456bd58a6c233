// Something has moved onto the digger and carries him along until it rests.
#include "digger/digger.h"

#include "beasts/beast.h"
#include "scene/scene.h"
#include "scene/viewManager.h"

namespace {

// Keeps a crushed digger under his crusher and then sends him to the dying state. After the grip,
// updateState() copies the crusher's position until it neither falls, slides nor bounces; then he
// settles and dies. If the crusher is not falling when the grip ends, a second timer may kill him
// sooner.
constexpr double grip = 30; // ms
constexpr double lastBreath = 100;
constexpr double settleTime = 100;
constexpr double depth = 50; // units below its centre

DiggerParams deathUnder(const Mover& crusher) {
    // The cast gives null for what is no Beast, and that counts as a boulder. Only the bat names a
    // type of death here; the others keep the default.
    const auto* beast = dynamic_cast<const Beast*>(&crusher);
    if (!beast) return {.dCause = DeathCause::boulderCrush};
    if (beast->kind.name == "bat") return {.dType = DeathType::plain, .dCause = DeathCause::bat};
    if (beast->kind.name == "mole") return {.dCause = DeathCause::moleCrush};
    if (beast->kind.name == "frog") return {.dCause = DeathCause::frogCrush};
    return {};
}

class PreCrush final : public State<Digger> {
public:
    constexpr PreCrush() : State("preCrush") {}

private:
    void enterState(Digger& digger) const override {
        // Whoever sends this command must set objectToFollow, as the boulder does, and that object
        // must outlive the state.
        const Mover& crusher = *digger.params.objectToFollow;
        digger.scene.viewManager->fadeLayer(ViewLayer::HUD, false);
        digger.isAlive = false;
        digger.isFollowing = false;
        digger.shadow->isVisible = false;
        digger.playAnimation("Death");
        // With the crusher at 140 and him at 100 the distance is 40. If it slides to 160, he is
        // drawn at 120; if it only falls, he is put right under its centre.
        digger.followDistance = crusher.graphic->x - digger.graphic->x;
        digger.timers.newTimer(grip, [&digger, &crusher] {
            digger.isFollowing = true;
            if (crusher.isFalling) return;
            digger.timers.newTimer(lastBreath, [&digger] { die(digger); });
        });
    }

    void updateState(Digger& digger, double) const override {
        if (!digger.isFollowing) return;
        const Mover& crusher = *digger.params.objectToFollow;
        const bool isSideways = crusher.isBouncing || crusher.isSliding;
        digger.graphic->x = crusher.graphic->x - (isSideways ? digger.followDistance : 0);
        digger.graphic->y = crusher.graphic->y + depth;
        if (crusher.isFalling || isSideways) return;
        // Cleared so that the settling and its timer start only once.
        digger.isFollowing = false;
        digger.settleOnRow(settleTime);
        digger.timers.newTimer(settleTime, [&digger] {
            digger.isActive = false;
            die(digger);
        });
    }

    /// A crush always ends in his death, even if a mushroom would throw him just then.
    const State* exitState(Digger& digger, const State& next) const override {
        digger.isFollowing = false;
        // Params sent for another state would not fit his death, so they are replaced.
        if (&next != &Digger::dying) digger.params = {.dCause = DeathCause::boulderCrush};
        digger.params.dontAnimate = true;
        return &Digger::dying;
    }

    static void die(Digger& digger) { digger.changeState(Digger::dying, deathUnder(*digger.params.objectToFollow)); }
};

constexpr PreCrush state;

} // namespace

constinit const State<Digger>& Digger::preCrush = state;
