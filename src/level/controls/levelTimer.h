// Time levels give sixteen seconds, and ten more for each clock. At zero the digger dies.
#pragma once

#include "base/events.h"
#include "core/dropShadowText.h"
#include "core/history.h"
#include "display/timeline.h"
#include "world/occupant.h"

/// What undo brings back. The clock counts the scene's play time, which undo turns back too.
struct LevelTimerRecord {
    double startTime = 0; ///< ms of play
    int seconds = 0;      ///< from then on
    bool operator==(const LevelTimerRecord&) const = default;
};

class LevelTimer final : public Rewindable, private LevelTimerRecord {
public:
    /// `x` is its left edge and `y` its middle.
    LevelTimer(Scene& scene, double x, double y);

    void initialize();
    void update();
    int totalPassed() const; ///< whole seconds of this run

private:
    int secondsLeft() const { return std::max(0, seconds - totalPassed()); }
    void show(int left);

    void recordKeyframe(int keyframe) override { records.record(keyframe, *this); }
    void forgetKeyframesFrom(int keyframe) override { records.forgetFrom(keyframe); }
    void restore(int keyframe) override;

    Scene& scene;
    Listeners listeners;
    Timers timers;
    const View view;
    DropShadowText counter;
    int shown = -1;
    History<LevelTimerRecord> records;
};
