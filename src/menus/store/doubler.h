// While the starter pack is owned, every panel that pays gold pays twice as much and shows a badge.
#pragma once

#include "core/game.h"
#include "profile/profileManager.h"
#include "store/products.h"

inline bool ownsDoubler(const Game& game) {
    return game.profileManager->getPurchases(std::string(products::starterPack));
}

inline Ref<Image> newDoublerBadge(Game& game) { return game.newImage("images/FE/multiplier_icon.png", Size{92, 58}); }

/// After the delay the badge comes down like a rubber stamp.
inline void stampDoublerBadge(Game& game, Timers& timers, const Ref<Image>& badge, double delay,
                              std::function<void()> onLanding) {
    badge->alpha = 0;
    badge->xScale = badge->yScale = 2;
    const auto land = [&game, &timers, badge, onLanding = std::move(onLanding)] {
        badge->xScale = badge->yScale = 1.2;
        badge->rotation = game.looks.whole(-15, 15);
        onLanding();
        timers.newTimer(150, [badge] {
            badge->xScale = badge->yScale = 1;
            badge->rotation = 0;
        });
    };
    timers.newTransition(
        badge,
        {.time = 500, .delay = delay, .xScale = 1, .yScale = 1, .alpha = 1, .transition = inQuad, .onEnd = land});
}
