// Random numbers that are the same on every platform: a seed decides all that follows. A generator is a small value, so
// a keyframe may copy it.
#pragma once

#include <cmath>
#include <cstddef>
#include <cstdint>
#include <iterator>

class Random {
public:
    explicit Random(double n = 0) { seed(n); }

    /// Decides all later draws. `n` is floored and taken modulo 2^32.
    void seed(double n);
    /// In [0, 1).
    double fraction() { return double(next() >> 11) * 0x1p-53; }
    /// Both ends included, each first cut toward zero.
    int whole(double a, double b);
    template <class List> auto& pick(List& list) { return list[std::size_t(fraction() * double(std::size(list)))]; }

    bool operator==(const Random&) const = default;

private:
    std::uint64_t next();
    std::uint64_t state = 0;
};
