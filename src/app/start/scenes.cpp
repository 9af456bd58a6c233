/*
 * Ties the scenes and overlays to the functions that make their pages, and finds a scene by its
 * name for scripts.
 */
#include "start/scenes.h"

#include "core/game.h"
#include "map/loadGameScene.h"
#include "map/mainMenu.h"
#include "play/gameScene.h"
#include "play/overlays.h"
#include "start/splashScenes.h"
#include "victory/victoryOverlay.h"

namespace {

// The scene is a template argument, so the lambda captures nothing and can become the plain
// function pointer that SceneOpener is.
template <const auto& scene> std::pair<std::string_view, SceneOpener> openerOf() {
    return {scene.name, [](Pages& pages) { pages.open(scene); }};
}

} // namespace

SceneOpener findScene(std::string_view name) {
    using namespace scenes;
    // Overlays aren't listed, so their names give null just as unknown ones do.
    for (const auto& [sceneName, open] :
         {openerOf<splash_braskoLogo>(), openerOf<splash_firstGameplay>(), openerOf<splash_titleMovie>(),
          openerOf<mainMenu>(), openerOf<loadGameScene>(), openerOf<gameScene>()}) {
        if (sceneName == name) return open;
    }
    return nullptr;
}

void addScenes(Game& game) {
    const auto add = [&game](auto page, auto make) {
        // The maker is copied into the lambda, which outlives this call. The game is held by
        // reference and must outlive its pages.
        game.pages.add(page, [&game, make](const auto& params) { return make(game, params); });
    };
    add(scenes::splash_braskoLogo, newLogoScene);
    add(scenes::splash_firstGameplay, newIntroScene);
    add(scenes::splash_titleMovie, newTitleScene);
    add(scenes::mainMenu, newMainMenu);
    add(scenes::loadGameScene, newLoadGameScene);
    add(scenes::gameScene,
        [](Game& game, const PlayParams& params) { return std::make_unique<GameScene>(game, params); });
    add(overlays::pause, newPauseOverlay);
    add(overlays::buyEnergy, newBuyEnergyOverlay);
    add(overlays::buyUndo, newBuyUndoOverlay);
    add(overlays::tutorial, newTutorialOverlay);
    add(overlays::death, newDeathOverlay);
    add(overlays::rewind, newRewindOverlay);
    add(overlays::victory, newVictoryOverlay);
}
