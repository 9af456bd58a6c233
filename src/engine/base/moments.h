// Dates from which a length of time is counted. A date is local time, which jumps when the player travels, so its
// seconds since the epoch are kept beside it, under a key of their own.
#pragma once

#include "base/keyedBox.h"

#include <cmath>

template <const auto& rows> using DateKey = std::type_identity_t<KeyOf<rows, Date>>;

inline std::string momentKey(std::string_view key) { return std::string(key) + "_seconds"; }

/// `time` is in seconds since the epoch.
template <const auto& rows> void setMoment(KeyedBox<rows>& box, DateKey<rows> key, double time) {
    box.set(key, dateOf(time));
    box.box.set(momentKey(key->key), std::floor(time));
}

/// In whole seconds, up to `now`. A date in the future was stored while the clock was ahead; it is replaced by now.
template <const auto& rows> int secondsSince(KeyedBox<rows>& box, DateKey<rows> key, double now) {
    const auto moment = box.box.template get<std::optional<double>>(momentKey(key->key));
    const double passed = std::floor(now) - moment.value_or(secondsOf(box.template get<Date>(key)));
    if (passed >= 0) return int(std::min(passed, 1e9));
    setMoment(box, key, now);
    box.save();
    return 0;
}
