// Opens the undo screen, where the first step costs a token unless undos are free. Without a token it offers some.
#pragma once

#include "core/dropShadowText.h"
#include "core/namedButton.h"
#include "sprites/spriteLoader.h"

class Scene;
struct Touch;

class UndoButton {
public:
    explicit UndoButton(Scene& scene, double scale = 1);

    const View view;
    /// While it is set, a release changes nothing. The host clears it only while it would answer `PressUndo`.
    bool isUndoBusy = true;

    /// Reads from the profile what it costs, and what is left.
    void updateButton();
    /// Dims it while nothing can be taken back.
    void update();
    bool canPay() const { return isFree || tokenAmmount > 0; }

private:
    bool onTouch(const Touch& touch);
    void press(bool isDown);
    void use();
    bool isOpen() const;

    Scene& scene;
    const SpriteData sheet;
    const Ref<Sprite> graphic;
    const Ref<DisplayObject> touchCatch;
    DropShadowText tokens;
    const NamedButton named;
    bool isFree = false; ///< the button is then gold instead of blue
    int tokenAmmount = 0;
    bool isPressed = false;
};
