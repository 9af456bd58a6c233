/*
 * Runs the settings panel from its entry to its exit, with one state class registered twice and a
 * `SettingsKind` for what differs. Entering builds the options and grows them; the language button
 * swaps them for a list, and the back button swaps them back. `options` lives from entry to exit,
 * `list` from the opening of the languages until it has shrunk away. Steps that take time mark the
 * HUD busy and end in `free()`, so a new step has to keep that pair.
 */
#include "panels/settingsStates.h"

#include "core/game.h"
#include "hud/gameHud.h"
#include "panels/settingsBoards.h"
#include "profile/profileManager.h"
#include "store/storeManager.h"

namespace {

/// How the two panels differ. Sizes are in units, times in ms.
struct SettingsKind {
    double mostHeight;
    std::optional<double> listHeight; ///< otherwise the panel's own
    double drop;                      ///< from the screen's top, beyond half the panel's height
    double moveTime;
    bool wooshes;
    OptionsBoard::Style style;
};
constexpr SettingsKind onTheMap{
    .mostHeight = 756,
    .listHeight = 600,
    .drop = 100,
    .moveTime = 400,
    .wooshes = false,
    .style = {.hasStore = true, .titleColour = rgb(249, 242, 228), .buttonsScale = 0.95},
};
constexpr SettingsKind inPlay{
    .mostHeight = 500,
    .listHeight = {},
    .drop = 200,
    .moveTime = 350,
    .wooshes = true,
    .style = {.hasStore = false, .titleColour = {}, .buttonsScale = 1},
};

constexpr double boardRim = 80;  // what a board is higher than its content
constexpr double awayDrop = 300; // like `drop`, for a panel that has shrunk

class SettingsState final : public HudState {
public:
    SettingsState(GameHud& hud, SettingsKind kind) : HudState(hud), kind(kind) {}

private:
    void enterState(const HudRequest&) override {
        hud.host.screenPath.push("settings");
        buildOptions();
        // `buildOptions()` has just put the panel on top, so the bars are raised over it again.
        hud.toFront({hud.lowerHud.view, hud.upperHud.view});
        hud.showCard();
        hud.grow(options->view, {.y = yAt(kind.drop), .time = kind.moveTime, .onComplete = [this] { free(); }});
        if (kind.wooshes) hud.woosh({.delay = 260});
        hud.animateDigger(portrait::idle, {.delay = 700});
        hud.showButton(BarButton::back);
        hud.liftUpperBar();
    }

    void exitState(const HudRequest&) override {
        hud.hudIsBusy(true);
        // The list may still be open. Its entry would otherwise call `hideSubPanel()` after the
        // boards have been handed over below, and that reads both pointers.
        hud.host.backButtonActions.remove(closeList);
        if (list) hud.shrinkAndRelease(std::move(list));
        hud.showBar(Bar::upper, {.delay = 200});
        hud.hideButton(BarButton::back, {.delay = 10});
        const double y = yAt(awayDrop);
        hud.shrinkAndRelease(std::move(options), {.y = y, .time = kind.moveTime});
        if (kind.wooshes) hud.woosh({.delay = 60, .pitch = 80});
        hud.hideCard();
        // 410 is longer than the `moveTime` of either kind (400 and 350), so the options have
        // shrunk by then.
        hud.enterNext(410);
    }

    void free() { hud.hudIsBusy(false); }
    double height() const { return hud.panelHeight(310, kind.mostHeight); }
    // The middle of a panel whose upper edge lies `drop` below the screen's top: a height of 500
    // and a drop of 200 give 290 + 200 = 490.
    double yAt(double drop) const { return hud.visible.top + (height() + boardRim) / 2 + drop; }

