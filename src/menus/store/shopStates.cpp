/*
 * Runs the diamond shop, the gold shop and the starter pack offer as states of the HUD. On entry a
 * state locks the HUD, builds its panel and lets it grow while the digger makes room; the HUD is
 * freed when those moves are over. What happens on the panel comes back over the bus, where the
 * state listens while it is open. On exit the HUD is locked again, the listeners go, the panel is
 * handed away to shrink, and the next state enters after a fixed delay. A diamond shop without a
 * usable store shows a notice instead and leaves by itself.
 */
#include "store/storeStates.h"

#include "core/game.h"
#include "hud/gameHud.h"
#include "profile/analyticsRecords.h"
#include "profile/profileManager.h"
#include "store/packShops.h"
#include "store/starterPanel.h"
#include "store/storeEvents.h"
#include "store/storeManager.h"

namespace {

using namespace hudState;

/// The digger leaves, and the back button takes his place.
void makeRoomForShop(GameHud& hud, Timing leaving = {}) {
    hud.showCard();
    hud.showButton(BarButton::back);
    hud.animateDigger(portrait::moveRight, {.delay = 40});
    hud.diggerAway(std::move(leaving));
}

/// What the diamond shop and the gold shop share.
class PackShopState : public HudState {
protected:
    using HudState::HudState;

    // Leaves the HUD locked, so the caller has to arrange for freeHud or for the state to be left.
    // The panel is added while still shrunk, and growPanel brings it up.
    template <class Shop> void createPanel() {
        hud.hudIsBusy(true);
        panel = std::make_unique<Shop>(hud, Size{hud.panelWidth(), hud.panelHeight(220, 740)});
        hud.toFront({hud.upperHud.view, hud.lowerHud.view});
        hud.addPanel(panel->view);
        hud.hideTopSides();
        listeners.listen<PurchaseClaimed>([this](const PurchaseClaimed&) { remarkOnClaim(hud); });
    }

    // The dog comes 400 ms after the call, whether or not the growth has ended by then. Only
    // `onComplete` waits for the growth.
    void growPanel(std::function<void()> onComplete = {}) {
        hud.grow(panel->view, {.y = hud.bandMiddle() + 90, .onComplete = std::move(onComplete)});
        hud.after(400, [this] { panel->dogAppear(); });
    }

    /// The button of the open shop stays locked.
    void freeHud(CurrencyCounter& own) {
        hud.hudIsBusy(false);
        own.button.toggle(false);
    }

    /// A purchase may have brought him in, also where the next state has no room for him.
    void placeDiggerFor(const HudRequest& next, double animationDelay) {
        if (next.isShop() || next.is<PauseMenu, BuyEnergyMenu, GameBuyEnergy, GameBuyUndo, OutfitShop, PolaroidMenu>())
            return hud.diggerAway();
        hud.diggerHome();
        hud.animateDigger(portrait::moveLeft, {.delay = animationDelay, .then = portrait::idle});
    }

    // The listeners go ahead of the animations, so that nothing sent during the exit reaches a
    // state that is closing.
    void leave(const HudRequest& next) {
        hud.hudIsBusy(true);
        listeners.removeAll();
        // The card and the top sides follow different lists. For BuyEnergyMenu the card stays and
        // the sides come back; for PauseMenu the card goes and the sides stay away, as createPanel
        // has left them.
        if (!next.isShop() && !next.is<BuyEnergyMenu, GameBuyEnergy>()) hud.hideCard();
        if (!next.isShop() && !next.is<PauseMenu, GameBuyUndo, PolaroidMenu>()) hud.showTopSides();
        if (hud.isRoot(next)) hud.hideButton(BarButton::back, {.delay = 200});
        // Has to come before the next line, which gives `panel` away.
        panel->hideSubPanel();
        hud.shrinkAndRelease(std::move(panel));
        hud.woosh({.delay = 60, .pitch = 80});
        hud.enterNext(400);
    }

    std::unique_ptr<PackShop> panel;
    Listeners listeners{hud.game.bus};
};

// Entry goes one of two ways. With a store the panel grows and `staging` is set. Without one
// refuse() takes over, and the HUD stays locked until the state is left.
class DiamondShopState final : public PackShopState {
public:
    using PackShopState::PackShopState;

private:
    void enterState(const HudRequest&) override {
        hud.showDigger();
        hud.host.screenPath.pushUnlessLast("diamondMenu");
        createPanel<DiamondShop>();
        // A refusal on an earlier entry must not keep exitState from placing the digger this time.
        staysHome = false;
        const StoreManager& store = *hud.game.kv_storeManager;
        // No network test is started here. One that is still running counts as no network, so
        // entering during a test is refused too.
        if (!store.getCheckInternet() || !store.getStatus()) return refuse();

        const auto free = [this] { freeHud(hud.upperHud.diamonds); };
        growPanel(free);
        makeRoomForShop(hud);
        staging.emplace(hud, panel->view, free);
    }

    /// Without a store the panel stays shrunk. The digger says why, and goes back to where he was.
    void refuse() {
        constexpr double speechDelay = 400, noticeTime = 3900; // ms
        // Three cases follow. At home and raised, he sinks, speaks and rises again. At home and
        // already at `shortY`, he only speaks. Away, he comes in, speaks and leaves, and exitState
        // then places him for the next state.
        staysHome = hud.isDiggerHome();
        const bool sinks = staysHome && hud.lowerHud.portrait->y != LowerHudBar::shortY;
        hud.showCard();
        if (sinks) {
            hud.animateDigger(portrait::moveDown);
            hud.lowerDigger({.time = 150, .delay = 50, .transition = outQuad});
        } else if (!staysHome) {
            hud.animateDigger(portrait::moveLeft);
            hud.diggerHome({.delay = 50});
        }
        hud.after(speechDelay, [this] {
            const char* reason = hud.game.kv_storeManager->getRefusal();
            hud.diggerTalk({.text = panel->text({reason}), .type = Mood::sad});
        });
        // The way out of a refusal: 3500 ms after the speech has begun his moves are undone and
        // the state goes back without a tap.
        hud.after(noticeTime, [this, sinks] {
            if (sinks) {
                hud.animateDigger(portrait::moveUp);
                hud.raiseDigger({.time = 300, .delay = 200, .transition = inQuad});
            } else if (!staysHome) {
                hud.animateDigger(portrait::moveRight);
            }
            hud.host.screenPath.pop();
            hud.goBack();
        });
    }

