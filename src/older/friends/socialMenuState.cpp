/*
 * Registers a HUD state whose panel holds the ranking of friends. On entry it builds the panel,
 * lets it grow, sends the digger away and shows three buttons; the HUD stays busy until the panel
 * has grown. On exit it marks the HUD busy again, takes these things away and asks for the next
 * state.
 */
#include "friends/socialMenuState.h"

#include "core/game.h"
#include "friends/friendsPanel.h"
#include "hud/gameHud.h"
#include "hud/panelBoard.h"

namespace older {

namespace {

using enum BarButton;

/// A board around the ranking.
class SocialHud final : public PanelBoard {
public:
    SocialHud(GameHud& hud, Size size, const PictureSource& pictures)
        : PanelBoard(hud, size, 0), ranking(game, {.pictures = pictures, .state = FriendsMode::score, .list = list()}) {
        add<Group>(ranking.view, {});
    }

private:
    // The ranking's constructor needs this box, which works because the base class with the card
    // is built first. The list begins 78 below the card's top, so the title bar of 60 keeps a
    // margin of 18.
    Box list() const {
        constexpr double margin = 18, bar = margin + FriendsPanel::rowHeight;
        return {card.left + margin, card.top + bar, card.right - margin, card.bottom - bar};
    }

    FriendsPanel ranking;
};

class SocialMenuState final : public HudState {
public:
    SocialMenuState(GameHud& hud, PictureSource pictures) : HudState(hud), pictures(std::move(pictures)) {}

private:
    void enterState(const HudRequest&) override {
        const Size size{hud.panelWidth(), hud.panelHeight(280, 700)};
        // Each entry makes a new panel, and so asks for the pictures again.
        socialMenu = std::make_unique<SocialHud>(hud, size, pictures);
        hud.addPanel(socialMenu->view);
        hud.grow(socialMenu->view, {.y = hud.visible.top + size.height / 2 + 205, .delay = 300, .onComplete = [this] {
                                        hud.hudIsBusy(false);
                                    }});
        hud.showCard();
        hud.diggerAway({.delay = 150});
        for (const BarButton name : {back, leaderboard, inbox}) hud.showButton(name, {.time = 300});
    }

    void exitState(const HudRequest& next) override {
        hud.hudIsBusy(true);
        hud.hideCard();
        hud.hideButtonsInTurn({back, leaderboard, inbox});
        hud.shrinkAndRelease(std::move(socialMenu));
        if (next.isShop()) {
            // The shop gets a way back to this state, and the digger isn't called home.
            hud.pushWayBack(SocialMenu{});
        } else {
            hud.diggerHome();
            hud.animateDigger(portrait::moveLeft, {.then = portrait::idle});
        }
        hud.enterNext(300);
    }

    const PictureSource pictures;
    std::unique_ptr<SocialHud> socialMenu;
};

} // namespace

void addSocialMenuState(HudStates& states, const PictureSource& pictures) {
    states.add<SocialMenu, SocialMenuState>(pictures);
}

} // namespace older
