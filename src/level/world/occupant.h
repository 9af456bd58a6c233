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

/// Whatever undo must bring back: every occupant of a level, its clocks and its collapse wall.
class Rewindable {
public:
    static constexpr int levelState = 0; ///< the keyframe that only a restart leads back to

    virtual ~Rewindable() = default;
    virtual bool hasChanged() const { return false; } ///< since the last keyframe
    virtual void recordKeyframe(int keyframe) = 0;
    virtual void forgetKeyframesFrom(int keyframe) = 0;
    /// Takes the state that it had at the keyframe, and starts nothing.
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
    Occupant(Scene& scene, GridCell start);
    ~Occupant() override;

    const int startX, startY; ///< its cell in the level

    // The hooks for what enters this occupant's cell. In `announceTo`, each kind calls the hook that is named after it.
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

    // The hooks for everything else that happens to the occupant.
    virtual void tileOpenAbove() {}
    virtual void tileOpenBelow(GridCell /*cell*/) {}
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

    /// Whether it will still change the grid by itself. What never stops, such as a gear, returns false.
    virtual bool isBusy() const { return false; }
    /// Its letter in drawings of the level, or 0 if it has none.
    virtual char letter() const { return 0; }

    /// The properties that it gives a cell that it stands in. A few kinds stand in two cells.
    virtual const GridInfo& infoIn(GridCell /*cell*/) const { return gridInfo; }
    virtual void enterGrid();
    virtual void leaveGrid();

    GridCell cell() const { return {posX, posY}; }
    /// The cell so many columns and rows from its own; null outside the grid.
    const GridInfo* neighbour(int columns, int rows) const;

    bool hasChanged() const override { return places.isNews(*this); }
    void recordKeyframe(int keyframe) override { places.record(keyframe, *this); }
    void forgetKeyframesFrom(int keyframe) override { places.forgetFrom(keyframe); }
    void restore(int keyframe) override { static_cast<Place&>(*this) = places.at(keyframe); }

    /// Before every run, once the tally has been cleared.
    virtual void reportToTally() {}
    /// Puts its picture where and how its record says, at rest.
    virtual void show() {}
    virtual void update(double /*dt*/) {}

    // The depth order of the view.
    virtual int sortOrder() const;
    virtual void updateViewPlacement() {}

    /// Call it whenever the graphic begins to change. Its look is then recorded for undo until it rests again.
    void keepForUndo();

    static double jitterTime(int times) { return 25 + 200 * times; } ///< ms
    /// Shakes the graphic and then calls back. A second shake at the same time does nothing. Returns the length of the
    /// shake in ms, or 1 if it did nothing.
    double jitter(int times = 1, std::function<void()> onDone = {});
    void cancelJitter(); ///< puts the picture back
    virtual bool shakesUpright() const { return false; }
    /// Cancels every timer, tween and motion that it has started.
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
    int restingFrames = -1; ///< since its graphic last changed; -1 while it is not being recorded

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
