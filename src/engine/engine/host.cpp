#include "engine/host.h"

#include "audio/soundDevice.h"
#include "engine/displayWatch.h"
#include "engine/engine.h"
#include "engine/framePace.h"

#include <SDL.h>
#include <cmath>
#ifdef __GLIBC__
#include <malloc.h>
#endif

namespace {

constexpr int mouse = 0; // fingers count from 1

/// The content, fitted and centred.
Transform toPixels(const ScreenSize& screen, int width, int height) {
    const double scale = std::min(width / screen.contentWidth, height / screen.contentHeight);
    return {scale, 0, 0, scale, (width - screen.contentWidth * scale) / 2, (height - screen.contentHeight * scale) / 2};
}

/// In ms.
double clockTime() { return 1000 * double(SDL_GetPerformanceCounter()) / double(SDL_GetPerformanceFrequency()); }

/// Otherwise each thread that has decoded a picture keeps that memory, and the game holds 250 MB that it never uses.
void giveLargeBlocksBack() {
#ifdef __GLIBC__
    constexpr int large = 1 << 20; // bytes
    mallopt(M_MMAP_THRESHOLD, large);
#endif
}

/// Asks the system itself, wherever the mouse is.
bool isMousePressed() { return SDL_GetGlobalMouseState(nullptr, nullptr) & SDL_BUTTON_LMASK; }

std::string keyName(SDL_Keycode key) {
    if (key == SDLK_AC_BACK || key == SDLK_ESCAPE) return "back";
    std::string name = SDL_GetKeyName(key);
    std::ranges::transform(name, name.begin(), [](unsigned char c) { return char(std::tolower(c)); });
    return name;
}

} // namespace

/// The main loop: it passes the system's events to the game and paces the frames.
struct Host::Loop {
    Host& host;
    Engine& engine;
    bool isOver = false, isSuspended = false;
    FramePace pace;
    int restingFrames = 0; ///< since the picture changed or the system told of anything

    /// A button that is let go over another window stays pressed for SDL, which then keeps the next press to itself.
    enum class MouseButton { free, held, cutOff, hidden } button = MouseButton::free;

    Loop(Host& host, Engine& engine) : host(host), engine(engine) {
        SDL_AddEventWatch(watch, this);
        forgetTime();
    }
    ~Loop() { SDL_DelEventWatch(watch, this); }

    /// A phone stops the loop right after it reports a suspend, so that event can't wait in the queue.
    static int watch(void* self, SDL_Event* event) {
        Loop& loop = *static_cast<Loop*>(self);
        if (event->type == SDL_APP_WILLENTERBACKGROUND) loop.suspend();
        if (event->type == SDL_APP_DIDENTERFOREGROUND) loop.resume();
        if (event->type == SDL_APP_TERMINATING) loop.exit();
        return 0;
    }

    void listen() {
        const MouseButton before = button;
        const bool isPressed = before > MouseButton::held && isMousePressed(); // SDL may still tell of it below
        SDL_Event event;
        while (SDL_PollEvent(&event)) hear(event);
        if (button == before) findHiddenPress(isPressed);
    }
    void findHiddenPress(bool isPressed) {
        if (button == MouseButton::cutOff && !isPressed) button = MouseButton::hidden;
        if (button != MouseButton::hidden || !isPressed) return;
        int x = 0, y = 0;
        SDL_GetMouseState(&x, &y);
        if (SDL_GetMouseFocus()) press(x, y);
        else button = MouseButton::cutOff;
    }

    /// No touch outlives the focus of the window. Those that wait for the next frame come first.
    void cutTouches() {
        if (button == MouseButton::held) button = MouseButton::cutOff;
        engine.inbox.add([this] { engine.touches.cancelAll(); });
    }

    void suspend() {
        if (std::exchange(isSuspended, true)) return;
        cutTouches();
        engine.hear({"applicationSuspend"});
        if (host.soundDevice) host.soundDevice->pause();
    }
    void resume() {
        if (!std::exchange(isSuspended, false)) return;
        if (host.soundDevice) host.soundDevice->resume();
        host.canvas.forgetFrame();
        engine.hear({"applicationResume"});
        forgetTime();
    }
    void exit() {
        if (!std::exchange(isOver, true)) engine.hear({"applicationExit"});
    }

    void touch(Phase phase, int finger, double x, double y) {
        engine.touches.add(phase, finger, toPixels(engine.screen, host.width(), host.height()).inverse()(Point{x, y}));
    }
    void finger(Phase phase, const SDL_TouchFingerEvent& event) {
        touch(phase, int(event.fingerId) + 1, event.x * host.width(), event.y * host.height());
    }
    void mouseAt(Phase phase, int x, int y) {
        int width = 0, height = 0; // The window's size is in points, which on some screens are not pixels.
        SDL_GetWindowSize(SDL_GL_GetCurrentWindow(), &width, &height);
        touch(phase, mouse, double(x) * host.width() / width, double(y) * host.height() / height);
    }

