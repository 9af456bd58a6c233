// The sounds of the tiles.
#pragma once

#include "sound/cue.h"

namespace dirt_audioData {
// Other tables build on this cue: the vine uses it as it is, dynamite takes it at 60 and
// tileAudioData at 100. A new file here reaches all of them, a new volume only the vine.
inline constexpr Cue tileDirtBreak{"audio/sfx/gameplay/tiles/dirt/TileDirtBreak_{1,2,3}", 70};
inline constexpr Cue itmGoldCollect{"audio/sfx/gameplay/items/ItmGoldCollect_{1,2,3}", 80};
} // namespace dirt_audioData

namespace vine_audioData {
using dirt_audioData::itmGoldCollect;
using dirt_audioData::tileDirtBreak;
inline constexpr Cue tileVineBreak{"audio/sfx/gameplay/tiles/vine/TileVineBreak_1", 70};
} // namespace vine_audioData

namespace stone_audioData {
// Two recordings, and path(1) gives TileStoneBreak_2. The 60 holds for this namespace only, as the
// gear's copy sets its own volume.
inline constexpr Cue tileStoneBreak{"audio/sfx/gameplay/tiles/stone/TileStoneBreak_{2,3}", 60};
}

namespace dynamite_audioData {
inline constexpr Cue tileDynamiteActivate{"audio/sfx/gameplay/tiles/dynamite/TileDynamiteActivate_{1,2,3}", 80};
// Four recordings where the activation has three, so a variant chosen for one can't be reused for
// the other: path(4) of tileDynamiteActivate ends in the bare underscore and names none of its
// recordings.
inline constexpr Cue tileDynamiteExplode{"audio/sfx/gameplay/tiles/dynamite/TileDynamiteExplode_{1,2,3,4}", 80};
inline constexpr Cue tileDirtBreak = dirt_audioData::tileDirtBreak.at(60); ///< nothing plays it
} // namespace dynamite_audioData

namespace gear_audioData {
// Raises the stone's 60 to 100. The geyser and tileAudioData take this cue and not the stone's
// own, so they get 100 too.
inline constexpr Cue tileStoneBreak = stone_audioData::tileStoneBreak.at(100);
inline constexpr Cue gearWallOpen{"audio/sfx/gameplay/tiles/gearWall/open_1"};
inline constexpr Cue gearWallClose{"audio/sfx/gameplay/tiles/gearWall/close_1"};
} // namespace gear_audioData

namespace ice_audioData {
inline constexpr Cue tileIceBreak{"audio/sfx/gameplay/tiles/ice/TileIceBreak_1"};
}

namespace lava_audioData {
inline constexpr Cue tileLavaBreak{"audio/sfx/gameplay/tiles/lava/TileLavaBreak_1"};
inline constexpr Cue tileLavaSplash{"audio/sfx/gameplay/tiles/lava/TileLavaSplash_{1,2,3}"};
inline constexpr Cue tileLavaLoop{"audio/sfx/gameplay/tiles/lava/TileLavaLoop"};
} // namespace lava_audioData

namespace mushroom_audioData {
inline constexpr Cue tileMushroomLaunch{"audio/sfx/gameplay/tiles/mushroom/launch_{1,2,3}"};
inline constexpr Cue tileMushroomBreak{"audio/sfx/gameplay/tiles/mushroom/mushBreak_{1,2,3}"};
} // namespace mushroom_audioData

namespace plank_audioData {
inline constexpr Cue tilePlankBreak{"audio/sfx/gameplay/tiles/plank/TilePlankBreak_{1,2,3}"};
inline constexpr Cue tilePlankStepOn{"audio/sfx/gameplay/tiles/plank/TilePlankStepOn_{1,2,3}"};
} // namespace plank_audioData

namespace pushGiant_audioData {
// Fixed on the first of the boulder's roll recordings: without braces, variants() is 1.
inline constexpr Cue giantPush{"audio/sfx/gameplay/tiles/boulder/TileBoulderRoll_1"};
}

namespace geyser_audioData {
using gear_audioData::tileStoneBreak;
}

/// What the managers of gears and lava may play: every sound of a tile, at full volume.
namespace tileAudioData {
using gear_audioData::gearWallClose, gear_audioData::gearWallOpen, gear_audioData::tileStoneBreak;
using ice_audioData::tileIceBreak;
using lava_audioData::tileLavaBreak, lava_audioData::tileLavaLoop, lava_audioData::tileLavaSplash;
using mushroom_audioData::tileMushroomBreak, mushroom_audioData::tileMushroomLaunch;
using plank_audioData::tilePlankBreak, plank_audioData::tilePlankStepOn;
using pushGiant_audioData::giantPush;
// These last five need new cues because their sources are quieter: the dirt and the vine are at
// 70, the gold and the dynamite at 80. The cues taken over by using-declarations are at 100
// already. A tile sound added with a lower volume needs at(100) here as well.
inline constexpr Cue tileDirtBreak = dirt_audioData::tileDirtBreak.at(100);
inline constexpr Cue itmGoldCollect = dirt_audioData::itmGoldCollect.at(100);
inline constexpr Cue tileVineBreak = vine_audioData::tileVineBreak.at(100);
inline constexpr Cue tileDynamiteActivate = dynamite_audioData::tileDynamiteActivate.at(100);
inline constexpr Cue tileDynamiteExplode = dynamite_audioData::tileDynamiteExplode.at(100);
} // namespace tileAudioData
