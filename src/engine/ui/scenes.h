// Scenes by name, and one overlay above them. Who is hidden is destroyed; the next visit loads afresh.
#pragma once

#include "display/display.h"
#include "display/timeline.h"

#include <any>
#include <deque>
#include <map>
#include <string>

class Engine;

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

struct OverlayParams {
    Effect effect{};
    std::any params{};
};

/// Sent when another scene has opened, or another overlay or none.
struct SceneChange {
    std::string_view scene, overlay;
    static constexpr std::string_view name = "scene";
    static void fields(auto& self, auto&& each) { each("scene", self.scene), each("overlay", self.overlay); }
};

/// What is asked for in a callback is carried out, in order, when it has returned.
class Scenes {
public:
    explicit Scenes(Engine& engine);
    ~Scenes();

    using Factory = std::function<std::unique_ptr<Screen>()>;
    void add(std::string name, Factory factory);

    /// First the overlay goes, then the old scene; only then the new one loads. An unknown name changes
    /// nothing.
    void open(const std::string& name, std::any params = {});
    /// Waits while another overlay stands.
    void showOverlay(const std::string& name, OverlayParams params = {});
    void hideOverlay(Effect effect = {});

    /// Before whoever they lean on goes.
    void closeAll();

    std::string_view currentScene() const { return scene.name; }
    std::string_view currentOverlay() const { return overlay.name; }

    /// Carries out what was asked. Answers whether a scene was built: no clock counts that time.
    bool step();

private:
    struct Shown {
        std::string name;
        std::unique_ptr<Screen> screen;
        enum { showing, shown, hiding } phase = showing;
    };
    Shown load(const std::string& name, const std::any& params, Group& layer);
    void beginOverlay(const std::string& name, const OverlayParams& params);
    void beginHiding(Effect effect);
    void end(Shown& shown);
    void endOverlay();
    void play(Effect effect, bool isHiding, std::function<void()> onEnd);
    void announce();

    Engine& engine;
    std::map<std::string, Factory, std::less<>> factories;
    std::deque<std::function<void()>> requests, waitingOverlays;
    std::optional<Effect> hideWhenShown;
    Ref<DisplayObject> shield; ///< keeps touches from the scene beneath an overlay
    Shown scene, overlay;
    Timers effects;
    bool isWorking = false;
};
