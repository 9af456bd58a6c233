/*
 * Plays cues on numbered channels and keeps for each channel a record of the volume it should
 * have. `playSound` picks a channel and a variant, loads the file if needed, starts it, and then
 * sets record, volume, pitch and place. The volume that is heard is the recorded one times the
 * factors for options and pause, so when a factor changes, `restoreVolumes` works it out again
 * from the records. `update` moves the listener and the sources that follow an object.
 */
#include "sound/audioManager.h"

#include "core/game.h"

namespace {
constexpr int reservedChannels = 15;
constexpr int lastMusic = 2;  ///< channels 1 and 2 heed the option for music, all others that for sound
constexpr int lastSteady = 3; ///< go on during a pause
constexpr double referenceDistance = 150;
} // namespace

AudioManager::AudioManager(Game& game) : game(game), timers(game.timeline) { game.sound.reserve(reservedChannels); }

// The result refers to the member `path` and holds only until the next call.
const std::string& AudioManager::pathOf(const Cue& cue, int variant) {
    cue.writePath(variant, path);
    return path += audioExtension;
}

AudioManager::Loaded& AudioManager::load(const Cue& cue, int variant) {
    const auto [entry, isNew] = loaded.try_emplace(pathOf(cue, variant));
    // A file that is missing keeps its entry, so it is not looked for at each play. After the
    // session has ended, entries stay without a file.
    if (isNew && !hasEnded) entry->second.file = game.sound.load(entry->first, cue.isStream);
    return entry->second;
}

void AudioManager::loadAsset(const Cue& cue) {
    for (int variant = 1; variant <= cue.variants(); ++variant) ++load(cue, variant).users;
}

void AudioManager::disposeAsset(const Cue& cue) {
    for (int variant = 1; variant <= cue.variants(); ++variant) {
        const auto entry = loaded.find(pathOf(cue, variant));
        // An entry that was only played has 0 users, so it is erased here too.
        if (entry != loaded.end() && --entry->second.users <= 0) loaded.erase(entry);
    }
}

void AudioManager::endGameSession() {
    loaded.clear();
    hasEnded = true;
}

// A channel without a number asks for a free one, which may give 0. A group takes turns: for
// channels 4 to 6 the calls return 4, 5, 6, then 4 again.
int AudioManager::resolve(Channel channel) {
    if (!channel.first) return game.sound.findFreeChannel();
    if (channel.first == channel.last) return channel.first;
    return channel.first + turns[channel.first]++ % (channel.last - channel.first + 1);
}

int AudioManager::playSound(const PlaySound& play) {
    const int channel = resolve(play.channel);
    if (!channel || (play.lowPriority && game.sound.isPlaying(channel))) return 0;

    const int variant = play.variant ? play.variant : game.looks.whole(1, play.cue.variants());
    const PlayOptions options{
        .channel = channel, .loops = play.loops, .duration = play.duration, .fadein = play.fadein};
    // Returns before the record is touched, so a failed start leaves the channel's old record in
    // force.
    if (!game.sound.play(load(play.cue, variant).file, options).channel) return 0;

    // Otherwise the timer of an earlier fade-out would stop the new sound.
    records[channel].end.cancel();
    records[channel] = {
        .volume = play.volume.value_or(play.cue.volume), .object = play.object, .files = play.cue.files};
    setVolume({.channel = channel, .volume = records[channel].volume});
    const auto& shift = play.pitchShift;
    // From percent to a factor: 85 to 115 becomes 0.85 to 1.15.
    game.sound.source(channel).pitch = (shift ? game.looks.whole(shift->pitchMin, shift->pitchMax) : play.pitch) / 100;
    // Places the sound at once, since `update` does so only at every fourth call.
    place(channel);
    return channel;
}

void AudioManager::playMusicIfNot(const PlaySound& play) {
    const int channel = play.channel.first;
    if (!game.sound.isPlaying(channel)) return void(playSound(play));
    // Another tune on the channel plays on untouched.
    if (records[channel].files != play.cue.files) return;
    // If this tune was fading out, it stays and comes back to its volume.
    records[channel].end.cancel();
    records[channel].volume = play.volume.value_or(play.cue.volume);
    setVolume({.channel = channel, .volume = records[channel].volume});
}

SoundSource& AudioManager::getSource(int channel) { return game.sound.source(channel); }

void AudioManager::stopChannel(Channel channel) {
    if (channel == channels::all) {
        game.sound.stop(Sound::all);
        // Files with users from `loadAsset` are kept for the next scene.
        std::erase_if(loaded, [](const auto& entry) { return entry.second.users == 0; });
    } else if (channel.first) {
        game.sound.stop(resolve(channel));
    }
}

double AudioManager::level(int channel, double volume) const {
    // Music at 80 percent gives 0.8, a quarter of that (0.2) during a pause, and 0 when its option
    // is off.
    return volume / 100 * (channel <= lastMusic ? musicFactor : soundFactor) * pauseFactor;
}

void AudioManager::setVolume(const SetVolume& change) {
    game.sound.fade(change.channel, level(change.channel, change.volume), change.time);
}

void AudioManager::fadeOut(Channel channel, double time) {
    constexpr double margin = 50; // ms, since the fade may begin a frame after the timer
    Record& tune = records[channel.first];
    setVolume({.channel = channel.first, .volume = 0, .time = time});
    // With 0 on record, `restoreVolumes` keeps the tune silent until it is stopped.
    tune.volume = 0;
    tune.end.cancel();
    tune.end = timers.newTimer(time + margin, [this, channel] { stopChannel(channel); });
}

void AudioManager::restoreVolumes(double time, int last) {
    for (int i = 1; i <= last; ++i)
        if (game.sound.isPlaying(i)) setVolume({.channel = i, .volume = records[i].volume, .time = time});
}

// Leaves the records alone, so that `fadeAllIn` finds the volumes to return to.
void AudioManager::fadeAllOut(double time) { game.sound.fade(Sound::all, 0, time); }
void AudioManager::fadeAllIn(double time) { restoreVolumes(time); }

void AudioManager::restartGameplay() { game.sound.stop(); }

void AudioManager::togglePause(bool paused) {
    // Nothing to take back, so no volume is touched.
    if (!paused && pauseFactor == 1) return;
    pauseFactor = paused ? .25 : 1;
    // Channels 1 to 3 are left running, and only their volume changes below.
    for (int i = lastSteady + 1; i <= Sound::channelCount; ++i) paused ? game.sound.pause(i) : game.sound.resume(i);
    restoreVolumes(500, lastSteady);
}

void AudioManager::toggleAudio(AudioOptions options) {
    soundFactor = options.sound;
    musicFactor = options.music;
    restoreVolumes(0);
}

void AudioManager::setListener(const Ref<const DisplayObject>& newListener) {
    listener = newListener;
    if (newListener) game.sound.listener = newListener->toContent({});
}

void AudioManager::update(double lookAhead) {
    // Works at every fourth call only.
    if (++frame % 4) return;
    if (const auto hears = listener.lock()) {
        game.sound.listener = hears->toContent({});
        game.sound.listener.y += lookAhead;
    }
    for (int i = 1; i <= Sound::channelCount; ++i) place(i);
}

void AudioManager::place(int channel) {
    const auto object = records[channel].object.lock();
    // When the object is gone, the source is no longer moved.
    if (!object || object->isRemoved() || listener.expired()) return;
    auto& source = game.sound.source(channel);
    source.place = object->toContent({});
    source.referenceDistance = referenceDistance;
}
