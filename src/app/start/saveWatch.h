// Tells the player when the device refuses to save, and saves all that he has as soon as there is room again.
#pragma once

#include "core/game.h"

class SaveWatch {
public:
    explicit SaveWatch(Game& game);
    ~SaveWatch();

    /// `why` is the key of a text. Further calls do nothing until everything has been saved.
    void tellPlayer(const char* why);

private:
    void tryAgain();

    Game& game;
    Timers timers;
    Listeners listeners;
    Handle nextTry; ///< pending from a refusal until everything has been saved
    bool isTold = false;
};
