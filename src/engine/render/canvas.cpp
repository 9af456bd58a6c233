#include "render/canvas.h"

#include <EGL/egl.h>
#include <EGL/eglext.h>
#include <GLES3/gl3.h>
#include <SDL.h>
#include <cmath>
#include <stdexcept>
#include <utility>

namespace {

[[noreturn]] void fail(const char* what) { throw NoGraphics(std::string(what) + ": " + SDL_GetError()); }

std::vector<Box> whole(int width, int height) { return {{0, 0, double(width), double(height)}}; }

/// The whole pixels that the box touches.
Box outward(const Box& pixels) {
    return {std::floor(pixels.left), std::floor(pixels.top), std::ceil(pixels.right), std::ceil(pixels.bottom)};
}

} // namespace

struct Canvas::Impl {
    Impl(Kind kind, int width, int height) : kind(kind) {
        if (kind == Kind::memory) SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
        if (kind == Kind::memory) SDL_SetHint(SDL_HINT_NO_SIGNAL_HANDLERS, "1"); // nobody asks for its events
        SDL_SetHint(SDL_HINT_VIDEO_X11_FORCE_EGL, "1");
        SDL_SetHint(SDL_HINT_ANDROID_TRAP_BACK_BUTTON, "1"); // or the system closes the game
        SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");       // or taps count twice
        SDL_SetHint(SDL_HINT_MOUSE_TOUCH_EVENTS, "0");
        SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1"); // The click that brings the window back counts.
        SDL_SetHint(SDL_HINT_VIDEO_ALLOW_SCREENSAVER, "1");  // It comes when nothing has been touched for long.
        SDL_SetHint(SDL_HINT_AUDIO_CATEGORY, "ambient");     // the player's own music goes on
        const bool isStarted = !SDL_InitSubSystem(SDL_INIT_VIDEO);
        const std::string_view driver = isStarted ? SDL_GetCurrentVideoDriver() : "";
        // SDL falls back on these two when there is no display.
        const bool isSeen = driver != "offscreen" && driver != "dummy";
        if (!isStarted || (kind == Kind::window && !isSeen)) throw NoScreen("There is no screen to play on");
        SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
        SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
        if (!width || !height) {
            SDL_Rect display{0, 0, 1080, 1920};
            if (kind == Kind::window) SDL_GetDisplayUsableBounds(0, &display);
            height = display.h * 9 / 10;
            width = std::min(display.w, height * 9 / 16);
        }
        const Uint32 flags = SDL_WINDOW_HIDDEN | SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI;
        window = SDL_CreateWindow("Kovalt", SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, width, height, flags);
        if (!window) fail("The window can't be opened");
        context = SDL_GL_CreateContext(window);
        if (!context) fail("OpenGL ES 3 can't be started");
        SDL_GL_SetSwapInterval(1);
        renderer.emplace();
    }
    ~Impl() {
        renderer.reset();
        if (context) SDL_GL_DeleteContext(context);
        if (window) SDL_DestroyWindow(window);
        SDL_QuitSubSystem(SDL_INIT_VIDEO);
    }

    /// How many pictures ago the buffer was painted on which the next one will be drawn. 1 means that it still holds
    /// the latest, and 0 that nobody knows.
    int bufferAge() const {
        if (kind == Kind::memory) return 1;
        // A driver may take the buffer for a new size of the window one picture late.
        if (shown.size() < 3) return 0;
        const EGLDisplay display = eglGetCurrentDisplay();
        const EGLSurface surface = eglGetCurrentSurface(EGL_DRAW);
        EGLint age = 0, behaviour = 0;
        if (eglQuerySurface(display, surface, EGL_BUFFER_AGE_EXT, &age)) return age;

        // A driver that can't tell may keep each picture from the next one on. Others aren't asked to, since that costs
        // a graphics card a copy.
        eglQuerySurface(display, surface, EGL_SWAP_BEHAVIOR, &behaviour);
        if (behaviour == EGL_BUFFER_PRESERVED) return 1;
        eglSurfaceAttrib(display, surface, EGL_SWAP_BEHAVIOR, EGL_BUFFER_PRESERVED);
        return 0;
    }

    /// For a window of a new size the driver takes a new buffer as the drawing begins, and SDL may hear of it later.
    bool hasNewSize(int width, int height) const {
        if (kind == Kind::memory) return false;
        EGLint newWidth = width, newHeight = height;
        eglQuerySurface(eglGetCurrentDisplay(), eglGetCurrentSurface(EGL_DRAW), EGL_WIDTH, &newWidth);
        eglQuerySurface(eglGetCurrentDisplay(), eglGetCurrentSurface(EGL_DRAW), EGL_HEIGHT, &newHeight);
        return newWidth != width || newHeight != height;
    }

