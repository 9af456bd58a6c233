// What is done every so often, such as looking out for the digger. It counts frames of 1/60 s, and a long frame for as
// many as it lasts, so that a slow machine plays the same game.
#pragma once

#include <algorithm>

class Pace {
public:
    explicit constexpr Pace(double period) : period(period), left(period) {}

    void restart() { left = period; }

    /// One frame. Returns whether the time has come.
    bool isDue(double dt) {
        constexpr double slack = 0.5; // since sums of dt are not exact
        left -= dt;
        if (left > slack) return false;
        left = std::max(left + period, 0.0);
        return true;
    }

private:
    double period, left; ///< frames
};
