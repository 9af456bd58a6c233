// The main loop as players meet it: the system's events come in, and the clock runs.
#include "engine/engine.h"
#include "engine/host.h"

#include <SDL.h>
#include <gtest/gtest.h>

#include <chrono>
#include <thread>

namespace {

SDL_Event button(SDL_EventType type) {
    SDL_Event event{};
    event.type = type;
    event.button.button = SDL_BUTTON_LEFT;
    // The place (50, 50) lies inside the host of 90 by 160 that HostLoop sets up, so the press
    // lands on its screen.
    event.button.x = event.button.y = 50;
    return event;
}

SDL_Event window(SDL_WindowEventID id) {
    SDL_Event event{};
    event.type = SDL_WINDOWEVENT;
    event.window.event = id;
    return event;
}

struct HostLoop : testing::Test {
    Host host{{.hasWindow = false, .width = 90, .height = 160}};
    Engine engine{{.resources = RESOURCES}};
};

} // namespace

TEST_F(HostLoop, aPressEndsWithTheFocusAndTheNextOneCounts) {
    const SDL_Event press = button(SDL_MOUSEBUTTONDOWN), release = button(SDL_MOUSEBUTTONUP),
                    away = window(SDL_WINDOWEVENT_FOCUS_LOST), minimized = window(SDL_WINDOWEVENT_MINIMIZED),
                    restored = window(SDL_WINDOWEVENT_RESTORED);
    // One inner list holds the events of one frame, and an empty list is a frame without events.
    // `touches` is the phases heard, in order, with a space after each. In the third case a
    // release comes with no press before it, and both "began" and "ended" are still expected.
    const struct {
        const char* name;
        std::vector<std::vector<SDL_Event>> frames;
        const char* touches;
    } cases[] = {
        {"let go over this window after all", {{press}, {away, release}, {press, release}}, "began cancelled began ended "},
        {"let go over another window", {{press}, {away}, {}, {press}, {release}}, "began cancelled began ended "},
        {"the same, and SDL hides the next press", {{press}, {away}, {}, {release}}, "began cancelled began ended "},
        {"the focus goes in the same frame", {{press, away}, {}}, "began cancelled "},
        {"minimized in the same frame", {{press, minimized, restored}, {}}, "began cancelled "},
    };
    for (const auto& [name, frames, touches] : cases) {
        std::string heard;
        Listeners listeners(engine.bus);
        // A loss of focus has to be heard as "cancelled", because the release may go to another
        // window.
        listeners.listen<Touch>([&](const Touch& touch) { heard.append(phaseNames[int(touch.phase)]).append(" "); });
        std::size_t frame = 0;
        host.run(engine, [&] {
            // SDL_PushEvent takes a pointer to a changeable event and copies what it points to, so
            // the loop works on a copy of the constant case.
            if (frame < frames.size())
                for (SDL_Event event : frames[frame]) SDL_PushEvent(&event);
            // One more turn without events follows the last list. With two lists, calls 0, 1 and 2
            // return true and call 3 ends the run.
            return frame++ <= frames.size();
        });
        EXPECT_EQ(heard, touches) << name;
    }
}

TEST_F(HostLoop, whatTheMachineHasSleptThroughIsNotPlayed) {
    using namespace std::chrono;
    // A steady clock does not jump when the system's time is set, so the difference below is real
    // waiting.
    const auto start = steady_clock::now();
    int frame = 0;
    host.run(engine, [&] {
        if (++frame == 5) std::this_thread::sleep_for(1500ms);
        return frame < 10;
    });
    const duration<double, std::milli> passed = steady_clock::now() - start;
    // At least 1500 ms have passed, and the engine's time has to lag by more than 1000 of them. So
    // less than a third of the sleep may be played.
    EXPECT_LT(engine.time(), passed.count() - 1000);
}
