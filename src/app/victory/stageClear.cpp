/*
 * Builds and moves the opening of the show: a figure drops in, lands and celebrates, while two
 * words grow in front of turning rays and a shine sweeps over them. The constructor puts
 * everything in its starting state, and the four public methods then set it moving on this
 * object's own timers. Their callbacks hold `this` and references to the two word members, so the
 * object has to stay where it is while they run. What lies on the ground goes into the back layer
 * and the rest into the front one, so that the scroll can pass between them.
 */
#include "victory/stageClear.h"

#include "core/spineHelper.h"
#include "profile/profileManager.h"
#include "sound/audioManager.h"
#include "sprites/effectSheets.h"
#include "sprites/outfits.h"

namespace {

constexpr double wordHeight = 204;
constexpr double diggerScale = 0.64;
constexpr double solesHeight = 26; // above the origin of his skeleton
constexpr double fallTime = 500;   // ms
constexpr int celebrations = 4;
constexpr Point shovelBlade{-130, -200}; // from that origin, when he catches it in any celebration

} // namespace

// With the language "en", the name "stage_mask" gives "images/FE/words/en/stage_mask.png".
std::string wordPicturePath(const Game& game, const std::string& name) {
    return "images/FE/words/" + game.profileManager->getLanguage() + "/" + name + ".png";
}

// The ground is reckoned from the centre, so the centre must stay declared before it. The order of
// the calls is the order of the layers: the light and the shadow lie over the rays, and the words
// over the digger.
StageClear::StageClear(ShowKit& kit)
    : kit(kit),
      timers(kit.game.timeline),
      effects(kit.sheet(sprites::gameFX)),
      centre{kit.game.screen.contentWidth / 2, kit.game.screen.contentHeight / 2},
      ground{centre.x - 10, kit.game.screen.contentHeight - 100} {
    addRays();
    addGround();

    const std::string skin = kit.game.profileManager->getSkinSpine();
    const SpineParams figure{.spineJson = "data/spine/player/skeleton.json",
                             .spriteData = sprites::outfit(skin),
                             .skin = skin,
                             .animationName = "Idle"};
    // He waits 300 above the top of the content until `dropDigger` moves his y to the ground.
    digger = putInto(*front, std::make_shared<SpineHelper>(kit.game, figure), {ground.x, -300}, diggerScale);
    spark = putInto(*front, kit.newPicture("images/FE/titleSpark.png"), centre, 0.01);
    spark->isVisible = false;
    // The words come to rest 194 and 61.2 above the centre.
    stage = addWord("stage", centre.y - wordHeight + 10);
    clear = addWord("clear", centre.y - 0.3 * wordHeight);
}

void StageClear::addRays() {
    constexpr int count = 16;
    constexpr double length = 1100, width = 215; // at the far end
    rays = addGroupTo(*back, {centre.x, centre.y - 100});
    rays->alpha = 0;
    // Sixteen rays stand 22.5 degrees apart. Each is about 11 degrees wide, so the gaps are about
    // as wide as the rays.
    for (int i = 0; i < count; ++i) {
        const auto ray = putInto(*rays, std::make_shared<Rectangle>(width, length));
        ray->anchorY = 0;
        // The corners are offsets. Both near corners move in by 106.5, which leaves 2 of the 215
        // at the hub, and the far end keeps its full width. With the anchor at the near end, the
        // ray turns about the hub.
        ray->corners = {
            .topLeft = {width / 2 - 1, 0}, .bottomLeft = {}, .bottomRight = {}, .topRight = {1 - width / 2, 0}};
        ray->rotation = 360.0 * i / count;
        ray->fill = rgb(255, 214, 117, 0.13);
    }
}

/// The foot of a level is nearly black, so a pool of light gives his shadow something to fall on.
void StageClear::addGround() {
    const Point soles{ground.x, ground.y - solesHeight};
    // Both discs start tiny and grow while he falls. `dropDigger` flattens them to a seventh of
    // their width, so the shadow of radius 84 ends 168 wide and 24 high.
    lampLight = putInto(*back, std::make_shared<Circle>(170), soles, tinyScale);
    lampLight->fill = rgb(255, 214, 117, 0.16);
    shadow = putInto(*back, std::make_shared<Circle>(84), soles, tinyScale);
    shadow->fill = rgb(13, 6, 16, 0.59);
}

