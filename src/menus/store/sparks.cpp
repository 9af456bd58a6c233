#include "store/sparks.h"

#include "core/game.h"
#include "sprites/hudSheets.h"
#include "sprites/spriteLoader.h"

namespace {

constexpr double growTime = 150, shineTime = 300; // ms

} // namespace

Sparks::Sparks(Game& game, const Box& area) : game(game), area(area), timers(game.timeline) {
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
    stop();
    for (const Ref<Sprite>& spark : sparks) twinkleAfter(spark, 500, 4000);
}

void Sparks::stop() {
    timers.cancelAll();
    for (const Ref<Sprite>& spark : sparks) hide(*spark);
}

void Sparks::twinkleAfter(const Ref<Sprite>& spark, double least, double most) {
    timers.newTimer(game.looks.whole(least, most), [this, &spark] {
        spark->x = game.looks.whole(area.left, area.right);
        spark->y = game.looks.whole(area.top, area.bottom);
        spark->isVisible = true;
        spark->setFrame(1);
        spark->play();
        timers.newTransition(spark, {.time = growTime, .xScale = 1, .yScale = 1, .transition = outBack});
        timers.newTimer(growTime + shineTime, [this, &spark] {
            hide(*spark);
            twinkleAfter(spark, 2000, 6000);
        });
    });
}

void Sparks::hide(Sprite& spark) {
    spark.isVisible = false;
    spark.xScale = spark.yScale = 0.001;
}