    void exitState(const HudRequest& next) override {
        // Ended before leave() gives away the panel on whose view it was built. After a refusal it
        // is empty, and the reset does nothing.
        staging.reset();
        if (!staysHome) placeDiggerFor(next, 40);
        leave(next);
    }

    std::optional<PurchaseStaging> staging;
    bool staysHome = false; ///< The shop was refused, and the digger never left his place.
};

class GoldShopState final : public PackShopState {
public:
    using PackShopState::PackShopState;

private:
    void enterState(const HudRequest&) override {
        hud.host.screenPath.push("goldMenu");
        createPanel<GoldShop>();
        growPanel();
        // The HUD is freed when the digger has left, not when the panel has grown as in the
        // diamond shop.
        makeRoomForShop(hud, {.onComplete = [this] { freeHud(hud.upperHud.gold); }});
        hud.woosh({.delay = 60});
        listeners.listen<PurchaseComplete>([this](const PurchaseComplete& pack) { hearPurchase(pack.value); });
    }

    void hearPurchase(int gold) {
        hud.hudIsBusy(true);
        hud.game.bus.send(analytics::goldPurchase({.buyPath = valueOf(hud.host.screenPath.entries),
                                                   .buyValue = gold,
                                                   .buyRank = hud.game.profileManager->getPlayerCurrentRank()}));
        // With the main menu as root he comes in while the shop is still open, which is why
        // placeDiggerFor may have to send him off again.
        if (hud.host.rootState == RootState::mainMenu) hud.diggerHome();
        hud.hideButton(BarButton::back, {.time = 300});
    }

    void exitState(const HudRequest& next) override {
        placeDiggerFor(next, 0);
        leave(next);
    }
};

/// The upper bar is away, and its buttons stay locked throughout.
class SpecialOfferState final : public HudState {
    using HudState::HudState;

    void enterState(const HudRequest& request) override {
        // A copy, because the flag may be cleared below and `arm` uses the offer after this call
        // has returned.
        SpecialOffer offer = *request.get<SpecialOffer>();
        if (!hud.host.map) offer.isUpdateSequence = false; // A script may ask for the offer anywhere.
        hud.hudIsBusy(true);
        hud.host.screenPath.push("specialOffer");
        // Only an update sequence gets a back action. Its id is kept so that exitState can take it
        // off again.
        if (offer.isUpdateSequence) backAction = hud.host.backButtonActions.pushOnce([this] { decline(); });

        panel = std::make_unique<StarterPanel>(hud, Size{hud.panelWidth(), 750}, offer.timeStampExpire);
        hud.addPanel(panel->view);
        if (hud.host.map) hud.host.map->lockMap();
        hud.hideBar(Bar::upper, {.delay = 150});
        makeRoomForShop(hud);
        const auto free = [this] { hud.hudIsBusy(false, {.upperHud = true}); };
        // Runs at the end of the growth, so the buy button does nothing before that. The growth
        // itself waits 600 ms, while the upper bar starts to leave at 150 ms.
        const auto arm = [this, offer, free] {
            panel->dogAppear();
            panel->initialize(offer.isUpdateSequence);
            free();
        };
        hud.grow(panel->view, {.y = hud.centre().y + 35, .delay = 600, .onComplete = arm});
        staging.emplace(hud, panel->view, free);
        listeners.listen<PurchaseClaimed>([this](const PurchaseClaimed&) { remarkOnClaim(hud); });
    }

    void decline() {
        hud.host.screenPath.pop();
        hud.goOnWithPass();
    }

    void exitState(const HudRequest&) override {
        constexpr double shrinkTime = 420;
        hud.hudIsBusy(true);
        staging.reset();
        listeners.removeAll();
        hud.host.backButtonActions.remove(backAction);

        panel->hideSubPanel();
        // Read ahead of the call, since C++ leaves the order of its arguments open and the pointer
        // might be moved from first.
        const double y = panel->view->y;
        hud.shrinkAndRelease(std::move(panel), {.y = y, .time = shrinkTime});
        // Starts at 420 + 100 = 520 ms, when the panel has finished shrinking.
        hud.showBar(Bar::upper, {.time = 300, .delay = shrinkTime + 100});
        hud.woosh({.delay = 100});
        // Here he goes home whatever state comes next, unlike in the pack shops.
        hud.diggerHome();
        hud.animateDigger(portrait::moveLeft, {.delay = 40});
        hud.hideCard({.delay = 400});
        hud.enterNext(700);
    }

    std::unique_ptr<StarterPanel> panel;
    std::optional<PurchaseStaging> staging;
    BackStack::Id backAction = 0;
    Listeners listeners{hud.game.bus};
};

} // namespace

// The states are local to this file, so they can be reached only through the request types that
// are paired with them here.
void addShopStates(HudStates& states) {
    states.add<BuyDiamondMenu, DiamondShopState>();
    states.add<BuyGoldMenu, GoldShopState>();
    states.add<SpecialOffer, SpecialOfferState>();
}
