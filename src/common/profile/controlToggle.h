// The player chose another way to steer.
#pragma once

#include <string>

struct ControlToggle {
    std::string type; ///< "oneHanded" or "touch"
    static constexpr std::string_view name = "controlToggle";
    static void fields(auto& self, auto&& each) { each("type", self.type); }
};
