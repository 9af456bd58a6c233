// What a tutorial has to say, all on one board.
#include "core/game.h"
#include "core/loaderService.h"
#include "hud/panel.h"
#include "play/overlays.h"
#include "profile/profileManager.h"

namespace {

class TutorialOverlay final : public Page {
public:
    TutorialOverlay(Game& game, const TutorialParams& params) : game(game), params(params) {}

private:
    void create() override {
        const CurrentPosition& place = params.place;
        const ProfileManager& profile = *game.profileManager;
        std::string text;
        const Value lines = profile.getTexts({"tutorials", place.area, place.level, params.index});
        for (const Value& line : lines.list()) text.append(text.empty() ? "" : "\n").append(line.as<std::string>());

        const Value steps = loadTutorial(game.files, place)[params.index];
        const Value& last = steps[int(steps.list().size())];
        const std::string command = last["actionType"] == "player" ? last["action"].as<std::string>() : "";

        panel.emplace(game, *view, 480, profile.getText({"level"}) + " " + place.level);
        panel->addText(text, -40, {.size = 38, .colour = colours::brown, .width = 500});
        panel->addButton(profile.getText({"hud_ok"}), {0, 145}, {}, std::bind(params.callBack, command));
    }

    void willShow() override { panel->appear(); }

    Game& game;
    const TutorialParams params;
    std::optional<Panel> panel;
};

} // namespace

std::unique_ptr<Page> newTutorialOverlay(Game& game, const TutorialParams& params) {
    return std::make_unique<TutorialOverlay>(game, params);
}
