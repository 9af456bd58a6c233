/*
 * Ties the museum screen and its earnings popup to the HUD's states. Each state builds its panel
 * on entry, keeps the HUD busy while things move, and hands the panel over on exit so that it can
 * shrink away first. The museum's panel survives one kind of exit, the two museum tutorials, and
 * is then taken up again. The popup tells the museum through hasLeftEarnings whether a full wallet
 * should open it again.
 */
#include "museum/museumStates.h"

#include "core/game.h"
#include "hud/gameHud.h"
#include "museum/collectMuseumHud.h"
#include "museum/museumHud.h"

namespace {

/// What both exits do around their panel.
void clearScreen(GameHud& hud) {
    hud.hideCard();
    hud.hideButton(BarButton::back, {.delay = 200});
    hud.diggerHome();
    hud.showTopSides();
    hud.enterNext(400);
}

class MuseumState final : public HudState {
    using HudState::HudState;

    void enterState(const HudRequest& request) override {
        // A panel is still held only after a museum tutorial. The request is not read then, so
        // returning cannot repeat a claim.
        if (panel) comeBack();
        else open(*request.get<hudState::MuseumMenu>());
        hud.showCard();
        hud.hideTopSides();
    }

    // The HUD stays busy from here until the back button has come in or, with a new find, until
    // the claim has ended.
    void open(const hudState::MuseumMenu& params) {
        hud.hudIsBusy(true);
        // The panel gets the room between the bars: a visible height of 1000 with bars of 90 and
        // 110 leaves 800.
        const double height = hud.visible.height() - UpperHudBar::totalHeight - LowerHudBar::totalHeight;
        panel = std::make_unique<MuseumHud>(hud, height);
        hud.addPanel(panel->view);
        hud.toFront({hud.lowerHud.view, hud.upperHud.view});
        panel->walletGroup->y = -46;
        hud.lowerHud.museumBarGroup->insert(panel->walletGroup);
        // params is captured by copy, because the request may be gone when the growing ends.
        hud.grow(panel->view, {.onComplete = [this, params] { start(params); }});
    }

    void start(const hudState::MuseumMenu& params) {
        const auto free = [this, isClaim = params.newUnlock] {
            if (!isClaim) hud.hudIsBusy(false); // A claim frees the HUD at its end.
        };
        hud.showButton(BarButton::back, {.onComplete = free});
        hud.animateDigger(portrait::idle);
        hud.game.museumManager->setCanShowPopup(false);
        hud.showButton(BarButton::museumCollect, {.delay = 50});
        hud.showWallet({.delay = 50});
        panel->initialize(params); // last, since a full wallet leaves this state at once
    }

    /// After a tutorial, during which the screen stayed open.
    void comeBack() {
        hud.toFront({hud.colorCard, panel->view, hud.lowerHud.view, hud.upperHud.view});
        hud.showButton(BarButton::back, {.onComplete = [this] { hud.hudIsBusy(false); }});
        // Goes on from the fractions that the pause left. initialize() is not called again, as it
        // would reset the scroll position.
        panel->resumeProgressTimers();
    }

    void exitState(const HudRequest& next) override {
        hud.hudIsBusy(true);
        hud.game.museumManager->setCanShowPopup(false);
        const auto* tutorial = next.get<hudState::Tutorial>();
        // These tutorials play over the open museum, so the timers rest and the panel, buttons and
        // wallet stay. Any other request goes on to the full exit below.
        if (tutorial && (tutorial->tutorialType == "museum_welcome" || tutorial->tutorialType == "museum_comeBack")) {
            panel->pauseProgressTimers();
            return hud.enterInstead(hudState::Tutorial{.tutorialType = tutorial->tutorialType});
        }
        hud.hideButton(BarButton::museumCollect, {.delay = 200});
        hud.hideWallet({.delay = 200});
        // Stops the earning before the panel shrinks, or a coin could still open the popup while
        // the next state comes in. Closing a second time, after a full wallet has done so, changes
        // nothing.
        panel->close();
        hud.shrink(panel->view);
        // The move leaves panel null, which makes the next entry open a new museum. It must follow
        // the last use of the panel here.
        hud.releaseAfter(600, std::move(panel)); // when its wallet has left the screen too
        clearScreen(hud);
    }

    std::unique_ptr<MuseumHud> panel;
};

class CollectMuseumProfitState final : public HudState {
    using HudState::HudState;

    void enterState(const HudRequest& request) override {
        const auto& params = *request.get<hudState::CollectMuseumProfit>();
        hud.hudIsBusy(true);
        panel = std::make_unique<CollectMuseumHud>(hud, hud.panelWidth(), params.ammount);
        panel->initialize(params.isUpdateSequence);
        // Only the update sequence puts an action on the back stack; in the plain popup wayOn gets
        // no new id.
        if (params.isUpdateSequence) wayOn = hud.host.backButtonActions.pushOnce([this] { hud.goOnWithPass(); });
        hud.addPanel(panel->view);
        hud.grow(panel->view, {.y = hud.bandMiddle() + 90});
        // The digger takes the same 400 ms, so the dog appears about when the HUD is freed.
        hud.after(400, [this] {
            panel->dogAppear();
            hud.enterMood(Mood::celebrating);
        });
        hud.showCard();
        hud.diggerHome({.time = 400, .onComplete = [this] { hud.hudIsBusy(false, {.upperHud = true}); }});
        hud.hideTopSides();
    }

    void exitState(const HudRequest&) override {
        hud.hudIsBusy(true);
        hud.host.backButtonActions.remove(wayOn);
        // Leaving unpaid sets this, and a full wallet then lets the player stay in the museum.
        // Without it the popup would open again on every return. It has to be read before the
        // panel is moved away.
        hud.host.hasLeftEarnings = !panel->isPaid();
        // Coins that still fly must not count for the panel's height.
        const double y = hud.visible.top + panel->size.height / 2;
        hud.shrinkAndRelease(std::move(panel), {.y = y});
        hud.woosh({.delay = 60, .pitch = 80});
        clearScreen(hud);
    }

    std::unique_ptr<CollectMuseumHud> panel;
    BackStack::Id wayOn = 0;
};

} // namespace

void addMuseumStates(HudStates& states) {
    states.add<hudState::MuseumMenu, MuseumState>();
    states.add<hudState::CollectMuseumProfit, CollectMuseumProfitState>();
}

void showComeBackTutorial(GameHud& hud) {
    // Pushed before the state changes, so that the tutorial finds its way back in place.
    hud.pushWayBack(hudState::MuseumMenu{});
    hud.changeState(hudState::Tutorial{.tutorialType = "museum_comeBack"});
}
