// What the dog tells the play scene.
#pragma once

#include "display/display.h"

/// Sent when the dog has a lesson to give. Play stands still until it is over.
struct Tutorial {
    int id; ///< among the dogs of the level, from 1
    Ref<const DisplayObject> dogGraphic{};
    std::function<void()> callback{}; ///< to be called when play goes on

    static constexpr std::string_view name = "tutorial";
    static void fields(auto& self, auto&& each) { each("id", self.id); }
};
