// Plays a level without a window, much faster than a clock.
#pragma once

#include "core/game.h"
#include "scene/scene.h"

class Playthrough {
public:
    Playthrough(const Files& resources, const LevelData& level, const SceneSetup& setup = {});

    /// A way, as Hands give it. Answers whether the digger took every press of it.
    bool play(std::string_view way);
    /// Until he takes commands again, or it is over.
    void awaitDigger();
    void wait(double ms);

    bool isAlive() const;
    bool isOver() const { return scene.hasWon || !isAlive(); }
    /// He is out, and has left nothing behind that counts.
    bool isPerfect() const;

    Game game;
    Scene scene;

private:
    void step() { game.step(frameTime); }

    Listeners frames{game.bus};
};
