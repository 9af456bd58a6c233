// The three overlays that put a menu over the play: the pause, the refill of energy, and the offer of undos. The menus
// are states of the HUD; an overlay hosts the HUD and tells its buttons what they do to the play.
#include "core/game.h"
#include "hud/gameHud.h"
#include "play/overlays.h"
#include "profile/profileManager.h"
#include "sound/audioManager.h"
#include "store/doubler.h"
#include "wipe/transitionManager.h"

namespace {

constexpr double leavingTime = 600; // ms, for the bars to slide away

// Holds what the three menus share: a HUD opened at a given root state, a guard for the keys, and
// the ways out. The order of the members matters, because hud is built from host and the key
// handler uses hud.
class MenuOverlay : public Page {
protected:
    MenuOverlay(Game& game, RootState root, const CurrentPosition& place)
        : game(game),
          host{.game = game, .rootState = root, .world = place.world, .area = place.area, .level = place.level},
          hud(host),
          keys(game.keys, [this](const KeyEvent& key) {
              // Without lives the back key does nothing, so the menu can only be left by its own
              // buttons. Every key is reported as handled, including those that are ignored.
              const bool isWithoutLives = hud.currentState().is<hudState::GameBuyEnergy>();
              if (!isWithoutLives) hud.hearBackKey(key);
              return true;
          }) {}

    void create() override {
        view->insert(hud.view);
        hud.initialize();
    }
    void didShow() override { hud.start(); }

    /// The HUD leaves the screen, and then the play is called.
    void leave(std::function<void()> call) {
        hud.changeState(hudState::Offscreen{});
        // The call waits 600 ms on the HUD's timers, so the play hears of the choice only after
        // the bars have gone.
        hud.timers.newTimer(leavingTime, std::move(call));
    }

    // Three steps follow one another: the HUD leaves, the wipe covers the screen, with an advert
    // if one is given, and then quit runs as the wipe's callback. quit is captured by value
    // because it is needed long after this returns.
    void leaveLevel(std::optional<ShowAd> ad, const std::function<void()>& quit) {
        leave([this, ad, quit] { game.transitionManager->cover({.showAd = ad, .callback = quit}); });
    }

    Game& game;
    HudHost host;
    GameHud hud;

private:
    KeyListener keys; ///< No key reaches the play.
};

class PauseOverlay final : public MenuOverlay {
public:
    PauseOverlay(Game& game, const PauseParams& params)
        : MenuOverlay(game, RootState::pauseMenu, params.place), pause(params) {
        host.isAskedFor = pause.isAskedFor;
        host.resumeGame = pause.resume;
        host.updateUndoButton = pause.updateUndoButton;
    }

private:
    void willShow() override {
        // Paired with willHide, so sound is paused just as long as the overlay is up.
        game.audioManager->togglePause(true);
        hud.button(BarButton::resume).onRelease([this] { leave(pause.resume); });
        hud.button(BarButton::gameSettings).onRelease([this] { hud.changeState(hudState::GameSettings{}); });
        // Retry and exit both pass through the lives popup, and what follows is its callback.
        // Resume goes directly to leave, since it costs no life.
        hud.button(BarButton::retry).onRelease([this] { useLife([this] { leave(pause.restart); }); });
        hud.button(BarButton::exitGame).onRelease([this] { useLife([this] { quit(); }); });
        // Back from a submenu leads to the root of the pause menu, not to the play.
        host.backButtonActions.push([this] { hud.changeState(hud.root()); });
    }
    void willHide() override { game.audioManager->togglePause(false); }

    /// The lives popup takes the life, unless the shield saves it.
    void useLife(std::function<void()> then) {
        hud.changeState(hudState::UseEnergy{.hasLifeShield = pause.hasLifeShield, .callback = std::move(then)});
    }

    void quit() {
        // Either the shield or the doubler is enough to leave without an advert.
        const bool isSpared = pause.hasLifeShield || ownsDoubler(game);
        leaveLevel(isSpared ? std::nullopt : std::optional(ShowAd::interstitial), pause.quit);
    }

    const PauseParams pause;
};

class BuyEnergyOverlay final : public MenuOverlay {
public:
    BuyEnergyOverlay(Game& game, const BuyEnergyParams& params)
        : MenuOverlay(game, RootState::game_buyEnergy, params.place) {
        host.isAskedFor = false;
        host.resumeGame = params.resume;
        host.resumePaused = params.resumePaused;
        // Leaving from here shows no advert and doesn't pass through the lives popup, as there is
        // no life to take.
        hud.button(BarButton::exitGame).onRelease([this, quit = params.quit] { leaveLevel(std::nullopt, quit); });
    }
};

class BuyUndoOverlay final : public MenuOverlay {
public:
    BuyUndoOverlay(Game& game, const BuyUndoParams& params)
        : MenuOverlay(game, RootState::game_buyUndo, params.place), offer(params) {
        host.updateUndoButton = offer.updateUndoButton;
    }

private:
    void willShow() override {
        // Which way to go is decided after the bars have left, when host.openUndo is read: if it
        // is set, play goes on to the rewind, otherwise it resumes.
        host.backButtonActions.push([this] { leave([this] { (host.openUndo ? offer.openUndo : offer.resume)(); }); });
    }
    // The purse may have changed under the overlay, so the play's undo button is refreshed
    // whichever way it closes.
    void willHide() override { offer.updateUndoButton(); }

    const BuyUndoParams offer;
};

} // namespace

std::unique_ptr<Page> newPauseOverlay(Game& game, const PauseParams& params) {
    return std::make_unique<PauseOverlay>(game, params);
}

std::unique_ptr<Page> newBuyEnergyOverlay(Game& game, const BuyEnergyParams& params) {
    return std::make_unique<BuyEnergyOverlay>(game, params);
}

std::unique_ptr<Page> newBuyUndoOverlay(Game& game, const BuyUndoParams& params) {
    return std::make_unique<BuyUndoOverlay>(game, params);
}
