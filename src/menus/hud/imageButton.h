// A button of three frames: unpressed, pressed and locked.
#pragma once

#include "hud/hudButton.h"

struct SpriteData;

struct ImageButtonOptions {
    std::string name;
    const SpriteData& sheet;
    std::string_view upFrame, downFrame;
    std::string_view toggleFrame{}; ///< Without it the button can't be locked.
};

class ImageButton final : public HudButton {
public:
    ImageButton(HudHost& host, const ImageButtonOptions& options);

    // Neither changes a frame.
    void activate() { isButtonOff = false; }
    void deactivate() { isButtonOff = true; }

    /// Toggled off, it shows its locked frame and ignores touches.
    void toggle(bool isOn);
    bool isToggleOn = true;

private:
    bool isOn() const override { return !isButtonOff && isToggleOn; }
    void showPress() override;
    void showRelease() override;

    const Ref<Image> buttonDown, buttonUp, buttonOff;
};
