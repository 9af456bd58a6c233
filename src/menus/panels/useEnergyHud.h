// The lives popup: a bottle with the count of lives below it. It plays one short scene, then calls back its host, who
// closes it.
#pragma once

#include "core/dropShadowText.h"
#include "display/timeline.h"

class Game;
class SpineHelper;

class UseEnergyHud {
public:
    enum class Show {
        loseLife,   ///< The popup takes the life itself.
        defendLife, ///< The shield saves it.
        refillLife  ///< The host has already paid for the lives and stored them.
    };
    struct Params {
        Show show;
        int livesBefore = 0;            ///< of a refill
        std::function<void()> callback; ///< once, at the end of the scene
    };

    UseEnergyHud(Game& game, Params params);

    const View view; ///< The host inserts, places and grows it.

    /// Starts the scene.
    void initialize();

private:
    void loseLife();
    void restockLife();
    void defendLife();
    void refillLife();
    void animate(std::string_view animation);

    Game& game;
    const Params params;
    Timers timers;
    const Ref<SpineHelper> lives;
    DropShadowText livesCount, livesChange;
};
