// One visit to a level. Either the player plays, or play stands still under an overlay.
#pragma once

#include "core/scenes.h"
#include "core/state.h"
#include "display/timeline.h"
#include "items/tutorial.h"
#include "play/overlays.h"
#include "scene/scene.h"
#include "ui/pages.h"
#include "ui/touch.h"

#include <memory>
#include <string>

class ScriptAnswers;

/// Sent whenever play enters a state.
struct GameStateChange {
    std::string_view currentGameState;

    static constexpr std::string_view name = "gameState";
    static void fields(auto& self, auto&& each) { each("currentGameState", self.currentGameState); }
};

class GameScene final : public Page {
public:
    GameScene(Game& game, PlayParams params);
    ~GameScene() override;

    using GameState = State<GameScene>;
    static const GameState &loading, &playing, &pause, &getEnergy, &tutorial, &victory, &rewind, &buyUndo, &died,
        &restarting;

    /// A request is ignored while play is being uncovered or restarted. After a win only Victory is entered.
    void changeGameState(const GameState& next);

    // For the states.
    Game& game;
    std::unique_ptr<Scene> scene; ///< none when the level is damaged
    const GameState *currentState = &loading, *lastState = nullptr;
    Timers timers; ///< end with the state

    static constexpr double fadeTime = 200; ///< ms, under and from an overlay
    /// Stops play and locks the controls, darkens the level, and then calls `showOverlay`.
    void cover(double darkness, std::function<void()> showOverlay);
    /// Brightens the level, lets play run again and enters the next state.
    void uncover(const GameState& next, double time = fadeTime);
    void askForPause();

    // What overlays may ask for.
    void resume();
    /// Resumes play, and gives the digger the command, if it names one.
    void endLesson(const std::string& command);
    void restartSession();
    void quit();

    DeathCause deathCause{};
    bool isDeathRewind = false;
    bool isUnattended = false; ///< Nobody moved him in the last run, so the next one opens paused.
    bool isPauseAskedFor = false;
    bool wasSilenced = false; ///< The wipe has stopped every sound for a video.
    int undosPerLife = 0;
    Tutorial lesson{};
    std::string lastCommand; ///< of a tutorial, for the digger

private:
    void create() override;
    void willShow() override;
    void didShow() override;
    void willHide() override;
    /// Sends the analytics record of how and where a run began or ended.
    void report(std::string_view occasion, bool isItsEnd = true);

    const PlayParams params;
    Listeners listeners;
    KeyListener keys;
    std::unique_ptr<ScriptAnswers> scriptAnswers;
    Timers lasting;          ///< outlive a change of state
    bool isUnderWay = false; ///< An overlay has asked for something, and that is still being carried out.
};
