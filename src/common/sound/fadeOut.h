// Takes a tune down to silence and stops it there, so that no option or pause brings it back.
#pragma once

#include "core/game.h"
#include "display/timeline.h"
#include "sound/audioManager.h"

/// The sounds of a level that only fade with the player's distance must go on, and are set to volume 0 instead.
inline void fadeOut(Game& game, Timers& timers, Channel channel, double time) {
    game.audioManager->setVolume({.channel = channel.first, .volume = 0, .time = time});
    constexpr double margin = 50; // ms, since the fade may begin a frame after the timer
    timers.newTimer(time + margin, [&game, channel] {
        const bool isNewTune = game.sound.getVolume(channel.first) > 0;
        if (!isNewTune) game.audioManager->stopChannel(channel);
    });
}
