// The hosts of the two scrolls: a map of the first area, and a letter.
#include "hud/slicedButton.h"
#include "profile/profileManager.h"
#include "screens/screenHost.h"
#include "scrolls/mapButton.h"
#include "scrolls/scrollMap.h"
#include "scrolls/scrollPage.h"
#include "victory/showKit.h"

namespace older {

namespace {

constexpr int firstArea = 1;

// A template, because the base that both scrolls share declares neither of these calls.
bool followRolling(auto& page, const ScriptLine& line) {
    if (line.words[0] == "animate_open") page.animate_open();
    else if (line.words[0] == "animate_closed") page.animate_closed();
    else return false;
    return true;
}

// Serves as the host of its own buttons. A tap sets `isUpdating` and calls `resetButtonSizes`;
// when the button's squash has ended, `enterLevel` is called and frees the buttons again.
class MapScreen final : public ScreenHost, MapButtonHost {
public:
    explicit MapScreen(Game& game)
        : ScreenHost(game, firstArea),
          page(game, {.topSpacing = 250, .botSpacing = 0}, std::min(1.0, visible.width() / 840)) {
        // Must come before the buttons are set up, since they look up their progress by level name
        // in the area that the player is in.
        game.profileManager->changeArea(firstArea);
        // The page's window ends a little above its margin, so it is lowered until the paper runs off the screen.
        putInto<Group>(*view, page.view, {centre.x, visible.bottom - page.view->bounds().bottom});

        const LevelGraph graph(game.files, firstArea);
        // One row more than there are levels, for the gate. At scale 1 the paper is 4320 high, so
        // nine levels give (4320 - 170) / 10 = 415 a row, and the gate's row starts at 170 + 9 *
        // 415 = 3905.
        const double rowHeight = (page.paperHeight - firstRow) / double(graph.levels.size() + 1);
        for (const LevelEntry& level : graph.levels) {
            const bool isTreasure = level.levelType == LevelType::artifact || level.levelType == LevelType::scroll;
            addButton({level.name, isTreasure ? ButtonType::x : ButtonType::button, level.levelType}, rowHeight)
                .setupButton();
        }
        // Added after the levels, because a button's row is the number of buttons before it.
        addButton({.name = "Gate"}, rowHeight).setupGate();
        // Also works out the position to which `animate_closed` scrolls.
        page.setScrollSize();
    }

private:
    static constexpr double firstRow = 170; ///< y on the paper

    MapButton& addButton(const MapButtonOptions& options, double rowHeight) {
        // Read before the new button joins the list, so the first has row 0 and stands on the
        // left, the second has row 1 and stands on the right.
        const double row = double(buttons.size()), side = buttons.size() % 2 == 0 ? -1 : 1;
        // The cast has to happen here: the base is private, so the container's own code couldn't
        // convert the screen to it.
        MapButton& button = buttons.emplace_back(game, static_cast<MapButtonHost&>(*this), options);
        // The contents start at the top of the paper. With rows of 415 at scale 1, the third
        // button stands at x = -140 and y = 170 + 830 - 30 = 970.
        const Point place{side * 140 * page.scale, firstRow + row * rowHeight + MapButton::offsetY};
        putInto<Group>(*page.contents_group, button.view, place);
        return button;
    }

    void resetButtonSizes() override {
        for (MapButton& button : buttons) button.resetSize();
    }

    // No level opens here, so the flag that the tap has set is cleared at once. Otherwise every
    // button would stay deaf after the first tap.
    void enterLevel(const std::string& name) override {
        announce("enterLevel", name);
        isUpdating = false;
    }

    MapButton* find(const std::string& name) {
        const auto found = std::ranges::find(buttons, name, &MapButton::name);
        return found == buttons.end() ? nullptr : &*found;
    }

    // The button is looked up before the command is read, so a line whose second word names no
    // button is tried as an order to roll. Stars without a whole number in the third place count
    // as not understood.
    bool follow(const ScriptLine& line) override {
        const std::string& word = line.words[0];
        MapButton* button = find(line.words[1]);
        if (!button) return followRolling(page, line);
        if (word == "unlockButton") button->unlockButton();
        else if (word == "clearButton") button->clearButton();
        else if (word == "awardStars" && numberIn(line, 2)) button->awardStars(*numberIn(line, 2));
        else if (word == "awardCrown") button->awardCrown();
        else return false;
        return true;
    }

    ScrollMap page;
    // A deque leaves its elements where they are when it grows at the end. The buttons need that,
    // as their touch handlers and timers hold their addresses.
    std::deque<MapButton> buttons;
};

// The letter is put into its closed state before the page shows, and unrolls once it has been
// shown. The button and the script can roll it up again.
class ScrollScreen final : public ScreenHost {
public:
    // The spacing can be worked out among the initialisers because it needs only `visible`, which
    // belongs to the base and is set first.
    explicit ScrollScreen(Game& game)
        : ScreenHost(game, firstArea),
          page(game, {.topSpacing = spacing(), .botSpacing = spacing()}),
          buttonHost{.game = game, .isHudBusy = false},
          rollUp(buttonHost, {.name = "rollUp",
                              .sizeX = 260,
                              .sizeY = 100,
                              .tint = hudColors::purchase,
                              .text = "Roll up",
                              .textSize = 45}) {
        putInto<Group>(*view, page.view, centre);
        const TextStyle style{.font = std::string(kv_fonts::chat), .size = 36, .fill = hudColors::brown, .width = 400};
        const Ref<Text> letter = game.newText(
            "To whoever finds this: the gold lies deeper than the map says. Mind the boulders, and bring the dog.",
            style);
        // Anchored by its upper edge, so a longer letter grows downwards from 40 below the top of
        // the paper.
        putInto(*page.contents_group, letter, {0, page.topY + 40})->anchorY = 0;
        putInto<Group>(*page.contents_group, rollUp.view, {0, page.paperHeight / 2 - 120});
        // A tap while the paper is still rolling is dropped, so it can't start the closing in the
        // middle of another animation.
        rollUp.onRelease([this] {
            if (!page.isBusy) page.animate_closed();
        });
    }

private:
    /// Above and below a page that is 620 high.
    double spacing() const { return (visible.height() - 620) / 2; }

    void willShow() override { page.initScroll_closed(); }
    void didShow() override { page.animate_open(); }
    bool follow(const ScriptLine& line) override { return followRolling(page, line); }

    ScrollPage page;
    // Must stay ahead of `rollUp`: members are initialised in this order, and the button's
    // constructor is given this host.
    HudHost buttonHost;
    SlicedButton rollUp;
};

} // namespace

std::unique_ptr<Page> newMapScreen(Game& game) { return std::make_unique<MapScreen>(game); }

std::unique_ptr<Page> newScrollScreen(Game& game) { return std::make_unique<ScrollScreen>(game); }

} // namespace older
