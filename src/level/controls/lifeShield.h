// While this shield shows, a death costs no life.
#pragma once

#include "display/picture.h"
#include "display/timeline.h"

class Scene;

class LifeShield {
public:
    /// `x` is its left edge and `y` its middle.
    LifeShield(Scene& scene, double x, double y);

    void startLifeShield();

private:
    void blink(int seconds);

    Scene& scene;
    const Ref<Image> icon;
    Timers timers;
};
