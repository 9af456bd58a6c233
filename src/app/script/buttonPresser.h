// A script's finger on the named buttons. Its touches are real, so whatever covers a button takes them.
#pragma once

#include "base/random.h"
#include "core/namedButton.h"

#include <deque>

class ButtonPresser {
public:
    /// Answers false when no button of this name is in view.
    bool press(Engine& engine, const std::string& name);
    /// Presses each of these as soon as it would answer, after those of earlier routes.
    void route(const std::vector<std::string>& names, int line);
    /// Presses any button in view, or the back key, so many times and 0 to 1,500 ms apart.
    void monkey(int presses, double seed);

    struct Waypoint {
        std::string name;
        int line; ///< of the script
    };
    /// Between frames. Answers the button of a route that has not answered for 30 s; the route is then given up.
    std::optional<Waypoint> step(Engine& engine);
    bool isDone() const { return waypoints.empty() && monkeyPresses == 0 && fingers.empty(); }

private:
    struct Finger {
        int id;
        Point place;
        double liftTime;
    };
    void touch(Engine& engine, Point place);
    void liftFingers(Engine& engine);
    std::optional<Waypoint> followRoute(Engine& engine);
    void letMonkeyPress(Engine& engine);

    std::vector<Finger> fingers;
    int lastFinger = 100; ///< The lower numbers belong to taps and to the command buttons.
    std::deque<Waypoint> waypoints;
    std::optional<double> waitingSince;
    Random chance;
    int monkeyPresses = 0;
    double nextMonkeyPress = 0;
};
