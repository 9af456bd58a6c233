// What runs in each state of play, and how one leads to the next.
#include "controls/uiManager.h"
#include "core/game.h"
#include "digger/digger.h"
#include "play/gameScene.h"
#include "play/overlays.h"
#include "profile/achievementManager.h"
#include "profile/profileManager.h"
#include "scene/fxManager.h"
#include "scene/gameManager.h"
#include "scene/rewindManager.h"
#include "scene/viewManager.h"
#include "scene/worldManager.h"
#include "sound/audioManager.h"
#include "victory/victoryOverlay.h"
#include "world/chunkPool.h"

namespace {

using GameState = GameScene::GameState;

// Share of darkness that the plain menus ask of cover; the other overlays pass their own number,
// down to 0 for those that leave the level in full view.
constexpr double dark = 0.8;
constexpr double energyDelay = 250, hudDelay = 250; // ms

// The audio manager gets the distance from the digger's row to the camera's target row, in units
// rather than rows. With the target at row 12 and the digger at row 9, it is told 3 * cellSize;
// with the digger below the target, the number is negative.
void updateSounds(const GameScene& play) {
    const Scene& scene = *play.scene;
    const int rowsAhead = scene.viewManager->camera.getTargetGrid().y - scene.digger->posY;
    play.game.audioManager->update(rowsAhead * cellSize);
}

// The scene's currentState starts here, before any change of state. Entering it does nothing and,
// unlike the other states, sends no GameStateChange.
class Loading final : public GameState {
public:
    constexpr Loading() : State("Loading") {}

private:
    void enterState(GameScene&) const override {}
};

// The one state in which the scene itself is updated. Every way back from an overlay ends here, so
// what must be put right after an overlay is done on entry, by looking at lastState and at flags
// left in the play scene.
class Playing final : public GameState {
public:
    constexpr Playing() : State("Playing") {}

private:
    void enterState(GameScene& play) const override {
        Scene& scene = *play.scene;
        play.game.bus.send(GameStateChange{name});
        scene.uiManager->openUndo(true);
        scene.uiManager->updateUndoButton();
        scene.uiManager->lockControls(false);
        // A run without a life still enters Playing first and moves on to GetEnergy 250 ms later.
        // Both timers here belong to the state, so a change of state before that ends them.
        const bool hasLife = play.game.profileManager->getEnergyPointsAndTimer().energyPointsCurrent > 0;
        if (!hasLife) {
            play.timers.newTimer(energyDelay, [&play] { play.changeGameState(GameScene::getEnergy); });
        } else {
            play.timers.newTimer(hudDelay, [&scene] {
                // The win is looked up when the timer fires, not when it is set, so a level won
                // within those 250 ms keeps its HUD away.
                if (!scene.hasWon) scene.uiManager->showHud();
            });
        }
        // This holds only for the first entry of a run. The HUD then comes at once instead of
        // after the delay, even if there is no life.
        if (!scene.hasStarted) {
            scene.start();
            scene.uiManager->showHud();
        }
        // Both tests are needed: isDeathRewind keeps its value after the rewind, so alone it would
        // start the music again on later entries, and an ordinary rewind needs no new start.
        if (play.lastState == &GameScene::rewind && play.isDeathRewind) scene.worldManager->playLevelMusic();
        // The exchange clears the flag as it reads it, so one silencing leads to one new start of
        // the music.
        if (std::exchange(play.wasSilenced, false)) scene.worldManager->playLevelMusic();
        if (play.lastState == &GameScene::tutorial) sendDogOff(play);
    }

    // Finishes a lesson once play runs again, since the digger could not carry out a command under
    // the overlay. An empty or unknown name yields a null state and sends nothing; the lesson's
    // callback runs either way, if there is one.
    static void sendDogOff(GameScene& play) {
        if (const auto* command = Digger::stateNamed(play.lastCommand)) play.scene->digger->sendCommand(*command);
        if (play.lesson.callback) play.lesson.callback();
    }

