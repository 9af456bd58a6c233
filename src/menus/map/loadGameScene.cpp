/*
 * Puts a plain ground, an animated sprite and a translated word on the screen for three seconds,
 * then opens the game scene. The picture is built in create, while the map's tune fades out. Its
 * animation and the snore start in willShow, but the clock that turns down the snore, darkens the
 * screen and moves on starts in didShow, so the three seconds count from there. Times are in ms
 * and shared as constants, so that the blackout ends just as the next scene is asked for.
 */
#include "map/loadGameScene.h"

#include "core/dropShadowText.h"
#include "core/game.h"
#include "profile/profileManager.h"
#include "sound/audioManager.h"
#include "sound/menuAudio.h"
#include "sprites/mapSheets.h"
#include "sprites/spriteLoader.h"

namespace {

constexpr Channel snoreChannel{20};
constexpr double napTime = 3000, duskTime = 300, frameLength = 42, tuneFade = 1000; // ms
constexpr double sleeperAboveMiddle = 50, wordBelowSleeper = 168;                   // units

class LoadGameScene final : public Page {
public:
    explicit LoadGameScene(Game& game)
        : game(game),
          timers(game.timeline),
          keys(game.keys, [](const KeyEvent&) { return true; }),
          sleeper(game.spriteLoader->get(sprites::loading).newSprite("loading")),
          word(game, game.profileManager->getText({"loading"}),
               {.fontSize = 90, .width = 500, .color = rgb(247, 233, 105), .shadowOffsetX = -4, .shadowOffsetY = 4}) {}

private:
    void create() override {
        // The map's tune plays on either of them.
        for (const Channel channel : {channels::music, channels::musicCue})
            game.audioManager->fadeOut(channel, tuneFade);
        const Box& screen = game.screen.visible;
        const auto ground = std::make_shared<Rectangle>(screen.width(), screen.height());
        ground->fill = rgb(170, 142, 120);
        ground->x = sleeper->x = word.view->x = (screen.left + screen.right) / 2;
        ground->y = (screen.top + screen.bottom) / 2;
        // The sleeper stands 50 units above the middle and the word 168 below the sleeper, which
        // is 118 below the middle.
        sleeper->y = ground->y - sleeperAboveMiddle;
        word.view->y = sleeper->y + wordBelowSleeper;
        view->insert(ground);
        view->insert(sleeper);
        view->insert(word.view);

        // Inserted after all the rest, so that it can darken the whole picture, and clear until
        // didShow fades it in.
        dusk = std::make_shared<Rectangle>(screen.width(), screen.height());
        dusk->fill = rgb(0, 0, 0);
        dusk->alpha = 0;
        dusk->x = ground->x;
        dusk->y = ground->y;
        view->insert(dusk);
    }

    void willShow() override {
        // Frames count from 1. With 12 frames, 11 leads to 12, and 12 leaves a remainder of 0 and
        // so leads back to 1.
        timers.newTimer(frameLength, forever,
                        [this] { sleeper->setFrame(sleeper->frame() % sleeper->numFrames() + 1); });
        game.audioManager->playSound({.cue = loadScreenAudioData::loadSnore, .channel = snoreChannel});
    }

    void didShow() override {
        // The snore fades from 1500 to 2900 ms and is silent shortly before the scene changes at
        // 3000.
        timers.newTimer(
            1500, [this] { game.audioManager->setVolume({.channel = snoreChannel.first, .volume = 0, .time = 1400}); });
        // Runs from 2700 to 3000 ms, so the screen is black when the timer below opens the level.
        timers.newTransition(dusk, {.time = duskTime, .delay = napTime - duskTime, .alpha = 1});
        timers.newTimer(napTime, [this] { game.pages.open(scenes::gameScene); });
    }

    // The fade takes the volume to 0 but does not end the sound, and the page may be left before
    // the fade. Stopping the channel covers both.
    void willHide() override { game.audioManager->stopChannel(snoreChannel); }

    Game& game;
    Timers timers;
    KeyListener keys;
    const Ref<Sprite> sleeper;
    DropShadowText word;
    Ref<Rectangle> dusk; ///< A level opens out of black, so this screen fades to black first.
};

} // namespace

std::unique_ptr<Page> newLoadGameScene(Game& game, const NoParams&) { return std::make_unique<LoadGameScene>(game); }
