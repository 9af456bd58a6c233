// The events that the profile sends when gold, diamonds, energy or experience change.
#pragma once

#include <optional>
#include <string_view>

/// Without a `value` the HUD counts up to the stored total. Counting takes `time` ms.
struct GoldValueChanged {
    std::optional<int> value{};
    double time = 0;
    static constexpr std::string_view name = "goldValueChanged";
    static void fields(auto& self, auto&& each) { each("value", self.value), each("time", self.time); }
};

struct DiamondsValueChanged {
    std::optional<int> value{};
    double time = 0;
    static constexpr std::string_view name = "diamondsValueChanged";
    static void fields(auto& self, auto&& each) { each("value", self.value), each("time", self.time); }
};

struct EnergyValueChanged {
    int value;
    static constexpr std::string_view name = "energyValueChanged";
    static void fields(auto& self, auto&& each) { each("value", self.value); }
};

/// After each change of the energy one of these two is sent, for the notification that tells when it is full.
struct EnergyIsLow {
    double secondsUntilFull;
};
struct EnergyIsEnough {};

struct XpValueChanged {
    int value; ///< the new total
    static constexpr std::string_view name = "xpValueChanged";
    static void fields(auto& self, auto&& each) { each("value", self.value); }
};

/// A rank-up waits to be claimed.
struct XpRankUp {
    static constexpr std::string_view name = "xpRankUp";
    static void fields(auto&, auto&&) {}
};

struct XpRankUpClaimed {
    static constexpr std::string_view name = "xpRankUpClaimed";
    static void fields(auto&, auto&&) {}
};
