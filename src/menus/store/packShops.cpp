/*
 * Lays out the rows of the two pack shops and takes a purchase through to its claim. Diamonds go
 * through PurchaseWait, while gold is paid on the spot from the diamonds in the profile. Both then
 * build the claim overlay with createPackOverlay(), set what its button does, and let
 * showSubPanel() swap the panels. The claim gives no goods: it starts the coin shower, tells the
 * bus how long the value change should take, and leaves the shop when the shower ends.
 */
#include "store/packShops.h"

#include "hud/gameHud.h"
#include "profile/analyticsManager.h"
#include "profile/analyticsRecords.h"
#include "profile/language.h"
#include "profile/totals.h"
#include "sprites/interfaceSheets.h"
#include "sprites/itemSheets.h"
#include "sprites/spriteLoader.h"
#include "sprites/storeSheets.h"
#include "store/doubler.h"
#include "store/storeEvents.h"

namespace {

constexpr double rowHeight = 136;
constexpr double packX = -174, amountX = -7, buttonX = 166;
// Indexed by row, with null for a row without a ribbon. It needs an entry for each row of both
// pack tables.
constexpr const char* ribbonTexts[] = {nullptr, nullptr, "mostPopular", nullptr, "bestValue"};

// Sparks and coins come from this box. Its vertical middle, (-94 + 34) / 2 = -30, equals
// overlayPackY, so the two must be moved together.
constexpr Box overlayPack{-66, -94, 66, 34}; // about the middle of the hole
constexpr double overlayPackY = -30, overlayAmountY = 68;

constexpr double diamondsPerCoin = 20, goldPerCoin = 100; // of the shower

struct GoldPack {
    const char* name; ///< in reports
    int diamonds, gold;
};
// The names are not derived from the amounts: "2000" has no comma, the others do. Both forms end
// up in reports, the name after "buy_" and the plain number after "/goldPack_".
constexpr GoldPack goldPacks[] = {
    {"2000", 80, 2000},      {"8,000", 300, 8000},      {"22,000", 800, 22000},
    {"60,000", 2000, 60000}, {"150,000", 4000, 150000},
};

} // namespace

PackShop::PackShop(GameHud& hud, Size size, const Goods& goods, const char* dogsWords, double bubbleOffset)
    : ShopPanel(hud, size), goods(goods) {
    addDog(text({dogsWords}), bubbleOffset);
}

// Rows count from 0 but frames from 1, so row 0 with the prefix "diamondPack_0" gives
// "diamondPack_01". The zero is part of the prefix, which suits up to nine rows.
Ref<Image> PackShop::newPack(std::size_t row) const {
    return game.spriteLoader->get(goods.sheet).newImage(std::string(goods.framePrefix) + std::to_string(row + 1));
}

Point PackShop::addRow(std::size_t row, int amount) {
    // The centre of the row: row 2 lies 10 + 2.5 * 136 = 350 below the top of the card.
    const double y = card.top + 10 + (double(row) + 0.5) * rowHeight;
    addHole({0, y}, {contentWidth, rowHeight});
    add(newPack(row), {packX, y - 2});
    addAmount(formatNumber(profile, amount), goods.icon, {amountX, ribbonTexts[row] ? y - 20 : y});
    if (ribbonTexts[row]) {
        const Ref<Group> tag =
            addLabel(text({"store", ribbonTexts[row]}), {amountX, y + 28}, {.size = 28, .room = 136});
        // The ribbon is cut to the drawn width of its text, so the text has to be made first and
        // then brought in front of the ribbon.
        add(newRibbon(game, tag->drawnWidth() + 16, 0.54), {amountX, y + 29});
        tag->toFront();
    }
    return {buttonX, y};
}

// The overlay must exist before anything is put on it, and the shower is prepared here because
// claimWithShower() relies on it.
void PackShop::createPackOverlay(std::size_t row, int amount) {
    createPurchaseOverlay({.size = {size.width - 130, 430}, .holeHeight = 240, .prize = overlayPack});
    overlay->add(newPack(row), {0, overlay->centre.y + overlayPackY});
    showAmount(amount);
    overlay->prepareShower(goods.coins);
    game.bus.send(PurchaseComplete{amount});
}

void PackShop::showAmount(int amount) {
    // Replaces the label rather than adding one, so that the stamp can change the amount on an
    // open overlay.
    if (overlayAmount) overlayAmount->removeSelf();
    overlayAmount =
        overlay->addAmount(formatNumber(profile, amount), goods.icon, {0, overlay->centre.y + overlayAmountY});
}

// The HUD is busy from the first moment until the shop is left. The timer has to start after
// showSubPanel(), which cancels all timers of the panel; here that holds, as the claim button
// comes with the overlay.
double PackShop::claimWithShower(int coins) {
    hud.hudIsBusy(true);
    const double time = overlay->shower(coins);
    timers.newTimer(time, [this] { hud.goBack(); });
    game.bus.send(PurchaseClaimed{});
    return time;
}

