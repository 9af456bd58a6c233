// The picture of a frog's tongue: a band that is stretched from the mouth, and a tip at its far end.
#pragma once

#include "display/sheet.h"
#include "world/occupant.h"

class Tongue {
public:
    /// It is replayed with the frog.
    explicit Tongue(Occupant& frog);
    ~Tongue();

    double width() const { return band->width(); } ///< unstretched
    double tipX() const { return tip->x; }

    /// Shows it from this place of the mouth to a place in the row. Facing 1 is right.
    void show(Point mouth, int facing, double reachX);
    void hide();
    // Both run on the frog's timers, and so end with its state. Times are ms.
    void shoot(double reachX, double time, std::function<void()> onEnd);
    void retract(double time, std::function<void()> onEnd);
    /// It has hit something.
    void twang();
    void updateViewPlacement();

private:
    double scaleFor(double reachX) const { return std::max(std::abs(band->x - reachX) / width(), leastScale); }
    static constexpr double leastScale = 0.01;

    Occupant& frog;
    Ref<Sprite> band;
    Ref<Image> tip;
};
