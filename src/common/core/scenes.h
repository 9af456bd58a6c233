// The scenes of the game, each with what it is opened with. app/start/scenes.cpp tells who makes them.
#pragma once

#include "core/levelData.h"
#include "ui/pages.h"

/// Without a place and a drawing, the level at the profile's position is played.
struct PlayParams {
    std::optional<CurrentPosition> place{};
    std::optional<LevelData> drawing{}; ///< pays and saves nothing; a place only lends it scenery and music
};

namespace scenes {

inline constexpr PageName<PlayParams> gameScene{"gameScene"};
inline constexpr PageName<> mainMenu{"mainMenu"};
inline constexpr PageName<> loadGameScene{"loadGameScene"};

} // namespace scenes
