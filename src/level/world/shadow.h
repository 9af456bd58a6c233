// The shadow on the ground under whoever stands, lies or falls.
#pragma once

#include "engine/engine.h"

constexpr double shadowAlpha = 0.6;

inline Ref<DisplayObject> newShadow(Engine& engine) {
    const Ref<Image> shadow = engine.newImage("images/shadow.png", Size{115, 22});
    shadow->blend = Blend::multiply;
    shadow->alpha = shadowAlpha;
    return shadow;
}
