// Plain messages with buttons, over everything else. The game runs on beneath them.
#pragma once

#include "ui/button.h"

#include <deque>

class Engine;

struct Alert {
    std::string title, message;
    std::vector<std::string> buttons{};       ///< "OK" unless given
    std::function<void(int button)> answer{}; ///< from 1
};

class Alerts {
public:
    explicit Alerts(Engine& engine) : engine(engine) {}

    /// Waits while others stand.
    void alert(Alert alert);
    bool isOpen() const { return !queue.empty(); }

private:
    void showFirst();
    void choose(int button);

    Engine& engine;
    std::deque<Alert> queue;
    std::optional<View> view;
    std::vector<std::unique_ptr<PushButton>> buttons;
};
