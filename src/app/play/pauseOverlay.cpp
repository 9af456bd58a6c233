// The pause menu.
#include "core/game.h"
#include "hud/panel.h"
#include "play/overlays.h"
#include "profile/profileManager.h"
#include "sound/audioManager.h"

namespace {

class PauseOverlay final : public Page {
public:
    PauseOverlay(Game& game, const PauseParams& params) : game(game), params(params) {}

private:
    // The panel is built here and not in the constructor because it needs the page's view.
    void create() override {
        const ProfileManager& profile = *game.profileManager;
        panel.emplace(game, *view, 520, profile.getText({"pause"}));
        // Without a level name both lines of text are left out. World 2 and area 3 give the key
        // "2-3".
        if (!params.place.level.empty()) {
            const std::string area = std::to_string(params.place.world) + "-" + std::to_string(params.place.area);
            panel->addText(profile.getText({"areaNames", area}), -135, {.size = 46, .colour = colours::brown});
            panel->addText(profile.getText({"level"}) + " " + params.place.level, -80,
                           {.size = 42, .colour = colours::clay});
        }
        panel->addButton(profile.getText({"hud_resume"}), {0, 30}, {.width = 420}, params.resume);
        // The energy is charged before the restart callback runs.
        panel->addButton(profile.getText({"hud_retry"}), {-110, 155}, {.face = colours::yellow},
                         [this] { useLife(), params.restart(); });
        panel->addButton(profile.getText({"hud_exit"}), {110, 155}, {.face = colours::red},
                         [this] { params.quit(), useLife(); });
    }

    void willShow() override {
        // Every pause of the sound here is matched by the release in willHide(), whichever button
        // closes the page.
        game.audioManager->togglePause(true);
        panel->appear();
    }
    void willHide() override { game.audioManager->togglePause(false); }

    void useLife() {
        // A life shield spares the player the loss of one energy point on retry and on exit.
        if (!params.hasLifeShield) game.profileManager->setEnergyPointsAndTimer(-1);
    }

    Game& game;
    // This is a copy, so the buttons' callbacks don't depend on the caller's object.
    const PauseParams params;
    std::optional<Panel> panel;
};

} // namespace

std::unique_ptr<Page> newPauseBoard(Game& game, const PauseParams& params) {
    return std::make_unique<PauseOverlay>(game, params);
}
