// The log takes one line for each thing that goes wrong without stopping the game.
#pragma once

#include <functional>
#include <set>
#include <string>
#include <string_view>

void logLine(std::string_view line);

/// Sends the lines of the whole process to `hear` instead of the standard error stream, one at a time.
void redirectLog(std::function<void(std::string_view line)> hear);

/// Logs each line only the first time. It is for mistakes that would otherwise be reported in every frame.
class Complaints {
public:
    void logOnce(const std::string& line) const {
        if (logged.insert(line).second) logLine(line);
    }

private:
    mutable std::set<std::string> logged;
};
