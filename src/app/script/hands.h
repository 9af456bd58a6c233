// Gives the digger the presses of a way. Each comes when he next takes a command, so a way survives any change of
// speeds. L, R and D are presses, l, r and d quick double ones, and _ waits until everything rests.
// For what never rests there is ~, which waits until the grid next changes by itself, 3 s at most, and 300 ms more.
#pragma once

#include "digger/digger.h"

#include <functional>
#include <optional>
#include <string>
#include <vector>

Button buttonOf(char letter);

constexpr int tapTime = 100; ///< ms that a person's finger stays on a button

/// A finger touches one of the three command buttons, and `timers` lift it.
void touchButton(const Scene& scene, Timers& timers, Button button, double time = tapTime);

class Hands {
public:
    /// With `tap` the presses go through it, at the pace of a person's finger.
    Hands(Scene& scene, std::string_view way, std::function<void(Button)> tap = {})
        : scene(scene), way(way), tap(std::move(tap)) {}

    /// Between two frames.
    void update();
    bool isDone() const;

    int refused = 0; ///< presses that he didn't take, however long they waited

private:
    /// Answers whether it is done with, one way or the other.
    bool give(char letter);
    bool awaitChange();

    Scene& scene;
    const std::string way;
    const std::function<void(Button)> tap;
    double nextTap = 0; ///< play time; until then the finger is busy
    std::size_t next = 0;
    bool isHalfGiven = false; ///< of a double press

    /// How an occupant stood when a wait began.
    struct Sighting {
        const Occupant* occupant;
        Place place;
        bool isClosed;
        bool isOutdated() const;
    };
    struct Watch {
        std::vector<Sighting> sightings{}; ///< empty once the grid has changed
        double end;                        ///< play time
    };
    std::optional<Watch> watch; ///< during a ~
};
