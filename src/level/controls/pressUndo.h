// Sent when the undo button is used. With a token or free undos the undo screen opens; without, the offer does.
#pragma once

#include <string_view>

struct PressUndo {
    std::string_view type; ///< "rewind" or "purchase"
    static constexpr std::string_view name = "pressUndo";
    static void fields(auto& self, auto&& each) { each("type", self.type); }
};
