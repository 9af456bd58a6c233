// How a script asks something of a room. Whoever can do it listens, and answers:
//
//     listeners.listen<ScriptLine>([this](const ScriptLine& line) {
//         if (line.words[0] == "print" && line.words[1] == "player") line.answer(valueOf(record));
//     });
#pragma once

#include "base/json.h"

#include <functional>
#include <string>
#include <vector>

struct ScriptLine {
    std::vector<std::string> words;                ///< without its time; a single word is followed by an empty one
    std::function<void(const Value& told)> answer; ///< with nothing, when there is nothing to tell
};
