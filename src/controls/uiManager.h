// What the player touches and reads during play: command buttons, counters, pause and undo.
#pragma once

#include <string>

class Scene;

/// What rises for a moment from where something was taken.
struct CollectFeedback {
    std::string text;
    std::string_view type; ///< of its icon: "gold", "diamond" or "star"
    double x, y;           ///< units of the play field
};

class UiManager {
public:
    explicit UiManager(Scene& scene) : scene(scene) {}

    void update() { static_cast<void>(scene); }

    void collectFeedback(const CollectFeedback&) {}
    /// Until it is told otherwise, no command is taken.
    void lockControls(bool) {}

private:
    Scene& scene;
};
