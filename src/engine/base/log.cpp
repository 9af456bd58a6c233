#include "base/log.h"

#include <cstdio>
#include <mutex>
#if __has_include(<poll.h>)
#include <poll.h>
#endif

namespace {

// A process has one log, however many games it runs.
std::mutex turn;
std::function<void(std::string_view)> hearer;

/// Whoever started the game may have stopped reading. A full pipe would then hold the game for ever.
bool hasReader() {
#if __has_include(<poll.h>)
    constexpr int longest = 1000; // ms
    static int patience = longest;
    pollfd log{.fd = fileno(stderr), .events = POLLOUT, .revents = 0};
    const bool isReady = poll(&log, 1, patience) != 0;
    patience = isReady ? longest : 0;
    return isReady;
#else
    return true;
#endif
}

} // namespace

void logLine(std::string_view line) {
    const std::scoped_lock lock(turn);
    if (hearer) return hearer(line);
    if (hasReader()) std::fprintf(stderr, "%.*s\n", int(line.size()), line.data());
}

void redirectLog(std::function<void(std::string_view)> hear) {
    const std::scoped_lock lock(turn);
    hearer = std::move(hear);
}
