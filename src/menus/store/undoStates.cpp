/*
 * Ties the pause menu and the offer of undos to the states of the HUD. Each state builds its panel
 * on entry, lets it grow and frees the HUD by a timer. On exit both go through leave(), which
 * makes the HUD busy again, hands the panel over and asks for the next state. Whatever is entered
 * next has to free the HUD, as these two do.
 */
#include "store/storeStates.h"

#include "core/game.h"
#include "hud/gameHud.h"
#include "profile/museumManager.h"
#include "profile/profileManager.h"
#include "store/undoPanels.h"

namespace {

using enum BarButton;
using namespace hudState;

constexpr double entryTime = 400; // ms until the HUD is free

/// What the two exits share.
void leave(GameHud& hud, const HudRequest& next, std::unique_ptr<PanelBoard> panel) {
    hud.hudIsBusy(true);
    hud.game.museumManager->setCanShowPopup(false);
    // The card stays when a shop follows.
    if (!next.isShop()) hud.hideCard({.delay = 100});
    // The HUD owns the panel from here on, and the state's own pointer is empty.
    hud.shrinkAndRelease(std::move(panel), {.time = 300});
    // Leaves 150 ms after the 300 in which the panel shrinks.
    hud.enterNext(450);
}

class PauseState final : public HudState {
    using HudState::HudState;

    void enterState(const HudRequest&) override {
        const ProfileManager& profile = *hud.game.profileManager;
        // Decides the height and the place of the panel as well as its rows, so all three must use
        // the same value.
        const bool hasOffers = hud.host.isAskedFor && profile.getUndoType() != "gold";
        panel = std::make_unique<PausePanel>(hud, Size{hud.panelWidth(), hud.panelHeight(220, hasOffers ? 680 : 280)},
                                             hasOffers);
        hud.addPanel(panel->view);
        hud.grow(panel->view, {.y = hud.bandMiddle() + (hasOffers ? 90 : -60), .time = 350});

        if (profile.getFirstPlay()) hud.button(exitGame).deactivate();
        for (const BarButton name : {exitGame, gameSettings, retry, resume})
            hud.showButton(name, {.delay = hud.graceTime()});
        hud.placeButton(back, false);
        hud.woosh({.delay = 240});
        // Counts from the same graceTime() as the buttons, so they have 400 ms to appear before
        // the HUD is free.
        hud.after(hud.graceTime() + entryTime, [this] { hud.hudIsBusy(false); });
    }

    void exitState(const HudRequest& next) override {
        leave(hud, next, std::move(panel));
        hud.woosh({.delay = 60, .pitch = 120});
        hud.woosh({.delay = 400, .pitch = 80});
        hud.hideButtonsInTurn({exitGame, gameSettings, retry, resume}, 300);
        hud.animateDigger(portrait::moveDown, {.delay = 50});
        hud.lowerDigger({.time = 300, .delay = 50});
    }

    std::unique_ptr<PausePanel> panel;
};

class GetUndoState final : public HudState {
    using HudState::HudState;

    void enterState(const HudRequest&) override {
        hud.host.screenPath.push("gameGetUndo");
        panel = std::make_unique<GetUndoPanel>(hud, Size{hud.panelWidth(), hud.panelHeight(220, 540)});
        hud.addPanel(panel->view);
        hud.grow(panel->view, {.y = hud.bandMiddle() + 60});
        hud.showButton(back);
        hud.after(entryTime, [this] {
            panel->dogAppear();
            hud.hudIsBusy(false);
        });
    }

    void exitState(const HudRequest& next) override {
        leave(hud, next, std::move(panel));
        // Without this the way back from a shop would not lead to the offer from which the player
        // came.
        if (next.isShop()) hud.pushWayBack(GameBuyUndo{});
        hud.hideButton(back, {.time = 300, .delay = 10});
    }

    std::unique_ptr<GetUndoPanel> panel;
};

} // namespace

void addUndoStates(HudStates& states) {
    states.add<PauseMenu, PauseState>();
    states.add<GameBuyUndo, GetUndoState>();
}
