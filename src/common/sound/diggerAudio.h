// The digger's sounds.
#pragma once

#include "sound/cue.h"

struct DiggerAudio {
    Cue buttonPressInvalid{"audio/sfx/fe/badAction"};
    Cue moveA{"audio/sfx/gameplay/digger/PlyrMoveA_{1,2,3}"};
    Cue moveB{"audio/sfx/gameplay/digger/PlyrMoveB_{1,2,3}"};
    Cue fallA{"audio/sfx/gameplay/digger/PlyrFallA_{1,2,3}"};
    Cue fallB{"audio/sfx/gameplay/digger/PlyrFallB_{1,2,3}", 50};
    Cue land{"audio/sfx/gameplay/digger/PlyrLand_{1,2,3}"};
    Cue dash{"audio/sfx/gameplay/digger/PlyrDash_{1,2,3}"};
    Cue dig{"audio/sfx/gameplay/digger/PlyrDig_{1,2,3}"};
    Cue push{"audio/sfx/gameplay/digger/PlyrPushHeavy_{1,2,3}"};
    Cue thrown{"audio/sfx/gameplay/digger/PlyrThrown_{1,2,3}"};
    Cue slide{"audio/sfx/gameplay/digger/PlyrSlideIce_Loop"};
    Cue voxHappy{"audio/sfx/gameplay/digger/PlyrVoxHappy_{1,2,3,4,5}"}; ///< each has a text effect of its own
    Cue voxJibb{"audio/sfx/gameplay/digger/PlyrVoxJibb_{1,2,3,4}"};
    Cue voxExert{"audio/sfx/gameplay/digger/PlyrVoxExert_{1,2,3}"};
    Cue dieBurn{"audio/sfx/gameplay/{Death_Burn,Death_Burn_Vesk}"};
    Cue dieAnimal{"audio/sfx/gameplay/Animal_Fight_{1,2,3}"};
    Cue dashPoof{}; ///< only the ninja has one, and nothing plays it
};

/// By the outfit's id; the explorer's for an unknown one.
const DiggerAudio& diggerAudio(std::string_view outfit);
