/*
 * Lets the player move the camera over the level by touch while the digger waits. An unseen
 * rectangle takes the touches: between the bars when idle, over the whole screen while looking.
 * `hear` turns touches into `start`, camera moves and `end`. What `start` changes in camera, HUD,
 * hint and grid image, `end` puts back.
 */
#include "controls/lookAhead.h"

#include "controls/commandButtons.h"
#include "controls/uiManager.h"
#include "core/game.h"
#include "core/kv_fonts.h"
#include "digger/digger.h"
#include "profile/language.h"
#include "profile/profileManager.h"
#include "scene/scene.h"
#include "scene/viewManager.h"
#include "sprites/interfaceSheets.h"

namespace {

constexpr double swipe = 40; // units
constexpr double tap = 30;
constexpr double upperBar = 120, lowerBar = 230;
constexpr double blink = 500; // ms
constexpr double closing = 300;

} // namespace

LookAhead::LookAhead(Scene& scene, CommandButtons& buttons)
    : scene(scene),
      buttons(buttons),
      area(std::make_shared<Rectangle>(0, 0)),
      areaName(scene.game, "seenEnough", area, [this] { return isLooking; }),
      icon(scene.game.spriteLoader->get(sprites::gameInterface).newSprite("lookIcon_off")),
      text(scene.game.newText("", {.font = std::string(kv_fonts::title), .size = 40})),
      timers(scene.game.timeline),
      listeners(scene.game.bus) {
    // `this->` is needed, as plain `scene` would mean the constructor's parameter, which the
    // lambda does not capture.
    keepTranslated(listeners, [this] { text->setText(this->scene.game.profileManager->getText({"tapToExit"})); });
    // It is not drawn; `hitTestable` decides whether it gets touches.
    area->isVisible = false;
    area->onTouch = [this](const Touch& touch) { return hear(touch); };
    cover(false);

    const Box& visible = scene.game.screen.visible;
    text->fill = rgb(240, 240, 240);
    text->y = icon->drawnHeight() / 2 + 20;
    hint->insert(icon);
    hint->insert(text);
    hint->x = (visible.left + visible.right) / 2;
    // Leaves the text's middle 40 units above the visible bottom.
    hint->y = visible.bottom - text->y - 40;
    hint->isVisible = false;
    scene.viewManager->insertObject(hint, ViewLayer::HUD_LOOK);
}

void LookAhead::setTouchable(bool isTouchable) {
    isOwnSwipe = isTouchable;
    // While looking it stays touchable whatever the setting, or no tap could end the look.
    area->hitTestable = isLooking || isOwnSwipe;
}

void LookAhead::cover(bool wholeScreen) {
    const Box& visible = scene.game.screen.visible;
    // On a screen from 0 to 1000 the idle area runs from 120 to 770, so it is 650 high with its
    // middle at 445.
    const double top = visible.top + (wholeScreen ? 0 : upperBar);
    const double bottom = visible.bottom - (wholeScreen ? 0 : lowerBar);
    area->rectWidth = visible.width();
    area->rectHeight = bottom - top;
    area->x = (visible.left + visible.right) / 2;
    area->y = (top + bottom) / 2;
    area->hitTestable = wholeScreen || isOwnSwipe;
    // Above the HUD it takes every touch, also while the HUD is still fading.
    scene.viewManager->insertObject(area, wholeScreen ? ViewLayer::overlays : ViewLayer::HUD_LOOK);
}

void LookAhead::start() {
    const Mode mode = scene.levelData.properties.mode;
    if (isLooking || mode == Mode::collapse || mode == Mode::dig || mode == Mode::time) return;
    if (!scene.hasStarted || !scene.digger->isInPlay() || buttons.isLocked || buttons.isLockedForLesson) return;
    isLooking = true;
    buttons.forgetPress();
    cover(true);
    scene.viewManager->cancelTouches(ViewLayer::HUD);
    scene.viewManager->camera.startFreeLook();
    scene.viewManager->fadeLayer(ViewLayer::HUD, false);
    // Also drops the closing timer of a look that has just ended, which would hide the hint again.
    timers.cancelAll();
    hint->isVisible = text->isVisible = true;
    icon->setSequence("lookIcon_start");
    icon->play();
    if (scene.gridPropImage)
        timers.newTransition(scene.gridPropImage, {.time = 200, .alpha = 0.22, .transition = outQuad});
    timers.newTimer(blink, forever, [this] { text->isVisible = !text->isVisible; });
}

void LookAhead::end() {
    if (!isLooking) return;
    isLooking = false;
    cover(false);
    scene.viewManager->camera.endFreeLook();
    scene.uiManager->showHud();
    timers.cancelAll();
    // The blinking may have stopped while the text was hidden.
    text->isVisible = true;
    icon->setSequence("lookIcon_end");
    icon->play();
    if (scene.gridPropImage)
        timers.newTransition(scene.gridPropImage, {.time = 200, .alpha = 0, .transition = outQuad});
    // The hint stays for 300 ms so that the closing animation can be seen.
    timers.newTimer(closing, [this] { hint->isVisible = false; });
}

bool LookAhead::hear(const Touch& touch) {
    // Negative is upwards: a finger going from 500 to 450 gives -50, enough to start.
    const double way = touch.y - touch.startY;
    if (touch.phase == Phase::began) {
        // With the focus set, the finger is still followed when it leaves the area.
        scene.game.touches.setFocus(touch.finger, area);
        lookPosY = touch.y;
    } else if (touch.phase == Phase::moved && isLooking) {
        // Passes just the travel since the last move, positive when the finger goes up.
        scene.viewManager->camera.startFreeLook(lookPosY - touch.y);
        lookPosY = touch.y;
    } else if (touch.phase == Phase::ended) {
        // A drag of 30 units or more has moved the view, so lifting the finger does not end the
        // look.
        if (!isLooking && way < -swipe) start();
        else if (isLooking && std::abs(way) < tap) end();
    }
    // A cancelled touch starts and ends nothing, but must let go of the buttons too.
    if (touch.phase == Phase::ended || touch.phase == Phase::cancelled) buttons.release();
    return true;
}
