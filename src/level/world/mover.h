// Who goes from cell to cell: the digger, items and beasts. A walk, push or roll is one tween into the next
// cell; falls, throws and slides advance frame by frame until something stops them.
#pragma once

#include "world/occupant.h"

struct MoveParams {
    int gridX;
    int gridY;
    double delay = 0;
    double speed; ///< ms for the whole way
    Ease transition = outQuad;
    std::function<void()> callback{}; ///< also when the way was closed
};

/// What a geyser, or a boulder that it lifts, does to a mover.
struct Ride {
    int direction = 0; ///< -1 is up and 1 down; with 0 the water only pushes it aside
    int destinationX = 0, destinationY = 0;
    double initialSpeed = 0;
    bool operator==(const Ride&) const = default;
};

class Mover : public Occupant {
public:
    Mover(Scene& scene, GridCell start);

    // Each kind sets its own. Speeds are units a frame of 1/60 s.
    double defOffsetX = 0, defOffsetY = 0; ///< of its picture from the centre of its cell
    double offsetX = 0, offsetY = 0;
    double defFallSpeed = 5, fallSpeed = 5, fallAccel = 0;
    double defBounceSpeed = 25, bounceSpeed = 25, bounceDecel = 0.5;
    double defSlideSpeed = 10, slideSpeed = 10, slideDecel = 0.5;
    bool isFalling = false, isBouncing = false, isSliding = false;
    bool isFrozen = false;  ///< held in a block of ice, where `move` sets it a little to the left
    int lastPosX, lastPosY; ///< the cell it left last by a fall

    /// Falls, flies or slides, and takes along whom it has crushed.
    bool isUnderWay() const { return isFalling || isBouncing || isSliding; }
    /// It has reached its goal, and goes no further than its cell.
    virtual bool hasArrived() const { return false; }
    /// Something has moved onto it.
    virtual void crush(const Mover& /*crusher*/) {}

    /// Its floor gives under it: its picture goes so far below its place, whatever it does next.
    virtual void sinkTo(double depth, double time);
    /// The units by which it has sunk into the floor of its cell, where that holds through the end of a motion.
    virtual double depthInFloor() const { return 0; }

    // A frog's meal. Between the catch and its end the frog moves the picture of what hangs on its tongue.
    virtual bool canBeCaught() const { return false; }
    /// By the tongue of a frog that faces this way; with 0 from below, which swallows it without more ado.
    virtual void getCaught(int /*facingDirection*/) {}
    virtual void getSwallowed() {}
    /// It is back in the grid at once, upright, in this column of its row.
    virtual void letGo(int /*gridX*/) {}
    struct OnTongue {
        double lift = 0;  ///< units by which its picture rises to meet the tongue
        double tilt = 45; ///< degrees by which it tips over while it is pulled in
    };
    virtual OnTongue onTongue() const { return {}; }

    // The lift of a geyser (lift.cpp).
    /// Whether it would take a ride in this direction now.
    virtual bool canRide(int /*direction*/) const { return false; }
    /// Enters the state "onGeyser", which calls the two functions below.
    virtual void getLifted(const Ride&) {}
    void startRide(const Ride& ride);
    /// One frame. `actionComplete` follows when it stands at the end of its ride.
    void geyserUpdate(const Ride& ride);
    enum class Riding { no, moving, settling } riding = Riding::no;

    /// What comes when a motion is over: the cell below decides.
    virtual void actionComplete() = 0;

    /// Where its picture belongs in a cell.
    Point posToPixel(GridCell cell) const;
    /// The point that decides in which cell it is.
    virtual Point getAdjustedPosition() const;
    /// The cell that its picture is in, or would be so much further on.
    GridCell pixelToPos(double furtherX = 0, double furtherY = 0) const;

    /// Into a neighbouring cell, unless that is closed on the near side. Place and grid are the caller's to
    /// change.
    void move(const MoveParams& params);
    /// The same without a question. It turns until it stands upright again.
    void roll(const MoveParams& params);

    /// One frame each, while the flag of that name is true. At the end the flag is false, and `onStop` is
    /// called when it stands in the middle of its cell. Directions are 1 for right and -1 for left.
    void fallUpdate(double dt, const std::function<void()>& onStop);
    void bounceUpdate(int direction, const std::function<void()>& onStop);
    void slideUpdate(int direction, double dt, const std::function<void()>& onStop, double minSpeed = 5);

    /// Walks, rolls, digs, and the last bit of a fall, throw or slide.
    virtual void cancelMovements();
    void cancelAllTimers() override;

    /// By a walk, dash or roll: it still has its old place when it meets who stands there.
    void changeGridPosition(GridCell cell);
    /// By a fall, throw or slide, or a beast's own way: it has its new place when it meets who stands there.
    void changeCell(GridCell cell);

protected:
    /// A boulder counts its way.
    virtual void countWay() {}
    /// A geyser presses it against something. What survives that stays in its cell.
    virtual void destroyLifted() {}

    Timers moving;
    Timers settling;

private:
    void liftOccupants(const Ride& ride);
    enum class Way { open, wait, closed };
    Way findWay(int direction) const;
    void finishLift(const Ride& ride);
    double geyserSpeed = 0; ///< units a frame; negative is upward

    void fallBy(double step, const std::function<void()>& onStop);
    /// Returns whether the slide goes on.
    bool slideBy(double step);
    /// One frame of a throw or slide. Returns whether it goes on.
    template <class CanEnter, class IsOpen> bool advance(double step, CanEnter canEnter, IsOpen isOpen);
    /// The motion ends in the middle of its cell.
    void settle(bool& isUnderWay, double speed, const std::function<void()>& onStop);
};
