/*
 * Builds the wallet's parts once, then reuses them: show() rewrites the count and the bar, and
 * popCoin() replays one of eight ready pairs of coin and spark. It stores no amount, so the owner
 * has to call show() whenever the numbers change.
 */
#include "museum/museumWallet.h"

#include "core/game.h"
#include "profile/language.h"
#include "profile/profileManager.h"

namespace {

constexpr int coinCount = 8;
constexpr double coinRise = 130;
constexpr double chestX = -98, barX = 12, countX = 30, countWidth = 164;

} // namespace

MuseumWallet::MuseumWallet(Game& game, const MuseumArt& art)
    : game(game),
      bar(art, {.frames = "collect", .gap = 170, .colour = rgb(245, 204, 46), .shade = rgb(217, 160, 22)}),
      count(game, "", {.fontSize = 38, .color = walletColour}),
      chest(art.parts.newImage("chestIcon")) {
    bar.view->x = barX;
    view->insert(bar.view);
    for (int i = 0; i < coinCount; ++i) {
        // The callbacks in popCoin() hold references to these coins, which stay valid because a
        // deque does not move its elements when it grows at the end.
        Coin& coin = coins.emplace_back(game.timeline);
        coin.sprite = art.coins.newSprite("coinSpin");
        coin.sprite->xScale = coin.sprite->yScale = 0.8 / art.coins.scale;
        coin.spark = art.newSpark();
        coin.sprite->x = coin.spark->x = chestX;
        coin.spark->y = -coinRise;
        putToRest(coin);
        view->insert(coin.sprite);
        view->insert(coin.spark);
    }
    chest->x = chestX;
    chest->y = -4;
    // Inserted after the coins, so that they rise from behind the chest.
    view->insert(chest);
    countGroup->x = countX;
    countGroup->y = -2;
    countGroup->insert(count.view);
    view->insert(countGroup);
}

void MuseumWallet::show(int amount, int cap) {
    const ProfileManager& profile = *game.profileManager;
    count.setText(formatNumber(profile, amount) + "/" + formatNumber(profile, cap));
    // Measured after the text is set: a count 205 wide shrinks to 164 / 205 = 0.8, and a short one
    // keeps its full size.
    count.view->xScale = count.view->yScale = std::min(1.0, countWidth / count.view->width());
    // The cast keeps 30 of 120 at 0.25 instead of 0, and an empty cap shows an empty bar rather
    // than dividing by zero.
    bar.show(cap > 0 ? double(amount) / cap : 0);
}

void MuseumWallet::putToRest(Coin& coin) {
    coin.sprite->pause();
    coin.sprite->isVisible = false;
    coin.sprite->y = coin.sprite->rotation = coin.sprite->alpha = 0;
}

// The ninth coin takes the first one again (8 % 8 = 0), even in flight. Its timers are cancelled
// first, or the old flight's end would hide the new one.
void MuseumWallet::popCoin() {
    Coin& coin = coins[nextCoin++ % coins.size()];
    Timers& timers = coin.timers;
    timers.cancelAll();
    putToRest(coin);
    coin.spark->isVisible = false;

    coin.sprite->isVisible = true;
    coin.sprite->play();
    timers.newTransition(coin.sprite, {.time = 150, .alpha = 1, .transition = outQuad});
    timers.newTransition(coin.sprite, {.time = 500,
                                       .y = -coinRise,
                                       .rotation = game.looks.whole(-180, 180),
                                       .transition = outBack,
                                       .onEnd = [this, &coin] { putToRest(coin); }});
    // Flashes at the top of the path, 100 ms before the coin is put to rest.
    timers.newTimer(400, [this, &coin] { flash(game, coin.timers, coin.spark); });
    timers.newTransition(chest, {.time = 80, .delay = 40, .xScale = 1.2, .yScale = 1.2, .transition = outQuad});
    // Starts at 120 ms, just when the swelling (40 + 80) has ended.
    timers.newTransition(chest, {.time = 120, .delay = 120, .xScale = 1, .yScale = 1, .transition = inQuad});
}
