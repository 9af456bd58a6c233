/*
 * Turns touches on an invisible rectangle into press and release actions for one finger at a time.
 * `initialize` connects the rectangle to `onTouch`, which remembers the finger and the host's busy
 * count at the press and consults both as the touch goes on. The rectangle takes the view's size
 * when `addTouchCatch` runs, so content added later doesn't enlarge it.
 */
#include "hud/hudButton.h"

#include "core/game.h"
#include "sound/audioManager.h"
#include "sound/menuAudio.h"

HudButton::HudButton(HudHost& host, std::string name)
    : host(host), named(host.game, std::move(name), touchCatch, [this] { return isOn() && !this->host.isHudBusy; }) {
    touchCatch->isVisible = false;
    touchCatch->hitTestable = true;
}

void HudButton::addTouchCatch() {
    touchCatch->rectWidth = view->width();
    touchCatch->rectHeight = view->height();
    view->insert(touchCatch);
}

void HudButton::initialize(Functions given) {
    if (given.pressFunction) functions.pressFunction = std::move(given.pressFunction);
    if (given.releaseFunction) functions.releaseFunction = std::move(given.releaseFunction);
    touchCatch->onTouch = [this](const Touch& touch) { return onTouch(touch); };
}

void HudButton::removeTouch() {
    touchCatch->onTouch = nullptr;
    heldBy.reset();
}

void HudButton::play(const Cue& cue) const { host.game.audioManager->playSound({.cue = cue}); }

bool HudButton::onTouch(const Touch& touch) {
    const bool isHeld = heldBy == touch.finger;
    const bool isOver = touch.phase == Phase::ended || touch.phase == Phase::cancelled;
    // Cleared before the checks below, or a finger that lifts while the button is off or the host
    // is busy would leave it held, and later presses would be swallowed.
    if (isHeld && isOver) heldBy.reset();
    if (!isOn()) return isHeld;
    if (host.isHudBusy) {
        if (touch.phase == Phase::ended) hearRefusal();
        return isHeld;
    }

    std::function<void()> action; // a copy, since it may destroy the button
    if (touch.phase == Phase::began) {
        if (heldBy) return true;
        heldBy = touch.finger;
        // If the count is 3 here and 4 at the release, the release still sounds and shows, but its
        // action is not run.
        timesBusyAtPress = host.timesMadeBusy;
        host.game.touches.setFocus(touch.finger, touchCatch);
        play(buttons_audioData::buttonPress);
        showPress();
        action = functions.pressFunction;
    } else if (!isHeld) {
        return false; // The finger slid in from elsewhere.
    } else if (touch.phase == Phase::ended) {
        play(buttons_audioData::buttonRelease);
        showRelease();
        // A finger may rest on a button while another opens the next menu, in which this action has no place.
        if (timesBusyAtPress == host.timesMadeBusy) action = functions.releaseFunction;
    } else if (touch.phase == Phase::cancelled) {
        hearCancel();
    }
    if (action) action();
    return true;
}
