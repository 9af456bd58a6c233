#include "tiles/lavaManager.h"

#include "core/game.h"
#include "scene/rewindManager.h"
#include "scene/scene.h"
#include "scene/viewManager.h"
#include "sound/audioManager.h"
#include "sound/tileAudio.h"
#include "sprites/tileSheets.h"
#include "tiles/hearing.h"

#include <ranges>

namespace {

constexpr sprites::Animation flow = *std::ranges::find(sprites::tiles4.animations, "lava", &sprites::Animation::name);
constexpr int framesApart = 130; ///< of two pools that begin to sound

} // namespace

LavaManager::LavaManager(Scene& scene) : scene(scene), listeners(scene.game.bus), winding(scene.game.timeline) {
    listeners.listen<RewindStep>([this](const RewindStep& step) { wind(step); });
}

void LavaManager::registerTile(const Occupant& lava, const Ref<Sprite>& sprite) {
    tiles.push_back(&lava);
    sprites.push_back(sprite);
}

/// The level's sprites stand still under the undo screen, so their frames are set from here.
void LavaManager::wind(const RewindStep& step) {
    constexpr int fastest = flow.count / 3; // frames at once; more would look like flowing the other way
    const int stride =
        std::clamp(int(std::lround(step.span / step.duration * frameTime * flow.count / flow.time)), 1, fastest);
    winding.cancelAll();
    winding.newTimer(frameTime, int(step.duration / frameTime), [this, by = flow.count + step.direction * stride] {
        for (const Ref<Sprite>& sprite : sprites) sprite->setFrame((sprite->frame() - 1 + by) % flow.count + 1);
    });
}

void LavaManager::update() {
    if (!tiles.empty() && ++frame % 4 == 0) audioUpdate();
}

/// A channel's loop keeps playing for as long as there is a pool near enough for it. Two pools never begin together:
/// all play one recording, and in step three of them would sound like one that is three times as high.
void LavaManager::audioUpdate() {
    keepAudible(nearest = tiles, scene.viewManager->camera);
    const auto isSounding = [this](int number) { return scene.game.sound.isPlaying(number); };
    const auto numbers = std::views::iota(channels::tileAmbient.first, channels::tileAmbient.last + 1);
    for (const int number : numbers) {
        const Channel channel{number};
        const auto i = std::size_t(number - channels::tileAmbient.first);
        const bool isNear = i < nearest.size();
        if (isNear == isSounding(number)) continue;
        if (isNear) {
            if (frame - lastStart < framesApart && std::ranges::any_of(numbers, isSounding)) continue;
            lastStart = frame;
            scene.game.audioManager->playSound(
                {.cue = tileAudioData::tileLavaLoop, .channel = channel, .loops = -1, .object = nearest[i]->graphic});
        } else {
            scene.game.audioManager->stopChannel(channel);
        }
    }
}
