// One visit to a level, from the first picture to the way out. He plays, or play stands still under an overlay.
#pragma once

#include "core/state.h"
#include "engine/scenes.h"
#include "engine/timeline.h"
#include "engine/touch.h"
#include "play/scene.h"

#include <memory>
#include <string>

class GameScene final : public Screen {
public:
    explicit GameScene(Game& game);
    ~GameScene() override;

    using GameState = State<GameScene>;
    static const GameState &loading, &playing, &pause, &getEnergy, &victory, &rewind, &buyUndo, &died;

    /// Whoever asks while play is being uncovered comes too late.
    void changeGameState(const GameState& next) {
        if (!isUncovering) changeStateOf(*this, next);
    }

    // For the states.
    Game& game;
    std::unique_ptr<Scene> scene; ///< none when the level is damaged
    const GameState* currentState = &loading;
    Timers timers; ///< end with the state

    /// Nothing moves from here on, and nobody takes commands; then the level darkens, and the overlay may come.
    void cover(double darkness, std::function<void()> showOverlay);
    /// The way back.
    void uncover(const GameState& next);
    /// He is through; a moment later he has won.
    void awaitVictory();

    // What overlays may ask for.
    void resume() { changeGameState(playing); }
    void restartSession();
    void quit();
    // These two cost a life, unless a shield still ran.
    void retry();
    void giveUp();

    std::string deathCause;
    bool isDeathRewind = false;
    int undosPerLife = 0;

private:
    /// The level is a LevelData, a CurrentPosition, or the one where the player is.
    void create(const std::any& level) override;
    void willShow(const std::any&) override;
    void didShow() override;
    void willHide() override;
    void hear(const struct ScriptLine& line);
    void loseLife();

    Listeners listeners;
    KeyListener keys;
    bool isUncovering = false;
    bool hasLifeShield = false; ///< when play was last held
};
