/*
 * Registers two scenes under the names benchmark and play, each as a factory that builds its
 * screen when called. The play screen makes a Scene from a level in create(). Once shown, it
 * starts that Scene, drives it by frame events and lets script lines press its buttons or print
 * its grid.
 */
#include "start/scenes.h"

#include "core/game.h"
#include "core/loaderService.h"
#include "core/scriptLine.h"
#include "digger/digger.h"
#include "play/picture.h"
#include "play/scene.h"
#include "profile/profileManager.h"
#include "start/parade.h"

namespace {

/// The level it is given, or the one that the player has reached.
class PlayScreen final : public Screen {
public:
    explicit PlayScreen(Game& game) : game(game), listeners(game.bus) {}

    void create(const std::any& given) override {
        const auto level = given.has_value()
                               ? std::any_cast<LevelData>(given)
                               : loadStage(game.files, game.profileManager->getCurrentPosition());
        if (!level) return; // the log has told why
        scene = std::make_unique<Scene>(game, *level);
        view->insert(scene->view);
    }
    void didShow() override {
        // Without a level there is no scene, and the handlers below would follow a null pointer.
        if (!scene) return;
        scene->start();
        listeners.listen<Frame>([this](const Frame& frame) { scene->update(frame.dt); });
        listeners.listen<ScriptLine>([this](const ScriptLine& line) { hear(line); });
    }

private:
    void hear(const ScriptLine& line) {
        constexpr std::string_view buttons[] = {"left", "right", "down"};
        const auto button = std::ranges::find(buttons, line.words[1]);
        if (line.words[0] == "press" && button != std::end(buttons)) {
            // The index becomes the enum value, so the names must stand in the order of Button:
            // down has index 2 and gives Button(2).
            scene->digger->press(Button(button - buttons));
            line.answer({});
        } else if (line.words[0] == "print" && line.words[1] == "grid") {
            line.answer(valueOf(pictureOf(*scene)));
        }
    }

    Game& game;
    std::unique_ptr<Scene> scene;
    // Declared after the scene and so destroyed before it, while what the handlers use still
    // exists.
    Listeners listeners;
};

} // namespace

void addScenes(Game& game) {
    game.scenes.add("benchmark", [&game] { return std::make_unique<Parade>(game); });
    game.scenes.add("play", [&game] { return std::make_unique<PlayScreen>(game); });
}
