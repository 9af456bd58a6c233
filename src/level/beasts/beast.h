// What bat, mole and frog share: a sprite that faces one way, a life and its end, and how far they are heard.
//
// A beast that has lost its life watches nothing, harms nobody and always vanishes, unless a frog lets it go.
#pragma once

#include "core/levelData.h"
#include "display/sheet.h"
#include "profile/statistics.h"
#include "sound/cue.h"
#include "world/entity.h"

enum class DeathCause;
struct BeastKind;

/// What undo brings back of a beast.
struct BeastRecord {
    int facing = -1; ///< 1 is right
    bool isAlive = true;
    bool isVanished = false;
    std::string_view sequence{}; ///< that its sprite shows
    bool operator==(const BeastRecord&) const = default;
};

class Beast : public Rewinds<BeastRecord, Entity> {
public:
    Beast(Scene& scene, const BeastKind& kind, GridCell start, int spawnFacing);

    const BeastKind& kind;
    static const EntityState& dead;

    void enter(const EntityState& next, EntityParams newParams = {}) override;
    /// Kills it on the spot, whatever it is doing.
    void destroy();

    // For its states.
    /// Ends the present state after so many ms: by `actionComplete`, or with a request for the next.
    void completeAfter(double time);
    void changeStateAfter(double time, const EntityState& next);
    void play(std::string_view newSequence);
    /// The same for sleeping, idling and puffing, which undo doesn't count as motion.
    void playAtRest(std::string_view newSequence);
    /// Both play nothing beyond earshot. The second is heard from where the beast is. They return the channel.
    int playSound(const Cue& cue, Channel channel = {}) const;
    int playSoundHere(const Cue& cue, Channel channel = {}) const;
    /// The sound on this channel ends with the present state.
    int stateChannel = 0;
    /// Rows between it and what the player looks at.
    int rowsFromView() const;
    virtual bool isInEarshot() const;
    /// Mirrors its picture, which stands a little behind the middle of its cell.
    virtual void setFacingDirection();
    /// The puffs to both sides of its feet after a fall.
    void raiseDust() const;
    /// Starts its last moments, at whose end it vanishes.
    void die();

protected:
    /// Checks what a level says about a bat or mole.
    static int spawnFacingOf(const TileProperties& cell);
    /// Whether its crush or death is settled, and only waits for the end of a pause.
    bool isDoomed() const;
    /// The digger has come into its cell and loses.
    void fight(Digger& digger, DeathCause cause) const;
    void resetScale();

    void begin(Motion motion) override;
    const EntityState* afterShake(const EntityState& next) override { return &next == &preFall ? &falling : &next; }
    /// For `afterFall`: all but its end first goes through the kind's landing.
    const EntityState* landBefore(const EntityState& next, const EntityState& landing);

    char letter() const override;
    bool canBeCaught() const override { return gridInfo.isEatable && isAlive && !isDoomed(); }
    void tileOpenBelow(GridCell cell) override;
    void bounce(int direction) override { changeState(direction > 0 ? bounceRight : bounceLeft); }
    void burn() override { changeState(dead, {.isBurnt = true}); }
    bool canRide(int direction) const override;
    void destroyLifted() override;
    void bite() override { changeState(dead); }
    void collapseEnter(Occupant&) override { destroy(); }
    void gearEnter(Occupant&) override { destroy(); }

    void restore(int keyframe) override;
    void show() override;
    void resume() override;
    void updateViewPlacement() override;

    static constexpr double pauseAfterThrow = 200, pauseAfterSlide = 300; ///< ms
    static constexpr double facingShift = 3;                              ///< units
    const Ref<Sprite> sprite;                                             ///< its graphic

private:
    void announceTo(Occupant& earlier) final;
    bool takesRequest(const EntityState& next) const final;
    bool ridesUnder(const Mover& crusher) const final;
    double rideHeight(const Mover& crusher, double y) const final;
    void endRide() final;
    void getSwallowed() final;
    void update(double dt) final;
    Point getAdjustedPosition() const final;

    void startSequence(std::string_view newSequence, bool isRest);
    void stopStateSound();
    void vanish();

    Handle deathTimer;
};

template <class Kind>
std::unique_ptr<Mover> createBeast(Scene& scene, const BeastKind& kind, GridCell start, const TileProperties& cell) {
    return std::make_unique<Kind>(scene, kind, start, cell);
}

struct BeastKind {
    std::string_view name; ///< in level files
    std::unique_ptr<Mover> (*make)(Scene&, const BeastKind&, GridCell, const TileProperties&);
    void (Occupant::*enterHook)(Mover&); ///< by which the others in a cell hear that it comes
    GridInfo gridInfo{};

    std::optional<Point> shadowPlace{}; ///< from its picture; none for what flies
    MotionTrail::Shape trail{};

    struct Death {
        Statistic crushCount;
        double time; ///< ms from the end of a crush, or a trap's bite, until it vanishes
        std::string_view sequence{}, burnSequence{}; ///< empty: it stays as it is
        Cue sound, burnSound{}, poofSound;
        Tint chunkTint, poofTint;
    } death;
};
