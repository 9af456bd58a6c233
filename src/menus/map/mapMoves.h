// Small moves that the dots, the stars and the crown of the map share.
#pragma once

#include "display/timeline.h"
#include "profile/playerRankManager.h"

#include <span>

class Game;

constexpr double vanished = 0.0001; ///< the scale of what is about to pop up

/// Where an object is after so many ms, counted from its rest: a way down, and factors of its scale.
struct Pose {
    double time, y, xScale, yScale;
    Ease transition;
};

inline constexpr Pose hopPoses[] = {{210, -20, 0.85, 1.2, outExpo}, {168, 5, 1.1, 0.9, inExpo}, {84, 0, 1, 1, outQuad}};
/// Leaps up stretched, drops squashed, and settles.
inline constexpr std::span<const Pose> hop = hopPoses;

struct PoseStart {
    double y, scale; ///< at rest
    double delay;    ///< ms
};

/// Takes the object through the poses, one after the other.
void playPoses(Timers& timers, const Ref<DisplayObject>& object, PoseStart start, std::span<const Pose> poses);

/// A "+XP" label rises from a place in the group. The top bar shows the experience when the label has reached it.
void giveExperience(Game& game, XpSource source, const Ref<Group>& group, Point place);
