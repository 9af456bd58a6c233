// From the first line of code to the first scene.
#pragma once

#include "core/game.h"
#include "core/scenes.h"
#include "start/saveWatch.h"
#include "start/scenes.h"

struct LaunchArguments {
    /// The kind of notification that was opened, if one launched the game: the `alertType` it carries.
    std::optional<std::string> notificationType{};
    std::optional<double> seed{};     ///< of chance, in place of the clock
    std::optional<PlayParams> play{}; ///< a level to start in, in place of the usual first scene
    SceneOpener scene = nullptr;      ///< any other scene to start in
    bool hasFolder = true;            ///< for the saved boxes; without one they are only in memory
};

/// What runs for as long as the game does.
class StartUp {
public:
    /// All of it comes before the first frame. What waits for answers goes on later.
    StartUp(Game& game, const LaunchArguments& launch);

private:
    Timers timers;
    SaveWatch saveWatch;
};
