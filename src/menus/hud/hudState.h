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

    template <HudRecord Record> void add(Make make) { served[Record::name] = {std::move(make), read<Record>}; }
    /// The state's constructor takes the HUD, and then these arguments.
    template <HudRecord Record, class State> void add(auto... arguments) {
        add<Record>([=](GameHud& hud) { return std::make_unique<State>(hud, arguments...); });
    }
    /// Null when nobody serves the state.
    const Make* find(std::string_view name) const {
        const auto found = served.find(name);
        return found == served.end() ? nullptr : &found->second.make;
    }
    /// The record that asks for a state, filled from a script's JSON. Nothing when nobody serves the state.
    std::optional<HudRequest> requestFor(std::string_view name, const Value& fields = {}) const {
        const auto found = served.find(name);
        return found == served.end() ? std::nullopt : std::optional(found->second.read(fields));
    }

private:
    template <class Record> static HudRequest read(const Value& fields) {
        Record record;
        if constexpr (NamesFields<Record>) ::read(fields, record);
        return record;
    }

    struct Served {
        Make make;
        HudRequest (*read)(const Value& fields);
    };
    std::map<std::string_view, Served> served;
};
