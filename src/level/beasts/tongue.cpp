/*
 * Draws the tongue as one band scaled from a fixed end at the mouth, with a separate tip moved to
 * the same reach. The scale is worked out from `band->x`, so `show` has to place the band before
 * `shoot` or `retract` gives a sensible length. Each of these two moves the tip and rescales the
 * band over the same time.
 */
#include "beasts/tongue.h"

#include "core/game.h"
#include "scene/scene.h"
#include "scene/viewManager.h"
#include "sprites/beastSheets.h"
#include "sprites/spriteLoader.h"

Tongue::Tongue(Occupant& frog) : frog(frog) {
    const SpriteData art = frog.scene.game.spriteLoader->get(sprites::moleBatFrog);
    band = art.newSprite("frog_tongue");
    tip = art.newImage("Tongue_Tip");
    band->onSprite = [this](SpritePhase phase) {
        if (phase == SpritePhase::ended && band->sequence() == "frog_tongue_hit")
            band->setSequence("frog_tongue_stretch");
    };
    frog.replay.add(band);
    frog.replay.add(tip);
    hide();
}

Tongue::~Tongue() {
    band->removeSelf();
    tip->removeSelf();
}

void Tongue::show(Point mouth, int facing, double reachX) {
    frog.keepForUndo();
    // The band is anchored at its mouth end, so a change of scale moves only the far end. With the
    // mouth at 100, a reach of 340 and a width of 120, the scale is 2.
    band->anchorX = facing > 0 ? 0 : 1;
    band->x = mouth.x;
    band->y = tip->y = mouth.y;
    band->xScale = scaleFor(reachX);
    tip->x = reachX;
    tip->xScale = 1;
    band->isVisible = tip->isVisible = true;
}

void Tongue::hide() {
    band->isVisible = tip->isVisible = false;
    band->setSequence("frog_tongue");
}

void Tongue::shoot(double reachX, double time, std::function<void()> onEnd) {
    frog.timers.newTransition(tip, {.time = time, .x = reachX});
    frog.timers.newTransition(band, {.time = time, .xScale = scaleFor(reachX), .onEnd = std::move(onEnd)});
}

void Tongue::retract(double time, std::function<void()> onEnd) {
    frog.keepForUndo();
    // The tip shrinks in the second half: for 300 ms it starts at 149 and is done at 299, just
    // before the band's `onEnd`.
    frog.timers.newTransition(
        tip, {.time = time / 2, .delay = std::max(0.0, time / 2 - 1), .xScale = leastScale, .transition = outExpo});
    frog.timers.newTransition(tip, {.time = time, .x = band->x, .transition = outExpo});
    frog.timers.newTransition(band,
                              {.time = time, .xScale = leastScale, .transition = outExpo, .onEnd = std::move(onEnd)});
}

void Tongue::twang() {
    band->setSequence("frog_tongue_hit");
    band->play();
}

void Tongue::updateViewPlacement() {
    frog.scene.viewManager->insertObject(band, ViewLayer::gameSpaceOver, frog.sortOrder());
    frog.scene.viewManager->insertObject(tip, ViewLayer::gameSpaceOver, frog.sortOrder());
}
