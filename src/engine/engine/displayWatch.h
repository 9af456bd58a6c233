// Ends the game at once when its display goes away. All that was saved is on the device by then.
#pragma once

#include <atomic>
#include <thread>

struct SDL_Window;

/// Watches for as long as it lives. A process has one at a time.
class DisplayWatch {
public:
    explicit DisplayWatch(SDL_Window* window);
    ~DisplayWatch();

private:
    std::atomic<bool> isEnding = false;
    std::thread thread;
};
