#include "tiles/lavaManager.h"

#include "core/game.h"
#include "digger/digger.h"
#include "scene/scene.h"
#include "sound/audioManager.h"
#include "sound/tileAudio.h"
#include "tiles/hearing.h"

LavaManager::LavaManager(Scene& scene) : scene(scene) {}

void LavaManager::update() {
    if (!tiles.empty() && ++frame % 4 == 0) audioUpdate();
}

/// A channel's loop keeps playing for as long as there is a pool near enough for it.
void LavaManager::audioUpdate() {
    keepAudible(nearest = tiles, *scene.digger->graphic);
    for (std::size_t i = 0; i < isPlaying.size(); ++i) {
        const Channel channel{channels::tileAmbient.first + int(i)};
        const bool isNear = i < nearest.size();
        if (isNear == isPlaying[i]) continue;
        isPlaying[i] = isNear;
        if (isNear) {
            scene.game.audioManager->playSound(
                {.cue = lava_audioData::tileLavaLoop, .channel = channel, .loops = -1, .object = nearest[i]->graphic});
        } else {
            scene.game.audioManager->stopChannel(channel);
        }
    }
}
