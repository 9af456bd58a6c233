// What the tally hears: how much of a thing there is in the level, and what was taken of it, or given back.
#pragma once

#include <string_view>

struct GameScore {
    std::string_view type;      ///< "gold", "chest", "key", "coin", "diamond", "time", "dig"
    std::string_view owner;     ///< "total" or "collected"
    int ammount = 0;
    int quality = 0; ///< of a coin or diamond: its value
    int index = 0;   ///< which one, from 1
    int chunks = 0;  ///< of a gold tile
    bool dontCount = false;
    static constexpr std::string_view name = "gameScore";
    static void fields(auto& self, auto&& each) {
        each("type", self.type), each("owner", self.owner), each("ammount", self.ammount);
        each("quality", self.quality), each("index", self.index), each("chunks", self.chunks);
        each("dontCount", self.dontCount);
    }
};