    const Kind kind;
    SDL_Window* window = nullptr;
    SDL_GLContext context = nullptr;
    std::optional<Renderer> renderer;
    bool isOpen = false;
    std::vector<FrameSums> shown; ///< of the latest pictures in the window, the newest first
};

Canvas::Canvas(Kind kind, int width, int height) : impl(std::make_unique<Impl>(kind, width, height)) {}
Canvas::~Canvas() = default;

int Canvas::width() const {
    int width = 0;
    SDL_GL_GetDrawableSize(impl->window, &width, nullptr);
    return width;
}

int Canvas::height() const {
    int height = 0;
    SDL_GL_GetDrawableSize(impl->window, nullptr, &height);
    return height;
}

bool Canvas::show(const DisplayObject& object, const Transform& toPixels, const Box& frame) {
    if (!std::exchange(impl->isOpen, true)) SDL_ShowWindow(impl->window);
    const int width = this->width(), height = this->height();
    const FrameSums& sums = impl->renderer->gather(object, toPixels, width, height);
    std::vector<FrameSums>& shown = impl->shown;
    if (!shown.empty() && sums == shown.front()) return false;

    // Only what differs from the picture that the buffer still holds is painted.
    const auto age = std::size_t(impl->bufferAge());
    const bool isKnown = age > 0 && age <= shown.size();
    const std::vector<Box> parts = isKnown ? sums.changesSince(shown[age - 1]) : whole(width, height);
    impl->renderer->draw(parts, outward(toPixels(frame)), 1);
    if (isKnown && impl->hasNewSize(width, height)) {
        forgetFrame();
        impl->renderer->draw(whole(width, height), outward(toPixels(frame)), 1);
    }

    constexpr std::size_t mostBuffers = 4;
    if (shown.size() < mostBuffers) shown.emplace_back();
    std::ranges::rotate(shown, shown.end() - 1);
    shown.front() = sums;
    SDL_GL_SwapWindow(impl->window);
    return true;
}

Pixels Canvas::shot(const DisplayObject& object, const Transform& toPixels, int width, int height,
                    std::optional<Box> frame) {
    return shot(object, toPixels, width, height, frame, 1);
}

Pixels Canvas::shot(const DisplayObject& object, const Transform& toPixels, int width, int height,
                    std::optional<Box> frame, float ground) {
    GLint limit = 0;
    glGetIntegerv(GL_MAX_RENDERBUFFER_SIZE, &limit);
    if (width < 1 || height < 1 || width > limit || height > limit)
        throw std::runtime_error("A picture can't be " + std::to_string(width) + " x " + std::to_string(height));

    GLuint target = 0, colours = 0;
    glGenRenderbuffers(1, &colours);
    glBindRenderbuffer(GL_RENDERBUFFER, colours);
    glRenderbufferStorage(GL_RENDERBUFFER, GL_RGBA8, width, height);
    glGenFramebuffers(1, &target);
    glBindFramebuffer(GL_FRAMEBUFFER, target);
    glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_RENDERBUFFER, colours);
    impl->renderer->gather(object, toPixels, width, height);
    const std::vector<Box> all = whole(width, height);
    impl->renderer->draw(all, frame ? outward(toPixels(*frame)) : all[0], ground);

    Pixels pixels{width, height, std::vector<std::uint8_t>(4 * std::size_t(width) * std::size_t(height))};
    glReadPixels(0, 0, width, height, GL_RGBA, GL_UNSIGNED_BYTE, pixels.bytes.data());
    glBindFramebuffer(GL_FRAMEBUFFER, 0);
    glDeleteFramebuffers(1, &target);
    glDeleteRenderbuffers(1, &colours);

    const std::ptrdiff_t row = 4 * width; // OpenGL returns the rows from the bottom up.
    for (auto top = pixels.bytes.begin(), bottom = pixels.bytes.end() - row; top < bottom; top += row, bottom -= row)
        std::swap_ranges(top, top + row, bottom);
    return pixels;
}

Pixels Canvas::shot(const DisplayObject& object, double pixelsPerUnit) {
    const Box box = object.transform()(object.bounds());
    const auto pixels = [&](double units) { return std::max(1, int(std::ceil(units * pixelsPerUnit - 1e-6))); };
    const Transform toPixels{pixelsPerUnit, 0, 0, pixelsPerUnit, -box.left * pixelsPerUnit, -box.top * pixelsPerUnit};
    return shot(object, toPixels, pixels(box.width()), pixels(box.height()), {}, 0);
}

void Canvas::forgetFrame() { impl->shown.clear(); }

Renderer::Figures Canvas::figures() const { return impl->renderer->figures(); }

void Canvas::forgetSurfaces() {
    impl->renderer.reset();
    impl->renderer.emplace();
    forgetFrame();
}
