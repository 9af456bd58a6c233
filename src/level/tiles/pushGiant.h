// The giant of the storm temple stands in one cell of its first level. He is drawn by the scenery there,
// which hears of each push.
#pragma once

#include <string_view>

struct PushGiant {
    static constexpr std::string_view name = "pushGiant";
    static void fields(auto&, auto&&) {}
};
