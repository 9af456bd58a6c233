// The tally of a level: what there is, what was collected and what comes out of the chests. It keeps no history: an
// item that undo restores reports that itself.
#pragma once

#include "base/events.h"
#include "scene/gameScore.h"
#include "scene/score.h"

class Scene;

class GameManager {
public:
    explicit GameManager(Scene& scene);

    /// A new run of the level: all that it holds is there again.
    void clearScore();
    Score getScore() const;
    int digsLeft() const { return score.dig.collected; }

    /// The values of all coins or diamonds of the level, and of those that were found in earlier runs.
    struct Points {
        int total = 0, collected = 0;
    };
    Points getPoints(ScoreType kind) const;

    /// Rolls what each chest holds, collected or not. The player's luck affects the rolls, and they change it.
    std::vector<const Loot*> getLootDrop();

private:
    void hear(const GameScore& event);
    void collect(const GameScore& event, Bucket& bucket);
    Bucket& bucketOf(ScoreType type);
    const Loot& roll(int quality);

    Scene& scene;
    Listeners listeners;
    Score score;
    double startTime = 0; ///< s, of the wall clock
};
