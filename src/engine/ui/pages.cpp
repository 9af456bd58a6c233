#include "ui/pages.h"

#include "base/log.h"
#include "engine/engine.h"

namespace {

/// An invisible object that covers everything and takes every touch.
struct Shield final : DisplayObject {
    Shield() {
        hitTestable = true;
        onTouch = [](const Touch&) { return true; };
    }
    Box bounds() const override { return {-1e6, -1e6, 1e6, 1e6}; }
    void draw(Painter&) const override {}
};

} // namespace

Pages::Pages(Engine& engine) : engine(engine), effects(engine.timeline) {}

Pages::~Pages() { closeAll(); }

void Pages::closeAll() {
    requests.clear();
    waitingOverlays.clear();
    endOverlay();
    end(scene);
}

void Pages::requestScene(const Wanted& wanted) {
    if (!factories.contains(wanted.name)) return logLine("no scene is called " + std::string(wanted.name));
    requests.push_back([=, this] {
        endOverlay();
        end(scene);
        scene = load(wanted, *engine.stage.scenes);
        scene.page->willShow();
        scene.phase = Shown::shown;
        scene.page->didShow();
        announce();
    });
}

void Pages::requestOverlay(const Wanted& wanted, Effect effect) {
    if (!factories.contains(wanted.name)) return logLine("no overlay is called " + std::string(wanted.name));
    requests.push_back([=, this] {
        if (overlay.page) waitingOverlays.push_back([=, this] { beginOverlay(wanted, effect); });
        else beginOverlay(wanted, effect);
    });
}

void Pages::hideOverlay(Effect effect) {
    requests.push_back([=, this] {
        if (!overlay.page || overlay.phase == Shown::hiding) return;
        if (overlay.phase == Shown::showing) hideWhenShown = effect;
        else beginHiding(effect);
    });
}

bool Pages::step() {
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

Pages::Shown Pages::load(const Wanted& wanted, Group& layer) {
    Shown loaded{.name = wanted.name, .page = factories.at(wanted.name)(wanted.params.get())};
    layer.insert(loaded.page->view);
    loaded.page->create();
    return loaded;
}

void Pages::beginOverlay(const Wanted& wanted, Effect effect) {
    engine.touches.cancelAll(&*engine.stage.scenes);
    shield = std::make_shared<Shield>();
    engine.stage.overlays->insert(shield);
    overlay = load(wanted, *engine.stage.overlays);
    overlay.page->willShow();
    announce();
    play(effect, false, [this] {
        overlay.phase = Shown::shown;
        overlay.page->didShow();
        if (hideWhenShown) beginHiding(*std::exchange(hideWhenShown, {}));
    });
}

void Pages::beginHiding(Effect effect) {
    overlay.phase = Shown::hiding;
    // An overlay that is going takes no touch.
    engine.touches.cancelAll(&*overlay.page->view);
    shield->toFront();
    overlay.page->willHide();
    play(effect, true, [this] { endOverlay(); });
}

/// The hide phases run however the page is closed.
void Pages::end(Shown& shown) {
    if (!shown.page) return;
    if (shown.phase != Shown::hiding) shown.page->willHide();
    shown.page->didHide();
    shown.page->view->removeSelf();
    shown = {};
}

void Pages::endOverlay() {
    if (!overlay.page) return;
    effects.cancelAll();
    hideWhenShown.reset();
    end(overlay);
    shield->removeSelf();
    announce();
    if (waitingOverlays.empty()) return;
    requests.push_back(std::move(waitingOverlays.front()));
    waitingOverlays.pop_front();
}

/// A timer of its own ends the effect, so that it ends even if the view's tween is cancelled.
void Pages::play(Effect effect, bool isHiding, std::function<void()> onEnd) {
    if (effect.kind == Effect::none || effect.time <= 0) return onEnd();
    const Ref<Group> view = overlay.page->view;
    const ScreenSize& size = engine.screen;
    Transition change{.time = effect.time};
    const auto go = [&](double DisplayObject::* field, std::optional<double> Transition::* end, double away) {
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

void Pages::announce() { engine.bus.send(SceneChange{scene.name, overlay.name}); }