// The picture starts tiny at the centre and travels to its resting height, but the shine waits
// there from the start, because its mask has to match the picture only once that has arrived.
StageClear::Word StageClear::addWord(const std::string& name, double restY) {
    const Game& game = kit.game;
    const auto mask = kit.texture(wordPicturePath(game, name + "_mask"));
    const Word word{.picture = putInto(*front, kit.newPicture(wordPicturePath(game, name)), centre, 0.01),
                    .shine = putInto(*front, std::make_shared<MaskedGroup>(mask), {centre.x, restY}),
                    .restY = restY};
    word.picture->isVisible = word.shine->isVisible = false;
    return word;
}

void StageClear::dropDigger() {
    constexpr int lastEffectChannel = 15;
    AudioManager& audio = *kit.game.audioManager;
    audio.playSound({.cue = victoryAudioData::victory, .channel = channels::music});
    // Fades out what still sounds on channels 2 to 15. Channel 1 is left alone.
    for (int channel = 2; channel <= lastEffectChannel; ++channel) {
        audio.setVolume({.channel = channel, .volume = 0, .time = 500});
    }
    kit.play(victoryAudioData::sc_diggerFall);
    digger->changeAnimation({.newAnimation = "Fall", .loop = false});
    timers.newTransition(digger, {.time = fallTime, .y = ground.y, .transition = inQuad, .onEnd = [this] { land(); }});
    // The discs share the time and the easing of the fall, so they reach full size just as he
    // touches the ground.
    for (const Ref<Circle>& disc : {lampLight, shadow}) {
        timers.newTransition(disc, {.time = fallTime, .xScale = 1, .yScale = 1.0 / 7, .transition = inQuad});
    }
    // Both delays count from the start of the fall: he celebrates 400 ms after landing, and the
    // shovel flashes 600 ms into the celebration.
    timers.newTimer(900, [this] { celebrate(); });
    timers.newTimer(1500, [this] { flashShovel(); });
}

void StageClear::land() {
    digger->changeAnimation({.newAnimation = "Land", .loop = false});
    raiseDust(-1);
    raiseDust(1);
}

/// The side is -1 for the left of his feet, and 1 for the right.
void StageClear::raiseDust(double side) {
    const Point place{ground.x + side * 110, ground.y - solesHeight - 24};
    const Ref<Sprite> dust = putInto(*back, effects.newSprite("dash"), place, 2);
    // Turns the puff to face its own side: the scale of 2 stays positive on the left and becomes
    // -2 on the right. The growth below multiplies this signed value, so it ends at 2.5 or -2.5
    // and never flips over.
    dust->xScale *= -side;
    dust->play();
    timers.newTransition(dust, {.time = 300,
                                .delay = 150,
                                .x = place.x + side * 40,
                                .y = place.y - 50,
                                .xScale = 1.25 * dust->xScale,
                                .alpha = 0});
}

void StageClear::celebrate() {
    // The name has room for one digit after the zero, so this serves up to nine celebrations.
    // `flashShovel` need not know which was picked, as the blade ends at the same point in each.
    const std::string animation = "celebrate_0" + std::to_string(kit.game.looks.whole(1, celebrations));
    digger->changeAnimation({.newAnimation = animation, .loop = false});
    kit.play(victoryAudioData::sc_diggerShovelSpin);
    twinkle({ground.x - 170, ground.y - 90}, 0.65, 100);
    twinkle({ground.x + 166, ground.y - 260}, 1.1, 200);
    twinkle({ground.x + 140, ground.y - 80}, 0.6, 350);
}

void StageClear::flashShovel() {
    const Point blade{ground.x + shovelBlade.x, ground.y + shovelBlade.y};
    const Ref<Sprite> flash = putInto(*front, effects.newSprite("collect_item"), blade, 1.5);
    flash->rotation = -30;
    flash->alpha = 0.8;
    flash->blend = Blend::add;
    flash->play();
    kit.game.audioManager->playSound({.cue = victoryAudioData::sc_diggerShovelEnd});
    // The flash was put in at 1.5 times its own scale. Dividing that out makes it end at 2.3 times
    // its own scale, whatever that is.
    const double grown = flash->xScale * 2.3 / 1.5;
    timers.newTransition(flash,
                         {.time = 650, .xScale = grown, .yScale = grown, .rotation = 170, .transition = outExpo});
    // The fade runs from 350 to 650 ms and so ends together with the growth.
    timers.newTransition(flash, {.time = 300, .delay = 350, .alpha = 0});
}

