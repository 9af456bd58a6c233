// Marks a cell that looks solid and to which nothing can be done.
#pragma once

#include "display/picture.h"
#include "display/timeline.h"

class Scene;

class InvalidMarker {
public:
    explicit InvalidMarker(Scene& scene);

    void commandInvalid(int gridX, int gridY);
    void cancelInvalid();

private:
    Scene& scene;
    const Ref<Image> graphic;
    int gridX = 0, gridY = 0;
    Timers shake, fade;
};
