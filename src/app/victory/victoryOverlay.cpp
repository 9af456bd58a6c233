/*
 * Runs the page at the end of a level, from paying the win to leaving for the next page. The
 * constructor scores the win and builds the opening, the scroll and the show around one shared
 * kit. Once the page is up, fixed timers hand over from the opening to the scroll and then to the
 * show. Taps on an unseen area skip the show's phases, while the HUD's buttons lead out.
 */
#include "victory/victoryOverlay.h"

#include "core/scenes.h"
#include "hud/gameHud.h"
#include "store/doubler.h"
#include "victory/payment.h"
#include "victory/stageClear.h"
#include "victory/victoryShow.h"
#include "wipe/transitionManager.h"

namespace {

class VictoryOverlay final : public Page {
public:
    VictoryOverlay(Game& game, const VictoryParams& params)
        : game(game),
          win(params),
          score(calculatePoints(win)),
          kit(game),
          scroll(kit, win.place),
          opening(kit),
          show(newVictoryShow({.kit = kit, .scroll = scroll, .rank = *rank, .win = win, .score = score})),
          host{.game = game,
               .rootState = RootState::victoryMenu,
               .screenPath = "game_victory",
               .world = win.place.world,
               .area = win.place.area,
               .level = win.place.level},
          hud(host),
          keys(game.keys, [](const KeyEvent&) { return true; }),
          timers(game.timeline) {}

    /// Starts the count without the rows' entrances.
    void scoreCount() { show->countAtOnce(); }

private:
    /// The win is paid before anything is shown, so no way of leaving can lose it. A drawn level pays nothing.
    void create() override {
        if (!win.isDrawn) payWin(game, win, score);
        view->insert(kit.preload);
        addSkipArea();
        // Each layer goes on top of the last: rays, scroll, digger and words, rank. The skip area
        // went in before them and the HUD comes after, so the buttons lie above the area that
        // takes the taps.
        for (const View* layer : {&opening.back, &scroll.fullScroll, &opening.front, &rank}) view->insert(*layer);
        view->insert(hud.view);
        hud.upperHud.view->isVisible = false; // It never slides in here, so its large sheets need not be loaded.
    }

    Ref<Rectangle> addWholeScreen() {
        const Box& visible = game.screen.visible;
        const auto area = std::make_shared<Rectangle>(visible.width(), visible.height());
        // With the anchor in the corner, the rectangle covers the visible box even where that does
        // not start at 0.
        area->anchorX = area->anchorY = 0;
        return putInto(*view, area, {visible.left, visible.top});
    }

    void addSkipArea() {
        const Ref<Rectangle> area = addWholeScreen();
        area->isVisible = false;
        // An invisible area would otherwise get no touches. It takes every phase of a touch but
        // acts only on its end, so one tap skips one phase.
        area->hitTestable = true;
        area->onTouch = [this](const Touch& touch) {
            if (touch.phase == Phase::ended) show->skipPhase();
            return true;
        };
    }

    void willShow() override {
        hud.initialize();
        hud.button(BarButton::retry).onRelease([this] { retry(); });
        hud.button(BarButton::ok).onRelease([this] { leave(); });
    }

    // The times overlap on purpose: the words start growing as the digger celebrates, and the
    // scroll starts to unroll at 2500 while it is still swinging in until 2700. The visuals follow
    // at 2850, before the unrolling ends at 3300.
    void didShow() override {
        hud.start();
        opening.dropDigger();
        timers.newTimer(900, [this] { opening.showWords(); });
        timers.newTimer(2300, [this] {
            opening.sendWordsAway();
            scroll.swingIn();
        });
        timers.newTimer(2500, [this] {
            opening.sendDiggerAway();
            scroll.unroll();
        });
        timers.newTimer(2850, [this] { show->showVisuals(); });
    }

    /// The scroll goes dark together with the level beneath it.
    void retry() {
        const Ref<Rectangle> dark = addWholeScreen();
        dark->fill = rgb(0, 0, 0);
        dark->alpha = 0;
        timers.newTransition(dark, {.time = 300, .alpha = 1});
        // The darkness was put on top of everything, so the HUD is lifted above it again.
        view->insert(hud.view);
        hud.changeState(hudState::Offscreen{});
        win.restart();
    }

    void leave() {
        hud.hudIsBusy(true); // Otherwise retry could be pressed under the falling cover.
        const CurrentPosition& place = win.place;
        // Only the first pass of level 1 in area 1 of world 1 leads to the title movie. Drawn
        // levels and replays of a passed one take the usual way to the main menu.
        const bool isFirstLevel = place.world == 1 && place.area == 1 && place.level == "1";
        if (isFirstLevel && !win.isDrawn && !win.currentProgress.passed) {
            return game.pages.open(scenes::splash_titleMovie, {.isFirstClear = true});
        }
        // Owners of the doubler get the cover without an ad. The callback holds the game and not
        // this page, so it does not depend on the page still being there.
        game.transitionManager->cover({.showAd = ownsDoubler(game) ? std::nullopt : std::optional(ShowAd::interstitial),
                                       .callback = [&game = game] { game.pages.open(scenes::mainMenu); }});
    }

    Game& game;
    // Members are built in this order, not in that of the constructor's list: the score needs the
    // win, the scroll and the opening need the kit, and the show needs all of them and the rank.
    // They are destroyed in reverse, so the kit outlives its users.
    const VictoryParams win;
    const PlayerScore score;
    ShowKit kit;
    VictoryScroll scroll;
    StageClear opening;
    const View rank;
    const std::unique_ptr<VictoryShow> show;
    HudHost host;
    GameHud hud;
    KeyListener keys; ///< The two buttons are the only ways out.
    Timers timers;
};

} // namespace

std::unique_ptr<Page> newVictoryOverlay(Game& game, const VictoryParams& params) {
    return std::make_unique<VictoryOverlay>(game, params);
}
