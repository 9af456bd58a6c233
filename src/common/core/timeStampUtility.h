// Times in whole units. A difference counts the boundaries between two moments: 10:00:59 and 10:01:01 are a minute
// apart, and days begin at midnight of universal time.
#pragma once

#include "base/calendar.h"

#include <cmath>

/// A date, or seconds since the epoch.
struct TimeStamp {
    TimeStamp(double seconds) : seconds(seconds) {}
    TimeStamp(const Date& date) : seconds(secondsOf(date)) {}
    double seconds;
};

inline double convertToSeconds(TimeStamp time) { return std::floor(time.seconds); }
inline double convertToMinutes(TimeStamp time) { return std::floor(time.seconds / 60); }
inline double convertToHours(TimeStamp time) { return std::floor(time.seconds / 3600); }
inline double convertToDays(TimeStamp time) { return std::floor(time.seconds / 86400); }

/// With its sign; the others have none.
inline double getRealDifferenceInSeconds(TimeStamp a, TimeStamp b) { return convertToSeconds(a) - convertToSeconds(b); }
inline double getDifferenceInSeconds(TimeStamp a, TimeStamp b) { return std::abs(getRealDifferenceInSeconds(a, b)); }
inline double getDifferenceInMinutes(TimeStamp a, TimeStamp b) {
    return std::abs(convertToMinutes(a) - convertToMinutes(b));
}
inline double getDifferenceInHours(TimeStamp a, TimeStamp b) { return std::abs(convertToHours(a) - convertToHours(b)); }
inline double getDifferenceInDays(TimeStamp a, TimeStamp b) { return std::abs(convertToDays(a) - convertToDays(b)); }
