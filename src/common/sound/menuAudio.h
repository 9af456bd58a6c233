// The sounds of buttons, panels and menus.
#pragma once

#include "sound/cue.h"

namespace buttons_audioData {
// The HUD's quieter copy follows a new file here, but not a new volume.
inline constexpr Cue buttonPress{"audio/sfx/fe/buttonPressDown"};
inline constexpr Cue buttonRelease{"audio/sfx/fe/buttonPressUp"};
// The 70 is set here, so the HUD gets it through a plain using-declaration, without a call to
// at().
inline constexpr Cue buttonInvalid{"audio/sfx/fe/buttonPressInvalid", 70};
} // namespace buttons_audioData

namespace deathAudioData {
// Lies in the music folder, yet isStream keeps its default of false, unlike the victory tune's.
inline constexpr Cue deathJingle{"audio/music/deathCue"};
}

namespace gameHud_AudioData {
// Other namespaces have a wooshAppear too, with other files or volumes: the victory screen's uses
// PlyrThrown at 10. Check which one is in scope when moving code between screens.
inline constexpr Cue wooshAppear{"audio/sfx/gameplay/Thrown_{1,2,3}", 70};
// The list leaves out 2: variants() is 2, and path(2) gives woosh_3.
inline constexpr Cue wooshFast{"audio/sfx/fe/victoryScreen/woosh_{1,3}", 50};

// Nothing plays these.
inline constexpr Cue buttonPress = buttons_audioData::buttonPress.at(70);
// at() replaces the volume alone and returns a new cue. File and stream flag come from the
// button's cue, which itself stays at 100.
inline constexpr Cue buttonRelease = buttons_audioData::buttonRelease.at(70);
using buttons_audioData::buttonInvalid;
} // namespace gameHud_AudioData

namespace loadScreenAudioData {
inline constexpr Cue loadSnore{"audio/sfx/fe/loading/Loading_Screen_Loop"};
}

namespace outfitShop_AudioData {
inline constexpr Cue changeOutfit{"audio/sfx/fe/outfitRoom/changeClothes_{1,2,3}"};
inline constexpr Cue slideHanger{"audio/sfx/fe/outfitRoom/slideClothes_{1,2,3}"};
inline constexpr Cue makePurchase{"audio/sfx/fe/outfitRoom/makePurchase"};
inline constexpr Cue curtainClose{"audio/sfx/fe/outfitRoom/curtainClose"};
inline constexpr Cue curtainOpen{"audio/sfx/fe/outfitRoom/curtainOpen"};
inline constexpr Cue diggerHappy{"audio/sfx/fe/outfitRoom/diggerVoxHappy_{1,2,3,4}"};
// The last value marks a stream. The fields are filled in order, so a volume has to be given
// before it.
inline constexpr Cue outfitMusic{"audio/music/storeMusic", 50, true};
inline constexpr Cue badAction{"audio/sfx/fe/badAction"}; ///< nothing plays it
} // namespace outfitShop_AudioData

namespace outfitShopDog_AudioData {
// path(2) gives DogActivate_3, since 2 is left out. At 30 this dog is far quieter than the
// tutorial's, which barks at the default 100.
inline constexpr Cue dogBark{"audio/sfx/gameplay/tutorial/DogActivate_{1,3}", 30};

// Nothing plays these.
inline constexpr Cue dogPant{"audio/sfx/gameplay/tutorial/DogPant_{1,2,3}", 20};
// The file of the tutorial's bubbleOpen, at a fifth of its volume.
inline constexpr Cue bubbleOpen{"audio/sfx/gameplay/tutorial/DogBubbleUp_1", 20};
inline constexpr Cue bubbleClose{"audio/sfx/gameplay/tutorial/DogBubbleOut_1", 20};
} // namespace outfitShopDog_AudioData

namespace polaroid_AudioData {
// Has the name of the shop's tune, but another file and a volume of 60 instead of 50.
inline constexpr Cue outfitMusic{"audio/music/world1/polaroidLoop", 60, true};
using outfitShop_AudioData::diggerHappy; ///< nothing plays it
} // namespace polaroid_AudioData

namespace stageSelectAudioData {
inline constexpr Cue awardStars{"audio/sfx/fe/levelSelect/awardStars_{1,2,3}", 60};
// Sets no volume and so stays at 100, against 60 for the stars. The victory screen names the same
// file in a cue of its own.
inline constexpr Cue awardCrown{"audio/sfx/fe/victoryScreen/Stars_Crown"};
inline constexpr Cue levelClear{"audio/sfx/fe/levelSelect/levelClear_1", 60};
inline constexpr Cue levelUnlocked{"audio/sfx/fe/levelSelect/UILevelUnlocked_1", 70};
inline constexpr Cue levelDotHop{"audio/sfx/fe/levelSelect/UIDotUnlocked_1", 50};
inline constexpr Cue scrollClose{"audio/sfx/fe/levelSelect/ScrollClose_{1,2,3}", 70};
inline constexpr Cue scrollOpen{"audio/sfx/fe/levelSelect/ScrollOpen_{1,2,3}", 70};
inline constexpr Cue levelSelect{"audio/sfx/fe/levelSelect/UILevelSelect_1", 70};

// Nothing plays these.
inline constexpr Cue wooshAppear{"audio/sfx/gameplay/digger/PlyrThrown_{1,2,3}", 70};
inline constexpr Cue levelDotLand{"audio/sfx/fe/levelSelect/Map_Step_1", 50};
inline constexpr Cue scrollScrolling{"audio/sfx/fe/levelSelect/scrollScrolling_{1,2,3,4}", 70};
inline constexpr Cue areaUnlocked{"audio/sfx/fe/levelSelect/UIAreaUnlocked_1", 70};
inline constexpr Cue stageLocked{"audio/sfx/fe/levelSelect/areaTabButton_1", 70};
// Five commas make six recordings. The count is read from the text, so another recording needs
// only its item here and its file.
inline constexpr Cue polaroidMove{"audio/sfx/fe/levelSelect/LevelSelect_Polaroid_Move_{1,2,3,4,5,6}", 70};
inline constexpr Cue polaroidEnter{"audio/sfx/fe/levelSelect/LevelSelect_Polaroid_Enlarge", 60};
inline constexpr Cue polaroidZoom{"audio/sfx/fe/levelSelect/LevelSelect_Polaroid_ZoomOut", 60};
using gameHud_AudioData::buttonPress, gameHud_AudioData::buttonRelease, gameHud_AudioData::wooshFast;
// The same file, volume and stream flag as `final` in WorldAudio, written out a second time, so a
// change here doesn't reach the levels.
inline constexpr Cue KVT_Theme{"audio/music/KVT_Theme", 100, true};
} // namespace stageSelectAudioData

