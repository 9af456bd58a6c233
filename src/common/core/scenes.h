// The scenes of the game, each with what it is opened with. app/start/scenes.cpp tells who makes them.
#pragma once

#include "core/levelData.h"
#include "ui/pages.h"

/// Without a place and a drawing, the level at the profile's position is played.
struct PlayParams {
    std::optional<CurrentPosition> place{};
    std::optional<LevelData> drawing{}; ///< pays and saves nothing; a place only lends it scenery and music
};

struct TitleParams {
    bool isFirstClear = false; ///< the first level has just been won for the first time
};

namespace scenes {

inline constexpr PageName<> splash_braskoLogo{"splash_braskoLogo"};
inline constexpr PageName<> splash_firstGameplay{"splash_firstGameplay"};
inline constexpr PageName<TitleParams> splash_titleMovie{"splash_titleMovie"};
inline constexpr PageName<PlayParams> gameScene{"gameScene"};
inline constexpr PageName<> mainMenu{"mainMenu"};
inline constexpr PageName<> loadGameScene{"loadGameScene"};

} // namespace scenes
