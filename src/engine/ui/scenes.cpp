#include "ui/scenes.h"

#include "base/log.h"
#include "engine/engine.h"

namespace {

/// Lies everywhere, is never seen and takes every touch.
struct Shield final : DisplayObject {
    Shield() {
        hitTestable = true;
        onTouch = [](const Touch&) { return true; };
    }
    Box bounds() const override { return {-1e6, -1e6, 1e6, 1e6}; }
    void draw(Painter&) const override {}
};

} // namespace

Scenes::Scenes(Engine& engine) : engine(engine), effects(engine.timeline) {}

Scenes::~Scenes() { closeAll(); }

void Scenes::closeAll() {
    requests.clear();
    waitingOverlays.clear();
    endOverlay();
    end(scene);
}

void Scenes::add(std::string name, Factory factory) { factories[std::move(name)] = std::move(factory); }

void Scenes::open(const std::string& name, std::any params) {
    if (!factories.contains(name)) return logLine("no scene is called " + name);
    requests.push_back([=, this] {
        endOverlay();
        end(scene);
        scene = load(name, params, *engine.stage.scenes);
        scene.screen->willShow(params);
        scene.phase = Shown::shown;
        scene.screen->didShow();
        announce();
    });
}

void Scenes::showOverlay(const std::string& name, OverlayParams params) {
    if (!factories.contains(name)) return logLine("no overlay is called " + name);
    requests.push_back([=, this] {
        if (overlay.screen) waitingOverlays.push_back([=, this] { beginOverlay(name, params); });
        else beginOverlay(name, params);
    });
}

void Scenes::hideOverlay(Effect effect) {
    requests.push_back([=, this] {
        if (!overlay.screen || overlay.phase == Shown::hiding) return;
        if (overlay.phase == Shown::showing) hideWhenShown = effect;
        else beginHiding(effect);
    });
}

bool Scenes::step() {
    if (requests.empty() || isWorking) return false;
    isWorking = true;
    while (!requests.empty()) {
        const auto request = std::move(requests.front());
        requests.pop_front();
        request();
    }
    isWorking = false;
    return true;
}

Scenes::Shown Scenes::load(const std::string& name, const std::any& params, Group& layer) {
    Shown loaded{.name = name, .screen = factories.find(name)->second()};
    layer.insert(loaded.screen->view);
    loaded.screen->create(params);
    return loaded;
}

void Scenes::beginOverlay(const std::string& name, const OverlayParams& params) {
    engine.touches.cancelAll(&*engine.stage.scenes);
    shield = std::make_shared<Shield>();
    engine.stage.overlays->insert(shield);
    overlay = load(name, params.params, *engine.stage.overlays);
    overlay.screen->willShow(params.params);
    announce();
    play(params.effect, false, [this] {
        overlay.phase = Shown::shown;
        overlay.screen->didShow();
        if (hideWhenShown) beginHiding(*std::exchange(hideWhenShown, {}));
    });
}

void Scenes::beginHiding(Effect effect) {
    overlay.phase = Shown::hiding;
    overlay.screen->willHide();
    play(effect, true, [this] { endOverlay(); });
}

/// However it goes, its hide phases run.
void Scenes::end(Shown& shown) {
    if (!shown.screen) return;
    if (shown.phase != Shown::hiding) shown.screen->willHide();
    shown.screen->didHide();
    shown.screen->view->removeSelf();
    shown = {};
}

void Scenes::endOverlay() {
    if (!overlay.screen) return;
    effects.cancelAll();
    hideWhenShown.reset();
    end(overlay);
    shield->removeSelf();
    announce();
    if (waitingOverlays.empty()) return;
    requests.push_back(std::move(waitingOverlays.front()));
    waitingOverlays.pop_front();
}

/// The end comes by a timer of its own, whatever becomes of the view.
void Scenes::play(Effect effect, bool isHiding, std::function<void()> onEnd) {
    if (effect.kind == Effect::none || effect.time <= 0) return onEnd();
    const Ref<Group> view = overlay.screen->view;
    const ScreenSize& size = engine.screen;
    Transition change{.time = effect.time};
    const auto go = [&](double DisplayObject::*field, std::optional<double> Transition::*end, double away) {
        const double here = (*view).*field;
        if (!isHiding) (*view).*field = away;
        change.*end = isHiding ? away : here;
    };
    switch (effect.kind) {
    case Effect::none:
        break;
    case Effect::fade:
    case Effect::fadeOut:
        go(&DisplayObject::alpha, &Transition::alpha, 0);
        break;
    case Effect::fromRight:
        go(&DisplayObject::x, &Transition::x, size.visible.width());
        break;
    case Effect::zoomOutIn:
        go(&DisplayObject::x, &Transition::x, size.contentWidth / 2);
        go(&DisplayObject::y, &Transition::y, size.contentHeight / 2);
        go(&DisplayObject::xScale, &Transition::xScale, 0.00001);
        go(&DisplayObject::yScale, &Transition::yScale, 0.00001);
        break;
    }
    if (effect.kind == Effect::fromRight || effect.kind == Effect::zoomOutIn) {
        change.transition = isHiding ? inQuad : outQuad;
    }
    effects.newTransition(view, std::move(change));
    effects.newTimer(effect.time, [=, this] { requests.push_back(onEnd); });
}

void Scenes::announce() { engine.bus.send(SceneChange{scene.name, overlay.name}); }
