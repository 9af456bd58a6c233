// Four layers of clouds that cross the screen from right to left without end. Each area has its own.
#pragma once

#include "sprites/spriteLoader.h"

class Game;

class CloudCreator {
public:
    /// Scatters the clouds of the area. They stand still until `start`.
    CloudCreator(Game& game, int area);

    void start();
    void stop() { timers.cancelAll(); }
    void changeArea(int area);

    const View backView, midView, frontView;

private:
    struct Cloud {
        Ref<Picture> picture;
        int layer;
    };
    void scatter();
    void cross(const Cloud& cloud, double longestDelay);
    void respawn(const Cloud& cloud);
    double drawY(const Cloud& cloud);

    Game& game;
    int area;
    std::vector<Cloud> clouds;
    Timers timers;
};