    void updateState(GameScene& play, double dt) const override {
        play.scene->viewManager->update();
        play.scene->update(dt);
        updateSounds(play);
        // The state is changed last, after the whole frame has been worked out for Playing.
        if (play.game.alerts.isOpen()) play.changeGameState(GameScene::pause); // He can't act beneath it.
    }
};

/// Play stands still, and an overlay lies over it.
class Covered : public GameState {
protected:
    // The darkness goes to cover on entry, and the effect to hideOverlay on exit. Both are fixed
    // for each state, so the states hold no data of a run and can be constants.
    constexpr Covered(std::string_view name, double darkness, Effect hiding = {})
        : State(name), darkness(darkness), hiding(hiding) {}
    // Protected, so that nobody outside the hierarchy can destroy a state through a Covered.
    ~Covered() = default;

    virtual void showOverlay(GameScene& play) const = 0;

    // The overlay is not shown here but from cover's callback, after the darkening. Its parameters
    // are therefore read from the play scene at that later moment, and whatever a state wants them
    // to contain must be set by then. Capturing this is sound because the states are constants
    // that last as long as the program.
    void enterState(GameScene& play) const override {
        play.game.bus.send(GameStateChange{name});
        play.cover(darkness, [this, &play] { showOverlay(play); });
    }

    /// When one overlay leads to another, play does not run in between.
    const State* exitState(GameScene& play, const State& next) const override {
        play.game.pages.hideOverlay(hiding);
        // Returning next lets the change happen at once; returning null holds it back, and uncover
        // enters next itself after brightening the level. So BuyUndo to Rewind passes straight
        // over, while Pause to Playing goes through uncover.
        if (&next != &GameScene::playing) return &next;
        play.uncover(next);
        return nullptr;
    }

private:
    const double darkness;
    const Effect hiding;
};

class Pause final : public Covered {
public:
    constexpr Pause() : Covered("Pause", dark) {}

private:
    // The exchange uses up the player's request, so that a later pause which comes from an alert
    // isn't taken for one he asked for.
    void showOverlay(GameScene& play) const override {
        const PauseParams params{.place = play.scene->setup.currentStage,
                                 .hasLifeShield = play.scene->hasLifeShield,
                                 .isAskedFor = std::exchange(play.isPauseAskedFor, false),
                                 .resume = [&play] { play.resume(); },
                                 .restart = [&play] { play.restartSession(); },
                                 .quit = [&play] { play.quit(); },
                                 .updateUndoButton = [&play] { play.scene->uiManager->updateUndoButton(); }};
        play.game.pages.showOverlay(overlays::pause, params);
    }
};

class GetEnergy final : public Covered {
public:
    constexpr GetEnergy() : Covered("GetEnergy", dark) {}

private:
    // The way to Pause is a change between two covered states, so Covered::exitState passes it on
    // directly and the level doesn't run in between.
    void showOverlay(GameScene& play) const override {
        const BuyEnergyParams params{.place = play.scene->setup.currentStage,
                                     .resume = [&play] { play.resume(); },
                                     .resumePaused = [&play] { play.changeGameState(GameScene::pause); },
                                     .quit = [&play] { play.quit(); }};
        play.game.pages.showOverlay(overlays::buyEnergy, params);
    }
};

class Teaching final : public Covered {
public:
    constexpr Teaching() : Covered("Tutorial", 0.1) {}

private:
    /// The gloom at the foot of the screen goes with the buttons, because it would darken a low bubble.
    void enterState(GameScene& play) const override {
        // These go before the base class begins to cover, so that the look ahead has ended and the
        // gloom is already fading when the bubble appears.
        play.scene->uiManager->cancelLookAhead();
        play.scene->viewManager->fadeLayer(ViewLayer::gradient, false);
        Covered::enterState(play);
    }

    // The command that the overlay hands back goes to endLesson, and from there through
    // lastCommand to Playing, which gives it to the digger.
    void showOverlay(GameScene& play) const override {
        const TutorialParams params{.scene = *play.scene,
                                    .dogGraphic = play.lesson.dogGraphic,
                                    .index = play.lesson.id,
                                    .callBack = [&play](const std::string& command) { play.endLesson(command); }};
        play.game.pages.showOverlay(overlays::tutorial, params, {Effect::zoomOutIn, 200});
    }

