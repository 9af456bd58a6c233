/*
 * Keeps a set of sprites twinkling at random points until it is stopped. Each spark runs a chain
 * of its own: it waits, appears, shines, hides and waits again. The first wait is 0.5 to 4 seconds
 * over `firstArea`, the later ones 2 to 6 seconds over `area`. All timers and transitions belong
 * to `timers`, so one cancel ends every chain.
 */
#include "store/sparks.h"

#include "core/game.h"
#include "sprites/hudSheets.h"
#include "sprites/spriteLoader.h"

namespace {

constexpr double growTime = 150, shineTime = 300; // ms

} // namespace

Sparks::Sparks(Game& game, const Box& firstArea, const Box& area)
    : game(game), firstArea(firstArea), area(area), timers(game.timeline) {
    const SpriteData sheet = game.spriteLoader->get(sprites::sparkFx);
    for (Ref<Sprite>& spark : sparks) {
        spark = sheet.newSprite("spark");
        spark->blend = Blend::add;
        spark->rotation = game.looks.whole(-120, 120);
        hide(*spark);
        view->insert(spark);
    }
}

void Sparks::start() {
    // Without this a second start would give each spark two chains at once.
    stop();
    for (const Ref<Sprite>& spark : sparks) twinkleAfter(spark, firstArea, 500, 4000);
}

void Sparks::stop() {
    timers.cancelAll();
    for (const Ref<Sprite>& spark : sparks) hide(*spark);
}

// The timers keep a reference to the spark's slot in `sparks`, so this object must stay in place
// while they run. `where` is copied.
void Sparks::twinkleAfter(const Ref<Sprite>& spark, const Box& where, double least, double most) {
    timers.newTimer(game.looks.whole(least, most), [this, &spark, where] {
        spark->x = game.looks.whole(where.left, where.right);
        spark->y = game.looks.whole(where.top, where.bottom);
        spark->isVisible = true;
        spark->setFrame(1);
        spark->play();
        timers.newTransition(spark, {.time = growTime, .xScale = 1, .yScale = 1, .transition = outBack});
        // It hides 150 + 300 = 450 ms after it appears, and then begins its next round.
        timers.newTimer(growTime + shineTime, [this, &spark] {
            hide(*spark);
            twinkleAfter(spark, area, 2000, 6000);
        });
    });
}

void Sparks::hide(Sprite& spark) {
    spark.isVisible = false;
    spark.xScale = spark.yScale = 0.001;
}
