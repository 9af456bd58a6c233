// A page is a scene or an overlay. One scene is shown at a time, and at most one overlay above it. A page that is
// hidden is destroyed; the next visit makes it afresh.
#pragma once

#include "display/display.h"
#include "display/timeline.h"

#include <deque>
#include <map>
#include <string>

class Engine;

/// A factory makes it from its parameters, and its destructor is its end. `view` is on the screen from `create` on.
class Page {
public:
    virtual ~Page() = default;

    virtual void create() {}
    virtual void willShow() {}
    virtual void didShow() {}
    virtual void willHide() {}
    virtual void didHide() {}

    const View view;
};

struct Effect {
    enum Kind { none, fade, fadeOut, fromRight, zoomOutIn } kind = none;
    double time = 0;
};

struct NoParams {};

/// Joins the name of a page to the type of its parameters, so that the compiler checks both.
template <class Params = NoParams> struct PageName {
    std::string_view name;
};

/// Sent when another scene has opened, or another overlay or none.
struct SceneChange {
    std::string_view scene, overlay;
    static constexpr std::string_view name = "scene";
    static void fields(auto& self, auto&& each) { each("scene", self.scene), each("overlay", self.overlay); }
};

/// Shows and hides pages. Requests wait for the end of the frame's callbacks and are then carried out in order.
class Pages {
public:
    explicit Pages(Engine& engine);
    ~Pages();

    /// `make` takes the page's parameters and returns the new page.
    template <class Params> void add(PageName<Params> page, auto make) {
        factories[page.name] = [make](const void* params) { return make(*static_cast<const Params*>(params)); };
    }

    /// First the overlay goes, then the old scene; only then the new one loads. A page that was never added
    /// changes nothing.
    template <class Params> void open(PageName<Params> page, std::type_identity_t<Params> params = {}) {
        requestScene({page.name, std::make_shared<Params>(std::move(params))});
    }
    /// Waits while another overlay stands.
    template <class Params>
    void showOverlay(PageName<Params> page, std::type_identity_t<Params> params = {}, Effect effect = {}) {
        requestOverlay({page.name, std::make_shared<Params>(std::move(params))}, effect);
    }
    void hideOverlay(Effect effect = {});

    /// Call it before the services that pages use are destroyed.
    void closeAll();

    std::string_view currentScene() const { return scene.name; }
    std::string_view currentOverlay() const { return overlay.name; }

    /// Carries out the requests. Returns whether a page was built, since no clock counts that time.
    bool step();

private:
    using Factory = std::function<std::unique_ptr<Page>(const void* params)>;
    struct Wanted {
        std::string_view name;
        std::shared_ptr<const void> params;
    };
    struct Shown {
        std::string_view name;
        std::unique_ptr<Page> page;
        enum { showing, shown, hiding } phase = showing;
    };
    void requestScene(const Wanted& wanted);
    void requestOverlay(const Wanted& wanted, Effect effect);
    Shown load(const Wanted& wanted, Group& layer);
    void beginOverlay(const Wanted& wanted, Effect effect);
    void beginHiding(Effect effect);
    void end(Shown& shown);
    void endOverlay();
    void play(Effect effect, bool isHiding, std::function<void()> onEnd);
    void announce();

    Engine& engine;
    std::map<std::string_view, Factory> factories;
    std::deque<std::function<void()>> requests, waitingOverlays;
    std::optional<Effect> hideWhenShown;
    Ref<DisplayObject> shield; ///< keeps touches from the scene beneath an overlay
    Shown scene, overlay;
    Timers effects;
    bool isWorking = false;
};