    void press(int x, int y) {
        mouseAt(Phase::began, x, y);
        button = MouseButton::held;
    }
    void release(int x, int y) {
        if (button == MouseButton::hidden) press(x, y); // since the last frame
        mouseAt(Phase::ended, x, y);
        button = MouseButton::free;
    }

    void hear(const SDL_Event& event) {
        restingFrames = 0;
        switch (event.type) {
        case SDL_QUIT:
            return exit();
        case SDL_FINGERDOWN:
            return finger(Phase::began, event.tfinger);
        case SDL_FINGERMOTION:
            return finger(Phase::moved, event.tfinger);
        case SDL_FINGERUP:
            return finger(Phase::ended, event.tfinger);
        case SDL_MOUSEBUTTONDOWN:
            if (event.button.button == SDL_BUTTON_LEFT) press(event.button.x, event.button.y);
            return;
        case SDL_MOUSEBUTTONUP:
            if (event.button.button == SDL_BUTTON_LEFT) release(event.button.x, event.button.y);
            return;
        case SDL_MOUSEMOTION:
            if (event.motion.state & SDL_BUTTON_LMASK) mouseAt(Phase::moved, event.motion.x, event.motion.y);
            return;
        case SDL_KEYDOWN:
        case SDL_KEYUP:
            if (!event.key.repeat) engine.keys.add({keyName(event.key.keysym.sym), event.type == SDL_KEYDOWN});
            return;
        case SDL_WINDOWEVENT:
            host.canvas.forgetFrame();
            if (event.window.event == SDL_WINDOWEVENT_FOCUS_LOST) return cutTouches();
            if (event.window.event == SDL_WINDOWEVENT_MINIMIZED) return suspend();
            if (event.window.event == SDL_WINDOWEVENT_RESTORED) return resume();
            return;
        case SDL_RENDER_DEVICE_RESET:
            return host.canvas.forgetSurfaces(); // Android drops the context at times
        }
    }

    void forgetTime() { pace.restart(clockTime()); }

    /// Finding that nothing has changed is the dearest part of a frame at rest, so after a while it is done less often.
    void draw() {
        constexpr int drowsyAfter = 30, drowsyStride = 3; // frames
        const bool looks = restingFrames < drowsyAfter || restingFrames % drowsyStride == 0;
        restingFrames = looks && host.draw(engine) ? 0 : restingFrames + 1;
    }

    /// Waits for the next frame. Returns how many have passed: one, unless something took long.
    double passedFrames() {
        SDL_Delay(Uint32(pace.timeUntilNextFrame(clockTime())));
        return pace.takeFrames(clockTime());
    }
};

void tellPlayer(const std::string& message) {
    // In a locale that the system lacks, X11 would break off at the first accent.
    const char* const name = "LC_ALL";
    const char* const held = SDL_getenv(name);
    const std::string before = held ? held : "";
    SDL_setenv(name, "C.UTF-8", true);
    SDL_ShowSimpleMessageBox(SDL_MESSAGEBOX_WARNING, "Kovalt", message.c_str(), nullptr);
    SDL_setenv(name, before.c_str(), true);
}

Host::Host(const HostSetup& setup)
    : canvas(setup.hasWindow ? Canvas::Kind::window : Canvas::Kind::memory, setup.width, setup.height) {
    if (setup.hasWindow) soundDevice = std::make_unique<SoundDevice>();
}

Host::~Host() = default;

void Host::run(Engine& engine, const std::function<bool()>& script) {
    giveLargeBlocksBack();
    Loop loop(*this, engine);
    const DisplayWatch displayWatch(SDL_GL_GetCurrentWindow());
    while (true) {
        loop.listen();
        if (loop.isOver) return; // The game has saved, so no frame may follow.
        if (loop.isSuspended) {
            SDL_Delay(20);
            continue;
        }
        if (script && !script()) return;
        if (!script) engine.calendar.time = systemTime(); // The device's clock also runs while the game is suspended.
        const bool hasBuilt = engine.step(loop.passedFrames() * frameTime);
        if (soundDevice) soundDevice->hear(engine.sound);
        if (hasBuilt) loop.restingFrames = 0;
        loop.draw();
        if (hasBuilt) loop.forgetTime(); // a new scene starts with nothing overdue
    }
}

bool Host::draw(const Engine& engine) {
    return canvas.show(*engine.stage.root, toPixels(engine.screen, width(), height()), engine.screen.visible);
}

Pixels Host::shot(const Engine& engine) {
    return canvas.shot(*engine.stage.root, toPixels(engine.screen, width(), height()), width(), height(),
                       engine.screen.visible);
}
