// The bar of coin and artifact levels, with its four goals. Goals count from 0.
#pragma once

#include "victory/scoring.h"
#include "victory/showKit.h"

class GoalBar {
public:
    static constexpr double height = 190; ///< of its row

    GoalBar(ShowKit& kit, Group& row, double share);

    /// Adds the bar to the entrances.
    void enter();
    void fillTo(double share, double time = 0);

    /// Where the picture of a goal stands above the bar, and its mark below.
    static Point iconPlace(int goal);
    static Point markPlace(int goal);

private:
    ShowKit& kit;
    Ref<Group> barBackground, barProgress;
    Handle filling;
};
