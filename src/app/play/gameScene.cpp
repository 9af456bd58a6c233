/*
 * Plays one level as a page that acts according to its current state. create loads and checks the
 * level; didShow then turns events from the bus into changes of state and passes frames to the
 * current state. Such changes go through changeGameState, which refuses them while isUnderWay is
 * set and, after a win, lets nothing but victory through. cover darkens and halts play beneath an
 * overlay, uncover sets it going again, and restartSession restarts the level behind a dark
 * screen.
 */
#include "play/gameScene.h"

#include "base/log.h"
#include "controls/pressUndo.h"
#include "controls/uiManager.h"
#include "core/game.h"
#include "core/loaderService.h"
#include "digger/digger.h"
#include "profile/achievementManager.h"
#include "profile/analyticsRecords.h"
#include "profile/profileManager.h"
#include "scene/gameManager.h"
#include "scene/rewindManager.h"
#include "scene/viewManager.h"
#include "scene/worldManager.h"
#include "script/scriptAnswers.h"
#include "services/finishedShowingAdd.h"
#include "sound/audioManager.h"
#include "startAreas/restartSensor.h"

namespace {

constexpr double firstFade = 800; // ms
constexpr double startDelay = 500, victoryDelay = 500;
constexpr double restartFade = 300, restartDelay = 400;

} // namespace

// Outside play the keys are left to other listeners. During play they are all claimed, and back
// asks for a pause on its release.
GameScene::GameScene(Game& game, PlayParams params)
    : game(game),
      timers(game.timeline),
      params(std::move(params)),
      listeners(game.bus),
      keys(game.keys,
           [this](const KeyEvent& key) {
               if (currentState != &playing) return false;
               if (key.key == "back" && !key.isDown) askForPause();
               return true;
           }),
      lasting(game.timeline) {}

GameScene::~GameScene() = default;

// A given place is written to the profile first, since getCurrentPosition then reads it back. A
// drawn level leaves the profile's position alone.
void GameScene::create() {
    ProfileManager& profile = *game.profileManager;
    if (const auto& place = params.place; place && !params.drawing) {
        profile.changeArea(place->area);
        profile.changeLevel(place->level);
    }
    std::optional<LevelData> level;
    CurrentPosition place{.level = ""};
    if (params.drawing) level = params.drawing;
    else level = loadStage(game.files, place = profile.getCurrentPosition());

    const std::string fault = level ? WorldManager::findFault(*level) : "it can't be read";
    if (!fault.empty()) {
        logLine("level " + ProfileManager::progressKey(place) + ": " + fault);
        // scene stays null on this way out, which is why willShow and didShow test it.
        return game.pages.open(scenes::mainMenu);
    }
    scene = std::make_unique<Scene>(
        game, *level, SceneSetup{.currentStage = place, .borrowedStage = params.drawing ? params.place : std::nullopt});
    view->insert(scene->view);
    scene->uiManager->pressPause = [this] { askForPause(); };
    if (place.area == 1 && place.level == "1" && !scene->currentProgress.passed) profile.addTry_firstStage();
    report("Start", false);
}

void GameScene::willShow() {
    if (!scene) return;
    scene->viewManager->fadeOut(0, 1);
    scene->viewManager->fadeLayer(ViewLayer::HUD, false, 0);
    game.audioManager->setListener(scene->digger->graphic);
}

void GameScene::didShow() {
    if (!scene) return;
    scene->viewManager->fadeIn(firstFade);
    listeners.listen<Frame>([this](const Frame& frame) { currentState->updateState(*this, frame.dt); });
    listeners.listen<WinGame>(
        [this](const WinGame&) { lasting.newTimer(victoryDelay, [this] { changeGameState(victory); }); });
    listeners.listen<PlayerDeath>([this](const PlayerDeath& death) {
        if (currentState != &playing || scene->hasWon) return;
        // The report carries undosPerLife and so goes out before the count is set back to 0.
        report(scene->hasLifeShield ? "Free Death" : "Death");
        deathCause = death.cause;
        changeGameState(died);
        undosPerLife = 0;
    });
    listeners.listen<PressUndo>([this](const PressUndo& press) {
        if (currentState != &playing) return;
        ++undosPerLife;
        isDeathRewind = false;
        changeGameState(press.type == "purchase" ? buyUndo : rewind);
    });
    listeners.listen<FinishedShowingAdd>([this](const FinishedShowingAdd&) { wasSilenced = true; });
    listeners.listen<Tutorial>([this](const Tutorial& wanted) {
        if (currentState != &playing || scene->hasWon) return;
        lesson = wanted;
        changeGameState(tutorial);
    });
    listeners.listen<RestartSession>([this](const RestartSession&) {
        if (currentState == &playing && !scene->hasWon) changeGameState(restarting);
    });
    scriptAnswers = std::make_unique<ScriptAnswers>(*this);
    timers.newTimer(startDelay, [this] {
        game.profileManager->giveEnergyShield("startLevel");
        changeGameState(playing);
    });
}

