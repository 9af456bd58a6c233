// The wall clock of a game, and dates in local time.
#pragma once

/// A moment of local time.
struct Date {
    int year = 1970, month = 1, day = 1, hour = 0, min = 0, sec = 0;
    int wday = 5;       ///< 1 is Sunday
    int yday = 1;       ///< from 1
    bool isdst = false; ///< daylight saving
    static void fields(auto& self, auto&& each) {
        each("year", self.year), each("month", self.month), each("day", self.day);
        each("hour", self.hour), each("min", self.min), each("sec", self.sec);
        each("wday", self.wday), each("yday", self.yday), each("isdst", self.isdst);
    }
    bool operator==(const Date&) const = default;
};

Date dateOf(double seconds);        ///< of seconds since the epoch
double secondsOf(const Date& date); ///< whole seconds since the epoch
double systemTime();                ///< seconds since the epoch, as the device has it

/// The game's time of day. Each step of the game advances it; a host sets it to the device's clock.
struct Calendar {
    double time = systemTime(); ///< seconds since the epoch
    Date now() const { return dateOf(time); }
};
