/*
 * Shows queued messages one at a time, the front of the queue being the one on screen. alert()
 * shows a message at once only if none stands; otherwise choose() brings it up after those before
 * it. Touches end at a shade and keys at hear() while the queue holds anything.
 */
#include "ui/alerts.h"

#include "engine/engine.h"

namespace {

constexpr double width = 540, margin = 30, buttonHeight = 80; // units
constexpr Colour paper = rgb(245, 245, 245), ink = rgb(30, 30, 30), key = rgb(215, 215, 215),
                 pressed = rgb(170, 170, 170);

Ref<Rectangle> newBox(double boxWidth, double boxHeight, const Colour& fill) {
    const auto box = std::make_shared<Rectangle>(boxWidth, boxHeight, 16);
    box->fill = fill;
    return box;
}

} // namespace

Alerts::Alerts(Engine& engine)
    : engine(engine), keys(engine.keys, [this](const KeyEvent& event) { return hear(event); }, KeyLayer::alerts) {}

void Alerts::alert(Alert alert) {
    if (alert.buttons.empty()) alert.buttons = {"OK"};
    queue.push_back(std::move(alert));
    if (queue.size() > 1) return;
    // Touches begun in the game end here, before the shade covers it.
    engine.touches.cancelAll();
    showFirst();
}

void Alerts::showFirst() {
    const Alert& alert = queue.front();
    Group& group = *view.emplace(*engine.stage.alerts);
    group.x = engine.screen.contentWidth / 2;
    group.y = engine.screen.contentHeight / 2;

    const Box& visible = engine.screen.visible;
    const auto shade = newBox(2 * visible.width(), 2 * visible.height(), rgb(0, 0, 0, 0.5));
    // Takes every touch that the buttons above it leave.
    shade->onTouch = [](const Touch&) { return true; };
    const auto title = engine.newText(alert.title, {.size = 40, .fill = ink, .width = width - 2 * margin});
    const auto message = engine.newText(alert.message, {.size = 30, .fill = ink, .width = width - 2 * margin});
    const double height = title->height() + message->height() + buttonHeight + 4 * margin;
    title->y = -height / 2 + margin + title->height() / 2;
    message->y = title->y + (title->height() + message->height()) / 2 + margin;
    group.insert(shade);
    group.insert(newBox(width, height, paper));
    group.insert(title);
    group.insert(message);

    // Two buttons give a step of 255: each is 225 wide, with centres at -127.5 and 127.5, so
    // margins of 30 remain at the sides and between them.
    const double step = (width - margin) / double(alert.buttons.size());
    for (const std::string& label : alert.buttons) {
        const int number = int(buttons.size()) + 1;
        const auto& button = buttons.emplace_back(std::make_unique<PushButton>(
            engine.touches, label, newBox(step - margin, buttonHeight, key),
            newBox(step - margin, buttonHeight, pressed), [this, number](const Touch& touch) {
                if (touch.phase == Phase::ended) choose(number);
            }));
        button->view->insert(engine.newText(label, {.size = 32, .fill = ink}));
        button->view->x = (margin - width) / 2 + (number - 0.5) * step;
        button->view->y = (height - buttonHeight) / 2 - margin;
        group.insert(button->view);
    }
}

void Alerts::choose(int button) {
    engine.touches.cancelAll(); // Another finger may still rest on the screen.
    // The answer is called last, when the queue and view are in order, so it may itself raise an
    // alert. It is moved out first because the pop destroys its message.
    const auto answer = std::move(queue.front().answer);
    queue.pop_front();
    buttons.clear();
    view.reset();
    if (!queue.empty()) showFirst();
    if (answer) answer(button);
}

/// A key that went down under an alert comes up unheard too, even if that alert has gone meanwhile.
bool Alerts::hear(const KeyEvent& event) {
    // Erasing reports whether the key went down under an alert; such a release is taken even when
    // none is open.
    if (!event.isDown) return keysDown.erase(event.key) || isOpen();
    if (!isOpen()) return false;
    keysDown.insert(event.key);
    if (event.key == "back" && buttons.size() == 1) choose(1);
    return true;
}