void GameScene::willHide() {
    listeners.removeAll();
    game.achievementManager->saveStats();
    game.audioManager->stopChannel(channels::all);
    game.tnt.resumeAll(); // what isn't the level's own
}

// A refused change is dropped, not kept for later. So a pause or a lesson wanted during a fade has
// to be asked for again.
void GameScene::changeGameState(const GameState& next) {
    if (isUnderWay || (scene->hasWon && &next != &victory)) return;
    changeStateOf(*this, next);
}

void GameScene::resume() {
    if (currentState != &playing) changeGameState(playing);
}

void GameScene::endLesson(const std::string& command) {
    lastCommand = command;
    resume();
}

// Play is halted at once, but the overlay waits for the fade's callback. uncover is the
// counterpart.
void GameScene::cover(double darkness, std::function<void()> showOverlay) {
    scene->uiManager->openUndo(false);
    scene->uiManager->lockControls(true);
    game.audioManager->setVolume(
        {.channel = channels::playerMoveH.first, .volume = 0, .time = fadeTime}); // a slide's loop
    game.tnt.pauseAll();
    scene->viewManager->pauseAnimations();
    scene->viewManager->fadeLayer(ViewLayer::HUD, false, fadeTime);
    scene->viewManager->fadeOut(fadeTime, darkness, std::move(showOverlay));
}

// next is held by reference until the fade ends, so it has to be a lasting state object, not a
// temporary. isUnderWay blocks other changes meanwhile.
void GameScene::uncover(const GameState& next, double time) {
    isUnderWay = true;
    scene->uiManager->showHud();
    // Every loop has its own volume again when play goes on.
    game.audioManager->togglePause(false);
    game.audioManager->fadeAllIn(fadeTime);
    scene->viewManager->fadeIn(time, [this, &next] {
        isUnderWay = false;
        scene->viewManager->resumeAnimations();
        if (scene->isInUndo) scene->rewindManager->resumeUndo();
        game.tnt.resumeAll();
        enterStateOf(*this, next);
    });
}

// Does nothing during play: a RestartSession heard there changes to the restarting state first.
// isUnderWay stays set through the fade and the delay, 300 + 400 = 700 ms when play follows
// directly.
void GameScene::restartSession() {
    if (isUnderWay || currentState == &playing) return;
    isUnderWay = true;
    undosPerLife = 0;
    game.audioManager->fadeAllOut(restartFade);
    scene->viewManager->fadeOut(restartFade, 1, [this] {
        // What is pending from the old run goes before the restart, or it could act on the new
        // one.
        game.tnt.cancelAll();
        scene->restart();
        game.audioManager->restartGameplay();
        const bool hasLife = game.profileManager->getEnergyPointsAndTimer().energyPointsCurrent > 0;
        const bool waits = std::exchange(isUnattended, false);
        const GameState& next = !hasLife ? getEnergy : waits ? pause : playing;
        // The music begins half a second after a restart, but not beneath an overlay.
        timers.newTimer(&next == &playing ? restartDelay : restartDelay + fadeTime, [this, &next] {
            // Cleared first, as changeGameState would otherwise refuse.
            isUnderWay = false;
            changeGameState(next);
        });
    });
}

// The flag tells this pause from the one that restartSession opens, which doesn't set it.
void GameScene::askForPause() {
    if (currentState != &playing || scene->hasWon) return;
    isPauseAskedFor = true;
    changeGameState(pause);
}

void GameScene::quit() {
    // Zero energy is tested before the shield, so with both the occasion is "No Lives Quit". The
    // report reads the scene and so precedes the change of page.
    report(game.profileManager->getPlayerEnergy() == 0 ? "No Lives Quit" : scene->hasLifeShield ? "Free Quit" : "Quit");
    game.pages.open(scenes::mainMenu);
}

// A stage already passed goes under another key and subType. At the end the digger's position, the
// undos and, except in Mode::time, the session time are added; a digger at 3, 12 gives "x = 3, y =
// 12".
void GameScene::report(std::string_view occasion, bool isItsEnd) {
    const CurrentPosition& place = scene->setup.currentStage;
    const Mode mode = scene->levelData.properties.mode;
    const bool isBeaten = scene->currentProgress.passed;
    Value::Record details{{"stage", analytics::stageName(place)},
                          {"stageType", nameOf(mode)},
                          {isBeaten ? "enterExitStateAlreadyBeat" : "enterExitState", occasion}};
    if (isItsEnd) {
        const Digger& digger = *scene->digger;
        details.emplace_back("heatMap", "x = " + std::to_string(digger.posX) + ", y = " + std::to_string(digger.posY));
        details.emplace_back("undosPerLife", undosPerLife);
        if (mode != Mode::time) details.emplace_back("session", scene->gameManager->getScore().sessionTime);
    }
    game.bus.send(AnalyticsEvent{.type = "stage", .subType = isBeaten ? "alreadyBeat" : "notBeat", .details = details});
}
