#include "engine/displayWatch.h"

#include "base/log.h"

#include <SDL.h>
#include <SDL_syswm.h>
#include <cstdlib>
#ifdef SDL_VIDEO_DRIVER_X11
#include <poll.h>
#endif

namespace {

/// X11 ends the process itself if it notices first. The usual clean-up would then crash or hang, since other threads
/// still play and decode.
std::atomic<bool> isWatching = false;
void endAtOnce() {
    if (isWatching) std::_Exit(EXIT_FAILURE);
}

#ifdef SDL_VIDEO_DRIVER_X11
/// The socket to the X server, or -1 on any other display. Those tell SDL of their end.
int connectionOf(SDL_Window* window) {
    SDL_SysWMinfo info;
    SDL_VERSION(&info.version);
    const bool isX11 = window && SDL_GetWindowWMInfo(window, &info) && info.subsystem == SDL_SYSWM_X11;
    return isX11 ? ConnectionNumber(info.info.x11.display) : -1;
}
#endif

} // namespace

DisplayWatch::DisplayWatch([[maybe_unused]] SDL_Window* window) {
    [[maybe_unused]] static const int isPrepared = std::atexit(endAtOnce);
    isWatching = true;
#ifdef SDL_VIDEO_DRIVER_X11
    const int connection = connectionOf(window);
    if (connection < 0) return;
    // A driver that is drawing at that moment may go on for ever, so the loop can't look itself.
    thread = std::thread([this, connection] {
        constexpr int nap = 100; // ms
        pollfd watched{.fd = connection, .events = POLLRDHUP, .revents = 0};
        while (!isEnding) {
            if (poll(&watched, 1, nap) <= 0) continue;
            logLine("the display has gone away");
            std::_Exit(EXIT_FAILURE);
        }
    });
#endif
}

DisplayWatch::~DisplayWatch() {
    isEnding = true;
    if (thread.joinable()) thread.join();
    isWatching = false;
}
