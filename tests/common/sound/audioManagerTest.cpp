/*
 * Checks how cues turn into files, channels and volumes, and how long sounds stay loaded. The
 * fixture runs a whole game on a folder of generated tones; tests play through the audio manager
 * and then look at the engine's sound channels to see what became of it. playSound() answers with
 * the channel it took, or 0 when nothing was played. Fades need wait(), since they advance with
 * the frames, and files are removed from the folder to tell a loaded sound from one read anew.
 */
#include "core/game.h"
#include "engine/audio/tones.h"
#include "profile/profileManager.h"
#include "sound/audioManager.h"
#include "log.h"

namespace {

// The braces list the variants of a cue; the second value is its volume in percent, so soft plays
// at .4.
constexpr Cue dig{"audio/dig_{1,2,3}"}, soft{"audio/soft", 40};

class AudioManagerTest : public testing::Test {
protected:
    AudioManagerTest() {
        for (const char* name : {"dig_1", "dig_2", "dig_3", "soft"}) tones.add("audio/" + std::string(name) + ".ogg");
    }
    void wait(double ms) {
        // The last millisecond is left out, so that a sum of frame times that ends a hair below ms
        // doesn't cost an extra frame.
        for (double at = 0; at < ms - 1; at += frameTime) game.step(frameTime);
    }

