// The events that tell the HUD that gold, diamonds or energy have changed.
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
