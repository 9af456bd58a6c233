#include "base/random.h"

#include <algorithm>

void Random::seed(double n) {
    constexpr double range = 0x1p32;
    const double rest = std::fmod(std::floor(n), range);
    state = std::isfinite(rest) ? std::uint64_t(rest < 0 ? rest + range : rest) : 0;
}

int Random::whole(double a, double b) {
    const auto [low, high] = std::minmax({std::trunc(a), std::trunc(b)});
    return int(low + std::floor(fraction() * (high - low + 1)));
}

std::uint64_t Random::next() { // SplitMix64: neighbouring seeds give unlike streams
    std::uint64_t mixed = state += 0x9e3779b97f4a7c15;
    mixed = (mixed ^ (mixed >> 30)) * 0xbf58476d1ce4e5b9;
    mixed = (mixed ^ (mixed >> 27)) * 0x94d049bb133111eb;
    return mixed ^ (mixed >> 31);
}
