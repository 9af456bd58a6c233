// What the programs that play scripts have in common.
#pragma once

#include "start/startUp.h"

/// Runs when the game has been made. It may add pages, and change where the game starts.
using BeforeStart = std::function<void(Game&, LaunchArguments&)>;

/// The folder that the program lies in, with a separator at its end.
std::string programFolder();

/// Follows the options `--script FILE [--window]`, with boxes that stay in memory. Returns the exit status, which is 3
/// if a line could not be followed, or nothing if the options say something else. Throws a ScriptError.
std::optional<int> playScript(std::span<const std::string> options, const BeforeStart& beforeStart = {});

/// Returns the program's own exit status, or prints the error that ended it and returns that error's status.
int exitStatusOf(const std::function<int()>& program);
