/*
 * Keeps one set of sounds for each area and hands it out by number; a row sets only two cues, and
 * the others come from the defaults in WorldAudio.
 */
#include "sound/worldAudio.h"

#include <algorithm>

const WorldAudio& worldAudio(int area) {
    static constexpr WorldAudio areas[] = {
        {.gameplayMusic{"audio/music/world1/area1/gameplay_1_{1,2,3}", 100, true},
         .startArea{"audio/music/world1/area1/Amb_Loop"}},
        {.gameplayMusic{"audio/music/world1/area2/gameplay_2_{1,2,3}", 100, true},
         .startArea{"audio/music/world1/area2/Amb_Loop"}},
        {.gameplayMusic{"audio/music/world1/area3/gameplay_3_{1,2,3}", 100, true},
         .startArea{"audio/music/world1/area3/Amb_Loop"}},
        {.gameplayMusic{"audio/music/world1/area4/gameplay_4_{1,2,3}", 100, true},
         .startArea{"audio/music/world1/area4/Amb_Loop"}},
        {.gameplayMusic{"audio/music/world1/area5/gameplay_5_{1,2,3}", 100, true},
         .startArea{"audio/music/world1/area5/Amb_Loop"}},
    };
    // The number is clamped before 1 is taken off, so 0 gives the first row and 9 the fifth. A
    // sixth row would stay out of reach until the 5 is raised.
    return areas[std::clamp(area, 1, 5) - 1];
}