// A star with a delay of 100 grows until 450 ms, stands until 1000, then shrinks and is removed at
// 1300.
void StageClear::twinkle(Point place, double scale, double delay) {
    const Ref<Image> star = putInto(*front, kit.assets.newImage("twinkle"), place, tinyScale);
    timers.newTransition(star, {.time = 350, .delay = delay, .xScale = scale, .yScale = scale, .transition = outBack});
    timers.newTransition(
        star,
        {.time = 300, .delay = delay + 900, .xScale = tinyScale, .yScale = tinyScale, .rotation = 45, .onEnd = [star] {
             star->removeSelf();
         }});
}

void StageClear::showWords() {
    spark->isVisible = true;
    timers.newTransition(
        spark,
        {.time = 300, .x = centre.x + 100, .y = centre.y - 150, .xScale = 1, .yScale = 1, .transition = outQuad});
    // The turn lasts 1400 ms, exactly until the shrinking below ends at 1100 + 300. Growing is
    // over at 300, so the two changes of scale never overlap.
    timers.newTransition(spark, {.time = 1400, .rotation = 40, .transition = outQuad});
    timers.newTransition(spark,
                         {.time = 300, .delay = 1100, .xScale = tinyScale, .yScale = tinyScale, .transition = inBack});
    timers.newTransition(rays, {.time = 300, .alpha = 1});
    timers.newTransition(rays, {.time = 2000, .rotation = 24});
    growWord(stage, 200, 0);
    growWord(clear, 550, shortStep);
    twinkle({centre.x - 230, stage.restY - 92}, 0.8, 400);
    twinkle({centre.x + 240, clear.restY + 80}, 0.85, 600);
    timers.newTimer(650, [this] { kit.play(victoryAudioData::sc_stageClear); });
}

// The word must be one of the members, not a temporary: the callback reads it only when the growth
// has ended. x is left out because the picture starts on the centre line it rests on.
void StageClear::growWord(const Word& word, double delay, double shineDelay) {
    word.picture->isVisible = true;
    timers.newTransition(word.picture, {.time = 600,
                                        .delay = delay,
                                        .y = word.restY,
                                        .xScale = 1,
                                        .yScale = 1,
                                        .transition = outExpo,
                                        .onEnd = [this, &word, shineDelay] { sweepShine(word, shineDelay); }});
}

// Two slanted bars cross the letters, a broad pale one and a narrow bright one. Both end at x =
// 550 and average 2 units per ms. The narrow one starts 200 further on and arrives 100 ms earlier,
// so it runs ahead as a separate glint.
void StageClear::sweepShine(const Word& word, double delay) {
    const auto sweep = [&](double width, double alpha, double from, double way, double time) {
        const auto bar = putInto(*word.shine, std::make_shared<Rectangle>(400, width), {from, 0});
        bar->rotation = -45;
        bar->alpha = alpha;
        timers.newTransition(bar, {.time = time, .delay = delay, .x = from + way});
    };
    word.shine->isVisible = true;
    sweep(140, 0.8, -650, 1200, 600);
    sweep(40, 1, -450, 1000, 500);
    // 600 is the time of the slower bar, so the shine is hidden only after both have crossed.
    timers.newTimer(delay + 600, [shine = word.shine] { shine->isVisible = false; });
}

void StageClear::sendWordsAway() {
    const Box& visible = kit.game.screen.visible;
    // The words leave after 200 ms, and their shine is hidden at that same moment, even if a sweep
    // is still under way.
    const auto send = [this](const Word& word, double time, double y) {
        timers.newTimer(200, [shine = word.shine] { shine->isVisible = false; }); // The mask stays behind.
        timers.newTransition(word.picture, {.time = time, .delay = 200, .y = y, .transition = inExpo, .onEnd = [&word] {
                                                word.picture->isVisible = false;
                                            }});
    };
    spark->isVisible = false;
    // Half a word's height beyond the edge takes the whole picture just out of sight.
    send(stage, 400, visible.top - wordHeight / 2);
    send(clear, 500, visible.bottom + wordHeight / 2);
    // This layer also holds the pool of light, the shadow and the dust, so they fade with the
    // rays.
    timers.newTransition(back, {.time = 400, .alpha = 0, .onEnd = [this] { back->isVisible = false; }});
}

// Call this once, after the fall is over: both move his y, and at the end he is removed from the
// scene.
void StageClear::sendDiggerAway() {
    timers.newTransition(digger, {.time = 200, .y = kit.game.screen.contentHeight + 300, .alpha = 0, .onEnd = [this] {
                                      digger->removeSelf();
                                  }});
    timers.newTimer(200, [this] { kit.play(victoryAudioData::sc_clearIn); });
}
