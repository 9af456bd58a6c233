// The rolled end of the map's paper. The upper one turns and rustles while the map scrolls.
#pragma once

#include "core/game.h"

class PaperRoll {
public:
    enum class Turn { up, down };

    /// `length` is that between the outer edges of its ends, in units, before the roll is stretched by a tenth.
    PaperRoll(Game& game, double length, Turn resting);

    /// Turns with the paper, which has moved by so many units since the last call; a negative way goes up.
    void follow(double way);
    void stop();

    const View view;

private:
    void turn(Turn newTurn);
    void rustle(Turn turn);

    Game& game;
    Timers timers;
    std::array<Ref<Sprite>, 3> pieces;
    Turn currentTurn;
    Handle quiet; ///< pending while no new rustle may sound
};
