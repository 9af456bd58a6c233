// The bottle that stands for lives in the top bar and in the refill panel.
#pragma once

#include "core/spineHelper.h"
#include "sprites/livesSheet.h"

inline Ref<SpineHelper> newLivesIcon(Game& game) {
    const auto icon = std::make_shared<SpineHelper>(game, SpineParams{.spineJson = sprites::livesSkeleton,
                                                                      .spriteData = sprites::lives,
                                                                      .animationName = "Life_Idle",
                                                                      .animLoop = false});
    icon->xScale = icon->yScale = 0.87;
    return icon;
}
