// Gives the digger the presses of a way, each when he next takes it, so that a way outlives every change of speed:
// L, R, D, quick double ones l, r, d, and _ for waiting until all rests.
#pragma once

#include "digger/digger.h"

#include <string>

Button buttonOf(char letter);

class Hands {
public:
    Hands(Scene& scene, std::string_view way) : scene(scene), way(way) {}

    /// Between two frames.
    void update();
    bool isDone() const { return next == way.size(); }

    int refused = 0; ///< presses that he didn't take, however long they waited

private:
    /// Answers whether it is done with, one way or the other.
    bool give(char letter);

    Scene& scene;
    const std::string way;
    std::size_t next = 0;
    bool isHalfGiven = false; ///< of a double press
};
