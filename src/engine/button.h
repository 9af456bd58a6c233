// A push button of two pictures.
#pragma once

#include "engine/touch.h"

/// Holds its touch while pressed. Released on it, the handler gets "ended", released elsewhere, "cancelled".
class PushButton {
public:
    PushButton(Touches& touches, std::string id, Ref<DisplayObject> defaultFrame,
               Ref<DisplayObject> pressedFrame, std::function<void(const Touch&)> handler);

    const std::string id;
    const View view;

private:
    bool hear(const Touch& touch);

    Touches& touches;
    Ref<DisplayObject> defaultFrame, pressedFrame;
    std::function<void(const Touch&)> handler;
};
