// What the HUD shows, and every way in which it moves. A state calls these moves and names only what differs from
// their usual figures:
//
//     hud.showButton(BarButton::back, {.time = 350, .onComplete = [this] { hud.hudIsBusy(false); }});
//
// A new move of a part stops its old one. Moves go on across a change of state, and all run on `game.timeline`.
#pragma once

#include "hud/lowerHudBar.h"
#include "hud/portraitAnimations.h"
#include "hud/upperHudBar.h"

/// What is left out is as the move's comment says. Times are in ms.
struct Timing {
    std::optional<double> time{}, delay{};
    Ease transition = nullptr;
    /// Runs when the move is due to end, even if another has replaced it. `HudMoves::after` tells when it is dropped.
    std::function<void()> onComplete{};
};

/// Where a panel goes while it grows or shrinks.
struct PanelMove {
    std::optional<double> x{}, y{};
    std::optional<double> time{}, delay{};
    std::function<void()> onComplete{};
};

struct DiggerAnimation {
    double delay = 0;
    std::optional<PortraitAnimation> then{}; ///< follows, unless another animation has begun meanwhile
    std::optional<double> thenAfter{};       ///< ms after the first has begun; otherwise at its end
};

struct Woosh {
    double delay = 0;
    double pitch = 100, volume = 60; ///< percent
    bool isFast = false;             ///< a shorter, brighter sound
};

enum class Bar { upper, lower };

class HudMoves {
public:
    HudHost& host;
    Game& game;
    const Box visible; ///< the screen, in content units

    /// From the back: the card, the lower bar, the upper bar, the news arrows. Panels go in here too.
    const View view;
    /// Dims the screen and takes every touch, except at alpha 0.
    const Ref<Rectangle> colorCard;
    LowerHudBar lowerHud;
    UpperHudBar upperHud;
    const Ref<Group> newsArrowsGroup = std::make_shared<Group>();

    /// For what shall happen whatever the state does. They end with the HUD.
    Timers timers;
    /// Calls back after so many ms. What a state starts before its exit is dropped by that exit; what the exit
    /// starts always runs. The completions of all moves, and the digger's delayed animations, follow this rule.
    Handle after(double delay, std::function<void()> callback);

    void showCard(double alpha = 0.8, Timing timing = {}); ///< 400, out-quad
    void hideCard(Timing timing = {});                     ///< 300, out-quad

    // A button that the root menu lacks is passed over.
    SlicedButton& button(BarButton name) const { return lowerHud.button(name); }
    void showButton(BarButton name, Timing timing = {}); ///< 400, out-back
    void hideButton(BarButton name, Timing timing = {}); ///< 400, in-back
    /// One after the other, 10, 60, 110 and 160 ms from now.
    void hideButtonsInTurn(std::initializer_list<BarButton> names, double time = 400);
    /// At once.
    void placeButton(BarButton name, bool isOnScreen);
    void showWallet(Timing timing = {}); ///< 400, out-back
    void hideWallet(Timing timing = {}); ///< 400, in-back

    void showBar(Bar bar, Timing timing = {}); ///< 400, out-back
    void hideBar(Bar bar, Timing timing = {}); ///< 300, in-back
    void liftUpperBar(Timing timing = {});     ///< 50 further than `hideBar`; 400, in-back
    /// The energy and the rank at the two ends of the upper bar.
    void showTopSides(Timing timing = {}); ///< 300 after 200, out-quad
    void hideTopSides(Timing timing = {}); ///< 300, in-expo

    /// The digger leaves to the right with his part of the bar, and comes back.
    void diggerAway(Timing timing = {}); ///< 300 after 200, in-quad
    void diggerHome(Timing timing = {}); ///< 300 after 100, out-quad
    /// He stands tall above the main button, or short in its place.
    void raiseDigger(Timing timing = {}); ///< 350, in-out-quad
    void lowerDigger(Timing timing = {}); ///< 500, in-out-back
    bool isDiggerHome() const { return lowerHud.barGroup->x == LowerHudBar::diggerX.onScreen; }
    bool isDiggerTall() const { return lowerHud.portrait->y == LowerHudBar::tallY; }
    /// Makes him visible; the overlays of play start without him.
    void showDigger();
    void animateDigger(const PortraitAnimation& animation, const DiggerAnimation& how = {});
    /// Goes into the mood and then loops it.
    void enterMood(Mood mood, double delay = 0);
    /// Comes back from the mood, if it has a way back, and idles if asked.
    void leaveMood(Mood mood, bool playIdle = true);

    /// Of most panels: the screen's less 40, and at most 600.
    double panelWidth() const { return std::min(visible.width() - 40, 600.0); }
    /// The screen's less the margin, and at most `most`.
    double panelHeight(double margin, double most) const { return std::min(visible.height() - margin, most); }
    Point centre() const { return {(visible.left + visible.right) / 2, (visible.top + visible.bottom) / 2}; }
    /// The y halfway between the two bars.
    double bandMiddle() const { return centre().y + (UpperHudBar::totalHeight - LowerHudBar::totalHeight) / 2; }

    /// Puts a panel's view on top, in the middle of the screen, shrunk to nothing.
    void addPanel(const Ref<DisplayObject>& panel);
    /// To scale 1 at `bandMiddle`; 400 after 200, out-back.
    void grow(const Ref<DisplayObject>& panel, PanelMove move = {});
    /// To nothing, half its height below the top of the screen; 400, in-back. Then it is hidden.
    void shrink(const Ref<DisplayObject>& panel, PanelMove move = {});
    /// The HUD takes the panel over, and destroys it when it has shrunk. The state may make a new one meanwhile.
    template <class Panel> void shrinkAndRelease(std::unique_ptr<Panel> panel, PanelMove move = {}) {
        const Ref<DisplayObject> panelView = panel->view;
        const double end = move.delay.value_or(0) + move.time.value_or(shrinkTime);
        shrink(panelView, std::move(move));
        releaseAfter(end, std::move(panel));
    }
    void releaseAfter(double delay, std::shared_ptr<void> panel);

    /// The last one ends on top.
    void toFront(std::initializer_list<Ref<DisplayObject>> objects);
    void woosh(const Woosh& woosh = {});

    // For any other part. Their figures are 400 and linear; a time of 0 places the part at once.
    void slideX(const Ref<DisplayObject>& object, double x, Timing timing = {});
    void slideY(const Ref<DisplayObject>& object, double y, Timing timing = {});

protected:
    explicit HudMoves(HudHost& host);
    ~HudMoves();

    /// Drops what the state still had to do, and lets what is started from now on outlast the next entry.
    void beginExit();
    void endExit() { isExiting = false; }
    void releasePanels() { leavingPanels.clear(); }

private:
    static constexpr double shrinkTime = 400;
    enum class Field { x, y, scale, alpha };
    struct Running {
        const DisplayObject* object;
        Field field;
        Handle tween;
    };
    void stop(const DisplayObject& object, Field field);
    void start(const Ref<DisplayObject>& object, Field field, Transition transition, Timing timing);
    void slide(const Ref<DisplayObject>& object, Field field, double end, Timing timing);
    const View& viewOf(Bar bar) const { return bar == Bar::upper ? upperHud.view : lowerHud.view; }

    Timers stateTimers;
    bool isExiting = false;
    std::vector<Running> running;
    Handle followingAnimation;
    std::vector<std::shared_ptr<void>> leavingPanels;
};
