// The undo button was used. Who has undos left, or needs none, gets the undo screen; others are offered some.
#pragma once

#include <string_view>

struct PressUndo {
    std::string_view type; ///< "rewind" or "purchase"
    static constexpr std::string_view name = "pressUndo";
    static void fields(auto& self, auto&& each) { each("type", self.type); }
};
