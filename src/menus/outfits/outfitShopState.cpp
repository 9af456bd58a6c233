/*
 * Keeps one shop alive between entries of the outfit shop state. Entering builds the shop if there
 * is none and starts it, with the HUD busy until the digger has moved away. Leaving for the main
 * menu hands the shop over to shrink and be released. Leaving for another state closes it down but
 * keeps it, and records a way back, so the same shop is used again.
 */
#include "outfits/outfitShopState.h"

#include "core/game.h"
#include "hud/gameHud.h"
#include "outfits/outfitShop.h"
#include "profile/profileManager.h"
#include "sound/audioManager.h"

namespace {

/// The shop stays while the player visits the gold and diamond shops, and is released on the way to the map.
class OutfitShopState final : public HudState {
public:
    using HudState::HudState;

    void enterState(const HudRequest&) override {
        hud.hudIsBusy(true);
        const bool isNew = !shop;
        if (isNew) createShop();
        shop->initialize(isNew);

        hud.woosh({.delay = 60, .pitch = 120});
        hud.woosh({.delay = 260});
        hud.showButton(BarButton::back, {.time = 350});
        shop->showButtons(400);
        hud.animateDigger(portrait::moveRight, {.delay = 40});
        hud.diggerAway({.onComplete = [this] {
            // Asks the shop instead of freeing the HUD directly, because a step or a change may
            // hold it by then.
            shop->releaseHud();
            shop->updateButtons();
        }});
    }

    void exitState(const HudRequest& next) override {
        hud.hudIsBusy(true);
        if (next.is<hudState::MainMenu>()) leaveForMap();
        else leaveForSubMenu();
        hud.enterNext(300);
    }

private:
    void createShop() {
        hud.host.screenPath.push("outfitShop");
        shop = std::make_unique<OutfitShop>(hud);
        hud.addPanel(shop->view);
        hud.toFront({hud.colorCard, hud.lowerHud.view, hud.upperHud.view});
        hud.grow(shop->view, {.y = hud.centre().y, .time = 350});
    }

    void leaveForMap() {
        constexpr double musicFade = 1500;
        hud.game.audioManager->fadeOut(channels::musicCue, musicFade);
        hud.game.profileManager->saveData(SaveBox::profile);

        shop->stop();
        hud.hideButton(BarButton::back, {.delay = 10});
        shop->hideButtons(30);
        for (const BarButton name : OutfitShop::buttons) hud.button(name).removeTouch();
        // The buttons stay visible while hideButtons takes them away. Their names are static, so
        // nothing here touches the shop, which is handed over below.
        hud.after(430, [this] {
            for (const BarButton name : OutfitShop::buttons) hud.button(name).view->isVisible = false;
        });
        hud.woosh({.delay = 60, .pitch = 80});
        hud.woosh({.delay = 100});
        hud.diggerHome();
        hud.animateDigger(portrait::moveLeft, {.delay = 40, .then = portrait::idle});
        // Leaves `shop` empty, so the next entry builds a new one. Other uses of it must come
        // before this.
        hud.shrinkAndRelease(std::move(shop));
    }

    void leaveForSubMenu() {
        shop->exit();
        shop->hideButtons();
        hud.hideButton(BarButton::back);
        hud.pushWayBack(hudState::OutfitShop{});
    }

    std::unique_ptr<OutfitShop> shop;
};

} // namespace

void addOutfitShopState(HudStates& states) { states.add<hudState::OutfitShop, OutfitShopState>(); }
