/*
 * Builds the bubble as a hidden, tiny group and brings it to life by chained transitions. `appear`
 * stretches it, the end of that squashes it, and the end of the squash calls `settle`, which
 * brings in the portrait and the text. Each stage takes its target from the position the last one
 * reached, so the stages must run once and in this order. `pop` ends with the callback from the
 * content, while `appear` ends with the one it was given.
 */
#include "controls/bubble.h"

#include "core/game.h"
#include "core/kv_fonts.h"
#include "scene/fxManager.h"
#include "scene/scene.h"
#include "sprites/spriteLoader.h"
#include "sprites/tutorialSheets.h"

namespace {

constexpr double usualHeight = 250, screenMargin = 50, cornerRadius = 50;
constexpr double portraitRoom = 220; // units of the bubble's width that the text leaves free
constexpr double portraitSlide = 50, pointerSlide = 30;

/// How far the bubble is lifted towards its speaker.
double liftFor(std::string_view actor) { return actor.starts_with("Digger") ? 80 : actor == "Dog" ? 40 : 0; }

struct Puff {
    sprites::Keys offsetX;
    double rotation;
};
// Two mirrored pairs, so that the burst looks the same on both sides of the bubble.
constexpr Puff puffs[] = {{{-300, -50}, -90}, {{-150, -15}, -45}, {{150, 15}, 45}, {{300, 50}, 90}};

} // namespace

// `xdir` is worked out from `content` and `centre`, so both must stay declared before it. With the
// centre at 400, a speaker at 600 gives -1; one exactly at 400 gives 1.
Bubble::Bubble(Scene& scene, BubbleContent given)
    : scene(scene),
      content(std::move(given)),
      centre(scene.game.screen.contentWidth / 2),
      xdir(content.actorPos.x > centre ? -1 : 1),
      timers(scene.game.timeline) {
    addParts();
    view->anchor = Point{0.5, 0.5};
    view->x = centre;
    // For the dog at y 400 and no offset this is 360.
    view->y = content.actorPos.y + content.bOffset - liftFor(content.actor);

    view->xScale = view->yScale = 0.01;
    view->isVisible = false;
    point->y += pointerSlide;
    point->yScale = 0.1;
    text->alpha = portrait->alpha = portraitStroke->alpha = 0;
}

/// The parts lie around the middle of the bubble.
void Bubble::addParts() {
    Game& game = scene.game;
    const SpriteData sheet = game.spriteLoader->get(sprites::tutorialPortraits);
    const Size size = content.size.value_or(Size{game.screen.visible.width() - screenMargin, usualHeight});

    text = game.newText(
        content.text,
        {.font = std::string(kv_fonts::chat), .size = 34, .fill = rgb(20, 10, 20), .width = size.width - portraitRoom});
    text->x = xdir * 60 + 10;
    // The text has to exist first, since its wrapped height can raise the outline: a text 300 high
    // makes a box of 320 instead of 250.
    const auto shape =
        std::make_shared<Rectangle>(size.width, std::max(size.height, text->height() + 20), cornerRadius);

    point = sheet.newImage("bubblePoint");
    point->anchorY = 1;
    // The parts' x counts from the bubble's middle, so the centre is taken off: a speaker at 600
    // with the centre at 400 puts the pointer at 170.
    point->x = content.actorPos.x * 0.95 - centre;
    point->y = 40 - shape->height() / 2;

    portraitStroke = sheet.newImage(content.actor + "_stroke");
    portrait = sheet.newImage(content.actor);
    // Both go by the outline's width, so that it stays around the portrait.
    portrait->x = portraitStroke->x = xdir * (portraitStroke->width() / 4 - size.width / 2 - 35);
    point->xScale = portrait->xScale = portraitStroke->xScale = xdir;

    point->fill = shape->fill = portraitStroke->fill = rgb(content.tint.red, content.tint.green, content.tint.blue);
    for (const Ref<Picture>& part : {point, Ref<Picture>(shape), portraitStroke, portrait, text}) view->insert(part);
}

void Bubble::appear(std::function<void()> callback) {
    // The lambda reads the positions when it runs, after the first stretch. The bubble goes up 30,
    // down 40 and up 10, and so comes to rest at the height where it was built.
    const auto squash = [this, callback = std::move(callback)] {
        timers.newTransition(point, {.time = 180, .y = point->y + pointerSlide, .yScale = 1.1, .transition = outQuad});
        timers.newTransition(point, {.time = 200, .delay = 180, .yScale = 1, .transition = inOutSine});
        timers.newTransition(view, {.time = 180,
                                    .y = view->y + 40,
                                    .xScale = 1.1,
                                    .yScale = 0.9,
                                    .transition = inOutQuad,
                                    .onEnd = [this, callback] { settle(callback); }});
    };
    view->isVisible = true;
    timers.newTransition(
        view, {.time = 160, .y = view->y - 30, .xScale = 0.8, .yScale = 1.2, .transition = outCubic, .onEnd = squash});
}

void Bubble::settle(std::function<void()> callback) {
    constexpr double time = 200; // ms
    timers.newTransition(view, {.time = time, .y = view->y - 10, .xScale = 1, .yScale = 1, .transition = inSine});
    for (const Ref<Picture>& part : {portrait, portraitStroke}) {
        timers.newTransition(part,
                             {.time = time, .x = part->x + xdir * portraitSlide, .alpha = 1, .transition = outQuad});
    }
    // The text's transition carries the callback, which comes after about 160 + 180 + 200 = 540
    // ms.
    timers.newTransition(text, {.time = time, .alpha = 1, .transition = outSine, .onEnd = std::move(callback)});
}

void Bubble::pop() {
    timers.newTransition(
        view,
        {.time = 200, .xScale = 1.2, .yScale = 1.2, .alpha = 0, .transition = outCubic, .onEnd = content.callback});
    // The puffs are handed to the scene's effects with the bubble's present position, and don't
    // run on its own timers.
    for (const Puff& puff : puffs) {
        scene.fxManager->spawnFX({.preset = "itemPoof",
                                  .x = view->x,
                                  .y = view->y,
                                  .tint = content.tint,
                                  .scaleX = sprites::Keys{3, 3},
                                  .scaleY = sprites::Keys{3, 3},
                                  .offsetX = puff.offsetX,
                                  .offsetY = sprites::Keys{30, -30},
                                  .rotation = sprites::Keys{puff.rotation, 0}});
    }
}
