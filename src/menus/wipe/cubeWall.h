// What the wipe looks like: cubes that fall and slide away, and the game's name in two words upon them.
#pragma once

#include "core/game.h"

class CubeWall {
public:
    explicit CubeWall(Game& game);

    /// The bottom row falls first. Returns the ms after which the screen counts as covered.
    double fall(bool hasTitle);
    /// The outer columns leave first. Returns the ms after which nothing of the wall is in sight.
    double slideAway();
    void hide();

private:
    struct Cube {
        Ref<Image> image;
        int column, rowFromBottom; ///< from 0
        Point rest;                ///< of its bottom centre
    };

    void build();
    void drop(const Cube& cube);
    void slide(const Cube& cube);
    void popUp(const Ref<Image>& word, double delay);
    void blowAway(const Ref<Image>& word, double delay);

    Game& game;
    const Box screen;
    const double scale; ///< five cubes of 100 fill the screen's width
    const int rows;
    const View view;
    Timers timers;
    std::vector<Cube> cubes;
    Ref<Image> firstWord, secondWord;
};
