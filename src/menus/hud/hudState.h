// How a state of the HUD is written, and the list of who serves each.
#pragma once

#include "hud/hudRequest.h"

#include <map>

class GameHud;

/// A state is an entry and an exit that call the moves of the HUD. Each HUD makes its own at the first entry and
/// keeps it, so a member may hold a panel from one visit to the next.
class HudState {
public:
    explicit HudState(GameHud& hud) : hud(hud) {}
    virtual ~HudState() = default;

    virtual void enterState(const HudRequest& request) = 0;
    /// Clears the screen, and calls `hud.enterNext` once, now or later.
    virtual void exitState(const HudRequest& next) = 0;

protected:
    GameHud& hud;
};

class HudStates {
public:
    using Make = std::function<std::unique_ptr<HudState>(GameHud&)>;

    template <HudRecord Record> void add(Make make) { makers[Record::name] = std::move(make); }
    /// The state's constructor takes the HUD, and then these arguments.
    template <HudRecord Record, class State> void add(auto... arguments) {
        add<Record>([=](GameHud& hud) { return std::make_unique<State>(hud, arguments...); });
    }
    /// Null when nobody serves the state.
    const Make* find(std::string_view name) const {
        const auto found = makers.find(name);
        return found == makers.end() ? nullptr : &found->second;
    }

private:
    std::map<std::string_view, Make> makers;
};
