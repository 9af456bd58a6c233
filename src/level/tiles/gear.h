// Gears open and close all over a level on one beat, and crush who stands in them.
#pragma once

#include "tiles/tile.h"

/// What undo brings back of a gear.
struct GearRecord {
    bool isOpen = false;
    int index = 0;        ///< in its beat
    double turnedAt = -1; ///< play time; -1 unless it is just turning
    bool operator==(const GearRecord&) const = default;
};

class Gear final : public Rewinds<GearRecord, Tile> {
public:
    Gear(Scene& scene, const TileKind& kind, GridCell start);

    void beat();
    bool isWarming() const { return index == 4 && breaking == Breaking::no; }
    int channel = 0; ///< to be heard on at the next beat

private:
    char letter() const override { return isOpen ? 'o' : 'c'; }
    void show() override;
    void resume() override;
    void restore(int keyframe) override;
    void setShown(bool isShown) override;
    void announceTo(Occupant& earlier) override { earlier.gearEnter(*this); }

    struct Motion {
        std::string_view back, front;
    };
    void play(const Motion& motion, double from = 0);
    void turn(double elapsed);
    void swapState();
    void crushDigger() const;
    void placeFront(bool isOver);
    void soundTurn();

    const Ref<Sprite> back, front;
};

/// Turns all gears of a level on one beat.
class GearManager final : public Rewindable {
public:
    explicit GearManager(Scene& scene);

    void registerGear(Gear& gear) { gears.push_back(&gear); }
    void startGears();

private:
    void beat();
    void recordKeyframe(int) override {}
    void forgetKeyframesFrom(int) override {}
    void restore(int) override { timers.cancelAll(); }
    void resume() override;

    Scene& scene;
    Timers timers;
    std::vector<Gear*> gears, warming;
};
