/*
 * Plays the dog's cycle of waking, barking, idling and falling asleep, together with his speech
 * bubble. createSpeech starts the cycle from whatever he is doing, showBubble then sets off the
 * bobbing and the 7 second wait, and exit puts him to sleep. The delayed steps share `timers`,
 * which createSpeech and exit clear first, so the steps of an earlier speech cannot break into a
 * later one.
 */
#include "outfits/shopDog.h"

#include "core/spineHelper.h"
#include "sound/audioManager.h"
#include "sound/menuAudio.h"
#include "sprites/outfitShopSheet.h"

namespace {

constexpr Size dogSize{190, 106}; ///< as he is drawn, asleep
// The animation times are frame counts at 30 frames a second: waking takes 35 frames or about 1167
// ms, barking 833 and falling asleep 1033.
constexpr double animationFrame = 1000.0 / 30;
constexpr double wakeUpTime = 35 * animationFrame, barkTime = 25 * animationFrame;
constexpr double fallAsleepTime = 31 * animationFrame, awakeTime = 7000;
constexpr double bobTime = 880, bobInterval = 900, bobHeight = 2;

} // namespace

ShopDog::ShopDog(Game& game, double wallX)
    : game(game),
      dog(std::make_shared<SpineHelper>(game, SpineParams{.spineJson = "data/spine/outfitShop/dog/skeleton.json",
                                                          .spriteData = sprites::outfitShop,
                                                          .animationName = "shopDog_sleep"})),
      timers(game.timeline) {
    dog->x = wallX + dogSize.width / 2 - 20;
    dog->y = -(dogSize.height + 20);
    view->insert(dog);

    // The shop puts this area into its own group, so the dog's coordinates fit it while that group
    // and `view` share an origin.
    dogTouchCatch->x = dog->x + 15;
    dogTouchCatch->y = dog->y - 20;
    dogTouchCatch->isVisible = false;
    dogTouchCatch->hitTestable = true;
}

ShopDog::~ShopDog() = default;

void ShopDog::play(std::string_view animation, bool loop) {
    dog->changeAnimation({.newAnimation = animation, .loop = loop});
}

void ShopDog::createSpeech(const std::string& text) {
    timers.cancelAll();
    // What is left between the dog's right side and the right edge of the screen, less a margin of
    // 16.
    const double width = game.screen.visible.width() / 2 - (dog->x + dogSize.width / 2) - 16;
    speechBubble.emplace(game, SpeechBubbleOptions{.text = text,
                                                   .fontSize = 30,
                                                   .font = kv_fonts::title,
                                                   .width = width,
                                                   .height = 130,
                                                   .padding = 12,
                                                   .actorSpeaking = Point{dog->x, dog->y},
                                                   .point = BubblePoint::leftUp,
                                                   .pointRotation = 20,
                                                   .pointOffset = {60, -40},
                                                   .pointScale = 0.8});
    view->insert(speechBubble->view);

    // Only full sleep needs the waking animation. While still waking or falling asleep he barks
    // instead.
    const bool wakesUp = state == State::sleeping;
    const double length = wakesUp ? wakeUpTime : barkTime;
    const double wait = wakesUp ? 300 : 100;
    state = wakesUp ? State::sleepToAwake : State::awake;
    play(wakesUp ? "shopDog_wakeUp" : "shopDog_bark", false);
    if (!wakesUp) dog->putAnimationAtStart();

    // Puts the first bob 300 ms after the animation ends: for a bark, 100 + (833 - 100 + 300) =
    // 1133 ms from the call.
    timers.newTimer(wait, [=, this] { showBubble(length - wait + 300); });
    timers.newTimer(length, [this] {
        state = State::awake;
        play("shopDog_awakeIdle", true);
    });
}

void ShopDog::showBubble(double bobDelay) {
    speechBubble->appear({}, SpeechBubble::Speed::fast);
    startSleepTimer();
    game.audioManager->playSound({.cue = outfitShopDog_AudioData::dogBark, .pitchShift = PitchShift{100, 130}});
    timers.newTimer(bobDelay, [this] { bob(-bobHeight); });
}

void ShopDog::bob(double offset) {
    timers.newTransition(speechBubble->view,
                         {.time = bobTime, .y = speechBubble->finalY + offset, .transition = outBack});
    // Repeats with the sign turned until the timers are cancelled. Offsets count from finalY, so
    // the bubble swings between -2 and 2 without drifting.
    timers.newTimer(bobInterval, [=, this] { bob(-offset); });
}

void ShopDog::startSleepTimer() {
    timers.newTimer(awakeTime, [this] { exit(); });
}

void ShopDog::exit() {
    // bob reads the bubble, so it must be stopped before the bubble is removed.
    timers.cancelAll();
    play("shopDog_fallAsleep", false);
    if (speechBubble) speechBubble->disappear([this] { speechBubble.reset(); });
    timers.newTimer(fallAsleepTime, [this] {
        state = State::sleeping;
        play("shopDog_sleep", true);
    });
}
