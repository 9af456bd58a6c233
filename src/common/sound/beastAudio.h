// The sounds of the beasts.
#pragma once

#include "sound/cue.h"

namespace batAudioData {
// With no braces this is a single file: variants() gives 1 and path() returns the text unchanged.
// A cue has no field for looping, so the file's name alone doesn't make it repeat.
inline constexpr Cue sleep{"audio/sfx/gameplay/bat/BatIdle_Loop"};
// Three recordings, numbered from 1: path(2) gives "audio/sfx/gameplay/bat/BatAwake_2".
inline constexpr Cue awake{"audio/sfx/gameplay/bat/BatAwake_{1,2,3}"};
inline constexpr Cue dive{"audio/sfx/gameplay/bat/BatDive_{1,2,3}"};
inline constexpr Cue flyUp{"audio/sfx/gameplay/bat/BatFlyUp_{1,2,3}"};
inline constexpr Cue hit{"audio/sfx/gameplay/bat/BatHit_1"}; ///< nothing plays it
// The 1 stands outside any braces, so it is part of the file's name and not a choice.
inline constexpr Cue batDeath{"audio/sfx/gameplay/bat/BatDies_1"};
// The frog and the mole name this same file in cues of their own. A new recording under this name
// changes them too, while a new path here changes the bat alone.
inline constexpr Cue deathPoof{"audio/sfx/gameplay/EnemyPoof"};
} // namespace batAudioData

namespace frogAudioData {
inline constexpr Cue idle{"audio/sfx/gameplay/frog/FrogIdle_OneShot_{1,2,3,4}"}; ///< nothing plays it
inline constexpr Cue thrown{"audio/sfx/gameplay/Thrown_{1,2,3}"};                ///< nothing plays it
inline constexpr Cue awake{"audio/sfx/gameplay/frog/FrogAwake_{1,2,3}"};
inline constexpr Cue land{"audio/sfx/gameplay/frog/FrogLand_1"};
inline constexpr Cue swallow{"audio/sfx/gameplay/frog/FrogSwallow_{1,2,3}"};
inline constexpr Cue tongueHit{"audio/sfx/gameplay/frog/FrogTongueHit_{1,2,3}"};
inline constexpr Cue tongueOut{"audio/sfx/gameplay/frog/FrogTongueOut_{1,2,3}"};
inline constexpr Cue tongueRetract{"audio/sfx/gameplay/frog/FrogTongueRetract_{1,2,3}"};
inline constexpr Cue ballLand{"audio/sfx/gameplay/frog/FrogBallLand_{1,2,3}"};
inline constexpr Cue ballRoll{"audio/sfx/gameplay/frog/FrogBallRoll_1"};
inline constexpr Cue ballSteppedOn{"audio/sfx/gameplay/frog/FrogBallSteppedOn_{1,2,3}"};
// Shares its file with the mole's slide, but not its volume, since each cue holds its own.
inline constexpr Cue ballSlide{"audio/sfx/gameplay/IceSlideLoop"};
inline constexpr Cue deathFrog{"audio/sfx/gameplay/frog/FrogDies_1"};
// The items can be whole names: variants() is 2, path(1) ends in Death_Burn and path(2) in
// Death_Burn_Vesk.
inline constexpr Cue deathFire{"audio/sfx/gameplay/{Death_Burn,Death_Burn_Vesk}"};
inline constexpr Cue deathPoof{"audio/sfx/gameplay/EnemyPoof"};
} // namespace frogAudioData

namespace moleAudioData {
inline constexpr Cue bump{"audio/sfx/gameplay/mole/MoleBump_{1,2,3}"};
inline constexpr Cue moveA{"audio/sfx/gameplay/mole/MoleMoveA_{1,2,3}"};
inline constexpr Cue land{"audio/sfx/gameplay/mole/MoleLand_1"};
inline constexpr Cue slide{"audio/sfx/gameplay/IceSlideLoop"};
inline constexpr Cue thrown{"audio/sfx/gameplay/Thrown_{1,2,3}"}; ///< nothing plays it
inline constexpr Cue turn{"audio/sfx/gameplay/mole/MoleTurn_1"};
inline constexpr Cue moleDeath{"audio/sfx/gameplay/mole/MoleDeath_{1,2,3}"};
// A separate literal from the frog's cue of the same name, so a change meant for both must be made
// twice.
inline constexpr Cue deathFire{"audio/sfx/gameplay/{Death_Burn,Death_Burn_Vesk}"};
inline constexpr Cue deathPoof{"audio/sfx/gameplay/EnemyPoof"};
} // namespace moleAudioData
