/*
 * Throws a burst of coins out of a chest, from a pool that is filled once. A burst sets a timer
 * per coin; when it fires, a coin is taken from the free list, or the one launched longest ago if
 * the list is empty, and gets a random place, push and spin. When its flight time is over, a spark
 * plays where it is, and the faded coin returns to the list. A coin on the list is thus at rest,
 * without running timers. coins_create has to run first, since a launch without coins does
 * nothing.
 */
#include "hud/coinShower.h"

#include "core/game.h"
#include "sound/audioManager.h"
#include "sound/menuAudio.h"
#include "sprites/hudSheets.h"
#include "sprites/spriteLoader.h"

namespace {

constexpr int poolSize = 50;
constexpr double shortestFlight = 1200, longestFlight = 1600; // ms
constexpr double coinVolume = 30; // percent: a dozen coins ring at once, and their sum would drown the tune
constexpr BodyShape coinBody{.isSensor = true,
                             .density = 1,
                             .friction = 0.8,
                             .bounce = 0.3,
                             .radius = 10,
                             .filter = Filter{}}; // It meets nothing, so that no contacts are worked out.

double between(Random& random, double low, double high) { return std::lerp(low, high, random.fraction()); }

} // namespace

struct CoinShower::Coin {
    // The body hangs on this->graphic because the parameter of that name has already been moved
    // from. The scale that the sprite has now is kept as its full size, so it must be set before
    // the coin is made.
    Coin(Game& game, Ref<Sprite> graphic, Ref<Sprite> spark)
        : graphic(std::move(graphic)),
          spark(std::move(spark)),
          body(game.physics.addBody(*this->graphic, coinBody)),
          defaultScale(this->graphic->xScale),
          timers(game.timeline) {}

    void rest() {
        // This also stops a fade that still runs, whose end would put the coin on the free list
        // while it flies again.
        timers.cancelAll();
        body.setVelocity({});
        body.setAngularVelocity(0);
        body.setActive(false);
        graphic->isVisible = false;
        graphic->alpha = 0;
        graphic->pause();
    }

    void reset() {
        rest();
        graphic->xScale = graphic->yScale = 0.4 * defaultScale;
    }

    const Ref<Sprite> graphic, spark;
    Body& body;
    const double defaultScale;
    Timers timers;
    int launchNumber = 0;
};

CoinShower::CoinShower(Game& game) : game(game), timers(game.timeline) {}

// Stands here because Coin is incomplete in the header, and the vector's unique_ptrs need the
// whole type to delete it.
CoinShower::~CoinShower() = default;

void CoinShower::coins_create(const CoinArt& art) {
    if (!coins.empty()) return;
    const SpriteData coinSheet = game.spriteLoader->get(art.data),
                     sparkSheet = game.spriteLoader->get(sprites::sparkFx);
    for (int i = 0; i < poolSize; ++i) {
        const Ref<Sprite> graphic = coinSheet.newSprite(art.animation), spark = sparkSheet.newSprite("spark");
        graphic->xScale = graphic->yScale = between(game.looks, art.scaleMin, art.scaleMax) / coinSheet.scale;
        spark->isVisible = false;
        // The handler holds a plain reference, since a Ref kept by the sprite's own handler would
        // keep the sprite alive.
        spark->onSprite = [&spark = *spark](SpritePhase phase) {
            if (phase == SpritePhase::ended) spark.isVisible = false;
        };
        view->insert(graphic);
        view->insert(spark);

        Coin& coin = *coins.emplace_back(std::make_unique<Coin>(game, graphic, spark));
        coin.body.setGravityScale(2.1);
        coin.rest();
        freeCoins.push_back(&coin);
    }
}

double CoinShower::coins_explode(const CoinBurst& burst) {
    game.audioManager->playSound({.cue = rewardedAdsAudioData::cheer});
    double delay = 0;
    for (int i = 1; i <= burst.count; ++i) {
        // The gaps shrink from 55 ms to 15 ms, which the 41st coin reaches. With the default 4000
        // ms a burst breaks off after 132 coins: the first 40 gaps make 1420 ms, and 92 more of 15
        // ms bring the sum to 2800, which with the shortest flight is just 4000.
        const int gap = std::max(15, 56 - i);
        if (shortestFlight + delay + gap > burst.mostTime) break;
        timers.newTimer(delay, [this, burst] { launch(burst); });
        delay += gap;
    }
    return shortestFlight + delay;
}

CoinShower::Coin& CoinShower::takeCoin() {
    if (freeCoins.empty()) {
        // The numbers grow from launch to launch, so the lowest belongs to the coin that has flown
        // longest.
        Coin& oldest = **std::ranges::min_element(coins, {}, &Coin::launchNumber);
        oldest.reset();
        return oldest;
    }
    Coin& coin = *freeCoins.back();
    freeCoins.pop_back();
    return coin;
}

void CoinShower::launch(const CoinBurst& burst) {
    if (coins.empty() || view->isRemoved()) return;
    Random& random = game.looks;
    Coin& coin = takeCoin();
    coin.launchNumber = ++launches;
    coin.timers.newTimer(random.whole(shortestFlight, longestFlight), [this, &coin] { hide(coin); });

    coin.graphic->x = burst.x + between(random, -burst.width / 4, burst.width / 4);
    coin.graphic->y = burst.y - 25 + between(random, -burst.height / 8, burst.height / 8);
    coin.graphic->isVisible = true;
    coin.graphic->play();
    coin.timers.newTransition(
        coin.graphic,
        {.time = 300, .xScale = coin.defaultScale, .yScale = coin.defaultScale, .alpha = 1, .transition = outQuad});
    game.audioManager->playSound({.cue = rewardedAdsAudioData::goldCount, .volume = coinVolume});

    coin.body.setActive(true);
    coin.body.applyImpulse({between(random, -1.5, 1.5), double(random.whole(-9, -6))});
    coin.body.applyAngularImpulse(random.whole(-15, 15));
}

void CoinShower::hide(Coin& coin) {
    Sprite& spark = *coin.spark;
    spark.x = coin.graphic->x;
    spark.y = coin.graphic->y;
    spark.rotation = game.looks.whole(-120, 120);
    spark.isVisible = true;
    spark.setFrame(1);
    spark.play();
    const auto free = [this, &coin] {
        coin.reset();
        freeCoins.push_back(&coin);
    };
    coin.timers.newTransition(coin.graphic, {.time = 100, .alpha = 0, .transition = outQuad, .onComplete = free});
}