    // Both boards are built shrunk, on top of the HUD.
    void buildOptions() {
        const OptionsBoard::Actions actions{.openLanguages = [this] { showSubPanel(); },
                                            .restore = [this] { restore(); }};
        const Size size{hud.panelWidth(), height() + boardRim};
        options = std::make_unique<OptionsBoard>(hud, size, kind.style, actions);
        hud.addPanel(options->view);
    }
    void buildList() {
        // On the map the list has a fixed height, 600 and the rim; in play it is as high as the
        // options.
        const Size size{hud.panelWidth(), kind.listHeight.value_or(height()) + boardRim};
        list = std::make_unique<LanguageBoard>(hud, size, [this](const std::string& code) { choose(code); });
        hud.addPanel(list->view);
    }

    // Leaves the HUD busy: `onComplete` has to call `free()`, as both callers do.
    void swap(const PanelBoard& leaving, const PanelBoard& coming, std::function<void()> onComplete) {
        hud.hudIsBusy(true);
        hud.shrink(leaving.view, {.y = yAt(awayDrop)});
        hud.grow(coming.view, {.y = yAt(kind.drop), .onComplete = std::move(onComplete)});
    }

    void showSubPanel() {
        buildList();
        // While the list is open, the back button closes it and not the whole settings.
        closeList = hud.host.backButtonActions.pushOnce([this] { hideSubPanel(); });
        swap(*options, *list, [this] { free(); });
    }

    void hideSubPanel() {
        swap(*list, *options, [this] {
            // Not before the end of the swap, as the list is on the screen until it has shrunk.
            list.reset();
            free();
        });
    }

    void choose(const std::string& code) {
        // Comes before the boards are built anew, since they read their texts in their
        // constructors.
        hud.game.profileManager->setLanguage(code);
        hud.hudIsBusy(true);
        // This runs inside a handler of the list's own button. The wait lets it return before
        // `relabel()` destroys that list.
        hud.after(1500, [this] {
            relabel();
            free();
        });
    }

    /// Each label is broken and shrunk to fit its own words, so the boards are built anew where they stand.
    void relabel() {
        buildOptions();
        // The fresh options get the place and the hidden look of a panel that has shrunk, and the
        // list below those of one that has grown, so that `hideSubPanel()` can swap them as usual.
        options->view->y = yAt(awayDrop);
        options->view->isVisible = false;
        buildList();
        list->view->y = yAt(kind.drop);
        list->view->xScale = list->view->yScale = 1;
    }

    /// The card covers the panel while the digger speaks. The store records what it brings back by itself.
    void restore() {
        StoreManager& store = *hud.game.kv_storeManager;
        // Without a connection or a ready store nothing is restored, and the digger gives the
        // store's refusal instead.
        const bool isReachable = store.getCheckInternet() && store.getStatus();
        hud.hudIsBusy(true);
        hud.toFront({hud.colorCard, hud.upperHud.view, hud.lowerHud.view});
        hud.showDigger();
        const auto closeTalk =
            hud.diggerTalk({.text = options->text({isReachable ? "restoringPurchases" : store.getRefusal()}),
                            .type = isReachable ? Mood::happy : Mood::sad,
                            .finishOnIdle = true,
                            .notSkippable = true});
        if (isReachable) store.restore();
        // The talk ends after a fixed time, whether or not the store has finished.
        hud.after(isReachable ? 3000 : 3500, [this, closeTalk] {
            closeTalk();
            hud.animateDigger(portrait::idle, {.delay = 700});
            // Brings the panel back over the card, which was raised above it for the talk.
            hud.toFront({hud.upperHud.view, hud.lowerHud.view, options->view});
            free();
        });
    }

    const SettingsKind kind;
    std::unique_ptr<OptionsBoard> options;
    std::unique_ptr<LanguageBoard> list;
    BackStack::Id closeList = 0;
};

} // namespace

void addSettingsStates(HudStates& states) {
    states.add<hudState::SettingsMenu, SettingsState>(onTheMap);
    states.add<hudState::GameSettings, SettingsState>(inPlay);
}
