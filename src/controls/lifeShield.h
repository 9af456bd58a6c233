// While this shield shows, a death costs no life.
#pragma once

#include "engine/picture.h"
#include "engine/timeline.h"

class Scene;

class LifeShield {
public:
    /// Its left edge and middle.
    LifeShield(Scene& scene, double x, double y);

    void startLifeShield();

private:
    void blink(int seconds);

    Scene& scene;
    const Ref<Image> icon;
    Timers timers;
};
