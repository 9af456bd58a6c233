/*
 * Builds two columns, each with chests, an amount of gold and a button, and plays the payment of
 * the one that is pressed. Claiming goes straight to payOut(), while doubling covers the screen
 * with a rewarded video first. payOut() has the owner store the gold before anything moves, then
 * fades the other column, slides the chosen one to the middle and hands over to openChest(). That
 * method goes from chest to chest by timer and finally calls the owner's onEnd. The doubler badge
 * is shared state: where it exists, the gold is doubled once more.
 */
#include "museum/rewardColumns.h"

#include "hud/gameHud.h"
#include "profile/language.h"
#include "profile/totals.h"
#include "sprites/interfaceSheets.h"
#include "sprites/itemSheets.h"
#include "sprites/museumSheets.h"
#include "sprites/spriteLoader.h"
#include "store/doubler.h"
#include "store/storeManager.h"
#include "wipe/transitionManager.h"

namespace {

constexpr double columnGap = 20;
constexpr double holeHeight = 190, buttonHeight = 125, rowGap = 6;
constexpr double chestY = 64, amountY = 157; // below the column's top
constexpr double chestFoot = 64;             // below the middle of its frame
constexpr double chestDistance = 76;         // between the two of the double column
constexpr double buttonInk = 8;              // what a button is wider than its size; the hole above it matches it
constexpr double goldPerCoin = 10;
constexpr double secondChestTime = 1400, mostTimeOfTwo = 2600; // ms; both showers are over in four seconds

} // namespace

RewardColumns::RewardColumns(GameHud& hud, PanelBoard& board, RewardOptions given)
    : hud(hud),
      game(hud.game),
      board(board),
      options(std::move(given)),
      width(std::round(board.contentWidth / 2) - columnGap),
      top(board.card.bottom - height),
      coinShower(game),
      timers(game.timeline) {
    const SpriteData icons = game.spriteLoader->get(sprites::gameIcons);
    build(claim, 1, {.name = "claim", .tint = hudColors::valid, .text = board.text({"claim"})});
    build(doubled, 2,
          {.name = "double",
           .tint = hudColors::purchase,
           .text = board.text({"double"}),
           .textOffsetY = 25,
           .iconSheet = &icons,
           .icon = "watchAdIcon_01",
           .iconScale = scaleForHeight(icons, "watchAdIcon_01", 48),
           .iconOffsetY = -20,
           .textOff = board.text({"noConnection"}),
           .textOffSize = 32});
    // A content width of 600 gives columns of 300 - 20 = 280. Their middles at -150 and 150 leave
    // the gap of 20 between them.
    board.add(claim.view, {-(width + columnGap) / 2, top});
    board.add(doubled.view, {(width + columnGap) / 2, top});
    overDoubleChests->y = chestY;
    doubled.view->insert(overDoubleChests);

    if (ownsDoubler(game)) {
        // The badge starts transparent and appears when payOut() stamps it. Whether it exists also
        // decides the extra doubling there.
        doublerBadge = board.add(newDoublerBadge(game), {0, top + chestY});
        doublerBadge->alpha = 0;
    }
}

void RewardColumns::build(Column& column, int chestCount, SlicedButtonOptions button) {
    const Ref<Group> hole = newSlicedImage(game, PanelFrame::hole, width + buttonInk, holeHeight);
    hole->y = holeHeight / 2;
    column.view->insert(hole);

    const SpriteData sheet = game.spriteLoader->get(sprites::ironChest);
    for (int i = 0; i < chestCount; ++i) {
        const Ref<Sprite> chest = column.chests.emplace_back(sheet.newSprite("idle"));
        // A single chest stands at 0, two stand at -38 and 38.
        chest->x = (i - (chestCount - 1) / 2.0) * chestDistance;
        // Two chests are smaller than one, and the one behind stands further away.
        const double scale = 1 - 0.07 * (chestCount - 1 + i);
        chest->xScale *= scale;
        chest->yScale *= scale;
        // Shrinking about the middle would lift the foot, so the chest is lowered by as much. Two
        // chests have scales of 0.93 and 0.86; the first comes down by 0.07 * 64 = 4.48, the
        // second by 8.96 less the 5 that set it back.
        chest->y = chestY + (1 - scale) * chestFoot - 5 * i;
    }
    // The left chest stands in front.
    for (auto chest = column.chests.rbegin(); chest != column.chests.rend(); ++chest) column.view->insert(*chest);
    showAmount(column, chestCount * options.amount);

    button.sizeX = width;
    button.sizeY = buttonHeight;
    button.textSize = 38;
    column.button.emplace(hud.host, button);
    column.button->view->y = holeHeight + rowGap + buttonHeight / 2;
    column.view->insert(column.button->view);
}

