// Dig levels count the digs. Each line across the cave grants more. Digging with none left kills the digger.
#pragma once

#include "base/events.h"
#include "core/dropShadowText.h"
#include "core/history.h"
#include "display/timeline.h"
#include "world/occupant.h"

#include <deque>

/// What undo brings back.
struct DigCounterRecord {
    int digs = 0;
    int checkpoint = 0;          ///< lines that he has reached
    bool hasRaisedFlags = false; ///< below the last of them
    bool operator==(const DigCounterRecord&) const = default;
};

class DigCounter final : public Rewindable, private DigCounterRecord {
public:
    /// `x` is its left edge and `y` its middle.
    DigCounter(Scene& scene, double x, double y);

    void initialize();
    void update();
    int getCheckpoint() const { return checkpoint; }

private:
    struct Line {
        explicit Line(Timeline& timeline) : timers(timeline) {}
        View view;
        Ref<Group> dashes;
        Ref<Text> label;
        int granted; ///< digs
        Timers timers;
    };
    void createCameraLine(int posY, int granted);
    void writeTexts();
    void collectDigLine(Line& line);
    void unCollectDigLine(Line& line);
    void showLine(Line& line);
    void countOn();
    void show(int number);
    void warn();
    void endWarning();

    void recordKeyframe(int keyframe) override { records.record(keyframe, *this); }
    void forgetKeyframesFrom(int keyframe) override { records.forgetFrom(keyframe); }
    void restore(int keyframe) override;

    Scene& scene;
    Listeners listeners;
    Timers pulse, counting, warning;
    const View view;
    DropShadowText counter, outOfDigs;
    std::deque<Line> lines; ///< a deque, so that adding a line moves no other
    int shown = 0;          ///< follows the digs one by one when a line grants some
    double countDelay = 0;
    History<DigCounterRecord> records;
};
