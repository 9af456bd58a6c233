// A game with scripted ports and a fixed date, which notes every call that reaches a port.
#pragma once

#include "core/game.h"
#include "ports/scriptedPorts.h"
#include "profile/profileManager.h"

#include <gtest/gtest.h>

#include <source_location>

using Lines = std::vector<std::string>;

/// Reads JSON that is written with single quotes.
inline Value json(std::string text) {
    std::ranges::replace(text, '\'', '"');
    return decode(text).value();
}

struct ScriptedGame {
    static constexpr Date monday{.year = 2026, .month = 1, .day = 5, .hour = 9};

    struct Setup {
        std::string answers = "{}";
        std::string boxes = "{}"; ///< what they hold at the start: {box: {key: value}}
    };

    ScriptedGame() : ScriptedGame(Setup{}) {}
    explicit ScriptedGame(const Setup& setup)
        : game({.resources = RESOURCES, .prepare = [&](Engine& engine) { prepare(engine, setup); }}) {
        profile.loadLanguage();
        listeners.listen<PortCall>([this](const PortCall& made) { calls.emplace_back(made.call, made.value); });
    }

    static void prepare(Engine& engine, const Setup& setup) {
        engine.calendar.time = secondsOf(monday);
        useScriptedPorts(engine, json(setup.answers));
        const Value boxes = json(setup.boxes);
        for (const auto& [box, values] : boxes.record()) {
            for (const auto& [key, value] : values.record()) engine.boxes.box(box).set(key, value);
        }
    }

    void step(int frames = 1) {
        for (int i = 0; i < frames; ++i) game.step(frameTime);
    }
    /// Moves only the calendar, as when the game is not running.
    void pass(double seconds) { game.calendar.time += seconds; }

    /// Returns the values of the calls of that name, and forgets all calls.
    Value::List take(std::string_view call) {
        Value::List values;
        for (const auto& [name, value] : std::exchange(calls, {})) {
            if (name == call) values.push_back(value);
        }
        return values;
    }

    Game game;
    ProfileManager& profile = *game.profileManager;
    Listeners listeners{game.bus};
    Value::Record calls;
};