    /// The overlay stays until the veil has cleared.
    const State* exitState(GameScene& play, const State& next) const override {
        // One time serves the timer, the gradient and the veil, so that all three end together.
        // Unlike Covered::exitState, this goes through uncover for every next state and always
        // returns null.
        constexpr double time = 300; // ms
        play.timers.newTimer(time, [&play] { play.game.pages.hideOverlay(); });
        play.scene->viewManager->fadeLayer(ViewLayer::gradient, true, time);
        play.uncover(next, time);
        return nullptr;
    }

    // The view goes on so that the camera can move down to what a step shows, while the scene
    // itself isn't updated and nothing in it advances.
    void updateState(GameScene& play, double) const override { play.scene->viewManager->update(); }
};

class Victory final : public Covered {
public:
    constexpr Victory() : Covered("Victory", 0.7) {}

private:
    /// The counters go with the buttons, because the rank title comes to rest where they stand.
    void enterState(GameScene& play) const override {
        play.scene->viewManager->fadeLayer(ViewLayer::HUD_LOOK, false);
        Covered::enterState(play);
    }

    // Brings back the layer that enterState faded, whichever state follows; without it the
    // counters would stay hidden in the next run.
    const State* exitState(GameScene& play, const State& next) const override {
        play.scene->viewManager->fadeLayer(ViewLayer::HUD_LOOK, true);
        return Covered::exitState(play, next);
    }

    void showOverlay(GameScene& play) const override {
        Scene& scene = *play.scene;
        // A stage without a level name counts as drawn. Such levels don't add to the total of
        // collapse escapes, however often they are won.
        const bool isDrawn = scene.setup.currentStage.level.empty();
        if (scene.levelData.properties.mode == Mode::collapse && !isDrawn) {
            play.game.achievementManager->recordStats(
                {.category = "collapseEscaped_total", .type = "total", .value = 1});
        }
        scene.uiManager->logLevelTimer();
        // The undos passed on are those of undosPerLife, from which Rewind has already taken the
        // looks without a step.
        const VictoryParams params{.place = scene.setup.shownStage(),
                                   .gameMode = scene.levelData.properties.mode,
                                   .loot = scene.gameManager->getScore(),
                                   .chestContents = scene.gameManager->getLootDrop(),
                                   .currentProgress = scene.currentProgress,
                                   .restart = [&play] { play.restartSession(); },
                                   .undosUsed = play.undosPerLife,
                                   .camera = scene.levelData.camera,
                                   .isDrawn = isDrawn};
        play.game.pages.showOverlay(overlays::victory, params, {Effect::fromRight, 100});
    }
};

/// The flash, effects, popups and debris vanish, since undo doesn't take them back.
void clearEffects(Scene& scene) {
    scene.viewManager->cancelStarFeedback();
    scene.fxManager->restartFX();
    scene.uiManager->resetFeedback();
    scene.chunkPool->restartChunks();
}

class Rewind final : public Covered {
public:
    constexpr Rewind() : Covered("Rewind", 0, {Effect::fade, 200}) {}

private:
    // The scene is made ready before the base class covers it: effects are gone, the camera has
    // left its death mode and the rewind manager is open by the time the overlay is shown.
    // isDeathRewind must be set before this state is asked for, because openUndo reads it here.
    void enterState(GameScene& play) const override {
        Scene& scene = *play.scene;
        clearEffects(scene);
        scene.viewManager->camera.exitDeathMode();
        scene.rewindManager->openUndo(play.isDeathRewind);
        Covered::enterState(play);
    }

    void showOverlay(GameScene& play) const override {
        // Run by the overlay for the first step. A token is used only if the undo type is "blue";
        // with another type nothing is taken here, but the button is brought up to date all the
        // same.
        const auto pay = [&play] {
            ProfileManager& profile = *play.game.profileManager;
            if (profile.getUndoType() == "blue") profile.useUndoToken();
            play.scene->uiManager->updateUndoButton();
        };
        const RewindParams params{.scene = *play.scene,
                                  .isDeathRewind = play.isDeathRewind,
                                  .pay = pay,
                                  .resume = [&play] { play.resume(); }};
        play.game.pages.showOverlay(overlays::rewind, params, {Effect::fade, 200});
    }

