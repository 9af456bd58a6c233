// The dog who sleeps by the left wall of the outfit shop, and wakes to say what he thinks of an outfit.
#pragma once

#include "hud/speechBubble.h"

class SpineHelper;

class ShopDog {
public:
    enum class State { sleeping, sleepToAwake, awake };

    /// `wallX` is the edge of the left front wall, from the middle of the shop.
    ShopDog(Game& game, double wallX);
    ~ShopDog();

    const View view; ///< the dog and his bubble
    const Ref<Rectangle> dogTouchCatch = std::make_shared<Rectangle>(130, 140);

    /// He is awake until he has finished falling asleep.
    State getState() const { return state; }
    void createSpeech(const std::string& text);
    /// He falls asleep at once, even if he sleeps already.
    void exit();

private:
    void play(std::string_view animation, bool loop);
    void showBubble(double bobDelay);
    void bob(double offset);
    void startSleepTimer();

    Game& game;
    const Ref<SpineHelper> dog;
    std::optional<SpeechBubble> speechBubble;
    State state = State::sleeping;
    Timers timers;
};
