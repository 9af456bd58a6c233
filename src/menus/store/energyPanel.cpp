/*
 * Builds a board with a countdown to the next life and a refill button, and keeps both in step
 * with the profile. The constructor only lays things out; updateTimer() fills in the state, so the
 * owner calls it at each showing, and the clock watch and the end of a countdown lead to it too. A
 * tap on the button charges nothing here: it sends EnergyRefill, and the listening state takes the
 * payment. Once a life is there, the panel waits for a free HUD and goes back by itself, unless
 * mayClose is false.
 */
#include "store/energyPanel.h"

#include "core/game.h"
#include "hud/gameHud.h"
#include "hud/livesIcon.h"
#include "profile/language.h"
#include "profile/profileManager.h"
#include "sprites/interfaceSheets.h"
#include "sprites/spriteLoader.h"
#include "store/storeEvents.h"

namespace {

constexpr int refillCost = 80;         // diamonds
constexpr double checkAgainTime = 150; // ms
constexpr double clockBoxHeight = 100, buttonHeight = 140;

} // namespace

EnergyPanel::EnergyPanel(GameHud& hud, Size size)
    : PanelBoard(hud, size, 0),
      clock(game, {.completedText = text({"max"}), .isEmbossed = true, .anchorX = 0.5, .shadow = true}),
      timers(game.timeline),
      clockWatch(game, [this] { updateTimer(); }) {
    const double top = card.top + 28;
    addClockBox(top);
    addRefillBox(top + clockBoxHeight);
    addDog(text({"getEnergy"}), 90, 0);
}

void EnergyPanel::addClockBox(double top) {
    // The clock's hole sits at the right edge and the label is centred in what is left. With a
    // contentWidth of 500 the hole is 200 wide around x = 150, and the label gets 284 around x =
    // -100, which leaves 8 on either side.
    const double width = contentWidth / 2.5, y = top + clockBoxHeight / 2;
    const Point centre{(contentWidth - width) / 2, y};
    addHole(centre, {width, clockBoxHeight});
    add(Ref<Group>(clock.view), centre);
    addLabel(text({"nextEnergyIn"}), {-width / 2, y},
             {.size = 46, .room = contentWidth - width - 16, .onPaper = hudColors::brown});
}

void EnergyPanel::addRefillBox(double top) {
    // The 196 is the 28 above the clock box, its 100, and 68 below this box. A panel 540 high
    // gives a box of 344: the button is centred 256 below its top and covers 186 to 326, and the
    // goods are centred at 97. A change of the clock box's height needs a change here.
    const double height = size.height - 196;
    addHole({0, top + height / 2}, {contentWidth, height});

    const double buttonY = top + height - buttonHeight / 2 - 18, goodsY = top + (height - buttonHeight - 10) / 2;
    add(newLivesIcon(game), {-130, goodsY});
    const LabelStyle words{.size = 60, .room = 250};
    addLabel(text({"fullRefill1"}), {80, goodsY - 34}, words);
    addLabel(text({"fullRefill2"}), {80, goodsY + 34}, words);

    const SpriteData icons = game.spriteLoader->get(sprites::gameIcons);
    refillButton = &addButton({.name = "refill",
                               .sizeX = contentWidth - 40,
                               .sizeY = buttonHeight,
                               .text = formatNumber(profile, refillCost),
                               .textSize = 60,
                               .textOffsetX = 38,
                               .iconSheet = &icons,
                               .icon = "diamondIcon",
                               .iconScale = scaleForHeight(icons, "diamondIcon", 62),
                               .iconOffsetX = -42,
                               .iconOff = "diamondIcon"},
                              {0, buttonY});
    refillButton->onRelease([this] { refill(); });
}

// The profile is read again at the tap, because lives may have come since the last update. Exactly
// 80 diamonds are enough; with fewer, the diamond shop opens.
void EnergyPanel::refill() {
    const EnergyStatus energy = profile.getEnergyPointsAndTimer();
    if (energy.energyPointsCurrent == energy.energyPointsCap) updateTimer(); // The device's clock has jumped.
    else if (profile.getDiamondTotal() >= refillCost) game.bus.send(EnergyRefill{refillCost});
    else hud.changeState(hudState::BuyDiamondMenu{});
}

void EnergyPanel::updateTimer() {
    const EnergyStatus energy = profile.getEnergyPointsAndTimer();
    if (energy.energyPointsCurrent < energy.energyPointsCap) {
        clock.setClock(energy.timeLeft);
        // A running clock is only corrected, not started again, so this can be called at any time.
        if (!clock.isActive) clock.startClock({.callBack = [this] { checkAgainSoon(); }});
    } else {
        clock.stopClock();
        refillButton->deactivate();
    }
    // This holds for a partly filled store of lives too: one life is enough to leave, while the
    // clock goes on towards the next.
    if (energy.energyPointsCurrent > 0) closeWhenFree();
}

void EnergyPanel::checkAgainSoon() {
    // When the countdown ends, the profile decides whether the life has come. If lives are still
    // short of the cap, updateTimer() starts the clock again, and so the cycle goes on.
    timers.newTimer(checkAgainTime, [this] { updateTimer(); });
}

// Asks again on a zero timer until the HUD is free. mayClose is read in each round, so setting it
// to false also ends a wait that has already begun.
void EnergyPanel::closeWhenFree() {
    if (!mayClose) return;
    if (hud.host.isHudBusy) timers.newTimer(0, [this] { closeWhenFree(); });
    else hud.goBack();
}
