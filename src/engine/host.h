// What a process has only once: the window or the picture it draws into, the sound device, the system's
// events. A host looks at a game; the game doesn't know it.
#pragma once

#include <memory>
#include <string>

class DisplayObject;
class Engine;
class Renderer;

struct HostSetup {
    int width = 1080, height = 1920; ///< pixels
    bool hasWindow = true;           ///< else it draws into memory
    bool hasSound = true;
};

class Host {
public:
    explicit Host(const HostSetup& setup);
    ~Host();

    int width() const;
    int height() const;

    /// Runs the game at normal speed until the window closes.
    void run(Engine& engine);
    /// Draws what the game shows now.
    void draw(Engine& engine);
    /// The last picture, as a PNG file.
    void savePicture(const std::string& path);
    /// Any display object by itself, on nothing, as many pixels per unit as told.
    void savePicture(DisplayObject& object, double pixelsPerUnit, const std::string& path);

    struct Figures {
        int drawCalls = 0;
        int quads = 0;
    };
    Figures lastFigures() const;

private:
    struct Impl;
    const std::unique_ptr<Impl> impl;
};