// Diamonds

DiamondShop::DiamondShop(GameHud& hud, Size size)
    : PackShop(hud, size,
               {sprites::diamondStore, "diamondPack_0", "diamondIcon", {sprites::gameIcons, "diamond", 0.7, 0.9}},
               "getMoreDiamonds", 100),
      wait(hud) {
    for (std::size_t row = 0; row < std::size(products::diamondPacks); ++row) {
        // Refers to an entry of a constant table, not to a local copy, so the button's callback
        // may use it long after the loop.
        const products::DiamondPack& pack = products::diamondPacks[row];
        const Point place = addRow(row, pack.diamonds);
        addButton(
            {.name = buttonName(row), .sizeX = 140, .sizeY = 90, .text = priceText(game, pack.id), .textSize = 30},
            place)
            .onRelease([this, row, &pack] {
                wait.start({pack.id, std::to_string(pack.diamonds), [this, row] { showBought(row); }});
            });
    }
}

// Called by PurchaseWait after "buy_" and the amount went onto the screen path, so the report
// below contains them. The counter is not saved here, because PurchaseWait saves the analytics as
// soon as this returns.
void DiamondShop::showBought(std::size_t row) {
    const int diamonds = products::diamondPacks[row].diamonds;
    profile.analyticsManager->add("totalDiamondPerSession", diamonds);
    createPackOverlay(row, diamonds);
    game.bus.send(analytics::diamondPurchase(
        {.buyPath = hud.host.getScreenPath(), .buyValue = diamonds, .buyRank = profile.getPlayerCurrentRank()}));
    overlay->claim.onRelease([this, diamonds] {
        // One coin stands for 20 diamonds: 550 / 20 = 27.5 is rounded to 28 coins.
        game.bus.send(DiamondsValueChanged{.time = claimWithShower(int(std::lround(diamonds / diamondsPerCoin)))});
    });
    showSubPanel();
}

// Gold

GoldShop::GoldShop(GameHud& hud, Size size)
    : PackShop(hud, size, {sprites::goldStore, "goldPack_0", "goldIcon", {sprites::goldSpin, "coinSpin"}},
               "getMoreGold", 94) {
    for (std::size_t row = 0; row < std::size(goldPacks); ++row) {
        const Point place = addRow(row, goldPacks[row].gold);
        const std::string price = formatNumber(profile, goldPacks[row].diamonds);
        addPriceButton(buttonName(row), price, "diamondIcon", place).onRelease([this, row] { buy(row); });
        if (ownsDoubler(game)) add(newDoublerBadge(game), {packX - 68, place.y + 30});
    }
}

void GoldShop::buy(std::size_t row) {
    const GoldPack& pack = goldPacks[row];
    // With the doubler the 8,000 pack puts 16,000 into the profile, for the same 300 diamonds.
    const int gold = pack.gold * (ownsDoubler(game) ? 2 : 1);
    if (!profile.pay({.diamonds = pack.diamonds},
                     [&] { profile.setGoldTotal({.change = gold, .dontUpdateValue = true}); })) {
        // Too few diamonds: nothing was bought, so the diamond shop opens, with the way back
        // leading here.
        hud.changeState(hudState::BuyDiamondMenu{});
        hud.pushWayBack(hudState::BuyGoldMenu{});
        return;
    }
    // The report takes the path before "buy_" is pushed onto it, and adds the pack itself.
    game.bus.send(
        analytics::diamondSink({.spendPath = hud.host.getScreenPath() + "/goldPack_" + std::to_string(pack.gold),
                                .spendValue = pack.diamonds,
                                .spendRank = profile.getPlayerCurrentRank()}));
    hud.host.screenPath.push(std::string("buy_") + pack.name);
    // The overlay opens with the plain amount even for owners of the doubler. The stamp at the
    // claim then turns 8,000 into 16,000.
    createPackOverlay(row, pack.gold);
    overlay->claim.onRelease([this, &pack, gold] {
        if (gold != pack.gold) stampDoubler(gold);
        claim(pack.gold);
    });
    showSubPanel();
}

void GoldShop::claim(int gold) {
    overlay->claim.showPressed(true);
    overlay->claim.changeColor(hudColors::validOff);
    // The coins follow the plain amount, 8,000 / 100 = 80, whether or not it was doubled.
    game.bus.send(GoldValueChanged{.time = claimWithShower(int(std::lround(gold / goldPerCoin)))});
}

/// The badge drops onto the pack, and the amount doubles as it lands.
void GoldShop::stampDoubler(int gold) {
    const Ref<Image> badge = overlay->add(newDoublerBadge(game), {0, overlay->centre.y + overlayPackY});
    stampDoublerBadge(game, timers, badge, 0, [this, gold] { showAmount(gold); });
}