// Can be called again to replace the amount, as after the badge is stamped. The new one goes into
// the column's group, so that it slides along with it.
void RewardColumns::showAmount(Column& column, int gold) {
    if (column.amount) column.amount->removeSelf();
    column.amount = board.addAmount(formatNumber(*game.profileManager, gold), "goldIcon", {0, amountY});
    column.view->insert(column.amount);
}

Size RewardColumns::chestSize() const { return {claim.chests[0]->drawnWidth(), claim.chests[0]->drawnHeight()}; }

void RewardColumns::initialize() {
    claim.button->onRelease([this] {
        press(claim);
        payOut(claim, doubled);
    });
    doubled.button->onRelease([this] {
        press(doubled);
        watchVideo();
    });
    if (!game.kv_storeManager->getCheckInternet()) doubled.button->deactivate();
}

// Nothing in this class lifts the busy flag again, so that falls to the owner.
void RewardColumns::press(Column& column) {
    hud.hudIsBusy(true);
    column.button->showPressed(true);
    column.button->changeColor(hudColors::validOff);
}

void RewardColumns::watchVideo() {
    // The wipe outlives the panel. If the panel has gone, the reward is still unclaimed and will be offered again.
    const auto reward = [this, view = doubled.view] {
        // The callback holds its own reference to the view, so this question can be asked after
        // the panel has gone. The other members may be touched just when the answer is no.
        if (!view->isRemoved()) payOut(doubled, claim);
    };
    game.transitionManager->cover({.showAd = ShowAd::rewarded, .uncoverParams = {reward}});
}

void RewardColumns::payOut(Column& chosen, Column& other) {
    const int chests = int(chosen.chests.size());
    // An amount of 100 pays 100 for one chest and 200 for two; with the badge it is 200 and 400.
    const RewardChoice choice{.isDoubled = chests == 2, .gold = options.amount * chests * (doublerBadge ? 2 : 1)};
    // The gold is stored before the animation, so closing the panel halfway loses nothing. The top
    // bar hears of it when the first chest opens.
    options.pay(choice);
    hasPaid = true;

    if (doublerBadge) {
        stampDoublerBadge(game, timers, doublerBadge, 200,
                          [this, &chosen, choice] { showAmount(chosen, choice.gold); });
    }
    coinShower.coins_create({sprites::goldSpin, "coinSpin"});
    const Ref<Group> layer = options.coinLayer ? options.coinLayer : board.view;
    layer->insert(coinShower.view); // now, so that it lies over the dog too
    timers.newTransition(other.view, {.time = 300, .alpha = 0, .transition = outQuad, .onEnd = [&other] {
                                          other.view->isVisible = false;
                                      }});
    // The slide ends 600 ms after the payment began. The chosen column then stands at x 0, on
    // which the coins' positions in openChest() rely.
    timers.newTransition(
        chosen.view,
        {.time = 400, .delay = 200, .x = 0, .transition = outQuad, .onEnd = [this, &chosen] { openChest(chosen, 0); }});
}

// Each call opens one chest and schedules the next index. An index past the last chest means that
// all are open and their time has run out.
void RewardColumns::openChest(const Column& column, std::size_t index) {
    if (index == column.chests.size()) return options.onEnd();
    Sprite& chest = *column.chests[index];
    chest.setSequence("open");
    chest.play();
    if (onChestOpens) onChestOpens();

    const std::size_t chests = column.chests.size();
    // Two chests share the coins of one, whatever the gold paid. An amount of 500 gives 50 coins
    // from a single chest or 25 from each of two, unless leastCoins is higher.
    const int coins = std::max(options.leastCoins, int(std::round(options.amount / goldPerCoin / double(chests))));
    CoinBurst burst{
        .width = chestSize().width, .height = chestSize().height, .x = chest.x, .y = top + chest.y, .count = coins};
    if (chests == 2) burst.mostTime = mostTimeOfTwo;
    // A burst of 2600 ms lets the second chest open after 1400, for 4000 ms in all. A burst of
    // 1000 ms is shorter than that wait, so the second follows at 1000 and both take 2000.
    const double time = coinShower.coins_explode(burst), untilSecond = std::min(time, secondChestTime);
    const double wholeTime = chests == 2 ? untilSecond + time : time;
    // Sent with the first chest alone, so the top bar counts up once over both bursts.
    if (index == 0) game.bus.send(GoldValueChanged{.time = std::round(wholeTime * options.countUpShare)});
    const bool isLast = index + 1 == chests;
    timers.newTimer(isLast ? time : untilSecond, [this, &column, index] { openChest(column, index + 1); });
}
