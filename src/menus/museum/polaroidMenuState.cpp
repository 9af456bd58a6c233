// The state of the HUD that holds the polaroid screen. The screen stays alive while the player is in a shop.
#include "museum/museumStates.h"

#include "hud/gameHud.h"
#include "museum/polaroidHud.h"
#include "profile/profileManager.h"
#include "sound/audioManager.h"

namespace {

using enum BarButton;
using namespace hudState;

constexpr double slideTime = 350; // ms, of bars and buttons

// Call this just for a MainMenu or NonInteractive request. The second pointer is used without a
// test, so another kind of request would dereference null.
bool isQuickReturn(const HudRequest& next) {
    if (const auto* menu = next.get<MainMenu>()) return menu->isQuickReturn;
    return next.get<NonInteractive>()->isQuickReturn;
}

class PolaroidMenuState final : public HudState {
    using HudState::HudState;

    // An existing screen tells a return from a shop apart from a first opening. Both paths wait
    // 400 ms, and both end in showLowerBar(), which lifts the busy flag set here.
    void enterState(const HudRequest& request) override {
        hud.hudIsBusy(true);
        hud.hideTopSides();
        if (screen) {
            hud.showButton(back, {.time = 300, .delay = 20, .transition = inBack});
            hud.after(400, [this] { comeBack(); });
        } else {
            hud.hideBar(Bar::upper, {.delay = 150});
            hud.hideBar(Bar::lower, {.time = slideTime, .onComplete = [this] { rearrangeLowerBar(); }});
            hud.after(400, [this, newUnlock = request.get<PolaroidMenu>()->newUnlock] { open(newUnlock); });
        }
        // The listener is registered on every entry and removed in exitState(), so one purchase
        // cannot start two returns to the map.
        listeners.listen<PolaroidPurchase>([this](const PolaroidPurchase&) {
            hud.after(2300, [this] { hud.changeState(MainMenu{.isQuickReturn = true}); });
        });
    }

    /// While it is off the screen.
    void rearrangeLowerBar() {
        hud.placeButton(back, true);
        hud.placeButton(polaroidPlay, true);
        hud.diggerAway({.time = 0, .delay = 0});
    }

    // Timed from entering the state, the screen is inserted at 400 ms, the map shrinks from 900 ms
    // and the lower bar comes at 1650 ms.
    void open(bool newUnlock) {
        hud.host.screenPath.pushUnlessLast("polaroidMenu");
        screen = std::make_unique<PolaroidHud>(hud);
        hud.view->insert(screen->view);
        hud.toFront({hud.upperHud.view, hud.lowerHud.view});
        // The map is hidden in the same callback that starts the shrinking. Hidden earlier, it
        // would leave a gap, because the screen opens hidden.
        hud.after(500, [this, newUnlock] {
            screen->show(newUnlock);
            hud.host.map->mapView()->isVisible = false;
        });
        hud.after(1250, [this] { showLowerBar(); });
    }

    void comeBack() {
        hud.toFront({screen->view, hud.upperHud.view, hud.lowerHud.view});
        showLowerBar();
        // exitState() hid the play and buy buttons alike, so the right one is chosen again from
        // the area's present state.
        const bool isOpen = hud.game.profileManager->getAreaUnlocks(hud.host.map->areaSelected);
        hud.showButton(isOpen ? polaroidPlay : polaroidBuy, {.time = slideTime});
    }

    // The HUD stays busy until the bar has arrived, so nothing can be pressed while it slides.
    void showLowerBar() {
        hud.showBar(Bar::lower, {.time = slideTime, .onComplete = [this] { hud.hudIsBusy(false); }});
    }

    // Going back to the map gives the screen up. Any other destination keeps it, lays the
    // transparent colour card on top and records this state as the way back.
    void exitState(const HudRequest& next) override {
        hud.hudIsBusy(true);
        listeners.removeAll();
        for (const BarButton name : {polaroidPlay, polaroidBuy, comingSoon}) hud.hideButton(name, {.time = slideTime});
        if (next.is<MainMenu, NonInteractive>()) {
            const bool isQuick = isQuickReturn(next);
            // The screen is still missing if the state is left within the 400 ms before open()
            // runs.
            if (screen) releaseScreen(isQuick);
            // A quick return hides the screen at once, so the map needs just 200 ms. Otherwise it
            // takes 900 ms while the screen shrinks away.
            returnToMap(isQuick ? 200 : 900);
            if (next.is<NonInteractive>()) hud.lowerDigger({.time = 300, .delay = 100, .transition = outQuad});
        } else {
            hud.colorCard->alpha = 0;
            hud.colorCard->toFront();
            hud.pushWayBack(PolaroidMenu{});
        }
        hud.enterNext(400);
    }

    /// After play or a purchase the screen looks like the map already, and simply goes.
    void releaseScreen(bool isQuick) {
        constexpr double fadeTime = 1500;
        hud.game.audioManager->fadeOut(channels::musicCue, fadeTime);
        if (isQuick) {
            screen->view->isVisible = false;
            hud.toFront({hud.upperHud.view, hud.lowerHud.view, hud.newsArrowsGroup});
            // Ownership moves out here, which leaves the member empty, and the next entry
            // therefore opens a new screen.
            hud.releaseAfter(200, std::move(screen));
        } else {
            screen->exit();
            hud.shrinkAndRelease(std::move(screen));
        }
    }

    void returnToMap(double mapTime) {
        const HudMap& map = *hud.host.map;
        // open() made the map invisible, so it must be shown before its slide begins.
        map.mapView()->isVisible = true;
        hud.slideY(map.mapView(), map.finalY(), {.time = mapTime, .transition = outBack});
        hud.showBar(Bar::upper, {.time = slideTime});
        hud.showBar(Bar::lower, {.time = slideTime});
        hud.hideCard();
        hud.hideButton(back, {.delay = 200});
        hud.diggerHome();
        hud.animateDigger(portrait::moveLeft, {.delay = 40, .then = portrait::idle});
        hud.showTopSides();
    }

    std::unique_ptr<PolaroidHud> screen;
    Listeners listeners{hud.game.bus};
};

} // namespace

void addPolaroidState(HudStates& states) { states.add<PolaroidMenu, PolaroidMenuState>(); }
