// Marks a cell that looks solid and to which nothing can be done.
#pragma once

#include "display/picture.h"
#include "display/timeline.h"
#include "world/grid.h"

class Scene;

class InvalidMarker {
public:
    explicit InvalidMarker(Scene& scene);

    void commandInvalid(GridCell cell);
    void cancelInvalid();

private:
    Scene& scene;
    const Ref<Image> graphic;
    GridCell cell;
    Timers shake, fade;
};
