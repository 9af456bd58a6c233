// The giant of the storm temple stands in one cell of its first level. He is drawn by the scenery there,
// which hears of each push.
#pragma once

#include <string_view>

struct PushGiant {
    static constexpr std::string_view name = "pushGiant";
    static void fields(auto&, auto&&) {}
};

/// Undo or a restart has stood him up again, never pushed, or has put him aside again.
struct RestoreGiant {
    bool isAside;

    static constexpr std::string_view name = "restoreGiant";
    static void fields(auto& self, auto&& each) { each("isAside", self.isAside); }
};
