// The frog watches its row and catches what it can eat with its tongue (frogAttack.cpp). Once fed it is a ball, which
// can be pushed and stood on (frogBall.cpp).
#pragma once

#include "beasts/beast.h"
#include "beasts/tongue.h"
#include "world/pace.h"

/// Sent when a frog swallows something.
struct FrogFeed {
    static constexpr std::string_view name = "frogFeed";
    static void fields(auto&, auto&&) {}
};

/// What undo brings back of a frog.
struct FrogRecord {
    bool isBall = false;
    bool isSteppedOn = false;
    Mover* victim = nullptr;        ///< on its tongue
    std::optional<double> reachX{}; ///< where its tongue ends, while it is out
    bool isKillingDigger = false;   ///< he has come into its cell from a side
    bool operator==(const FrogRecord&) const = default;
};

class Frog final : public Rewinds<FrogRecord, Beast> {
public:
    Frog(Scene& scene, const BeastKind& kind, GridCell start, const TileProperties& cell);

    static const EntityState &idle, &breathing, &alert, &tongueAttack, &tongueStretched, &tongueHitRetract,
        &tongueMissRetract, &tongueMissCooldown, &tongueInterrupt, &attackUp, &inflated, &landing;

    void enter(const EntityState& next, EntityParams newParams = {}) override;
    void actionComplete() override;

    // For its states.
    struct Target {
        Mover* found = nullptr;
        int lastColumn; ///< that the tongue can reach; the frog's own if its line is closed at once
    };
    Target checkForTargets() const;
    Point mouth() const;
    void switchToInflated();
    /// The resting ball: flat while something stands on it, else round, with a puff now and then.
    void flatten();
    void puffAfter(double delay);
    void stepOff(Occupant& mover) override;

    Tongue tongue;
    int tongueChannel = 0;
    Pace lookout{5}; ///< frames of 1/60 s

private:
    bool isWatching() const { return currentState == &idle || currentState == &breathing; }
    void dropObject();
    void killDiggerSoon();

    char letter() const override { return isBall ? 'Q' : 'F'; }
    const GridInfo& infoIn(GridCell) const override;
    bool isBusy() const override;
    bool isInEarshot() const override;
    bool hasFallen() const override { return currentState == &falling; }
    bool smashesTraps() const override { return isBall; }
    void setFacingDirection() override;

    void begin(Motion motion) override;
    const EntityState* afterShake(const EntityState& next) override;
    const EntityState* afterFall(const EntityState& next) override { return landBefore(next, landing); }
    double recoverFrom(Motion motion, const EntityState& next) override;
    void beFreed() override {} ///< nothing eats a frog

    void takePush(int direction, double delay) override;
    void stepOn(Occupant& mover) override;
    void burn() override;
    /// The water doesn't wait until its tongue is back.
    void getLifted(const Ride& ride) override { enter(onGeyser, {.ride = ride}); }
    void meet(Mover& prey, bool isFromAbove);
    void playerEnter(Digger& digger) override;
    void batEnter(Mover& bat) override { meet(bat, bat.lastPosY < posY); }
    void chestEnter(Mover& chest) override { meet(chest, chest.lastPosY < posY); }
    void moleEnter(Mover& mole) override { meet(mole, mole.isFalling); }
    void keyEnter(Mover& key) override { meet(key, key.isFalling); }
    void boulderEnter(Mover& boulder) override;
    void frogEnter(Mover& frog) override { crush(frog); }
    void trapEnter(Mover& trap) override;

    bool hasChanged() const override;
    void recordKeyframe(int keyframe) override;
    void restore(int keyframe) override;
    void show() override;
    void resume() override;
    void updateViewPlacement() override;

    bool wasWatching = false; ///< at the last keyframe
};
