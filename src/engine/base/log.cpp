#include "base/log.h"

#include <cstdio>
#include <string>

void logLine(std::string_view line) {
    const auto whole = std::string(line) + '\n'; // written at once, so that lines of several games never mix
    std::fwrite(whole.data(), 1, whole.size(), stderr);
}
