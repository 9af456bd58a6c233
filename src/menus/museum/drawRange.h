// The bounds of a random draw, as the tables of the flight write them.
#pragma once

#include "base/random.h"

struct DrawRange {
    double least = 0, most = least; ///< a single number is a range of its own

    /// Both ends included.
    double whole(Random& random) const { return random.whole(least, most); }
    /// In whole tenths.
    double tenths(Random& random) const { return random.whole(least * 10, most * 10) / 10.0; }
};
