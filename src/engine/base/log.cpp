#include "base/log.h"

#include <cstdio>
#include <mutex>

namespace {

// A process has one log, however many games it runs.
std::mutex turn;
std::function<void(std::string_view)> hearer;

} // namespace

void logLine(std::string_view line) {
    const std::scoped_lock lock(turn);
    if (hearer) return hearer(line);
    std::fprintf(stderr, "%.*s\n", int(line.size()), line.data());
}

void redirectLog(std::function<void(std::string_view)> hear) {
    const std::scoped_lock lock(turn);
    hearer = std::move(hear);
}
