// Plain messages with buttons, over everything else. The game runs on beneath them, but hears no touch and no key.
// The back key presses the button of a message that has only one.
#pragma once

#include "ui/button.h"

#include <deque>
#include <set>

class Engine;

struct Alert {
    std::string title, message;
    std::vector<std::string> buttons{};       ///< "OK" unless given
    std::function<void(int button)> answer{}; ///< from 1
};

class Alerts {
public:
    explicit Alerts(Engine& engine);

    /// Waits while others stand.
    void alert(Alert alert);
    bool isOpen() const { return !queue.empty(); }

private:
    void showFirst();
    void choose(int button);
    bool hear(const KeyEvent& event);

    Engine& engine;
    std::deque<Alert> queue;
    std::optional<View> view;
    std::vector<std::unique_ptr<PushButton>> buttons;
    std::set<std::string> keysDown; ///< those that went down under an alert
    const KeyListener keys;
};
