/*
 * Shows one of two frames and passes a finger's touch to the handler from its beginning to its
 * end. The finger in `heldBy` owns the button until it ends or is cancelled.
 */
#include "ui/button.h"

PushButton::PushButton(Touches& touches, std::string id, Ref<DisplayObject> defaultFrame,
                       Ref<DisplayObject> pressedFrame, std::function<void(const Touch&)> handler)
    : id(std::move(id)),
      touches(touches),
      defaultFrame(std::move(defaultFrame)),
      pressedFrame(std::move(pressedFrame)),
      handler(std::move(handler)) {
    view->insert(this->defaultFrame);
    view->insert(this->pressedFrame);
    show(false);
    view->onTouch = [this](const Touch& touch) { return hear(touch); };
}

void PushButton::show(bool isPressed) {
    defaultFrame->isVisible = !isPressed;
    pressedFrame->isVisible = isPressed;
}

bool PushButton::hear(Touch touch) {
    if (touch.phase == Phase::began) {
        // A second finger is taken but not passed on.
        if (heldBy) return true;
        heldBy = touch.finger;
        // With the focus, moves and the release arrive even off the button.
        touches.setFocus(touch.finger, Ref<Group>(view));
    } else if (heldBy != touch.finger) {
        return false; // The touch began somewhere else.
    }
    const bool isOnIt = view->bounds().contains(view->toLocal({touch.x, touch.y}));
    const bool isOver = touch.phase == Phase::ended || touch.phase == Phase::cancelled;
    // A release off the button reaches the handler as cancelled, so `ended` means a real press.
    if (touch.phase == Phase::ended && !isOnIt) touch.phase = Phase::cancelled;
    if (isOver) heldBy.reset();
    show(isOnIt && !isOver);
    const auto call = handler; // A copy, since the call may destroy this button.
    if (call) call(touch);
    return true;
}
