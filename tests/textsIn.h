// Reads what the screen says.
#pragma once

#include "display/text.h"

/// All texts under an object, with a bar before and after each.
inline std::string textsIn(const DisplayObject& object) {
    if (!object.isVisible || object.alpha == 0) return "";
    if (const auto* text = dynamic_cast<const Text*>(&object)) return '|' + text->text() + '|';
    std::string texts;
    if (const auto* group = dynamic_cast<const Group*>(&object)) {
        group->forEachChild([&](DisplayObject& child) { texts += textsIn(child); });
    }
    return texts;
}
