// The shadow on the ground under whoever stands, lies or falls.
#pragma once

#include "engine/picture.h"

constexpr double shadowAlpha = 0.6;

inline Ref<DisplayObject> newShadow(double width) {
    const auto shadow = std::make_shared<Circle>(width / 2);
    shadow->yScale = 1.0 / 7;
    shadow->fill = rgb(26, 12, 32, 0.75);
    shadow->alpha = shadowAlpha;
    return shadow;
}
