// The hosts of the friends list: on its own, and as a ranking between the bars of the HUD.
#include "base/centre.h"
#include "friends/friendsPanel.h"
#include "friends/socialMenuState.h"
#include "hud/gameHud.h"
#include "screens/screenHost.h"
#include "victory/showKit.h"

namespace older {

namespace {

class FriendsScreen final : public ScreenHost {
public:
    // With no mode or list given, the panel takes its defaults: friends to tick, in a box that
    // suits the screen.
    FriendsScreen(Game& game, const PictureSource& pictures)
        : ScreenHost(game, 1), panel(game, {.pictures = pictures}) {
        constexpr double rim = 24; // of the board around the panel
        const Box box = panel.view->bounds();
        const Colour paper = stageSelect_colorData::rows[0].colors.bar;
        // The board goes in before the panel, so that it lies behind it. Its size comes from the
        // bars and the table, which are there before any row.
        putInto(*view, newSlicedImage(game, PanelFrame::white, box.width() + 2 * rim, box.height() + 2 * rim, paper),
                centreOf(box));
        view->insert(panel.view);
    }

private:
    bool follow(const ScriptLine& line) override {
        if (line.words[0] != "print" || line.words[1] != "friends") return false;
        // The ids keep the order of the ticks, and the list is empty if nothing is ticked.
        const Value::List ids(panel.selectedFriends.begin(), panel.selectedFriends.end());
        line.answer(Value::Record{{"selected", ids}});
        return true;
    }

    FriendsPanel panel;
};

class SocialScreen final : public ScreenHost {
public:
    SocialScreen(Game& game, const PictureSource& pictures)
        : ScreenHost(game, 1),
          host{.game = game, .barLayout = socialBarLayout},
          hud(host),
          keys(game.keys, [this](const KeyEvent& key) {
              // The HUD hears each key, but only "back" makes the listener return true.
              hud.hearBackKey(key);
              return key.key == "back";
          }) {
        // The state must be registered before didShow() changes to it.
        addSocialMenuState(*game.hudStates, pictures);
        view->insert(hud.view);
    }

private:
    void willShow() override {
        hud.initialize();
        // The empty handlers leave these two buttons without effect in this host.
        for (const BarButton name : {BarButton::leaderboard, BarButton::inbox}) hud.button(name).onRelease([] {});
        // This host has no root menu, so it covers the way back to it.
        host.backButtonActions.push([this] { hud.changeState(hudState::NonInteractive{}); });
    }

    void didShow() override { hud.changeState(SocialMenu{}); }

    // The order of these members matters: the HUD is built on the host, and the key listener,
    // whose handler uses the HUD, ends before it.
    HudHost host;
    GameHud hud;
    const KeyListener keys;
};

} // namespace

std::unique_ptr<Page> newFriendsScreen(Game& game, const PictureSource& pictures) {
    return std::make_unique<FriendsScreen>(game, pictures);
}

std::unique_ptr<Page> newSocialScreen(Game& game, const PictureSource& pictures) {
    return std::make_unique<SocialScreen>(game, pictures);
}

} // namespace older
