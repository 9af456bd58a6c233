// Ten sparks that twinkle now and then over a prize.
#pragma once

#include "display/sheet.h"
#include "display/timeline.h"

#include <array>

class Game;

class Sparks {
public:
    /// They appear at random points of the area, which is in the units of `view`.
    Sparks(Game& game, const Box& area) : Sparks(game, area, area) {}
    /// The first twinkle of each spark has an area of its own.
    Sparks(Game& game, const Box& firstArea, const Box& area);

    const View view;

    void start();
    void stop();

private:
    void twinkleAfter(const Ref<Sprite>& spark, const Box& where, double least, double most);
    void hide(Sprite& spark);

    Game& game;
    const Box firstArea, area;
    std::array<Ref<Sprite>, 10> sparks;
    Timers timers;
};
