/*
 * Stacks the button's frames in one view when it is built, and from then on changes only which of
 * them are visible.
 */
#include "hud/imageButton.h"

#include "sprites/spriteLoader.h"

ImageButton::ImageButton(HudHost& host, const ImageButtonOptions& options)
    : HudButton(host, options.name),
      buttonDown(options.sheet.newImage(options.downFrame)),
      buttonUp(options.sheet.newImage(options.upFrame)),
      buttonOff(options.toggleFrame.empty() ? nullptr : options.sheet.newImage(options.toggleFrame)) {
    for (const Ref<Image>& frame : {buttonDown, buttonUp, buttonOff}) {
        if (!frame) continue;
        // Compares pointers, so only the unpressed frame starts visible.
        frame->isVisible = frame == buttonUp;
        view->insert(frame);
    }
    addTouchCatch();
}

void ImageButton::toggle(bool isOn) {
    if (!buttonOff) return;
    // `isOn` reads this flag, so the look and the response to touches change together.
    isToggleOn = buttonUp->isVisible = isOn;
    buttonOff->isVisible = !isOn;
}

void ImageButton::showPress() {
    buttonDown->isVisible = true;
    buttonUp->isVisible = false;
}

void ImageButton::showRelease() {
    buttonDown->isVisible = false;
    buttonUp->isVisible = true;
}
