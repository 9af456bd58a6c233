// Plays a level without hands or window. A way is a list of presses, each given when the digger next takes one, so it
// outlives every change of speed: L, R, D, quick double ones l, r, and _ for waiting until all rests.
#pragma once

#include "core/game.h"
#include "play/scene.h"

class Playthrough {
public:
    Playthrough(const Files& resources, const LevelData& level);

    /// Answers whether it did anything: nobody can press on when it is over.
    bool press(char letter);
    /// Answers how many presses of the way were given.
    int play(std::string_view way);
    bool isOver() const { return scene.hasWon || !isAlive(); }
    bool isAlive() const;

    /// One frame.
    void step() { game.step(frameTime); }
    /// Until he takes a command, or it is over.
    void awaitDigger();
    /// Until nothing moves any more. What never rests gets some seconds.
    void awaitRest();

    Game game;
    Scene scene;
    std::function<void()> onPress{}; ///< sees the level at each press

private:
    Listeners frames{game.bus};
};
