// What the player touches and reads during play: command buttons, counters, pause and undo.
#pragma once

class Scene;

class UiManager {
public:
    explicit UiManager(Scene& scene) : scene(scene) {}

    void update() { static_cast<void>(scene); }

private:
    Scene& scene;
};
