// The museum's wallet as the bottom bar shows it: a chest, a bar and the count. Each coin earned hops out of the chest.
#pragma once

#include "core/dropShadowText.h"
#include "museum/museumArt.h"

#include <deque>

class MuseumWallet {
public:
    MuseumWallet(Game& game, const MuseumArt& art);

    void show(int amount, int cap);
    void popCoin();

    const View view;
    const View countGroup; ///< holds the count, which is made smaller where it would not fit

private:
    struct Coin {
        explicit Coin(Timeline& timeline) : timers(timeline) {}
        Ref<Sprite> sprite, spark;
        Timers timers;
    };
    void putToRest(Coin& coin);

    Game& game;
    FillBar bar;
    DropShadowText count;
    const Ref<Image> chest;
    std::deque<Coin> coins; ///< used in turn
    std::size_t nextCoin = 0;
};
