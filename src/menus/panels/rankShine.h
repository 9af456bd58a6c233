// The light on the card behind a new rank: rays that turn slowly, and four stars that twinkle.
#pragma once

#include "hud/panelBoard.h"

class RankShine {
public:
    /// It lies under whatever is added to the board afterwards. `middle` is where the badge will stand.
    RankShine(Game& game, PanelBoard& board, Point middle);

private:
    void addRays(Point middle);
    void addStars(Point middle);

    Game& game;
    PanelBoard& board;
    Timers timers;
};
