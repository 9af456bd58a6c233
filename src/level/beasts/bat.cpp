// The bat sleeps under a ceiling. When the digger is below it, or the ceiling goes, it wakes and dives to the floor,
// looks round, and flies up to the next ceiling. Its dive is the shared fall.
#include "beasts/beast.h"
#include "core/game.h"
#include "digger/digger.h"
#include "scene/fxManager.h"
#include "scene/scene.h"
#include "sound/beastAudio.h"
#include "world/pace.h"

namespace {

constexpr double diveDelay = 600; // ms from waking to the dive
constexpr double landTime = 400;
constexpr double turnTime = 750;
constexpr double moveDelay = 10, moveSpeed = 600; // before and for each cell of flight
constexpr double returnSpeed = 150;
constexpr double hangTime = 620;
// Four frames are about 67 ms, so a sleeping bat looks down some 15 times a second.
constexpr double lookPeriod = 4; // frames of 1/60 s
constexpr int snoreRows = 16;    // nobody sees it from further away

// `chooseState` holds the order of its states: a state that has run its course calls
// `actionComplete`, which goes where that table points. States with a fixed follower ask for it
// themselves.
class Bat final : public Beast {
public:
    Bat(Scene& scene, const BeastKind& kind, GridCell start, const TileProperties& cell)
        : Beast(scene, kind, start, spawnFacingOf(cell)) {
        currentState = &hangIdle;
        sequence = "bat_sleep";
    }

    static const EntityState &hangIdle, &idleToDive, &landDive, &postDive1, &postDive2, &flyUp, &toHang;

    // No successor means that nothing changes here: idleToDive, landDive and toHang have asked for
    // theirs with `changeStateAfter`.
    void actionComplete() override {
        if (const EntityState* next = chooseState()) changeState(*next);
    }

    void checkForTargets(double dt) {
        if (lookout.isDue(dt) && seesDigger()) changeState(idleToDive);
    }

private:
    /// The top edge of the level counts as one.
    bool hasCeiling() const {
        const GridInfo* above = neighbour(0, -1);
        return !above || above->isClosedTop;
    }

    const EntityState* chooseState() const {
        const GridInfo* below = neighbour(0, 1);
        // Under a ceiling it starts another round of sleep. Without one it dives, unless the cell
        // below is closed on top: then there is no room to fall, and it goes straight to looking
        // round.
        if (currentState == &hangIdle) {
            if (hasCeiling()) return &hangIdle;
            return below && below->isClosedTop ? &postDive1 : &idleToDive;
        }
        if (currentState == &falling) return &landDive;
        if (currentState == &onGeyser) return &postDive1;
        if (currentState == &postDive1) return &postDive2;
        // Asked again after each cell of flight. From row 9, with a closed top in row 5, it flies
        // to 8, 7 and 6 and hangs there. A bat that landed right under a ceiling hangs without
        // flying.
        if (currentState == &postDive2 || currentState == &flyUp) return hasCeiling() ? &toHang : &flyUp;
        return nullptr;
    }

    /// It sees down its column, and into the first closed cell.
    bool seesDigger() const {
        const Digger& digger = *scene.digger;
        if (!digger.inGrid || digger.posX != posX || digger.posY <= posY) return false;
        // Rows grow downwards. For a bat in row 3 and a digger in row 6, rows 4 and 5 must be
        // open, while the digger's own cell isn't asked.
        for (int rows = 1; posY + rows < digger.posY; ++rows) {
            if (neighbour(0, rows)->isClosedTop) return false;
        }
        return true;
    }

    // A hanging bat already counts as busy when its ceiling is gone or the digger is in sight,
    // before its next look has woken it.
    bool isBusy() const override { return !isVanished && (currentState != &hangIdle || !hasCeiling() || seesDigger()); }

    void begin(Motion motion) override {
        Beast::begin(motion);
        if (motion == Motion::ride) return play("bat_fly"); // a geyser doesn't hurt it
        play(motion == Motion::fall ? "bat_dive" : "bat_crush");
        // Kept as the state's sound, so `Beast::enter` cuts it off when the dive ends.
        if (motion == Motion::fall) stateChannel = playSoundHere(batAudioData::dive);
        if (motion == Motion::crush && params.objectToFollow) playSoundHere(batAudioData::batDeath);
    }

    // No landing is slipped in before the next state, because the bat's landing is a state of its
    // own, which `chooseState` picks after a fall.
    const EntityState* afterFall(const EntityState& next) override { return &next; }

