// From the first line of code to the first scene.
#pragma once

#include "core/game.h"

#include <any>

struct LaunchArguments {
    /// The kind of notification that was opened, if one launched the game: the `alertType` it carries.
    std::optional<std::string> notificationType{};
    std::optional<double> seed{}; ///< of chance, in place of the clock
    std::string firstScene{};     ///< the menu, or on the first run the first level
    std::any params{};
};

/// What runs for as long as the game does.
class StartUp {
public:
    /// All of it comes before the first frame. What waits for answers goes on later.
    StartUp(Game& game, const LaunchArguments& launch);

private:
    Timers timers;
};
