// Runs a script to its end, and keeps the game for questions.
#pragma once

#include "profile/profileManager.h"
#include "script/program.h"
#include "script/script.h"

#include <sstream>

struct Visit {
    // Each step of the script that returns true is followed by one frame of the game, so the whole
    // script has been played when the constructor returns.
    explicit Visit(const std::string& text, const std::string& boxes = {}, const Files& resources = RESOURCES,
                   const BeforeStart& beforeStart = {})
        : lines(text), script(lines, out),
          game({.resources = resources, .boxes = boxes, .prepare = [this](Engine& engine) { script.prepare(engine); }}),
          startUp(game, launchAfter(beforeStart)) {
        while (script.step(game, {})) game.step(frameTime);
    }

    /// Plays further timed lines. Their times count from now.
    void playOn(const std::string& text) {
        std::istringstream given(text);
        std::stringstream moved;
        std::string rest;
        // Each time is moved by the current game time: at 3, "0.5 tap" becomes "3.500000 tap".
        // std::fixed keeps long times out of exponent notation.
        for (double time; given >> time && std::getline(given, rest);) moved << std::fixed << game.time() + time << rest << '\n';
        Script more(moved, out);
        while (more.step(game, {})) game.step(frameTime);
    }

    /// That field of every line of that name, with blanks between.
    std::string all(std::string_view name, std::string_view field) const {
        std::istringstream printed(out.str());
        std::string found;
        for (std::string line; std::getline(printed, line);) {
            const Value event = decode(line).value();
            if (event["name"] != name || !event[field]) continue;
            const auto* text = event[field].get<std::string>();
            // Texts are added bare and other values in their encoded form. Lines without the field
            // were skipped above.
            found.append(found.empty() ? "" : " ").append(text ? *text : encode(event[field]));
        }
        return found;
    }
    std::string states() const { return all("gameState", "currentGameState"); }
    ProfileManager& profile() const { return *game.profileManager; }

    // The order of the members matters: the script reads `lines` and writes to `out`, the game
    // calls script.prepare while it is being built, and `startUp` needs both.
    std::istringstream lines;
    std::ostringstream out;
    Script script;
    Game game;
    StartUp startUp;

private:
    // Called among the arguments of `startUp`, so the hook meets a finished game that hasn't
    // started yet and can still change the launch arguments.
    const LaunchArguments& launchAfter(const BeforeStart& beforeStart) {
        if (beforeStart) beforeStart(game, script.launch);
        return script.launch;
    }
};
