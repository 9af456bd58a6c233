/*
 * Builds a speech balloon from rounded boxes, a pointer and a text, and plays its entry and exit.
 * The constructor lays everything out at full size, notes the resting place in `finalX` and
 * `finalY`, and then shrinks the view and hides the text. Both animations are measured from that
 * resting place and run on the bubble's own timers, so that leaving can cut short an entry still
 * under way.
 */
#include "hud/speechBubble.h"

#include "core/game.h"
#include "sprites/hudSheets.h"
#include "sprites/spriteLoader.h"

namespace {

constexpr double cornerRadius = 30, outline = 7, textMargin = 12;
constexpr double hiddenScale = 0.0001;

// The transform turns one pointer frame to the chosen side. For the right and top sides
// `addPointer` returns early, and of their rows just the anchor counts.
struct PointerRow {
    double xScale, yScale, rotation;
    Point anchor = {0.6, 1}; ///< of the whole bubble
};
// In the order of BubblePoint.
constexpr PointerRow pointerRows[] = {
    {1, 1, -85, {0, 0.4}}, {-1, 1, -85}, {-1, -1, 45}, {1, -1, -45}, {-1, 1, 85}, {1, 1, 85}, {-1, 1, 45}, {-1, 1, -45},
};

struct AppearTimes {
    double stretch, squash, settle, text; ///< ms
};
// The first three add up to the time until `onEnd`: 208 + 234 + 260 = 702, and 80 + 180 + 150 =
// 410. The text starts with the settling, and in the fast set it is done 30 ms before it.
constexpr AppearTimes normalTimes{208, 234, 260, 260}, fastTimes{80, 180, 150, 120};

Ref<Rectangle> newBox(Size size, double border, const Colour& colour) {
    // The radius grows with the border, 30 to 37 for the outline, so that the rim is equally thick
    // round the corners.
    const auto box =
        std::make_shared<Rectangle>(size.width + 2 * border, size.height + 2 * border, cornerRadius + border);
    box->fill = colour;
    return box;
}

} // namespace

SpeechBubble::SpeechBubble(Game& game, const SpeechBubbleOptions& options) : timers(game.timeline) {
    const Box& visible = game.screen.visible;
    const double width = options.width.value_or(visible.width() - 60);
    text = game.newText(options.text, {.font = std::string(options.font),
                                       .size = options.fontSize,
                                       .align = options.align,
                                       .width = width - textMargin - 2 * options.padding});
    text->fill = options.textColor;
    text->alpha = 0;

    // With a padding of 10, a text 230 high makes the box 250 high even if 200 was asked.
    const Size box{width, std::max(options.height, text->height() + 2 * options.padding)};
    view->insert(newBox(box, outline, options.bubbleShadow));
    // The pointer lies between the two boxes: its light part covers the dark rim where it leaves
    // the bubble, and the light box hides its root.
    addPointer(game, options, box);
    view->insert(newBox(box, 0, options.bubbleColor));
    view->insert(text);

    const Point speaker = options.actorSpeaking.value_or(Point{0, visible.height() / 2 + 220});
    view->anchor = pointerRows[int(options.point)].anchor;
    // The tenth makes up for the usual anchor of 0.6: a bubble 400 wide with its speaker at 0
    // stands at 40 and reaches from -200 to 200. With the anchor of `leftUp`, 0, it begins 40 to
    // the right of the speaker instead.
    view->x = finalX = view->width() / 10 + speaker.x;
    view->y = finalY = speaker.y;
    view->xScale = view->yScale = hiddenScale;
}

void SpeechBubble::addPointer(Game& game, const SpeechBubbleOptions& options, Size box) {
    using enum BubblePoint;
    const bool isLeft = options.point == leftUp || options.point == leftDown;
    const bool isBelow = options.point == botLeft || options.point == botRight;
    if (!isLeft && !isBelow) return;

    const PointerRow& row = pointerRows[int(options.point)];
    const SpriteData sheet = game.spriteLoader->get(sprites::gameHud);
    // The frame has about the same size in pixels at both resolutions.
    const auto newPointer = [&] { return sheet.newImage("bubblePoint", sheet.scale * options.pointScale); };
    const Ref<Image> pointer = newPointer(), shadow = newPointer();
    for (const Ref<Image>& part : {shadow, pointer}) {
        part->xScale = row.xScale;
        part->yScale = row.yScale;
        part->rotation = row.rotation + options.pointRotation;
        // Both parts take the size of `pointer`, so they share one centre; the shadow is enlarged
        // afterwards and stands out evenly around the light part.
        part->x = options.pointOffset.x - (isLeft ? box.width / 2 + pointer->imageWidth / 4 : 0);
        part->y = options.pointOffset.y + (isBelow ? box.height / 2 - pointer->imageHeight / 4 : 0);
        view->insert(part);
    }
    pointer->fill = options.bubbleColor;
    shadow->fill = options.bubbleShadow;
    shadow->imageWidth += 4 * outline;
    shadow->imageHeight += 4 * outline;
}

void SpeechBubble::appear(std::function<void()> onEnd, Speed speed) {
    const AppearTimes& times = speed == Speed::fast ? fastTimes : normalTimes;
    const double settleStart = times.stretch + times.squash;
    // The three stages are queued at once, and each delay is the sum of the times before it. The
    // bubble shoots 40 above its place, dips 10 below it and comes to rest.
    timers.newTransition(
        view, {.time = times.stretch, .y = finalY - 40, .xScale = 0.8, .yScale = 1.2, .transition = outCubic});
    timers.newTransition(view, {.time = times.squash,
                                .delay = times.stretch,
                                .y = finalY + 10,
                                .xScale = 1.1,
                                .yScale = 0.9,
                                .transition = inOutQuad});
    timers.newTransition(view, {.time = times.settle,
                                .delay = settleStart,
                                .y = finalY,
                                .xScale = 1,
                                .yScale = 1,
                                .transition = inSine,
                                .onComplete = std::move(onEnd)});
    timers.newTransition(text, {.time = times.text, .delay = settleStart, .alpha = 1, .transition = outQuad});
}

void SpeechBubble::disappear(std::function<void()> callback) {
    // The callback comes last because the bubble may be gone after it; nothing here may touch a
    // member later. If the view has been removed already, it runs before `disappear` returns.
    const auto finish = [this, callback] {
        view->removeSelf();
        if (callback) callback();
    };
    if (view->isRemoved()) return finish();
    // Stages of an entry may still be waiting with their delays, and would pull the view back
    // while it shrinks.
    timers.cancelAll();
    timers.newTransition(text, {.time = 150, .alpha = 0, .transition = outQuad});
    timers.newTransition(view, {.time = 400,
                                .delay = 50,
                                .x = finalX + 60,
                                .y = finalY + 30,
                                .xScale = 0.001,
                                .yScale = 0.001,
                                .transition = inBack,
                                .onComplete = finish});
}
