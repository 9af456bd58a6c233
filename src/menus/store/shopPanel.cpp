/*
 * Gives a shop a second panel, the claim overlay, and swaps the two. A shop calls
 * createPurchaseOverlay(), fills the overlay, prepares its shower, and then calls showSubPanel(),
 * which sends the shop away while the overlay grows. hideSubPanel() ends the scene and may be
 * called without an overlay.
 */
#include "store/shopPanel.h"

#include "core/game.h"
#include "hud/gameHud.h"

namespace {

constexpr double titleRoom = 96; // between the top of the card and the hole
constexpr double buttonHeight = 120;
constexpr double restOffset = 100, awayOffset = 300; // see yBelowTop

} // namespace

ClaimOverlay::ClaimOverlay(GameHud& hud, const ClaimLayout& layout)
    : PanelBoard(hud, {layout.size.width, layout.size.height + 80}),
      layout(layout),
      centre{0, card.top + titleRoom + layout.holeHeight / 2},
      claim(addButton(
          {.name = "claim", .sizeX = contentWidth, .sizeY = buttonHeight, .text = text({"claim"}), .textSize = 38},
          {0, centre.y + (layout.holeHeight + buttonHeight) / 2 - 4})),
      sparks(game, layout.prize) {
    addLabel(text({"store", "youGet"}), {0, card.top + 60}, {.size = 60, .room = contentWidth});
    addHole(centre, {contentWidth, layout.holeHeight});
    addDog(text({"store", "success"}));
    sparks.view->y = centre.y;
    view->insert(sparks.view);
}

// Must run before shower(), which uses the coins without a check.
void ClaimOverlay::prepareShower(const CoinArt& art) {
    coins.emplace(game).coins_create(art);
    view->insert(coins->view);
}

double ClaimOverlay::shower(int count) {
    const Box& prize = layout.prize;
    return coins->coins_explode({.width = prize.width(),
                                 .height = prize.height(),
                                 .y = centre.y + (prize.top + prize.bottom) / 2,
                                 .count = count});
}

void ClaimOverlay::stop() {
    dog->stop();
    sparks.stop();
}

ShopPanel::ShopPanel(GameHud& hud, Size size) : PanelBoard(hud, size), timers(game.timeline) {}

ClaimOverlay& ShopPanel::createPurchaseOverlay(const ClaimLayout& layout) {
    hud.addPanel(overlay.emplace(hud, layout).view);
    overlay->view->y -= 100;
    return *overlay;
}

void ShopPanel::showSubPanel() {
    // Stops whatever the shop had still planned, so timers for the claim have to be started after
    // this.
    timers.cancelAll();
    dog->stop();
    hud.hudIsBusy(true);
    // The dog and the sparks wait until the shop has shrunk away.
    const auto wake = [this] {
        overlay->dogAppear();
        overlay->sparks.start();
    };
    hud.shrink(view, {.y = yBelowTop(awayOffset), .onComplete = wake});
    hud.grow(overlay->view,
             {.y = yBelowTop(restOffset), .onComplete = [this] { hud.hudIsBusy(false, {.upperHud = true}); }});
}

void ShopPanel::hideSubPanel() {
    timers.cancelAll();
    if (!overlay) return;
    overlay->stop();
    hud.shrink(overlay->view, {.y = yBelowTop(awayOffset), .time = overlay->layout.hideTime});
}

/// So far below the place where the panel would touch the top of the screen.
double ShopPanel::yBelowTop(double offset) const { return hud.visible.top + size.height / 2 + offset; }
