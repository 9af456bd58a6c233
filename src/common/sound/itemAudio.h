// The sounds of items, the tutorial and its dog.
#pragma once

#include "sound/cue.h"

namespace itemAudioData {
inline constexpr Cue chestBreak{"audio/sfx/gameplay/items/chestBreak_1"};
inline constexpr Cue chestLand{"audio/sfx/gameplay/items/chestLand_1"};
inline constexpr Cue itmEmeraldCollect{"audio/sfx/gameplay/items/ItmEmeraldCollect_{1,2,3}"};
inline constexpr Cue tileBoulderLand{"audio/sfx/gameplay/tiles/boulder/TileBoulderLand_{1,2,3}"};
// The giant's push in the tile sounds uses only the first of these three recordings.
inline constexpr Cue tileBoulderRoll{"audio/sfx/gameplay/tiles/boulder/TileBoulderRoll_{1,2,3}"};
inline constexpr Cue itemThrown{"audio/sfx/gameplay/Thrown_{1,2,3}"};

// Nothing plays these.
inline constexpr Cue chestAppear{"audio/sfx/gameplay/items/chestAppear_1"};
// Items are numbered by place, not by their text: variants() is 2, path(1) gives TileStoneBreak_2
// and path(2) gives TileStoneBreak_3.
inline constexpr Cue tileBoulderBreak{"audio/sfx/gameplay/tiles/stone/TileStoneBreak_{2,3}"};
// A copy of the whole cue, so a new file or volume for the roll carries over.
inline constexpr Cue tileBoulderUnstable = tileBoulderRoll;
inline constexpr Cue tileBoulderSlide{"audio/sfx/gameplay/IceSlideLoop"};
inline constexpr Cue dogBark{"audio/sfx/gameplay/tutorial/DogActivate_{1,2,3}"};
inline constexpr Cue dogRunLoop{"audio/sfx/gameplay/tutorial/DogRunLoop"};
} // namespace itemAudioData

namespace coin_audioData {
// There is no underscore before the braces, so the files are gold1, gold2 and gold3. The victory
// screen and the coin shower spell out the same pattern again.
inline constexpr Cue goldCount{"audio/sfx/fe/victoryScreen/gold{1,2,3}"};
inline constexpr Cue itmGoldCollect{"audio/sfx/gameplay/items/ItmGoldCollect_{1,2,3}"}; ///< nothing plays it
} // namespace coin_audioData

namespace diamond_audioData {
// Has the same name as the coin's cue but plays the emerald's recordings, so only the namespace
// tells them apart.
inline constexpr Cue goldCount{"audio/sfx/gameplay/items/ItmEmeraldCollect_{1,2,3}"};
}

namespace tutorialDog_audioData {
// A literal of its own, which a change to itemAudioData::dogBark doesn't reach. The tutorial's
// dogBark is this very cue and does follow it.
inline constexpr Cue dogBark{"audio/sfx/gameplay/tutorial/DogActivate_{1,2,3}"};

// Nothing plays these.
using itemAudioData::dogRunLoop;
inline constexpr Cue dogPant{"audio/sfx/gameplay/tutorial/DogPant_{1,2,3}"};
} // namespace tutorialDog_audioData

namespace tutorialAudioData {
inline constexpr Cue bubbleOpen{"audio/sfx/gameplay/tutorial/DogBubbleUp_1"};
inline constexpr Cue bubbleClose{"audio/sfx/gameplay/tutorial/DogBubbleOut_1"};
inline constexpr Cue bubblePoof{"audio/sfx/gameplay/tutorial/DogBubblePoof"};
// Written out again instead of taken from the dog's namespace, so both lines must change for the
// two to stay alike.
inline constexpr Cue dogPant{"audio/sfx/gameplay/tutorial/DogPant_{1,2,3}"};
using tutorialDog_audioData::dogBark; ///< nothing plays it
} // namespace tutorialAudioData
