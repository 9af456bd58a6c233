// The digger: a machine of states, driven by commands. A state is a constant; all that changes is here.
#pragma once

#include "core/state.h"
#include "digger/deathCause.h"
#include "profile/statistics.h"
#include "sound/diggerAudio.h"
#include "world/motionTrail.h"
#include "world/mover.h"

#include <optional>

class SpineHelper;

enum class DeathType { crush, burn, plain };

/// The parameters of a command. Each state reads only its own.
struct DiggerParams {
    DeathType dType = DeathType::crush;      ///< dying: how it looks
    DeathCause dCause = DeathCause::unknown; ///< dying: as the death screen and the reports know it
    const Mover* objectToFollow = nullptr;   ///< preCrush: what has moved onto him
    int facingDirection = 0;                 ///< frogEat: the frog's; 0 when it catches him from below
    bool dontAnimate = false;                ///< dying: he lies there already
    Ride ride{};                             ///< onGeyser
    bool operator==(const DiggerParams&) const = default;
};

/// What undo brings back of the digger.
struct DiggerRecord {
    const State<class Digger>* currentState = nullptr;
    DiggerParams params{}; ///< that he entered it with
    bool isAlive = true;
    bool isActive = true; ///< takes commands, until a crusher has carried him to his end
    DeathCause deathCause = DeathCause::unknown;
    bool isSwallowed = false;
    double sunk = 0;                     ///< units by which his floor has given under him, until he walks or falls
    std::optional<int> startMove_posX{}; ///< where his walk began, until he stands or falls
    bool operator==(const DiggerRecord&) const = default;
};

constexpr double stepTime = 220; ///< ms, of a walk by one cell

enum class Button { left, right, down };
constexpr std::string_view buttonNames[] = {"left", "right", "down"};
enum class Voice { jibb, exert, happy };

class Digger final : public Rewinds<DiggerRecord, Mover> {
public:
    Digger(Scene& scene, GridCell start);

    static const State<Digger>&idle, &moveLeft, &moveRight, &dashLeft, &dashRight, &pushLeft, &pushRight, &slideLeft,
        &slideRight, &bounceLeft, &bounceRight, &digLeft, &digRight, &digDown, &digComboLeft, &digComboRight,
        &digComboDown, &falling, &dying, &preCrush, &frogEat, &onGeyser;

    /// Finds a state that needs no parameters by its name. Null for any other name.
    static const State<Digger>* stateNamed(std::string_view name);

    /// The command that a press would give now, or null. It depends on his state and the cells around him. It applies
    /// while he is idle, and to a second press of the same button while `comboReady` is set.
    const State<Digger>* actionOf(Button button) const;
    void press(Button button);
    /// Whether he takes any command now.
    bool isReady() const { return currentState == &idle; }
    /// A step to this side ends over a gap, or on lava or a trap. A mushroom, a plank and dynamite count only if the
    /// cell behind them carries him, or a second tap would take him past them into a pit.
    bool stepsIntoDanger(int direction) const;
    /// He takes commands in a moment: he has landed from a fall, or waits for the second tap of a leap.
    bool isSoonReady() const {
        return isInPlay() && ((currentState == &falling && !isFalling) || leapDelay.isPending());
    }
    /// He is neither dead nor out of the level, where nothing can happen to him any more.
    bool isInPlay() const;
    /// A command taken from idle first opens a keyframe, unless it kills him.
    void sendCommand(const State<Digger>& command, const DiggerParams& params = {});
    void changeState(const State<Digger>& next, DiggerParams params = {});
    void actionComplete() override;
    bool hasArrived() const override;
    bool canBeCaught() const override { return isInPlay(); }
    void getCaught(int facingDirection) override;
    void getSwallowed() override;
    /// If he is dying by then, he stays so.
    void letGo(int gridX) override;
    OnTongue onTongue() const override { return {.tilt = 0}; }
    /// Plays one of his voices with this probability.
    void talk(Voice voice = Voice::jibb, double chance = 1);

    // The members below are for the digger's states.
    bool comboReady = false;
    bool isCrushing = false;  ///< all through a fall: whom he lands on goes down with him
    bool isFollowing = false; ///< what crushes him carries him along
    bool isTurningBack = false;
    double checkTick = 0; ///< frames of 1/60 s
    int fallStartY = 0;
    int dropHeight = 0; ///< rows of the last fall

    double followDistance = 0; ///< from the graphic of what crushes him to his own
    Handle deathTimer;         ///< outlives every change of state
    Handle leapDelay;          ///< after a step, until a second tap can no longer make it a leap

    void checkFloor(double dt);
    /// Sends `PlayerDeath` after a while, whatever state he is in by then. A second call changes nothing.
    void announceDeath();
    /// Ends a fall, throw or slide, for whatever reason.
    void stopMotions();
    /// Moves his graphic to rest, `depth` units below its usual place.
    void settleOnRow(double time, double depth = 0);
    void sinkTo(double depth, double time) override;
    double depthInFloor() const override { return sunk; }
    /// He leaves the floor that he has sunk into. His graphic stays where it is.
    void endSinking();
    void playAnimation(std::string_view name, bool loop = false);
    void playSound(const Cue& cue, Channel channel = {}, int loops = 0) const;
    void spawnFX(std::string_view preset, const Tint& tint = Tint{}.orWhite()) const;
    void fadeShadow(double alpha, double time = 50);
    void countStat(Statistic category, int value = 1) const;
    void show() override;

    const DiggerAudio& audio;
    const Ref<SpineHelper> figure; ///< his graphic
    const Ref<DisplayObject> shadow;
    MotionTrail trail;

private:
    // The dead take nothing, trigger nothing and crush nobody.
    void meet(Occupant& other) {
        if (isAlive) other.playerEnter(*this);
    }
    void announceTo(Occupant& earlier) override { meet(earlier); }
    void keyEnter(Mover& key) override { meet(key); }
    void chestEnter(Mover& chest) override { meet(chest); }
    void timeExtensionEnter(Mover& clock) override { meet(clock); }
    void boulderEnter(Mover& boulder) override;
    void trapEnter(Mover& trap) override;
    void moleEnter(Mover& mole) override;
    void batEnter(Mover& bat) override;
    void frogEnter(Mover& frog) override;
    void gearEnter(Occupant& gear) override;
    void collapseEnter(Occupant& piece) override;
    void bounce(int direction) override { changeState(direction > 0 ? bounceRight : bounceLeft); }
    void burn() override { changeState(dying, {.dType = DeathType::burn, .dCause = DeathCause::burn}); }
    bool canRide(int direction) const override;
    void getLifted(const Ride& ride) override { changeState(onGeyser, {.ride = ride}); }
    void bite() override { sendCommand(dying, {.dCause = DeathCause::moleCrush}); }
    bool isBusy() const override;
    bool hasFallen() const override { return currentState == &falling; }

    const GridInfo& infoIn(GridCell cell) const override;
    Point getAdjustedPosition() const override;
    void restore(int keyframe) override;
    void resume() override;
    void update(double dt) override;
    int sortOrder() const override;
    void updateViewPlacement() override;

    Handle sinking;
};
