// The five screens that no scene of the game opens. `kovalt_older SCREEN --script FILE [--window]` shows one. Each has
// a host that supplies the least it needs, and answers these lines of a script (script/script.h):
//
//     stageSelect   press play | exit | energy | level
//                   showLockedButton | showPlayButton | addMapStats stars|chest|crowns AREA
//     map           press LEVEL | animate_open | animate_closed
//                   unlockButton LEVEL | clearButton LEVEL | awardStars LEVEL COUNT | awardCrown LEVEL
//     scroll        press rollUp | animate_open | animate_closed
//     friends       press ID | selectAll | invite | sendRequest, print friends
//     social        press back | leaderboard | inbox, and the lines of hud/hudScript.h
#pragma once

#include "script/program.h"

#include <filesystem>

namespace older {

/// What makes a game start on the screen of this name; empty for an unknown name. The friends' pictures go to `caches`.
BeforeStart startOn(std::string_view screen, const std::filesystem::path& caches);

} // namespace older