    void beFreed() override {
        // `Beast::begin` took its life when it was caught; without this it would fall as a dead
        // beast and harm nobody.
        isAlive = true;
        enter(falling);
    }

    void restore(int keyframe) override {
        Beast::restore(keyframe);
        lookout.restart();
    }

    void tileOpenAbove() override {
        // The other states of its round need no telling, since a ceiling is looked for before it
        // hangs and again at the end of each sleep.
        if (currentState == &hangIdle) changeState(idleToDive);
    }

    // It stands on nothing.
    void tileOpenBelow(GridCell) override {}
    void bounce(int) override {}

    void playerEnter(Digger& digger) override {
        if (!isAlive || !digger.isAlive) return;
        if (digger.currentState == &Digger::falling) return crush(digger);
        fight(digger, DeathCause::bat);
    }

    void moleEnter(Mover& mole) override {
        if (!isAlive) return;
        if (mole.isFalling) crush(mole);
        else mole.crush(*this);
    }

    void frogEnter(Mover& frog) override { crush(frog); }
    void boulderEnter(Mover& boulder) override { crush(boulder); }
    void chestEnter(Mover& chest) override { crush(chest); }
    void keyEnter(Mover& key) override { crush(key); }
    void trapEnter(Mover& trap) override { crush(trap); }
    void gearEnter(Occupant&) override { changeState(preCrush); }

    Pace lookout{lookPeriod};
};

class HangIdle final : public StateOf<Bat> {
public:
    constexpr HangIdle() : StateOf("hangIdle") {}

private:
    void enterState(Bat& bat) const override {
        constexpr double snoreDelay = 400, snorePeriod = 500, soundDelay = 800, leastSleep = 620; // ms
        bat.playAtRest("bat_sleep");
        // Sleep lasts 400 + 620 ms and a random part, so between 1220 and 2220 ms; then
        // `actionComplete` looks at the ceiling.
        bat.completeAfter(snoreDelay + leastSleep + bat.scene.game.random.whole(200, 1200));
        // This stands after the sleep timer and its random draw, so a bat far from the view sleeps
        // by the same rules and just goes without snores and sound.
        if (bat.rowsFromView() >= snoreRows) return;
        bat.timers.newTimer(snoreDelay, [&bat] { bat.timers.newTimer(snorePeriod, 3, [&bat] { snore(bat); }); });
        bat.timers.newTimer(soundDelay, [&bat] { bat.playSoundHere(batAudioData::sleep); });
    }

    void updateState(Bat& bat, double dt) const override { bat.checkForTargets(dt); }

    /// A level may have hung it under no ceiling.
    void resumeState(Bat& bat) const override { bat.actionComplete(); }

    static void snore(const Bat& bat) {
        // Looks have their own random numbers. Snores depend on the view, so drawing them from
        // `random` would let the player's view change the length of later sleeps.
        Random& looks = bat.scene.game.looks;
        const double tilt = looks.whole(-10, 10), drift = looks.whole(-15, 15);
        bat.scene.fxManager->spawnTextFx({.preset = "SleepZ",
                                          .x = bat.graphic->x,
                                          .y = bat.graphic->y,
                                          .offsetX = sprites::Keys{0, drift, -drift},
                                          .rotation = sprites::Keys{tilt / 2, tilt, -tilt / 2}});
    }
};

/// It dives even if the digger has left its column by then.
class IdleToDive final : public StateOf<Bat> {
public:
    constexpr IdleToDive() : StateOf("idleToDive") {}

private:
    void enterState(Bat& bat) const override {
        bat.play("bat_alert");
        bat.playSound(batAudioData::awake);
        bat.changeStateAfter(diveDelay, Bat::falling);
    }
};

class LandDive final : public StateOf<Bat> {
public:
    constexpr LandDive() : StateOf("landDive") {}

private:
    void enterState(Bat& bat) const override {
        bat.play("bat_divetoturn");
        bat.playSoundHere(batAudioData::flyUp);
        // Facing left, the right side is behind: that puff starts after 75 ms at alpha 1, the left
        // one after 150 ms at 0.75.
        puff(bat, "landRight", bat.facing < 0);
        puff(bat, "landLeft", bat.facing > 0);
        bat.changeStateAfter(landTime, Bat::postDive1);
    }

