// Plays the sounds of the whole game. Nobody has to load or free them: a sound stays loaded from its first play
// until every channel is stopped, as between two scenes. The sound device decodes it on a thread of its own.
//
//     game.audioManager->playSound({.cue = dirt_audioData::tileDirtBreak, .channel = channels::tileBreak});
#pragma once

#include "audio/sound.h"
#include "display/timeline.h"
#include "sound/cue.h"

#include <array>
#include <memory>
#include <optional>
#include <string>
#include <unordered_map>

class Game;

struct PitchShift {
    int pitchMin = 85, pitchMax = 115; ///< percent
};

struct PlaySound {
    const Cue& cue;
    int variant = 0; ///< from 1; 0 draws one
    Channel channel{};
    bool lowPriority = false;               ///< plays nothing while its channel is busy
    int loops = 0;                          ///< -1 without end
    double duration = 0, fadein = 0;        ///< ms
    std::optional<double> volume{};         ///< percent, in place of the cue's
    double pitch = 100;                     ///< percent
    std::optional<PitchShift> pitchShift{}; ///< draws the pitch
    Ref<const DisplayObject> object{};      ///< is heard from there, and follows it while it exists
};

struct SetVolume {
    int channel;
    double volume;   ///< percent
    double time = 0; ///< ms
};

/// Whether the player wants to hear sounds and music.
struct AudioOptions {
    bool sound, music;
};

class AudioManager {
public:
    explicit AudioManager(Game& game);

    std::string_view audioExtension = ".ogg"; ///< ends the path of every sound; the start-up chooses it

    /// Loads every variant now, and keeps them from scene to scene until each caller has called `disposeAsset`.
    void loadAsset(const Cue& cue);
    void disposeAsset(const Cue& cue); ///< what still plays, plays on
    void endGameSession();             ///< frees every sound; after it none can be loaded

    /// Returns the channel, or 0 if nothing plays.
    int playSound(const PlaySound& play);
    void playSound_random(const Cue& cue) { playSound({.cue = cue}); }
    /// Plays the cue only if its channel is idle. If the channel plays this very cue, that gets the new volume.
    void playMusicIfNot(const PlaySound& play);
    SoundSource& getSource(int channel);
    /// Of a group it stops only the channel whose turn it is.
    void stopChannel(Channel channel);
    /// The volume lasts until the channel's next sound, a pause or a change of the options.
    void setVolume(const SetVolume& change);
    /// Takes a tune down to silence and stops it there. No option or pause brings it back, and a new tune may begin on
    /// its channel meanwhile. The sounds of a level that only fade with the player's distance must go on, and are set
    /// to volume 0 instead.
    void fadeOut(Channel channel, double time);

    /// The listener is the digger. Without one, every sound plays at full volume.
    void setListener(const Ref<const DisplayObject>& listener);
    /// The play scene's frame: moves the listener and what sounds follow. A player who looks ahead hears what he sees:
    /// `lookAhead` tells how many units below the listener that is.
    void update(double lookAhead = 0);

    void fadeAllOut(double time = 500);
    void fadeAllIn(double time = 500);
    void restartGameplay(); ///< ends every sound, and keeps the files for the next run
    /// Stops all effects and turns the music down, or takes both back.
    void togglePause(bool paused);
    /// Sounds that start from now on play at a tenth of their volume, or at their own again.
    void setPauseOverride(bool isOn) { pauseFactor = isOn ? 0.1 : 1; }
    /// Mutes or restores sounds and music at once.
    void toggleAudio(AudioOptions options);

private:
    struct Record {
        double volume = 100; ///< what fades, pauses and options bring back
        std::weak_ptr<const DisplayObject> object;
        std::string_view files{}; ///< of its cue
        Handle end{};             ///< of its fading out
    };
    struct Loaded {
        Ref<const SoundFile> file; ///< null if it is missing
        int users = 0;             ///< of `loadAsset`
    };
    const std::string& pathOf(const Cue& cue, int variant);
    Loaded& load(const Cue& cue, int variant);
    int resolve(Channel channel);
    double level(int channel, double volume) const;
    void restoreVolumes(double time, int last = Sound::channelCount);
    void place(int channel);

    Game& game;
    Timers timers;
    std::array<Record, Sound::channelCount + 1> records; ///< by channel, from 1
    std::array<int, Sound::channelCount + 1> turns{};    ///< of groups, by their first channel
    std::unordered_map<std::string, Loaded> loaded;
    std::string path; ///< of the last sound; it is kept so that playing a loaded sound allocates nothing
    std::weak_ptr<const DisplayObject> listener;
    double musicFactor = 1, soundFactor = 1, pauseFactor = 1;
    int frame = 0;
    bool hasEnded = false;
};
