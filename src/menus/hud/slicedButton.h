// The standard button of the menus, of any size: a tinted face over a base, with a label and an icon.
//
//     SlicedButton claim(host, {.name = "claim", .sizeX = 228, .sizeY = 125, .text = "Claim"});
//     claim.onRelease([this] { pay(); });
#pragma once

#include "core/dropShadowText.h"
#include "hud/hudButton.h"
#include "hud/slicedImage.h"

enum class SwitchDirection { horizontal, vertical };

struct SlicedButtonOptions {
    std::string name{};          ///< for scripts
    double sizeX = 0, sizeY = 0; ///< It never comes out smaller than 88 x 88.
    std::optional<Colour> tint{};
    std::optional<Colour> tintOff{}; ///< in toggle state 1

    std::optional<std::string> text{}; ///< shrinks when it is wider than its room
    double textSize = 32;
    Align textAlign = Align::centre;
    double textOffsetX = 0, textOffsetY = 0;

    const SpriteData* iconSheet = nullptr; ///< of both icons
    std::string_view icon{};
    double iconScale = 1;
    double iconOffsetX = 0, iconOffsetY = 0;

    // What shows in toggle state 1, and while the button is deactivated.
    std::optional<std::string> textOff{}; ///< wraps
    double textOffSize = 32;
    std::string_view iconOff{};
    bool toggleFixed = false; ///< The face stays down after a press, and follows the toggle state.

    std::optional<SwitchDirection> isSwitch{}; ///< The face slides between two places on a longer base.
};

class SlicedButton final : public HudButton {
public:
    SlicedButton(HudHost& host, const SlicedButtonOptions& options);

    /// Grey, lying pressed, and deaf.
    void deactivate();
    void activate();

    /// 0 or 1. The button answers touches in both.
    void setToggleState(int newState);
    void toggleButton() { setToggleState(state == 0 ? 1 : 0); }
    void setSwitchState(int newState);
    void toggleSwitch() { setSwitchState(state == 0 ? 1 : 0); }

    struct Texts {
        std::optional<std::string> textOn{}, textOff{};
    };
    void setText(const Texts& texts);
    /// Tints both faces.
    void changeColor(const Colour& color);
    /// Shows the face up or down, with label and icon, whatever the finger does.
    void showPressed(bool isPressed);

    int state = 0; ///< the toggle or switch position, or 1 while deactivated

private:
    struct Art;
    SlicedButton(HudHost& host, const SlicedButtonOptions& options, const Art& art);
    void addIcons(const SlicedButtonOptions& options);
    void addLabels(const SlicedButtonOptions& options);
    void addSwitchArrow(SwitchDirection direction);
    void showOffContent(bool isOff);

    void showPress() override { showPressed(true); }
    void showRelease() override;
    void hearCancel() override;
    void hearRefusal() override;

    const std::optional<Colour> tint, tintOff;
    const bool toggleFixed;
    Point switchTravel;
    NineSlice buttonBase, buttonUnpressed, buttonPressed;
    Ref<Group> knob; ///< of a switch: a short base under the faces, which gives them their outline
    const Ref<Group> content = std::make_shared<Group>(); ///< labels and icons, which drop with the face
    Ref<Image> iconOn, iconOff;
    std::optional<DropShadowText> textOn, textOff;
    std::optional<DropShadowText> switchArrow; ///< points to the end at which the face stands
    double textRoom = 0;                       ///< the widest that the label may be
};
