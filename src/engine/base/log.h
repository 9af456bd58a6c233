// What goes wrong without stopping the game is told here, in one line each.
#pragma once

#include <string_view>

void logLine(std::string_view line);
