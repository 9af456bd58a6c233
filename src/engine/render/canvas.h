// What is drawn on: a window, or memory where there is no screen. To see anything by itself:
//
//     Canvas().shot(*object, 2).save("object.png"); // two pixels per unit
#pragma once

#include "render/renderer.h"

#include <optional>
#include <stdexcept>

struct NoScreen : std::runtime_error {
    using std::runtime_error::runtime_error;
};

/// A process may have only one canvas at a time. A window opens with its first picture.
class Canvas {
public:
    enum class Kind { memory, window };
    /// Without a size it is as large as the display allows, in the shape of a phone.
    explicit Canvas(Kind kind = Kind::memory, int width = 0, int height = 0);
    ~Canvas();

    int width() const; ///< pixels; a window can change them
    int height() const;

    /// Clears the canvas, draws the object as its parent shows it, and shows the result. Outside the frame,
    /// which is in the parent's units, it stays black. If the canvas shows just that already, it draws nothing and
    /// returns false.
    bool show(const DisplayObject& object, const Transform& toPixels, const Box& frame);
    /// The next frame is drawn even if nothing has changed, as when the window was covered.
    void forgetFrame();
    Renderer::Figures figures() const; ///< of the last frame

    /// Draws into memory, whatever the canvas shows.
    Pixels shot(const DisplayObject& object, const Transform& toPixels, int width, int height,
                std::optional<Box> frame = {});
    /// Draws the whole object and nothing else, on a clear ground.
    Pixels shot(const DisplayObject& object, double pixelsPerUnit);

    /// Uploads every picture again for the next frame. It is needed when a phone has taken the context away.
    void forgetSurfaces();

private:
    Pixels shot(const DisplayObject& object, const Transform& toPixels, int width, int height, std::optional<Box> frame,
                float ground);
    struct Impl;
    const std::unique_ptr<Impl> impl;
};
