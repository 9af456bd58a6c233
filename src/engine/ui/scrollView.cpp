#include "ui/scrollView.h"

namespace {

constexpr double slowest = 0.1;     // units a frame
constexpr double spring = 0.2;      // of the way back to the end, in a frame
constexpr double resistance = 0.35; // of a pull past the end

} // namespace

ScrollView::ScrollView(Engine& engine, const ScrollOptions& options)
    : scrollHeight(options.scrollHeight),
      engine(engine),
      options(options),
      timers(engine.timeline),
      frames(engine.bus) {
    const auto window = std::make_shared<Window>(options.width, options.height);
    const auto background = std::make_shared<Rectangle>(options.width, options.height);
    background->fill = options.background;
    window->insert(background);
    window->insert(content);
    view->insert(window);
    content->x = -options.width / 2;
    setPosition(0);
    view->onTouch = [this](const Touch& touch) { return hear(touch); };
}

double ScrollView::position() const { return content->y + options.height / 2; }

void ScrollView::setPosition(double y) {
    content->y = y - options.height / 2;
    if (std::exchange(isWatching, true)) return;
    frames.listen<Frame>([this](const Frame& frame) { move(frame.dt); });
}

void ScrollView::scrollTo(double y, double ms, std::function<void()> done) {
    timers.cancelAll();
    finger.reset();
    isCoasting = false;
    setPosition(ms > 0 ? position() : y);
    scroll = timers.newTransition(
        content, {.time = ms, .y = y - options.height / 2, .transition = inOutQuad, .onComplete = std::move(done)});
}

void ScrollView::lock(bool shallLock) {
    isLocked = shallLock;
    if (isLocked && finger) {
        finger.reset();
        isCoasting = true;
    }
}

void ScrollView::takeFocus(const Touch& touch) {
    engine.touches.setFocus(touch.finger, Ref<Group>(view));
    if (isLocked || finger || scroll.isPending()) return;
    finger = touch.finger;
    isCoasting = false;
    // Past an end the finger must already have pulled further than the content has followed, or the content would jump.
    pull = nearestEnd() + (position() - nearestEnd()) / resistance;
    grip = view->toLocal({touch.x, touch.y}).y - pull;
    speed = 0;
    setPosition(position());
}

bool ScrollView::hear(const Touch& touch) {
    if (touch.phase == Phase::began) takeFocus(touch);
    if (touch.finger != finger) return true;
    pull = view->toLocal({touch.x, touch.y}).y - grip;
    if (touch.phase == Phase::ended || touch.phase == Phase::cancelled) {
        finger.reset();
        isCoasting = true;
    }
    return true;
}

double ScrollView::nearestEnd() const {
    return std::clamp(position(), std::min(0.0, options.height - scrollHeight), 0.0);
}

void ScrollView::drag(double dt) {
    const double before = position();
    setPosition(pull);
    const double end = nearestEnd();
    if (pull != end) setPosition(options.canBounce ? end + (pull - end) * resistance : end);
    speed = std::lerp(speed, (position() - before) / dt, 0.5); // a finger rarely rests on its last frame
}

void ScrollView::coast(double dt) {
    setPosition(position() + speed * dt);
    speed *= std::pow(options.friction, dt);
    const double end = nearestEnd();
    if (position() != end) {
        if (options.canBounce) setPosition(std::lerp(position(), end, std::min(1.0, spring * dt)));
        else setPosition(end);
        speed *= 0.5;
    }
    if (std::abs(speed) < slowest && std::abs(position() - end) < slowest) {
        isCoasting = false;
        setPosition(end);
    }
}

void ScrollView::move(double dt) {
    if (finger) drag(dt);
    else if (isCoasting) coast(dt);
    if (position() != told) {
        told = position();
        if (onMove) onMove();
    } else if (!finger && !isCoasting && !scroll.isPending()) {
        isWatching = false;
        frames.removeAll();
    }
}
