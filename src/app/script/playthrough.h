// Plays a level without a window, much faster than a clock. Tests, benchmarks and the level tools all use it.
#pragma once

#include "core/game.h"
#include "digger/digger.h"
#include "scene/scene.h"
#include "script/hands.h"

class Playthrough {
public:
    Playthrough(const Files& resources, const LevelData& level, const SceneSetup& setup = {});

    /// A way, as Hands give it. Answers whether the digger took every press of it.
    bool play(std::string_view way);
    /// The same by a person's finger on the buttons.
    bool tap(std::string_view way);
    /// Waits for the digger, then presses the button whether or not he takes it.
    void press(Button button);
    /// Until he takes commands again, or it is over.
    void awaitDigger();
    void wait(double ms);
    /// Takes back so many moves, or as many as there are, and watches each step for `pause` ms.
    void undo(int moves = 1, double pause = 0);
    void restart();

    bool isAlive() const;
    bool isOver() const { return scene.hasWon || !isAlive(); }
    /// He is out, and has left nothing behind that counts.
    bool isPerfect() const;

    Game game;
    Scene scene;

private:
    void step() { game.step(frameTime); }
    bool follow(Hands hands, std::size_t presses);

    Listeners frames{game.bus};
    Timers fingers{game.timeline};
};
