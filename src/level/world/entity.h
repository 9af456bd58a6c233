// What items and beasts share: a state machine, a shadow, a trail, and the states in which the cave moves them. They
// shake, fall, are thrown, slide, roll, ride on a geyser or under a crusher and are eaten. A kind adds how that looks
// and sounds.
#pragma once

#include "core/state.h"
#include "world/motionTrail.h"
#include "world/mover.h"
#include "world/shadow.h"

class Entity;
using EntityState = State<Entity>;

/// What a request for a state tells beside the state. Each state reads its own fields.
struct EntityParams {
    int jitterAmmount = 1;                 ///< preFall: how often it shakes
    const Mover* objectToFollow = nullptr; ///< preCrush: the crusher, if there is one
    int direction = 0;                     ///< slide, rolling: 1 is right; frogEat: the frog's facing, 0 from below
    double delay = 0;                      ///< slide, rolling: ms until it gives way
    int fromX = 0;                         ///< rolling, a walk: the column where it began
    bool isBurnt = false;                  ///< a beast's death
    const EntityState* newState = nullptr; ///< a state that leads on to another: that other one
    Ride ride{};                           ///< onGeyser
    bool operator==(const EntityParams&) const = default;
};

/// What undo brings back of every entity.
struct EntityRecord {
    const EntityState* currentState = nullptr;
    EntityParams params{};
    /// A request that waits for the end of the pause after a throw or slide.
    const EntityState* waitingState = nullptr;
    EntityParams waitingParams{};
    bool isSwallowed = false;
    double groundAlpha = shadowAlpha; ///< of its shadow
    bool operator==(const EntityRecord&) const = default;
};

/// The shared states, as a kind hears of them.
enum class Motion { shake, fall, bounce, slide, roll, crush, caught, ride };

class Entity : public Rewinds<EntityRecord, Mover> {
public:
    /// `shadowPlace` counts from its picture; what hovers has none.
    Entity(Scene& scene, GridCell start, std::optional<Point> shadowPlace, const MotionTrail::Shape& trailShape);
    ~Entity() override;

    static const EntityState &preFall, &falling, &bounceLeft, &bounceRight, &slide, &rolling, &preCrush, &frogEat,
        &onGeyser;

    /// Asks for a state. The current one may answer with another, or refuse; a refusal cancels nothing.
    void changeState(const EntityState& next, EntityParams newParams = {});
    /// Ends all that the current state has under way, and enters the next without asking.
    virtual void enter(const EntityState& next, EntityParams newParams = {});
    /// For an exit that takes its time: the request is carried out after so many ms, unless another replaces it.
    void enterAfter(double pause, const EntityState& next);

    void crush(const Mover& crusher) override;
    void getCaught(int facingDirection) override;
    void getSwallowed() override;
    void getLifted(const Ride& ride) override;
    void letGo(int gridX) override;
    void sinkTo(double depth, double time) override;

    // What differs from kind to kind in the shared states.
    /// Shows the start of a motion and makes it heard.
    virtual void begin(Motion motion) = 0;
    /// The state that really follows when `next` ends a shake or a fall. It may change `params`.
    virtual const EntityState* afterShake(const EntityState& next) { return &next; }
    virtual const EntityState* afterFall(const EntityState& next) = 0;
    /// Shows the end of a throw or slide. Returns the ms that pass before `next` begins.
    virtual double recoverFrom(Motion, const EntityState& /*next*/) { return 0; }
    /// Whether a crusher still carries it along, and at which height, when its grip alone would hold it at `y`.
    virtual bool ridesUnder(const Mover& crusher) const = 0;
    virtual double rideHeight(const Mover& crusher, double y) const = 0;
    /// The ride under a crusher is over.
    virtual void endRide() = 0;

    // For its states.
    Point grip;                 ///< from its picture to that of its crusher
    bool isFollowing = false;   ///< its crusher
    bool isTurningBack = false; ///< the cell that it was moving into has closed

    /// The row below the grid counts as a floor.
    bool hasFloor() const;
    void stepOnFloor();
    Tint floorTint() const; ///< of the dust that it raises
    void placeShadow();
    /// For good: the shadow of what has fallen once stays faint.
    void fadeShadow();
    void spawnFX(std::string_view preset, std::optional<Tint> tint = {}) const;

    const Ref<DisplayObject> shadow;
    MotionTrail trail;

protected:
    /// Whether it hears a request for this state at all.
    virtual bool takesRequest(const EntityState& /*next*/) const { return true; }
    /// Its cells hear that it does something else now.
    virtual void updateCells();
    /// A frog has let it go. It comes back to life and enters its next state.
    virtual void beFreed() = 0;
    /// It is pushed: over ice it slides, elsewhere it rolls one cell.
    void giveWay(int direction, double delay);
    void stopMotions();
    /// Shows or hides picture and shadow, and lays the shadow under the picture.
    void showPicture(bool isShown);

    void restore(int keyframe) override;

private:
    const std::optional<Point> shadowPlace;
};

/// A state of one kind of entity. Its functions are handed that kind.
template <class Kind> class StateOf : public EntityState {
public:
    using EntityState::EntityState;

protected:
    virtual void enterState(Kind&) const = 0;
    virtual void updateState(Kind&, double /*dt*/) const {}
    virtual const EntityState* exitState(Kind&, const EntityState& next) const { return &next; }
    virtual void resumeState(Kind& owner) const { enterState(owner); }
    ~StateOf() = default;

private:
    static Kind& of(Entity& entity) { return static_cast<Kind&>(entity); }
    void enterState(Entity& entity) const final { enterState(of(entity)); }
    void updateState(Entity& entity, double dt) const final { updateState(of(entity), dt); }
    const EntityState* exitState(Entity& entity, const EntityState& next) const final {
        return exitState(of(entity), next);
    }
    void resumeState(Entity& entity) const final { resumeState(of(entity)); }
};
