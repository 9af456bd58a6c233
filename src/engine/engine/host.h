// What a process has only once: the window or the memory it draws into, the loudspeaker, the system's events.
// A host looks at a game; the game doesn't know it.
#pragma once

#include "render/canvas.h"

class Engine;

struct HostSetup {
    bool hasWindow = true;     ///< else it draws into memory, in silence
    int width = 0, height = 0; ///< pixels; as large as the display allows unless told
};

/// Shows a message of the system and waits until the player has closed it. It also works before there is a window, and
/// where none can be opened.
void tellPlayer(const std::string& message);

class Host {
public:
    explicit Host(const HostSetup& setup = {});
    ~Host();

    int width() const { return canvas.width(); }
    int height() const { return canvas.height(); }

    /// Runs the game at normal speed, by the device's calendar, until the window is closed. If there is a script, it is
    /// called before each frame until it returns false, and the calendar is left to it.
    void run(Engine& engine, const std::function<bool()>& script = {});
    /// Draws what the game shows now. Returns false if that was on the screen already.
    bool draw(const Engine& engine);
    Renderer::Figures figures() const { return canvas.figures(); }
    /// The same in memory, or as a PNG file.
    Pixels shot(const Engine& engine);
    void saveShot(const Engine& engine, const std::string& path) { shot(engine).save(path); }

private:
    struct Loop;
    Canvas canvas;
    std::unique_ptr<class SoundDevice> soundDevice;
};
