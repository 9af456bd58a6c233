// The frame of every menu: two bars, a card that dims the screen, and the states between which they move. A page
// hosts it as a member, after its `HudHost`:
//
//     create:    view->insert(hud.view);
//     willShow:  hud.initialize();  hud.button(BarButton::resume).onRelease(...);
//     didShow:   hud.start();
#pragma once

#include "hud/diggerSpeech.h"
#include "hud/hudMoves.h"
#include "hud/hudState.h"

struct KeyEvent;

/// Sent at every entry.
struct HudStateEntered {
    std::string_view state;
    static constexpr std::string_view name = "hudState";
    static void fields(auto& self, auto&& each) { each("state", self.state); }
};

/// The victory show has ended, so the buttons may come.
struct FinishedVictory {
    static constexpr std::string_view name = "finishedVictory";
    static void fields(auto&, auto&&) {}
};

struct BusyOptions {
    std::optional<bool> upperHud{}; ///< whether the two currency buttons are locked; otherwise they follow the flag
};

class GameHud final : public HudMoves {
public:
    /// Builds everything off the screen. The host is busy from here on.
    explicit GameHud(HudHost& host);
    ~GameHud();

    /// Gives the host its back stack, and arms the back, currency and collect buttons.
    void initialize();
    /// Brings the bars in, and enters the host's root state.
    void start() { changeState(root()); }

    /// Runs the exit of the current state, which then enters the new one. A request made while a change is pending,
    /// or during an entry, is carried out when that entry has returned; of several the newest counts.
    void changeState(HudRequest next);
    /// For an exit: enters the state that was asked for, at once or after so many ms.
    void enterNext();
    void enterNext(double delay);
    /// For an exit: enters another state than the one that was asked for, at once.
    void enterInstead(HudRequest other);

    const HudRequest& currentState() const { return current; }
    std::string_view lastState;
    /// The state that will be entered when the running exit ends.
    const std::optional<HudRequest>& pendingState() const { return pending; }
    HudRequest root() const;
    bool isRoot(const HudRequest& request) const { return request.name == nameOf(host.rootState); }

    /// While the HUD is busy no button and no back key acts. Freeing it unlocks both currency buttons.
    void hudIsBusy(bool flag, BusyOptions options = {});

    /// For an entry: ms by which its buttons come later than usual, and the HUD is free. Who hasn't asked for a menu
    /// may still tap at what it has covered.
    double graceTime() const { return host.isAskedFor || lastState != hudState::Offscreen::name ? 0 : 1000; }

    /// Runs the top action of the back stack.
    void goBack() { host.backButtonActions.runTop(); }
    /// For a host whose back key goes back: does so when the key is released and the HUD is free.
    void hearBackKey(const KeyEvent& key);
    /// For an exit into a sub-menu: the next way back leads to this state, and shortens the path by one.
    BackStack::Id pushWayBack(HudRequest state);
    /// For a popup that the map's pass has opened: the way out of it.
    void goOnWithPass();

    /// Answers the step that closes the talk.
    std::function<void()> diggerTalk(const Talk& talk) { return speech.talk(talk); }
    std::string speechText() const { return speech.text(); }
    void createNewsArrow(const std::string& name, const DisplayObject& target) { newsArrows.create(name, target); }
    void removeNewsArrow(const std::string& name) { newsArrows.remove(name); }
    /// Points at the buttons whose screens have news, and lets the digger announce a new outfit.
    void checkForNewsArrows();

    /// Takes the worn outfit again: the portrait and the colours of both bars.
    void changeSkin();

private:
    HudState* stateFor(const HudRequest& request);
    void armButtons();
    void announceOutfit();

    NewsArrows newsArrows;
    DiggerSpeech speech;
    std::map<std::string_view, std::unique_ptr<HudState>> states; ///< those that have been asked for
    HudRequest current = hudState::Offscreen{};
    std::optional<HudRequest> pending, held;
    bool isEntering = false;
    Listeners listeners;
};