    // Must stay above game, which is built from its folder and has to be destroyed before it.
    Tones tones;
    Game game{{.resources = tones.folder}};
    AudioManager& audio = *game.audioManager;
    Sound& sound = game.sound;
};

TEST(Cue, NamesItsFiles) {
    EXPECT_EQ(dig.variants(), 3);
    EXPECT_EQ(dig.path(1), "audio/dig_1");
    EXPECT_EQ(dig.path(3), "audio/dig_3");
    EXPECT_EQ(soft.variants(), 1);
    EXPECT_EQ(soft.path(1), "audio/soft");
    constexpr Cue burnt{"a/{Burn,Burn_Vesk}d"};
    EXPECT_EQ(burnt.path(1), "a/Burnd");
    EXPECT_EQ(burnt.path(2), "a/Burn_Veskd");
}

TEST_F(AudioManagerTest, ChannelsOfAGroupTakeTurns) {
    const auto play = [&](Channel channel, bool lowPriority = false) {
        return audio.playSound({.cue = dig, .channel = channel, .lowPriority = lowPriority});
    };
    EXPECT_EQ(play(channels::tileBreakCollapse, true), 8);
    EXPECT_EQ(play(channels::tileBreakCollapse, true), 0) << "it is busy";
    // With normal priority the group goes round: after 12 it takes 8 again, although a sound still
    // plays there. A low-priority sound gives up instead.
    for (const int channel : {8, 9, 10, 11, 12, 8}) EXPECT_EQ(play(channels::tileBreak), channel);
    EXPECT_EQ(play(channels::playerDig), 6);
    EXPECT_EQ(play({}), 16) << "the first that nobody has reserved";
}

TEST_F(AudioManagerTest, PauseAndOptionsLeaveTheRecordedVolume) {
    audio.playSound({.cue = soft, .channel = channels::music, .loops = -1});
    audio.playSound({.cue = dig, .channel = channels::ambient, .loops = -1});
    audio.playSound({.cue = dig, .channel = channels::playerDig});
    audio.setVolume({.channel = 1, .volume = 80});
    EXPECT_DOUBLE_EQ(sound.getVolume(1), .8);

    audio.togglePause(true);
    wait(500);
    // The sound began at .4, so the pause brings it to .1. The .8 set in between plays no part,
    // and the end of the pause leads back to .4 too.
    EXPECT_NEAR(sound.getVolume(1), .1, 1e-9) << "a quarter of what the sound began with";
    EXPECT_TRUE(sound.isPlaying(6)) << "stands still";
    EXPECT_EQ(audio.playSound({.cue = dig}), 16);
    // A sound that starts during the pause begins at the lowered volume at once.
    EXPECT_DOUBLE_EQ(sound.getVolume(16), .25);
    audio.togglePause(false);
    wait(500);
    EXPECT_NEAR(sound.getVolume(1), .4, 1e-9);
    EXPECT_FALSE(sound.isPlaying(6));

    // Ambient is channel 3 and follows the sound option, while music on channel 1 has its own;
    // each switch must leave the other alone.
    game.profileManager->setOptions({.sound = false});
    EXPECT_EQ(sound.getVolume(3), 0);
    EXPECT_NEAR(sound.getVolume(1), .4, 1e-9);
    game.profileManager->setOptions({.sound = true, .music = false});
    EXPECT_EQ(sound.getVolume(3), 1);
    EXPECT_EQ(sound.getVolume(1), 0);
}

TEST_F(AudioManagerTest, OnlyTheTuneThatFadesOutEnds) {
    ProfileManager& profile = *game.profileManager;
    const auto play = [&] { audio.playSound({.cue = soft, .channel = channels::music, .loops = -1}); };
    play();
    audio.fadeOut(channels::music, 300);
    wait(200);
    profile.setOptions({.music = false});
    profile.setOptions({.music = true});
    EXPECT_EQ(sound.getVolume(1), 0) << "a switch doesn't bring it back";
    wait(200);
    EXPECT_FALSE(sound.isPlaying(1));

    play();
    audio.fadeOut(channels::music, 300);
    profile.setOptions({.music = false});
    play();
    // Longer than the 300 ms of the fade, whose end must not stop the tune that has since taken
    // over its channel.
    wait(400);
    profile.setOptions({.music = true});
    EXPECT_TRUE(sound.isPlaying(1)) << "a new tune, which began while the music was off";
    EXPECT_DOUBLE_EQ(sound.getVolume(1), .4);

    audio.fadeOut(channels::music, 300);
    audio.playMusicIfNot({.cue = soft, .channel = channels::music});
    wait(400);
    EXPECT_TRUE(sound.isPlaying(1)) << "the same tune, which is wanted again";
}

TEST_F(AudioManagerTest, SoundsStayLoadedUntilAllIsStopped) {
    audio.playSound({.cue = soft});
    tones.remove("audio/soft.ogg");
    // Long enough for the first sound to end, so 16 is free again. Playing now succeeds only from
    // memory.
    wait(200);
    EXPECT_EQ(audio.playSound({.cue = soft}), 16);
    // Stopping one channel keeps the sound loaded; stopping all of them unloads it, and the next
    // play fails for want of the file.
    audio.stopChannel({16});
    EXPECT_EQ(audio.playSound({.cue = soft}), 16);
    audio.stopChannel(channels::all);
    EXPECT_FALSE(sound.isPlaying(16));
    EXPECT_EQ(audio.playSound({.cue = soft}), 0);
    EXPECT_EQ(takeLogLines("audio/soft.ogg"), 2);
}

TEST_F(AudioManagerTest, ALoadedCueStaysUntilItsLastUserDisposesIt) {
    audio.loadAsset(dig);
    audio.loadAsset(dig);
    tones.remove("audio/dig_3.ogg");
    // Two loads need two disposals, so one user remains and even stopping all channels keeps the
    // cue. Disposing soft, which was not loaded, changes nothing here.
    audio.disposeAsset(dig);
    audio.disposeAsset(soft);
    audio.stopChannel(channels::all);
    EXPECT_EQ(audio.playSound({.cue = dig, .variant = 3}), 16);
    audio.disposeAsset(dig);
    // The last disposal doesn't cut off a sound that is playing; only the next play finds it gone.
    EXPECT_TRUE(sound.isPlaying(16));
    EXPECT_EQ(audio.playSound({.cue = dig, .variant = 3}), 0);
    EXPECT_EQ(takeLogLines("audio/dig_3.ogg"), 1);

    audio.loadAsset(soft);
    audio.endGameSession();
    audio.loadAsset(soft);
    // The file of soft still exists, so the 0 comes from the ended session, which a new load
    // doesn't undo.
    EXPECT_EQ(audio.playSound({.cue = soft}), 0);
}

TEST_F(AudioManagerTest, ThePathEndsWithTheChosenExtension) {
    tones.add("audio/apple.m4a");
    audio.audioExtension = ".m4a";
    EXPECT_EQ(audio.playSound({.cue = Cue{"audio/apple"}}), 16);
}

TEST_F(AudioManagerTest, SoundsFollowTheirObjectWhileItExists) {
    const auto digger = std::make_shared<Group>(), boulder = std::make_shared<Group>();
    boulder->x = 300;
    EXPECT_EQ(audio.playSound({.cue = dig, .channel = {4}, .loops = -1, .object = boulder}), 4);
    EXPECT_FALSE(sound.source(4).place) << "nobody is there to hear it";
    audio.setListener(digger);
    audio.playSound({.cue = dig, .channel = {5}, .loops = -1, .object = boulder});
    EXPECT_EQ(sound.source(5).place, (Point{300, 0}));
    const auto move = [&](double x) {
        boulder->x = digger->y = x;
        // One update need not refresh the places, so several are run before looking.
        for (int i = 0; i < 4; ++i) audio.update();
    };
    move(200);
    EXPECT_EQ(sound.source(5).place, (Point{200, 0}));
    EXPECT_EQ(sound.listener, (Point{0, 200}));
    boulder->removeSelf();
    move(100);
    // The removed boulder moved to 100, but its sound stays at the last place known while it
    // existed.
    EXPECT_EQ(sound.source(5).place, (Point{200, 0}));
}

} // namespace
