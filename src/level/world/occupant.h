// What everything in the grid has: a place, a picture, timers, hooks for what happens to it, and undo.
#pragma once

#include "core/history.h"
#include "display/timeline.h"
#include "world/grid.h"
#include "world/replay.h"

#include <string_view>

class Digger;
class Mover;
class Scene;

/// Whatever must be as it was when a move is taken back: all that lives in a level, its clocks, its wall.
class Rewindable {
public:
    static constexpr int levelState = 0; ///< the keyframe that only a restart leads back to

    virtual ~Rewindable() = default;
    virtual bool hasChanged() const { return false; } ///< since the last keyframe
    virtual void recordKeyframe(int keyframe) = 0;
    virtual void forgetKeyframesFrom(int keyframe) = 0;
    /// Becomes what it was, and starts nothing.
    virtual void restore(int keyframe) = 0;
    /// Starts what its record says is under way: when the level starts, and after undo, which cancels all
    /// timers.
    virtual void resume() {}
};

struct Place {
    int posX;
    int posY;
    bool inGrid = true;
    bool operator==(const Place&) const = default;
};

class Occupant : public Place, public Rewindable {
public:
    Occupant(Scene& scene, int posX, int posY);
    ~Occupant() override;

    const int startX, startY; ///< its cell in the level

    // Who comes into its cell. A kind calls the hook that is named after it, in `announceTo`.
    virtual void announceTo(Occupant& /*earlier*/) {}
    virtual void playerEnter(Digger&) {}
    virtual void boulderEnter(Mover&) {}
    virtual void chestEnter(Mover&) {}
    virtual void keyEnter(Mover&) {}
    virtual void trapEnter(Mover&) {} ///< only of one that moves
    virtual void timeExtensionEnter(Mover&) {}
    virtual void moleEnter(Mover&) {}
    virtual void batEnter(Mover&) {}
    virtual void frogEnter(Mover&) {}
    virtual void gearEnter(Occupant&) {}
    virtual void collapseEnter(Occupant&) {}

    // What else happens to it.
    virtual void tileOpenAbove() {}
    virtual void tileOpenBelow(int /*gridX*/, int /*gridY*/) {}
    virtual void takeDig(int /*power*/) {}
    virtual void stepOn(Occupant& /*mover*/) {}
    virtual void stepOff(Occupant& /*mover*/) {}
    virtual void takePush(int /*direction*/, double /*delay*/) {}
    virtual void triggerUnstable(int /*count*/) {}

    // What a tile or trap does to who stands on it.
    virtual void bounce(int /*direction*/) {} ///< a mushroom throws it: 1 to the right, -1 to the left
    virtual void burn() {}                    ///< lava, which is no harm to most
    virtual void bite() {}                    ///< a trap snaps shut on it
    virtual bool smashesTraps() const { return false; }
    virtual bool hasFallen() const { return false; } ///< onto the tile that it steps on just now

    /// Whether it is still to change the grid by itself. What never stops, as a gear, says no.
    virtual bool isBusy() const { return false; }
    /// In drawings of the level; 0 for what shows in none.
    virtual char letter() const { return 0; }

    /// What it makes of a cell that it stands in. Few stand in two.
    virtual const GridInfo& infoIn(int /*gridX*/, int /*gridY*/) const { return gridInfo; }
    virtual void enterGrid();
    virtual void leaveGrid();

    /// The cell so many columns and rows from its own; null outside the grid.
    const GridInfo* neighbour(int columns, int rows) const;

    bool hasChanged() const override { return places.isNews(*this); }
    void recordKeyframe(int keyframe) override { places.record(keyframe, *this); }
    void forgetKeyframesFrom(int keyframe) override { places.forgetFrom(keyframe); }
    void restore(int keyframe) override { static_cast<Place&>(*this) = places.at(keyframe); }

    /// Puts its picture where and how its record says, at rest.
    virtual void show() {}
    virtual void update(double /*dt*/) {}

    // The depth order of the view.
    virtual int sortOrder() const;
    virtual void updateViewPlacement() {}

    /// Call it whenever the picture begins to change: from here on it is kept for undo, until it rests again.
    void keepForUndo();

    static double jitterTime(int times) { return 25 + 200 * times; } ///< ms
    /// Shakes the picture, and calls back when it is done; a second shake at the same time does nothing.
    /// Answers the whole length in ms, or 1.
    double jitter(int times = 1, std::function<void()> onDone = {});
    void cancelJitter(); ///< puts the picture back
    virtual bool shakesUpright() const { return false; }
    /// All that it has started, of whatever kind.
    virtual void cancelAllTimers();

    Scene& scene;
    Ref<DisplayObject> graphic; ///< null for those that are never seen
    GridInfo gridInfo;
    Replay replay;
    Timers timers;  ///< end with the state, if it has one
    Timers lasting; ///< outlive a change of state, but not undo and restart

private:
    friend class RewindManager;
    History<Place> places;
    int restingFrames = -1; ///< since its picture last changed; -1 while nobody looks

    Timers shake;
    bool isJitter = false;
    double jitterX = 0, jitterRotation = 0; ///< where the picture was before
};

/// An occupant with more to bring back than its place. `Record` is a plain struct of that; the class inherits
/// its fields and uses them like any others. A kind that has more still adds a record of its own: `class Gear
/// : public Rewinds<GearRecord, Tile>`. One whose return others must hear of overrides `restore`.
template <class Record, class Base = Occupant> class Rewinds : public Base, public Record {
public:
    using Base::Base;

    bool hasChanged() const override { return records.isNews(*this) || Base::hasChanged(); }

    void recordKeyframe(int keyframe) override {
        Base::recordKeyframe(keyframe);
        records.record(keyframe, *this);
    }

    void forgetKeyframesFrom(int keyframe) override {
        Base::forgetKeyframesFrom(keyframe);
        records.forgetFrom(keyframe);
    }

    void restore(int keyframe) override {
        Base::restore(keyframe);
        static_cast<Record&>(*this) = records.at(keyframe);
    }

private:
    History<Record> records;
};
