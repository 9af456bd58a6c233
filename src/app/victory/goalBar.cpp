/*
 * Builds a framed bar and a fill that grows by its horizontal scale. The constructor sets the
 * first share, which must happen before enter(), because an entrance takes the pose it finds as
 * the pose of rest. Later calls of fillTo change only that scale, at once or over time.
 */
#include "victory/goalBar.h"

namespace {

constexpr double length = 320, thickness = 34, barY = 10, rim = 6;

// The middle of the bar is x = 0, so share 0.1 lies at -128 and share 1 at 160, the right end.
double placeOf(int goal) { return (victoryGoals[goal] - 0.5) * length; }

void addStrip(Group& parent, Point place, Size size, double radius, const Colour& colour) {
    putInto(parent, std::make_shared<Rectangle>(size.width, size.height, radius), place)->fill = colour;
}

} // namespace

GoalBar::GoalBar(ShowKit& kit, Group& row, double share) : kit(kit) {
    barBackground = addGroupTo(row, {0, barY});
    addStrip(*barBackground, {}, {length + 2 * rim, thickness + 2 * rim}, 16, rgb(42, 23, 18));
    addStrip(*barBackground, {}, {length, thickness}, 10, rgb(92, 61, 56));

    // The group stands at the left end and its strips reach right from there, so a smaller xScale
    // shortens the fill from the right.
    barProgress = addGroupTo(row, {-length / 2, barY});
    addStrip(*barProgress, {length / 2, 0}, {length, thickness}, 10, rgb(240, 152, 29));
    addStrip(*barProgress, {length / 2, -5}, {length, thickness - 10}, 10, rgb(255, 201, 40));
    addStrip(*barProgress, {length / 2, -9}, {length - 28, 5}, 2.5, rgb(255, 243, 176));
    fillTo(share);
}

void GoalBar::enter() {
    for (const Ref<Group>& part : {barBackground, barProgress}) {
        kit.entrances.wait(shortStep);
        kit.entrances.widen(part);
    }
    kit.entrances.wait(shortStep);
}

void GoalBar::fillTo(double share, double time) {
    const double scale = std::max(tinyScale, share);
    // A transition still under way would go on writing xScale over the new value.
    filling.cancel();
    if (time > 0) filling = kit.count.newTransition(barProgress, {.time = time, .xScale = scale});
    else barProgress->xScale = scale;
}

Point GoalBar::iconPlace(int goal) { return {placeOf(goal), barY - 63}; }

Point GoalBar::markPlace(int goal) { return {placeOf(goal), barY + 53}; }
