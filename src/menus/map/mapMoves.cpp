/*
 * Chains timed poses into one movement and sends the event for a rising label of experience.
 */
#include "map/mapMoves.h"

#include "core/game.h"
#include "hud/feedbackLabels.h"

void playPoses(Timers& timers, const Ref<DisplayObject>& object, PoseStart start, std::span<const Pose> poses) {
    for (const Pose& pose : poses) {
        timers.newTransition(object, {.time = pose.time,
                                      .delay = start.delay,
                                      .y = start.y + pose.y,
                                      .xScale = start.scale * pose.xScale,
                                      .yScale = start.scale * pose.yScale,
                                      .transition = pose.transition});
        // The start is a copy, so its delay can serve as the running clock: from 0, the three
        // poses of a hop begin at 0, 210 and 378 ms.
        start.delay += pose.time;
    }
}

void giveExperience(Game& game, XpSource source, const Ref<Group>& group, Point place) {
    game.bus.send(
        CreateFeedback{.group = group, .x = place.x, .y = place.y, .ammount = PlayerRankManager::getXpValues(source)});
}
