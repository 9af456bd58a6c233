// The state of the HUD that shows the ranking of friends. No scene of the game registers it.
#pragma once

#include "friends/friendPictures.h"
#include "hud/hudState.h"
#include "hud/lowerHudBar.h"

namespace older {

struct SocialMenu {
    static constexpr std::string_view name = "socialMenu";
};

/// The buttons that a host of this state gives its lower bar.
inline constexpr BarSlot socialBarLayout[] = {
    {BarButton::back, 1, rgb(185, 76, 76)},
    {BarButton::leaderboard, 2, rgb(255, 168, 74)},
    {BarButton::inbox, 3, hudColors::valid},
};

void addSocialMenuState(HudStates& states, const PictureSource& pictures);

} // namespace older
