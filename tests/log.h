// A test fails when the game logs a line that the test does not take.
#pragma once

#include <string>
#include <string_view>

/// Takes all lines logged so far. Each ends with a line break.
std::string takeLog();

/// Takes only the lines that hold `part`, and returns how many there were.
int takeLogLines(std::string_view part);