    /// The puff behind it comes first, and is the thicker one.
    static void puff(const Bat& bat, std::string_view preset, bool isBehind) {
        const double alpha = isBehind ? 1 : 0.75;
        bat.scene.fxManager->spawnFX({.preset = preset,
                                      .x = bat.graphic->x,
                                      .y = bat.graphic->y,
                                      .delay = isBehind ? 75.0 : 150.0,
                                      .tint = bat.floorTint(),
                                      .offsetY = sprites::Keys{0, 0},
                                      .alpha = sprites::Keys{alpha, alpha / 2}});
    }
};

/// One of its two turns: it looks round, and back.
class PostDive final : public StateOf<Bat> {
public:
    explicit constexpr PostDive(std::string_view name) : StateOf(name) {}

private:
    void enterState(Bat& bat) const override {
        bat.play("bat_turn");
        bat.playSoundHere(batAudioData::flyUp);
        bat.timers.newTimer(turnTime, [&bat] {
            // The facing turns before `actionComplete`, whose change of state mirrors the sprite
            // anew. After both turns it is the old one again: 1, -1, 1.
            bat.facing = -bat.facing;
            bat.actionComplete();
        });
    }
};

/// One cell of flight.
class FlyUp final : public StateOf<Bat> {
public:
    constexpr FlyUp() : StateOf("flyUp") {}

private:
    void enterState(Bat& bat) const override {
        bat.play("bat_fly");
        bat.playSoundHere(batAudioData::flyUp);
        fly(bat, bat.posY - 1, moveDelay, moveSpeed);
    }

    // The picture flies ahead of the bat's cell. From row 7, the cell becomes 6 when the picture
    // enters row 6, if that cell lets it in; after that the two rows agree and there is nothing
    // more to do.
    void updateState(Bat& bat, double) const override {
        if (bat.isTurningBack || bat.pixelToPos().y >= bat.posY) return;
        const GridInfo* above = bat.neighbour(0, -1);
        if (above && !above->isClosedTo(bat.facing)) return bat.changeCell(bat.cell().above());
        // Without this mark the next frames would find the picture still too high and begin the
        // return anew.
        bat.isTurningBack = true;
        // Back at a quarter of the speed. Arriving calls `actionComplete` here too, which hangs
        // the bat under a ceiling or tries the flight again.
        fly(bat, bat.posY, 0, returnSpeed);
    }

    /// It may have reached its ceiling already.
    void resumeState(Bat& bat) const override { bat.actionComplete(); }

    static void fly(Bat& bat, int gridY, double delay, double speed) {
        const auto arrive = [&bat] { bat.actionComplete(); };
        bat.move({.gridX = bat.posX, .gridY = gridY, .delay = delay, .speed = speed, .callback = arrive});
    }
};

class ToHang final : public StateOf<Bat> {
public:
    constexpr ToHang() : StateOf("toHang") {}

private:
    void enterState(Bat& bat) const override {
        bat.play("bat_hang");
        bat.playSoundHere(batAudioData::flyUp);
        bat.changeStateAfter(hangTime, Bat::hangIdle);
    }
};

constexpr HangIdle hangIdleState;
constexpr IdleToDive idleToDiveState;
constexpr LandDive landDiveState;
// Two objects of one class, because `chooseState` tells states apart by their address. All bats
// share these objects, so what belongs to one bat must be kept in the bat.
constexpr PostDive firstTurn{"postDive1"}, secondTurn{"postDive2"};
constexpr FlyUp flyUpState;
constexpr ToHang toHangState;

constinit const EntityState& Bat::hangIdle = hangIdleState;
constinit const EntityState& Bat::idleToDive = idleToDiveState;
constinit const EntityState& Bat::landDive = landDiveState;
constinit const EntityState& Bat::postDive1 = firstTurn;
constinit const EntityState& Bat::postDive2 = secondTurn;
constinit const EntityState& Bat::flyUp = flyUpState;
constinit const EntityState& Bat::toHang = toHangState;

constexpr Tint blue{130, 187, 254};

} // namespace

namespace beasts {
// A namespace constant is private to its file unless it is `extern`. Having no shadow place makes
// the bat count as flying in `canRide`, and having no burnSequence lets a burnt one keep the
// picture it had.
extern constexpr BeastKind bat{
    .name = "bat",
    .make = createBeast<Bat>,
    .enterHook = &Occupant::batEnter,
    .gridInfo = {.isEatable = true,
                 .isPassableThrown = true,
                 .moveOrder = 1,
                 .slideOrder = 3,
                 .bounceOrder = 5,
                 .fxTint = blue},
    .death = {.crushCount = "batCrushed_total",
              .time = 100,
              .sequence = "bat_crush",
              .sound = batAudioData::batDeath,
              .poofSound = batAudioData::deathPoof,
              .chunkTint = {255, 255, 211},
              .poofTint = blue},
};
} // namespace beasts
