// What a script may do and ask in a level:
//
//     press down 50       a finger on a button, for 50 ms, not 100  print player
//     command digRight    a state, whatever the buttons say         print cell 3 5
//     way RRD_l           presses, each when he next takes it       print grid
//     taps RRD_l          the same by a person's finger
//     skip lessons        from now on each ends as it opens
//
// A way waits while the dog gives his lesson. `route lesson` taps the next bubble or film away.
#pragma once

#include "base/events.h"
#include "script/hands.h"

class GameScene;
struct ScriptLine;

class ScriptAnswers {
public:
    explicit ScriptAnswers(GameScene& play);

private:
    void hear(const ScriptLine& line);
    bool press(const std::string& button, double time);
    Value describePlayer() const;
    Value describeCell(GridCell place) const;

    Scene& scene;
    Listeners listeners;
    Timers timers;
    std::optional<Hands> hands;
    bool skipsLessons = false;
};
