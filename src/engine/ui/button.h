// A push button of two pictures.
#pragma once

#include "ui/touch.h"

/// Holds its touch while pressed, and hands it to its handler: "ended" when it is released on the button,
/// "cancelled" when elsewhere.
class PushButton {
public:
    PushButton(Touches& touches, std::string id, Ref<DisplayObject> defaultFrame, Ref<DisplayObject> pressedFrame,
               std::function<void(const Touch&)> handler);

    const std::string id;
    const View view;

private:
    bool hear(Touch touch);
    void show(bool isPressed);

    Touches& touches;
    const Ref<DisplayObject> defaultFrame, pressedFrame;
    const std::function<void(const Touch&)> handler;
    std::optional<int> heldBy; ///< a finger
};
