/*
 * Shows the earnings as reward columns on a board with a dog and lets `RewardColumns` drive the
 * rest through callbacks. A choice goes to `pay`, which books gold and counters, and the end of
 * the show goes to `leave`, which resumes the map's pass or opens the main menu. The sparks start
 * with the dog and stop when a chest opens.
 */
#include "museum/collectMuseumHud.h"

#include "core/game.h"
#include "hud/gameHud.h"
#include "profile/analyticsManager.h"
#include "profile/analyticsRecords.h"
#include "profile/museumManager.h"
#include "profile/profileManager.h"

namespace {

constexpr double boardHeight = 510;

/// `reach` is to either side, in widths of the chest.
Box sparkArea(Size chest, double reach) {
    // A chest of 100 by 80 with a reach of 1 gives an area from -100 to 100 across and from -24 to
    // 32 down.
    return {-reach * chest.width, -0.3 * chest.height, reach * chest.width, 0.4 * chest.height};
}

} // namespace

CollectMuseumHud::CollectMuseumHud(GameHud& hud, double width, int ammount)
    : PanelBoard(hud, {width, boardHeight}),
      ammount(ammount),
      columns(hud, *this,
              {.amount = ammount,
               .leastCoins = 5,
               .countUpShare = 1 / 1.5,
               .pay = [this](const RewardChoice& choice) { pay(choice); },
               .onEnd = [this] { leave(); }}),
      sparks(game, sparkArea(columns.chestSize(), 1), sparkArea(columns.chestSize(), 0.35)) {
    addLabel(text({"earnings"}), {0, card.bottom - RewardColumns::height - 48}, {.size = 60, .room = contentWidth});
    addDog(text({"madeProfit"}));
    columns.overDoubleChests->insert(sparks.view);
    columns.onChestOpens = [this] { sparks.stop(); };
}

void CollectMuseumHud::initialize(bool isUpdateSequence) {
    isInUpdateSequence = isUpdateSequence;
    columns.initialize();
}

void CollectMuseumHud::dogAppear() {
    PanelBoard::dogAppear();
    sparks.start();
}

void CollectMuseumHud::pay(const RewardChoice& choice) {
    MuseumManager& museum = *game.museumManager;
    // The event is built before `collectProfit`, so the comparison with the cap uses the museum as
    // it was before the payment.
    const AnalyticsEvent collected =
        analytics::collectedAmmount({.value = double(ammount),
                                     .isDoubled = choice.isDoubled,
                                     .collectedWhenFull = ammount == museum.getMuseumHudData().totalCap});
    if (!choice.isDoubled) game.bus.send(collected);

    AnalyticsManager& counters = *profile.analyticsManager;
    // The counters take the amount before doubling: a doubled 300 adds 300 to the museum's gold
    // and another 300 to the gold from ads.
    counters.add("totalGoldViaMuseum", ammount);
    counters.add("museumRewardedVideosOffer");
    if (choice.isDoubled) {
        counters.add("offersPerMuseumRewardedVideoWatched");
        counters.add("totalGoldViaAds", ammount);
    }
    museum.collectProfit(ammount, choice.gold);
    // Saved after the last counter has changed. A doubled collection is reported only after this,
    // a plain one before the booking.
    profile.saveData(SaveBox::analytics);
    if (choice.isDoubled) game.bus.send(collected);
}

void CollectMuseumHud::leave() {
    if (isInUpdateSequence) hud.goOnWithPass();
    else hud.changeState(hudState::MainMenu{});
}

std::unique_ptr<CollectMuseumHud> createCollectMuseumPanel(GameHud& hud) {
    return std::make_unique<CollectMuseumHud>(hud, 350, 0);
}