namespace transitionAudioData {
inline constexpr Cue cubeFallIn{"audio/sfx/fe/transitionBlocksDown", 50};
inline constexpr Cue screenClear{"audio/sfx/fe/transitionBlocksUp", 50};
} // namespace transitionAudioData

namespace undoMode_audioData {
inline constexpr Cue enterUndo{"audio/sfx/gameplay/undo/EnterUndo"};
}

namespace victoryAudioData {
// 100 is the default anyway, and is written out because the stream flag comes after it.
inline constexpr Cue victory{"audio/music/victory", 100, true};
inline constexpr Cue sc_diggerFall{"audio/sfx/fe/victoryScreen/Lvl_Clear_digger_down"};
inline constexpr Cue sc_diggerShovelSpin{"audio/sfx/fe/victoryScreen/Lvl_Clear_shovel_wind_twirl"};
inline constexpr Cue sc_diggerShovelEnd{"audio/sfx/fe/victoryScreen/Lvl_Clear_shovel_shoulder"};
inline constexpr Cue sc_stageClear{"audio/sfx/fe/victoryScreen/Lvl_Clear_Stage_clear_text"};
inline constexpr Cue sc_clearIn{"audio/sfx/fe/victoryScreen/Lvl_Clear_clear_in"};
inline constexpr Cue sc_scrollIn{"audio/sfx/fe/victoryScreen/Lvl_Clear_scroll_in"};
inline constexpr Cue goldCount{"audio/sfx/fe/victoryScreen/gold{1,2,3}"};
inline constexpr Cue chestOpen{"audio/sfx/gameplay/items/chestOpen_1"};
// At half the volume of chestOpen, which keeps the default.
inline constexpr Cue chestMissed{"audio/sfx/fe/victoryScreen/fe_VictoryScreen_NoTreasure", 50};
inline constexpr Cue itmArtifactCollect{"audio/sfx/gameplay/items/ItmArtifactCollect_{1,2,3}"};
// The recordings of the stage select's wooshAppear, at 10 instead of 70.
inline constexpr Cue wooshAppear{"audio/sfx/gameplay/digger/PlyrThrown_{1,2,3}", 10};
// The order of the items matters, as they are numbered by place. The text after the braces is
// kept: path(2) joins "Stars_", "Second" and "Star" into Stars_SecondStar.
inline constexpr Cue starCount{"audio/sfx/fe/victoryScreen/Stars_{First,Second,Third}Star"}; ///< one a star
inline constexpr Cue awardCrown{"audio/sfx/fe/victoryScreen/Stars_Crown"};
// The 3 is outside braces, so this is always the third emerald recording, with no choice between
// them.
inline constexpr Cue artifactAppear{"audio/sfx/gameplay/items/ItmEmeraldCollect_3"};
// The one volume in these tables above 100, so code that handles volumes can't take 100 as the
// upper limit.
inline constexpr Cue keyUnlock{"audio/sfx/fe/victoryScreen/KeyUnlock", 120};

// Nothing plays these.
inline constexpr Cue victoryFe{"audio/sfx/fe/victoryScreen/fe_VictorySequence"};
inline constexpr Cue chestAppear{"audio/sfx/gameplay/items/chestAppear_1"};
} // namespace victoryAudioData

/// The sounds of the coin shower.
namespace rewardedAdsAudioData {
inline constexpr Cue goldCount{"audio/sfx/fe/victoryScreen/gold{1,2,3}"};
// Repeats the pattern of victoryAudioData::itmArtifactCollect as a literal of its own. To keep the
// two alike, change both.
inline constexpr Cue cheer{"audio/sfx/gameplay/items/ItmArtifactCollect_{1,2,3}"};

// Nothing plays these.
inline constexpr Cue aReward{"audio/sfx/fe/fe_newArtifact"};
inline constexpr Cue wooshAppear{"audio/sfx/fe/victoryScreen/woosh{1,2,3}", 10};
inline constexpr Cue cashIn{"audio/sfx/gameplay/items/ItmGoldCollect_{1,2,3}"};
inline constexpr Cue itmEmeraldCollect{"audio/sfx/gameplay/items/ItmEmeraldCollect_{1,2,3}"};
inline constexpr Cue chestLand{"audio/sfx/gameplay/items/chestLand_1"};
// A copy, since the name differs here: it takes file and volume from sc_diggerFall. The
// using-declarations after it keep the names and refer to the same objects.
inline constexpr Cue chestFall = victoryAudioData::sc_diggerFall;
using victoryAudioData::chestAppear, victoryAudioData::chestOpen;
using victoryAudioData::sc_clearIn, victoryAudioData::sc_scrollIn, victoryAudioData::sc_stageClear;
} // namespace rewardedAdsAudioData