    // The digger's row and the camera can change while stepping back, so the view and the distance
    // for the sounds are kept current although the scene isn't updated.
    void updateState(GameScene& play, double) const override {
        play.scene->viewManager->update();
        updateSounds(play);
    }

    /// A look without a step doesn't count as an undo.
    const State* exitState(GameScene& play, const State& next) const override {
        // The count goes up before the rewind opens, as in Died. With two undos so far, undoing a
        // death makes it 3, and leaving without a step makes it 2 again.
        if (!play.scene->rewindManager->hasStepped()) --play.undosPerLife;
        return Covered::exitState(play, next);
    }
};

class BuyUndo final : public Covered {
public:
    constexpr BuyUndo() : Covered("BuyUndo", dark, {Effect::fade, 200}) {}

private:
    // The effects go as soon as the offer comes up. If an undo is bought, Rewind clears them once
    // more, which changes nothing further.
    void enterState(GameScene& play) const override {
        clearEffects(*play.scene);
        Covered::enterState(play);
    }

    void showOverlay(GameScene& play) const override {
        const BuyUndoParams params{.place = play.scene->setup.currentStage,
                                   .resume = [&play] { play.resume(); },
                                   .openUndo = [&play] { play.changeGameState(GameScene::rewind); },
                                   .updateUndoButton = [&play] { play.scene->uiManager->updateUndoButton(); }};
        play.game.pages.showOverlay(overlays::buyUndo, params);
    }
};

class Died final : public Covered {
public:
    constexpr Died() : Covered("Died", 0, {Effect::fadeOut, 200}) {}

private:
    void showOverlay(GameScene& play) const override {
        // The flag and the count are set before the change of state, since Rewind reads the flag
        // on entry and may lower the count on exit.
        const auto undoDeath = [&play] {
            ++play.undosPerLife;
            play.isDeathRewind = true;
            play.changeGameState(GameScene::rewind);
        };
        const auto restart = [&play] {
            // wasMoved must be read before the restart, while the scene still tells of the run
            // that has just ended.
            play.isUnattended = !play.scene->wasMoved;
            play.restartSession();
            play.game.pages.hideOverlay({Effect::fadeOut, 200});
        };
        // The digger's origin is turned into a place on the screen at the moment the overlay is
        // shown, so the camera's position by then is included.
        const DeathParams params{.scene = *play.scene,
                                 .cause = play.deathCause,
                                 .playerPos = play.scene->digger->graphic->toContent({}),
                                 .restart = restart,
                                 .undoDeath = undoDeath};
        play.game.pages.showOverlay(overlays::death, params);
    }
};

/// The level itself has asked to begin again. No overlay comes; the restart leads back to play.
class Restarting final : public Covered {
public:
    constexpr Restarting() : Covered("Restarting", 0) {}

private:
    // Covering comes first, so that play is stopped and the controls are locked when the restart
    // begins. The callback of cover then finds an empty showOverlay.
    void enterState(GameScene& play) const override {
        Covered::enterState(play);
        play.restartSession();
    }

    void showOverlay(GameScene&) const override {}
};

// One constant for each state. States are told apart by address, as in the tests of lastState, so
// there must be no second object of a kind.
constexpr Loading loadingState;
constexpr Playing playingState;
constexpr Pause pauseState;
constexpr GetEnergy getEnergyState;
constexpr Teaching tutorialState;
constexpr Victory victoryState;
constexpr Rewind rewindState;
constexpr BuyUndo buyUndoState;
constexpr Died diedState;
constexpr Restarting restartingState;

} // namespace

// The references give other files the states without showing their classes. constinit has them
// bound before any code runs, so no order of initialisation between files matters.
constinit const GameState& GameScene::loading = loadingState;
constinit const GameState& GameScene::playing = playingState;
constinit const GameState& GameScene::pause = pauseState;
constinit const GameState& GameScene::getEnergy = getEnergyState;
constinit const GameState& GameScene::tutorial = tutorialState;
constinit const GameState& GameScene::victory = victoryState;
constinit const GameState& GameScene::rewind = rewindState;
constinit const GameState& GameScene::buyUndo = buyUndoState;
constinit const GameState& GameScene::died = diedState;
constinit const GameState& GameScene::restarting = restartingState;
