// The music of the areas, and the wall that follows the digger in some levels.
#pragma once

#include "sound/cue.h"

struct WorldAudio {
    Cue gameplayMusic; ///< streams, but for `startArea`
    Cue startArea;
    Cue ambient{"audio/music/world1/ambient", 50, true};
    Cue collapse{"audio/music/world1/collapseLoop", 100, true};
    Cue final{"audio/music/KVT_Theme", 100, true};
    Cue exit{"audio/music/world1/exitCue", 100, true};
};

/// Of area 1 to 5.
const WorldAudio& worldAudio(int area);

namespace collapseAudioData {
inline constexpr Cue collapseUnstable{"audio/sfx/gameplay/caveCollapse/CollapseUnstable_1"};
inline constexpr Cue collapseFall{"audio/sfx/gameplay/caveCollapse/CollapseFall_1"};
} // namespace collapseAudioData
