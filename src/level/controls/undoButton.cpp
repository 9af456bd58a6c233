/*
 * Draws the undo button with its token count and turns a tap on it into a PressUndo message.
 * updateButton() copies the price and the balance from the profile, and drawing and use() work
 * from these copies until its next call. Touches land on an invisible rectangle, go through
 * onTouch(), and reach use() only if the finger lifts while on the button.
 */
#include "controls/undoButton.h"

#include "controls/pressUndo.h"
#include "core/game.h"
#include "profile/profileManager.h"
#include "scene/rewindManager.h"
#include "scene/scene.h"
#include "sprites/interfaceSheets.h"

namespace {

constexpr double dimAlpha = 0.5;

} // namespace

UndoButton::UndoButton(Scene& scene, double scale)
    : scene(scene),
      sheet(scene.game.spriteLoader->get(sprites::gameInterface)),
      graphic(sheet.newSprite("blue_unpressed")),
      touchCatch(std::make_shared<Rectangle>(graphic->drawnWidth() * scale + 10, graphic->drawnHeight() * scale)),
      tokens(scene.game, "", {.fontSize = 46 * scale, .color = rgb(255, 255, 255)}),
      named(scene.game, "undoButton", touchCatch, [this] { return isOpen(); }) {
    // The sprite's own scale is kept and multiplied. The touch area was measured before this,
    // hence its own factor: a width of 60 at scale 0.5 gives 60 * 0.5 + 10 = 40.
    graphic->xScale *= scale;
    graphic->yScale *= scale;
    tokens.view->x = -34 * scale;
    touchCatch->isVisible = false;
    touchCatch->hitTestable = true;
    touchCatch->onTouch = [this](const Touch& touch) { return onTouch(touch); };
    view->insert(graphic);
    view->insert(tokens.view);
    view->insert(touchCatch);
    updateButton();
}

void UndoButton::updateButton() {
    const ProfileManager& profile = *scene.game.profileManager;
    isFree = profile.getUndoType() == "gold";
    tokenAmmount = profile.getUndoTokens();
    tokens.setText(std::to_string(tokenAmmount));
    tokens.view->isVisible = !isFree;
    // This comes last because the colour drawn depends on the isFree just read. It also drops a
    // press that is being held.
    press(false);
}

// Only the lack of a step back dims the button. isOpen() asks for more, so a bright button can
// still be closed.
void UndoButton::update() { view->alpha = scene.rewindManager->canStepBack() ? 1 : dimAlpha; }

bool UndoButton::isOpen() const { return !isUndoBusy && scene.isUndoOpen() && scene.rewindManager->canStepBack(); }

void UndoButton::press(bool isDown) {
    isPressed = isDown;
    graphic->setSequence(isFree ? (isDown ? "gold_pressed" : "gold_unpressed")
                                : (isDown ? "blue_pressed" : "blue_unpressed"));
}

bool UndoButton::onTouch(const Touch& touch) {
    if (!isOpen()) {
        press(false);
        return true;
    }
    if (touch.phase == Phase::began) {
        // With the focus set, this finger's later touches come here even from outside the button,
        // which the test below relies on.
        scene.game.touches.setFocus(touch.finger, touchCatch);
        press(true);
    } else if (touch.phase == Phase::moved) {
        const bool isOnIt = touchCatch->bounds().contains(touchCatch->toLocal({touch.x, touch.y}));
        if (isOnIt != isPressed) press(isOnIt);
    } else {
        // isPressed has to be read before press(false) clears it. A finger that has slid off, or a
        // touch that is cancelled, uses nothing.
        const bool isUsed = isPressed && touch.phase == Phase::ended;
        press(false);
        if (isUsed) use();
    }
    return true;
}

void UndoButton::use() {
    // Set before sending, so that a host which reopens the button while it answers is not
    // overruled afterwards.
    isUndoBusy = true;
    scene.game.bus.send(PressUndo{.type = canPay() ? "rewind" : "purchase"});
}
