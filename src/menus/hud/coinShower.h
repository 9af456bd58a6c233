// The burst of coins or diamonds that springs out of a chest or a pack when the player is paid.
#pragma once

#include "display/sheet.h"
#include "sprites/definition.h"

class Game;

struct CoinArt {
    const sprites::Definition& data;
    std::string_view animation;
    double scaleMin = 0.9, scaleMax = 0.9;
};

struct CoinBurst {
    double width, height; ///< of the chest or pack
    double x = 0, y = 0;  ///< its middle, in the shower's view
    int count;
    double mostTime = 4000; ///< ms; of a sum that would take longer, only so many coins fly
};

/// All coins are made at the start. A burst of more takes back those that have flown longest.
class CoinShower {
public:
    explicit CoinShower(Game& game);
    ~CoinShower();

    const View view;

    /// Once, before the first burst.
    void coins_create(const CoinArt& art);
    /// Answers the ms that the burst lasts.
    double coins_explode(const CoinBurst& burst);

private:
    struct Coin;
    Coin& takeCoin();
    void launch(const CoinBurst& burst);
    void hide(Coin& coin);

    Game& game;
    Timers timers;
    std::vector<std::unique_ptr<Coin>> coins;
    std::vector<Coin*> freeCoins;
    int launches = 0;
};
