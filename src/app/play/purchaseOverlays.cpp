// What a player without energy is offered.
#include "core/game.h"
#include "hud/panel.h"
#include "play/overlays.h"
#include "profile/profileManager.h"

namespace {

// The same figure decides whether the refill is offered, is printed on its button and is taken
// from the total.
constexpr int energyCost = 80; // diamonds

// Pads the seconds to two digits, so 65 gives "1:05" and 600 gives "10:00".
std::string minutesOf(int seconds) {
    const std::string rest = std::to_string(seconds % 60);
    return std::to_string(seconds / 60) + (rest.size() < 2 ? ":0" : ":") + rest;
}

class BuyEnergyOverlay final : public Page {
public:
    BuyEnergyOverlay(Game& game, const BuyEnergyParams& params) : game(game), params(params), timers(game.timeline) {}

private:
    void create() override {
        ProfileManager& profile = *game.profileManager;
        panel.emplace(game, *view, 520, profile.getText({"getEnergy"}));
        panel->addText(profile.getText({"nextEnergyIn"}), -110, {.size = 42, .colour = colours::brown});
        clock = newClock();
        // This is decided once, when the page is built. The timer below renews the clock but not
        // the buttons.
        const bool canPay = profile.getDiamondTotal() >= energyCost;
        const std::string full = profile.getText({"fullRefill1"}) + " " + profile.getText({"fullRefill2"});
        if (canPay) {
            panel->addButton(full + ": " + std::to_string(energyCost), {0, 55}, {.width = 460, .fontSize = 42}, [this] {
                // The price is taken and the energy filled up before play resumes, so the level
                // starts with both already booked.
                game.profileManager->setDiamondTotal({.change = -energyCost});
                game.profileManager->setEnergyPointsAndTimer(game.profileManager->getEnergyPointsCapValue());
                params.resume();
            });
        }
        // Without the refill button the exit moves up from 165 to 110 to close the gap.
        panel->addButton(profile.getText({"hud_exit"}), {0, canPay ? 165.0 : 110.0}, {.face = colours::red},
                         params.quit);
        timers.newTimer(1000, forever, [this] { watch(); });
    }
    void willShow() override { panel->appear(); }

    // Makes a label from the present time left and puts it into the panel, so the panel must exist
    // first. The caller keeps the result in order to remove it later.
    Ref<Group> newClock() {
        const EnergyStatus energy = game.profileManager->getEnergyPointsAndTimer();
        const Ref<Group> text = newLabel(game, minutesOf(energy.timeLeft), {.size = 60});
        text->y = -45;
        panel->view->insert(text);
        return text;
    }

    /// Whoever waits long enough plays on.
    void watch() {
        // The label is replaced each second and not rewritten, so the old one has to go first or
        // the figures would pile up.
        clock->removeSelf();
        clock = newClock();
        if (game.profileManager->getPlayerEnergy() > 0) panel->leave(params.resume);
    }

    Game& game;
    const BuyEnergyParams params;
    Timers timers;
    std::optional<Panel> panel;
    Ref<Group> clock;
};

} // namespace

std::unique_ptr<Page> newBuyEnergyBoard(Game& game, const BuyEnergyParams& params) {
    return std::make_unique<BuyEnergyOverlay>(game, params);
}
