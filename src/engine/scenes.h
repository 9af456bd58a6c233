// Scenes by name, and one overlay above them. Who is hidden is destroyed; the next visit loads afresh.
#pragma once

#include "engine/display.h"
#include "engine/timeline.h"

#include <any>
#include <deque>
#include <map>
#include <string>

/// A scene or an overlay. It is made by a factory, and its destructor is its end. `view` is on the screen.
class Screen {
public:
    virtual ~Screen() = default;

    virtual void create(const std::any& /*params*/) {}
    virtual void willShow(const std::any& /*params*/) {}
    virtual void didShow() {}
    virtual void willHide() {}
    virtual void didHide() {}

    const View view;
};

struct Effect {
    enum Kind { none, fade, fadeOut, fromRight, zoomOutIn } kind = none;
    double time = 0;
};

/// Requests made in a callback are carried out in order when it has returned.
class Scenes {
public:
    Scenes(Timeline& timeline, Group& sceneLayer, Group& overlayLayer, class Touches& touches);
    ~Scenes();

    using Factory = std::function<std::unique_ptr<Screen>()>;
    void add(std::string name, Factory factory);

    void open(const std::string& name, std::any params = {});
    struct OverlayParams {
        Effect effect{};
        std::any params{};
    };
    void showOverlay(const std::string& name, OverlayParams params = {});
    void hideOverlay(Effect effect = {});

    /// Carries out what was asked, between frames.
    void step();

    std::string_view currentScene() const;
    std::string_view currentOverlay() const;
    std::function<void(std::string_view scene)> onOpen{}; ///< for logs

private:
    struct Impl;
    const std::unique_ptr<Impl> impl;
};
