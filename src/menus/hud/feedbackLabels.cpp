/*
 * Lets labels rise from a spot and then fly to the target, where the experience is shown on
 * landing. createFeedback takes the labels of the pool in turn and sets a timer for the end of the
 * rise; fly then moves the label from its group to the screen. With a flight the whole takes 250 +
 * 500 + 400 + 350 = 1500 ms.
 */
#include "hud/feedbackLabels.h"

#include "core/game.h"
#include "core/kv_fonts.h"
#include "hud/hudHost.h"
#include "profile/earnedExperience.h"

namespace {

Ref<Text> newLabel(Game& game) {
    const Ref<Text> label = game.newText("+XP", {.font = std::string(kv_fonts::title),
                                                 .size = 45,
                                                 .emboss = TextStyle::Emboss{hudColors::ink, hudColors::ink}});
    label->fill = experienceGreen;
    label->isVisible = false;
    return label;
}

} // namespace

FeedbackLabels::FeedbackLabels(Game& game, Ref<DisplayObject> target)
    : game(game), target(std::move(target)), view(*game.stage.free), timers(game.timeline) {
    for (Ref<Text>& label : feedbackPool) label = newLabel(game);
}

FeedbackLabels::~FeedbackLabels() {
    // A label may still be in a caller's group, which can outlive this object.
    for (const Ref<Text>& label : feedbackPool) label->removeSelf();
}

void FeedbackLabels::createFeedback(const CreateFeedback& request) {
    Ref<Text>& label = feedbackPool[feedbackIndex];
    feedbackIndex = (feedbackIndex + 1) % feedbackPool.size();
    if (label->isRemoved()) label = newLabel(game); // It went with the group that it was rising in.

    (request.group ? *request.group : *view).insert(label);
    label->x = request.x;
    label->y = request.y;
    label->alpha = 0;
    label->isVisible = true;
    constexpr double riseDelay = 250, riseTime = 500;
    timers.newTransition(
        label, {.time = riseTime, .delay = riseDelay, .y = request.y - 80, .alpha = 1, .transition = outQuad});
    // The lambda holds a Ref of its own, since the pool's slot may get a new label meanwhile. The
    // goal is where the target stands at the request.
    timers.newTimer(riseDelay + riseTime, [this, label, goal = target->toContent({}), ammount = request.ammount] {
        fly(label, goal, ammount);
    });
}

void FeedbackLabels::fly(const Ref<Text>& label, Point goal, int ammount) {
    if (hiddenExperience(game) == 0) { // The bar shows all already, and a panel may be open.
        timers.newTransition(label, {.time = 200, .alpha = 0});
        return;
    }
    // Read before the insert, which changes the parent and with it the meaning of the label's
    // coordinates.
    const Point place = label->toContent({});
    view->insert(label);
    label->x = place.x;
    label->y = place.y;
    // Hidden at 150 ms and shown again at 300 ms, so the label is visible when the flight starts
    // at 400.
    timers.newTimer(150, 2, [label] { label->isVisible = !label->isVisible; });
    constexpr double flightDelay = 400, flightTime = 350;
    timers.newTransition(label,
                         {.time = flightTime, .delay = flightDelay, .x = goal.x, .y = goal.y, .transition = inOutQuad});
    timers.newTimer(flightDelay + flightTime, [this, label, ammount] {
        label->isVisible = false;
        showExperience(game, ammount);
    });
}
