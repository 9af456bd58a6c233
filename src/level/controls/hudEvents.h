// The events by which the tally drives the counters: one thing more, or one less after undo. `restart` resets a
// counter.
#pragma once

#include <string_view>

// Plain messages for the event bus, with `name` as their key in text. `fields` hands a visitor the
// name of a member together with a reference to it, in the order written. As `self` is `auto&`,
// the same function serves for reading a const event and for filling one that can change. A new
// member must be added to `fields` too, or visitors will not see it.
struct ChangeGoldCount_Hud {
    int ammount = 0;
    bool restart = false;
    static constexpr std::string_view name = "changeGoldCount_Hud";
    static void fields(auto& self, auto&& each) { each("ammount", self.ammount), each("restart", self.restart); }
};

// `number` starts at 0, which is no chest, so the sender has to set it.
struct ChangeChestCount_Hud {
    int number = 0; ///< which one, from 1
    int ammount = 0;
    bool restart = false;
    static constexpr std::string_view name = "changeChestCount_Hud";
    static void fields(auto& self, auto&& each) {
        each("number", self.number), each("ammount", self.ammount), each("restart", self.restart);
    }
};

struct ChangeKeyCount_Hud {
    int number = 0;
    int ammount = 0;
    bool restart = false;
    static constexpr std::string_view name = "changeKeyCount_Hud";
    static void fields(auto& self, auto&& each) {
        each("number", self.number), each("ammount", self.ammount), each("restart", self.restart);
    }
};

struct ChangeCoinCount_Hud {
    int number = 0;
    int ammount = 0;
    int quality = 0; ///< the value of one
    bool restart = false;
    static constexpr std::string_view name = "changeCoinCount_Hud";
    static void fields(auto& self, auto&& each) {
        each("number", self.number), each("ammount", self.ammount), each("quality", self.quality);
        each("restart", self.restart);
    }
};

struct ChangeDiamondCount_Hud {
    int number = 0;
    int ammount = 0;
    int quality = 0;
    bool restart = false;
    static constexpr std::string_view name = "changeDiamondCount_Hud";
    static void fields(auto& self, auto&& each) {
        each("number", self.number), each("ammount", self.ammount), each("quality", self.quality);
        each("restart", self.restart);
    }
};

// Carries the digs left as a total, not as a change, so a listener can take the value over without
// adding up.
struct UpdateDigs {
    int total = 0; ///< that are left
    bool dontCount = false;
    static constexpr std::string_view name = "updateDigs";
    static void fields(auto& self, auto&& each) { each("total", self.total), each("dontCount", self.dontCount); }
};

/// A clock was taken.
struct TimeExtend {
    // `LevelTimer` adds this to its allowance, not to the time that has passed: 10 turns 16
    // seconds into 26.
    int valueToAdd = 0; ///< s
    static constexpr std::string_view name = "timeExtend";
    static void fields(auto& self, auto&& each) { each("valueToAdd", self.valueToAdd); }
};
