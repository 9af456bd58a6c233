/*
 * Shows what was just collected as a popup that fades in while it rises, stays a moment and blinks
 * away. The constructor builds the popups hidden, and `collectFeedback` takes the next in the
 * ring, so several can be on screen together. A popup owns its timers, so reusing one leaves the
 * others running.
 */
#include "controls/feedback.h"

#include "core/game.h"
#include "scene/scene.h"
#include "scene/viewManager.h"
#include "sprites/interfaceSheets.h"

namespace {

constexpr double blink = 200; // ms
constexpr int blinks = 5;
constexpr double rise = 70; // units
constexpr double small = 0.001;

} // namespace

Feedback::Feedback(Scene& scene) {
    const SpriteData icons = scene.game.spriteLoader->get(sprites::gameIcons);
    iconScale = icons.scale;
    for (Popup& popup : popups) {
        popup.text = scene.game.newText("+99", {.font = std::string(kv_fonts::title), .size = 40});
        popup.text->fill = rgb(255, 237, 113);
        popup.icon = icons.newSprite("gold");
        popup.view->insert(popup.text);
        popup.view->insert(popup.icon);
        popup.timers = std::make_unique<Timers>(scene.game.tnt);
        scene.viewManager->insertObject(popup.view, ViewLayer::feedback);
    }
    resetFeedback();
}

void Feedback::collectFeedback(const CollectFeedback& params) {
    Popup& popup = popups[next];
    next = (next + 1) % popups.size();

    const bool isStar = params.type == "star";
    popup.icon->isVisible = isStar || params.type == "gold" || params.type == "diamond";
    if (popup.icon->isVisible) popup.icon->setSequence(params.type);
    // Divides out the scale of the sheet: at a sheet scale of 2 a gold icon gets 0.3, a star 0.6.
    popup.icon->xScale = popup.icon->yScale = (isStar ? 1.2 : 0.6) / iconScale;
    popup.text->setText(params.text);
    if (params.color) popup.text->fill = *params.color;
    popup.text->isVisible = !isStar;
    // Needs the new text set first, as it uses its width: a text 60 wide puts the icon at 45.
    popup.icon->x = isStar ? 0 : popup.text->width() / 2 + 15;

    // After ten collections a popup comes round again, and what is left of its old blinking would
    // hide the new one.
    popup.timers->cancelAll();
    popup.view->x = params.x;
    popup.view->y = params.y;
    popup.view->alpha = 0;
    popup.view->isVisible = true;
    popup.view->toFront();
    const double riseTime = isStar ? 400 : 200;
    popup.timers->newTransition(popup.view, {.time = riseTime,
                                             .delay = params.delay,
                                             .y = params.y - rise,
                                             .xScale = 1,
                                             .yScale = 1,
                                             .alpha = 1,
                                             .transition = isStar ? outBack : outExpo});
    // By default a number waits 100 + 200 + 300 = 600 ms. The five toggles then start from
    // visible, so the odd count leaves it hidden.
    popup.timers->newTimer(params.delay + riseTime + params.stay, [&popup] {
        popup.timers->newTimer(blink, blinks, [&popup] { popup.view->isVisible = !popup.view->isVisible; });
    });
}

void Feedback::resetFeedback() {
    for (Popup& popup : popups) {
        popup.timers->cancelAll();
        popup.view->isVisible = false;
        popup.view->xScale = popup.view->yScale = small;
    }
}
