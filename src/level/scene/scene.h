// The play scene: one level, and the one object through which its rooms reach each other.
#pragma once

#include "core/levelData.h"
#include "digger/deathCause.h"
#include "display/display.h"
#include "profile/records.h"
#include "world/grid.h"

#include <memory>
#include <vector>

class ChunkPool;
class Digger;
class FxManager;
class Game;
class GameManager;
class Occupant;
class RewindManager;
class UiManager;
class ViewManager;
class WorldManager;

/// Sent when the digger reaches the exit. From then on the level is won.
struct WinGame {
    static constexpr std::string_view name = "winGame";
    static void fields(auto&, auto&&) {}
};

/// Sent when the digger's death animation is over.
struct PlayerDeath {
    DeathCause cause;
    static constexpr std::string_view name = "playerDeath";
    static void fields(auto& self, auto&& each) { each("cause", self.cause); }
};

struct SceneSetup {
    /// For tests: no scenery and no need of an exit, and the digger stands idle on his cell without the opening walk.
    bool isBare = false;
    /// For searches: the rules run as ever, but there is no scenery, no effect, no debris and no film for undo to show.
    bool isUnseen = false;
    CurrentPosition currentStage{.level = ""};      ///< a drawing has no place of its own
    std::optional<CurrentPosition> borrowedStage{}; ///< a drawing may look and sound like the level of this place

    /// Where scenery, banners and music come from.
    const CurrentPosition& shownStage() const { return borrowedStage ? *borrowedStage : currentStage; }
};

class Scene {
public:
    Scene(Game& game, LevelData levelData, const SceneSetup& setup = {});
    ~Scene();

    Game& game;
    LevelData levelData; ///< as read, with what the world adds while it is built
    const SceneSetup setup;

    GridCell playerInfo{1, 1}; ///< where he starts; found by the world

    double playTime = 0;   ///< ms of play; stands still outside it, and goes back with undo
    bool isInUndo = false; ///< occupants don't act, and the grid calls no hooks
    bool hasStarted = false;
    bool hasRestarted = false;  ///< this is not the first run
    bool wasMoved = false;      ///< The player has moved the digger in this run. Undo doesn't take that back.
    bool hasWon = false;        ///< until a restart
    bool hasLifeShield = false; ///< while the shield's icon shows; a death then costs no life
    bool isUndoOpen() const { return !hasWon && !isInUndo; }

    LevelProgress currentProgress{}; ///< what earlier runs of the level have brought

    const View view;
    Ref<DisplayObject> gridPropImage; ///< the frames around the cells, seen in a look ahead; null without scenery
    /// Everything that lives in the level, until the level ends. What breaks or dies only leaves the grid.
    std::vector<std::unique_ptr<Occupant>> occupants;

    const std::unique_ptr<ViewManager> viewManager;
    const std::unique_ptr<Grid> grid;
    const std::unique_ptr<RewindManager> rewindManager;
    const std::unique_ptr<GameManager> gameManager; ///< the tally
    const std::unique_ptr<FxManager> fxManager;
    const std::unique_ptr<ChunkPool> chunkPool;
    const std::unique_ptr<WorldManager> worldManager;
    const std::unique_ptr<UiManager> uiManager;
    Digger* digger = nullptr; ///< one of the occupants

    /// Calls the digger last, wherever he stands in the list, so that he acts on a world that is ready.
    void forEachOccupant(const std::function<void(Occupant&)>& call) const;
    /// Starts every occupant, the digger last.
    void start();
    /// Once a frame while play runs.
    void update(double dt);
    /// Nothing more will happen until the next press, apart from what never stops.
    bool isAtRest() const;
    /// Puts everything back where it was before `start`, which may come later.
    void restart();

private:
    void readProgress();
};
