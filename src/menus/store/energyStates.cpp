/*
 * Runs the energy shop in two settings, as a menu on the map and as an overlay over a paused game.
 * Both show an EnergyPanel, listen for its EnergyRefill, take the payment and open the lives
 * popup, whose callback ends in goOnRefilled(). By then the state has gone through its
 * exitState(), so goOnRefilled() must not count on the panel. Each exit starts with
 * beginLeaving(), which stops further payments and the panel's own way back.
 */
#include "store/storeStates.h"

#include "core/game.h"
#include "hud/gameHud.h"
#include "profile/profileManager.h"
#include "store/energyPanel.h"
#include "store/purchaseFlow.h"
#include "store/storeEvents.h"

namespace {

using namespace hudState;

/// What the two energy shops share: the panel, and the payment of a refill.
class EnergyState : public HudState {
protected:
    using HudState::HudState;

    bool hasLife() const { return profile.getEnergyPointsAndTimer().energyPointsCurrent > 0; }

    /// Takes the kept panel, or makes one. The HUD is free when the button has come in.
    void showPanel(BarButton wayOut) {
        // Busy has to come before updateTimer(): with a life there, the panel would otherwise go
        // back in the middle of the entry instead of waiting for `free`.
        hud.hudIsBusy(true);
        if (!panel) {
            panel = std::make_unique<EnergyPanel>(hud, Size{hud.panelWidth(), hud.panelHeight(280, 540)});
            hud.addPanel(panel->view);
        }
        panel->view->toFront();
        // A kept panel still has the false from beginLeaving(), and with it updateTimer() would
        // never close the panel.
        panel->mayClose = true;
        panel->updateTimer();
        hud.grow(panel->view);
        hud.after(400, [this] { panel->dogAppear(); });
        hud.showCard();
        const auto free = [this] {
            hud.hudIsBusy(false);
            hud.upperHud.gold.button.toggle(false);
        };
        hud.showButton(wayOut, {.delay = hud.graceTime(), .onComplete = free});
        // Added at each showing and removed in beginLeaving(), so a second entry does not make one
        // tap pay twice.
        listeners.listen<EnergyRefill>([this](const EnergyRefill& refill) { payRefill(refill.cost); });
    }

    void beginLeaving() {
        hud.hudIsBusy(true);
        listeners.removeAll();
        // There is no panel if the game was resumed right on entry.
        if (panel) panel->mayClose = false;
    }

    /// Runs when the lives popup has shown the refill.
    virtual void goOnRefilled() = 0;

    ProfileManager& profile = *hud.game.profileManager;
    std::unique_ptr<EnergyPanel> panel;

private:
    // The old count is read before the payment, since the popup needs it and the payment fills the
    // lives to the cap. With 0 lives and a cap of 5, the popup is given 0 while the profile holds
    // 5. If the payment fails, nothing changes and the panel stays open.
    void payRefill(int cost) {
        const EnergyStatus before = profile.getEnergyPointsAndTimer();
        if (!profile.pay({.diamonds = cost}, [&] { profile.setEnergyPointsAndTimer(before.energyPointsCap); })) return;
        // Must precede updateTimer(), which now finds lives and would send the panel back while
        // the popup is due.
        panel->mayClose = false;
        panel->updateTimer();
        hud.changeState(GetEnergy{.currentLives = before.energyPointsCurrent, .callback = [this] { goOnRefilled(); }});
    }

    Listeners listeners{hud.game.bus};
};

class MapEnergyState final : public EnergyState {
public:
    using EnergyState::EnergyState;

private:
    void enterState(const HudRequest&) override {
        hud.host.screenPath.push("energyMenu");
        showPanel(BarButton::back);
        hud.diggerAway({.time = 400, .delay = 0});
        // With a life there is nothing to wait for, so this does not hold on for a free HUD as the
        // panel does. The panel is made first even then, because exitState() takes it without a
        // null check.
        if (hasLife()) hud.goBack();
    }

    void goOnRefilled() override {
        const Talk talk{.text = pickText(hud.game, "refillEnergyDigger"),
                        .type = Mood::happy,
                        .finishOnIdle = true,
                        .playIdle = true};
        hud.changeState(MainMenu{.diggerSpeech = talk});
    }

    void exitState(const HudRequest& next) override {
        beginLeaving();
        // On the way to the diamond shop the card, the back button and the digger's place are left
        // as they are, and the way back leads here again. The popup keeps the card as well. The
        // panel is given up in all cases, so the next entry builds a new one.
        if (next.is<BuyDiamondMenu>()) {
            hud.pushWayBack(BuyEnergyMenu{});
        } else {
            if (!next.is<GetEnergy>()) hud.hideCard();
            hud.hideButton(BarButton::back, {.delay = 10});
            hud.diggerHome({.time = 400, .delay = 0});
        }
        hud.shrinkAndRelease(std::move(panel));
        hud.woosh({.delay = 60, .pitch = 80});
        hud.enterNext(300);
    }
};

/// The root of its overlay, so every way back enters it again. A life that is there on entry has come by
/// waiting, perhaps with nobody there.
class PlayEnergyState final : public EnergyState {
public:
    using EnergyState::EnergyState;

private:
    void enterState(const HudRequest&) override {
        if (hasLife()) hud.host.resumePaused();
        else showPanel(BarButton::exitGame);
    }

    void goOnRefilled() override {
        hud.changeState(Offscreen{});
        // The timer belongs to the HUD and not to this state, which is being left. The game goes
        // on 300 ms after the change.
        hud.timers.newTimer(300, hud.host.resumeGame);
    }

    void exitState(const HudRequest& next) override {
        beginLeaving();
        if (!next.isShop() && !next.is<GetEnergy>()) hud.hideCard();
        hud.hideButton(BarButton::exitGame, {.delay = 10});
        // Behind a shop the panel is only shrunk and kept, so that showPanel() can grow it again
        // on the way back. For any other next state it is released.
        if (panel && next.isShop()) hud.shrink(panel->view);
        else if (panel) hud.shrinkAndRelease(std::move(panel));
        hud.enterNext(300);
    }
};

} // namespace

void addEnergyStates(HudStates& states) {
    states.add<BuyEnergyMenu, MapEnergyState>();
    states.add<GameBuyEnergy, PlayEnergyState>();
}
