/*
 * Turns touches on most of the screen into button commands. The bottom strip means down, the rest
 * left or right by its half. A new touch starts a timer that holds the zone's button; a quick tap
 * or a swipe goes through `follow` when the finger lifts. `fingers` keeps the touches that began
 * here, so that others are ignored.
 */
#include "controls/touchControl.h"

#include "controls/commandButtons.h"
#include "controls/lookAhead.h"
#include "core/game.h"
#include "scene/scene.h"
#include "scene/viewManager.h"
#include "sprites/interfaceSheets.h"

namespace {

constexpr double swipe = 40; // units
constexpr double stripHeight = 220;
constexpr double upperBar = 105;
constexpr double holdDelay = 200; // ms
constexpr double tapTime = 300;

// Takes the longer of the two ways: 30 across and 30 down is still no swipe.
bool isSwipe(const Touch& touch) {
    return std::max(std::abs(touch.x - touch.startX), std::abs(touch.y - touch.startY)) > swipe;
}

} // namespace

TouchControl::TouchControl(Scene& scene, CommandButtons& buttons, LookAhead& lookAhead)
    : scene(scene),
      buttons(buttons),
      lookAhead(lookAhead),
      area(std::make_shared<Rectangle>(0, 0)),
      strip(std::make_shared<Rectangle>(0, stripHeight)),
      arrow(scene.game.spriteLoader->get(sprites::gameInterface).newImage("downArrow")),
      timers(scene.game.tnt) {
    const Box& visible = scene.game.screen.visible;
    area->rectWidth = strip->rectWidth = visible.width();
    area->rectHeight = visible.height() - upperBar;
    area->x = strip->x = arrow->x = (visible.left + visible.right) / 2;
    area->y = (visible.top + upperBar + visible.bottom) / 2;
    strip->y = arrow->y = visible.bottom - stripHeight / 2;
    strip->alpha = 0.075;
    arrow->alpha = 0.1;
    area->isVisible = false;
    area->onTouch = [this](const Touch& touch) { return touchPress(touch); };
    for (const Ref<DisplayObject>& object :
         {Ref<DisplayObject>(strip), Ref<DisplayObject>(arrow), Ref<DisplayObject>(area)}) {
        scene.viewManager->insertObject(object, ViewLayer::HUD);
    }
}

void TouchControl::toggle(bool isOn) {
    area->hitTestable = strip->isVisible = arrow->isVisible = isOn;
    // A hold that is still waiting must not fire after the switch.
    timers.cancelAll();
}

Button TouchControl::zoneAt(double x, double y) const {
    const Box& visible = scene.game.screen.visible;
    // The strip comes first, so it means down over its full width. Above it the exact middle
    // counts as right.
    if (y > visible.bottom - stripHeight) return Button::down;
    return x < (visible.left + visible.right) / 2 ? Button::left : Button::right;
}

bool TouchControl::touchPress(const Touch& touch) {
    // Just the finger that came last can count as swiping, as the timer and `startTime` are also
    // its own.
    const bool hasTravelled = touch.finger == lastFinger && isSwipe(touch);
    if (touch.phase == Phase::began) {
        lastFinger = touch.finger;
        fingers.insert(touch.finger);
        scene.game.touches.setFocus(touch.finger, area);
        startTime = scene.game.time();
        timers.cancelAll();
        // Keeps the zone where the finger came down, even if it drifts a little before the 200 ms
        // are over.
        timers.newTimer(holdDelay, [this, zone = zoneAt(touch.x, touch.y)] { buttons.hold(zone); });
    } else if (!fingers.contains(touch.finger)) {
        return true; // It began elsewhere, such as on the upper bar.
    } else if (touch.phase == Phase::moved) {
        if (hasTravelled) timers.cancelAll(); // Such a finger is not held.
    } else {
        timers.cancelAll();
        const bool isSlowSwipe = hasTravelled && !buttons.isHeld();
        // A tap must be shorter than 300 ms, while a swipe may be slow if no button was held. This
        // has to run before `release`, because `follow` asks whether a button is held.
        if (touch.phase == Phase::ended && (isSlowSwipe || scene.game.time() - startTime < tapTime)) follow(touch);
        buttons.release();
        fingers.erase(touch.finger);
    }
    return true;
}

void TouchControl::follow(const Touch& touch) {
    const double wayX = touch.x - touch.startX, wayY = touch.y - touch.startY;
    const bool isHeld = buttons.isHeld(); // A held button has given its command already.
    // Sideways wins: 50 to the left and 60 down is a swipe to the left.
    if (std::abs(wayX) > swipe) {
        if (!isHeld) buttons.swipe(wayX < 0 ? Button::left : Button::right);
    } else if (wayY < -swipe) {
        lookAhead.start();
    } else if (wayY > swipe) {
        if (!isHeld) buttons.swipe(Button::down);
    } else if (const Button zone = zoneAt(touch.x, touch.y); !isHeld || !buttons.actionOf(zone)) {
        buttons.command(zone);
    }
}
