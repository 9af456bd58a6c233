// What lies over the play while it stands still. Each gets what it may ask of the play scene, and asks for one thing
// once, after it has cleared its place.
#pragma once

#include "core/levelData.h"
#include "digger/deathCause.h"
#include "ui/pages.h"

#include <string>

class Game;
class Scene;

struct PauseParams {
    CurrentPosition place;
    bool hasLifeShield;
    bool isAskedFor;                             ///< by the player
    std::function<void()> resume, restart, quit; ///< None of them takes a life.
    std::function<void()> updateUndoButton;
};
std::unique_ptr<Page> newPauseOverlay(Game& game, const PauseParams& params);

struct BuyEnergyParams {
    CurrentPosition place;
    std::function<void()> resume, resumePaused, quit; ///< The second is for a life that came by waiting.
};
std::unique_ptr<Page> newBuyEnergyOverlay(Game& game, const BuyEnergyParams& params);

struct BuyUndoParams {
    CurrentPosition place;
    std::function<void()> resume, openUndo; ///< the second with an undo in the purse
    std::function<void()> updateUndoButton;
};
std::unique_ptr<Page> newBuyUndoOverlay(Game& game, const BuyUndoParams& params);

struct TutorialParams {
    Scene& scene;
    Ref<const DisplayObject> dogGraphic;
    int index;                                                ///< of the dog, from 1
    std::function<void(const std::string& command)> callBack; ///< for the digger; may be empty
};
std::unique_ptr<Page> newTutorialOverlay(Game& game, const TutorialParams& params);

struct DeathParams {
    Scene& scene;
    DeathCause cause;
    Point playerPos; ///< on the screen
    std::function<void()> restart, undoDeath;
};
std::unique_ptr<Page> newDeathOverlay(Game& game, const DeathParams& params);

struct RewindParams {
    Scene& scene;
    bool isDeathRewind;
    std::function<void()> pay; ///< for the first step; a look costs nothing
    std::function<void()> resume;
};
std::unique_ptr<Page> newRewindOverlay(Game& game, const RewindParams& params);

namespace overlays {

inline constexpr PageName<PauseParams> pause{"pauseOverlay"};
inline constexpr PageName<BuyEnergyParams> buyEnergy{"buyEnergyOverlay"};
inline constexpr PageName<BuyUndoParams> buyUndo{"buyUndoOverlay"};
inline constexpr PageName<TutorialParams> tutorial{"tutorialOverlay"};
inline constexpr PageName<DeathParams> death{"deathOverlay"};
inline constexpr PageName<RewindParams> rewind{"rewindOverlay"};

} // namespace overlays
