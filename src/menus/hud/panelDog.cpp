/*
 * Shows one dog as two skeletons, one in the back view and one in the front view, so that a card
 * can lie between them. They share a starting place and get the same moves and matching
 * animations, which keeps them looking like one body. dogAppear starts the rise and schedules the
 * bubble, the bark and the idle loop; that loop reschedules itself until the timers are cancelled.
 */
#include "hud/panelDog.h"

#include "core/spineHelper.h"
#include "sprites/storeSheets.h"

namespace {

constexpr double riseTime = 300, bubbleDelay = 650, barkDelay = 750, idleDelay = 1420;    // ms
// The two bobs run from 40 to 353 and from 373 to 686, and the next round's first bob starts at
// about 707. Keep these gaps when changing a time, or two transitions will pull at the bubble's y
// at once.
constexpr double idleRound = 2000.0 / 3, bobDelay = 40, bobTime = 313, bobInterval = 333; // ms
constexpr double bobHeight = 6;
constexpr Size bubbleSize{300, 100};

Point startOf(const PanelDogOptions& options) {
    return {-options.frameWidth / 2 + 56, -options.frameHeight / 2 + options.startOffset};
}

/// From here the bubble's pointer ends at his snout.
Point speakerOf(const PanelDogOptions& options) {
    const Point start = startOf(options);
    return {start.x + 32, start.y - options.bubbleOffset - 8};
}

/// The largest size at which the words leave the bubble as high as it is.
double fontSizeFor(Game& game, const std::string& text) {
    // Tries 50, 48, 46 and so on, laying the text out anew each time. 24 is the floor and is taken
    // even if the words are still too high.
    TextStyle style{.font = std::string(kv_fonts::title), .size = 50, .width = bubbleSize.width - 32};
    while (style.size > 24 && game.newText(text, style)->height() > bubbleSize.height - 10) style.size -= 2;
    return style.size;
}

} // namespace

// addSkeleton inserts into back and front while the members are being initialised, so both views
// must stay declared before head and paws.
PanelDog::PanelDog(Game& game, const PanelDogOptions& options)
    : endY(-options.frameHeight / 2 + options.endOffset),
      head(addSkeleton(game, *back, startOf(options))),
      paws(addSkeleton(game, *front, startOf(options))),
      bubble(game, {.text = options.text,
                    .fontSize = fontSizeFor(game, options.text),
                    .font = kv_fonts::title,
                    .width = bubbleSize.width,
                    .height = bubbleSize.height,
                    .actorSpeaking = speakerOf(options),
                    .point = BubblePoint::leftUp,
                    .pointOffset = {38, -4},
                    .pointScale = 0.8}),
      timers(game.timeline) {
    front->insert(bubble.view);
}

PanelDog::~PanelDog() = default;

Ref<SpineHelper> PanelDog::addSkeleton(Game& game, Group& group, Point place) {
    const auto skeleton = std::make_shared<SpineHelper>(
        game,
        SpineParams{.spineJson = "data/spine/dog/fe/skeleton.json", .spriteData = sprites::menuDog, .animLoop = false});
    skeleton->x = place.x;
    skeleton->y = place.y;
    skeleton->isVisible = false;
    group.insert(skeleton);
    return skeleton;
}

void PanelDog::dogAppear() {
    // Without this, a second call would leave the earlier idle loop running beside the new one.
    timers.cancelAll();
    for (const Ref<SpineHelper>& part : {head, paws}) {
        part->isVisible = true;
        timers.newTransition(part, {.time = riseTime, .y = endY, .transition = outQuad});
    }
    play("appear");
    timers.newTimer(bubbleDelay, [this] { bubble.appear(); });
    timers.newTimer(barkDelay, [this] { play("bark"); });
    timers.newTimer(idleDelay, [this] { dogIdleLoop(); });
}

void PanelDog::play(const std::string& animation) {
    // One name drives both halves: "bark" plays "barkBack" on the head and "barkFront" on the
    // paws, so the skeleton needs both for each move.
    head->changeAnimation({.newAnimation = animation + "Back", .loop = false});
    paws->changeAnimation({.newAnimation = animation + "Front", .loop = false});
}

void PanelDog::dogIdleLoop() {
    play("idle");
    const auto bob = [this](double delay, double offset) {
        timers.newTransition(bubble.view,
                             {.time = bobTime, .delay = delay, .y = bubble.finalY + offset, .transition = outBack});
    };
    bob(bobDelay, bobHeight);
    bob(bobDelay + bobInterval, -bobHeight);
    timers.newTimer(idleRound, [this] { dogIdleLoop(); });
}
