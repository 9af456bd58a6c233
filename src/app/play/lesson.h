// What a dog teaches, as the level's tutorial file says it. The file holds one list of steps for each dog:
//
//     [[{"type": "normal", "actor": "Dog", "offset": 200, "bOffset": 40},
//       {"type": "video", "video": "dig", "actionType": "player", "action": "digDown"}]]
//
// A bubble's text stands in the language files, under "tutorials", area, level, dog and step. The last step may give
// the digger a command. A step with "controls" is shown only in that control style: "oneHanded", which has the buttons,
// or "touch".
#pragma once

#include "base/files.h"
#include "core/levelData.h"

struct LessonStep {
    int number;                     ///< in the file, from 1
    std::string actor{};            ///< who speaks in a bubble; empty for a film
    std::optional<double> offset{}; ///< the camera looks so much further down
    double bOffset = 0;             ///< the bubble stands so much lower
    std::string film{};             ///< its path; empty for a bubble
};

struct Lesson {
    std::vector<LessonStep> steps;
    std::string command; ///< for the digger; may be empty
};

/// A step that cannot be shown is left out. It gives a line in the log, and so does a lesson without steps.
Lesson loadLesson(const Files& files, const CurrentPosition& place, int dog, const std::string& controls);
