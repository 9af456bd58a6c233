// The tally of a level: what there is, what was taken, what comes out of the chests.
#pragma once

#include "engine/events.h"
#include "play/gameScore.h"

class Scene;

class GameManager {
public:
    explicit GameManager(Scene& scene);

    /// A new run of the level.
    void clearScore();

    /// Of all coins or diamonds of the level, and of those that were taken: in earlier runs, too.
    struct Points {
        int total = 0, collected = 0;
    };
    Points getPoints(std::string_view kind) const;

private:
    void score(const GameScore& event);

    Scene& scene;
    Listeners listeners;
};
