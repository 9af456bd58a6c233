// The pause menu.
#include "core/game.h"
#include "hud/panel.h"
#include "play/overlays.h"
#include "profile/profileManager.h"
#include "sound/audioManager.h"

namespace {

class PauseOverlay final : public Screen {
public:
    explicit PauseOverlay(Game& game) : game(game) {}

private:
    void create(const std::any& params) override {
        const auto& pause = std::any_cast<const PauseParams&>(params);
        const ProfileManager& profile = *game.profileManager;
        panel.emplace(game, *view, 520, profile.getText({"pause"}));
        if (!pause.place.level.empty()) {
            const std::string area = std::to_string(pause.place.world) + "-" + std::to_string(pause.place.area);
            panel->addText(profile.getText({"areaNames", area}), -135, {.size = 46, .colour = colours::brown});
            panel->addText(profile.getText({"level"}) + " " + pause.place.level, -80,
                           {.size = 42, .colour = colours::clay});
        }
        panel->addButton(profile.getText({"hud_resume"}), {0, 30}, {.width = 420}, pause.resume);
        panel->addButton(profile.getText({"hud_retry"}), {-110, 155}, {.face = colours::yellow}, pause.restart);
        panel->addButton(profile.getText({"hud_exit"}), {110, 155}, {.face = colours::red}, pause.quit);
    }

    void willShow(const std::any&) override {
        game.audioManager->togglePause(true);
        panel->appear();
    }
    void willHide() override { game.audioManager->togglePause(false); }

    Game& game;
    std::optional<Panel> panel;
};

} // namespace

std::unique_ptr<Screen> newPauseOverlay(Game& game) { return std::make_unique<PauseOverlay>(game); }
