// A walk over each of the older screens. Every walk ends by leaving in the midst of an animation.
#include "app/visit.h"
#include "screens/screens.h"
#include "textsIn.h"

#include <gtest/gtest.h>

namespace {

struct Walk : Visit {
    Walk(std::string_view screen, const std::string& text)
        : Visit(text, {}, RESOURCES, older::startOn(screen, "noCaches")) {}

    // The bars make this match a whole text: "2" is not found inside "1234".
    bool says(const std::string& text) const { return textsIn(*game.stage.root).find('|' + text + '|') != text.npos; }
    // Counts the numbers in the joined list of times, one for each event of that name.
    int count(const std::string& event) const {
        std::istringstream times(all(event, "time"));
        return int(std::distance(std::istream_iterator<double>(times), {}));
    }
    bool answers(const std::string& button) {
        return std::ranges::any_of(buttonsInView(game), [&](const ButtonInView& b) { return b.name == button && b.answers; });
    }
    /// Plays the lines, and counts the sounds that have started meanwhile.
    int soundsIn(const std::string& text) {
        int sounds = 0;
        Listeners frames(game.bus);
        // Silences what is still playing, so that a sound from before is not counted.
        game.sound.stop();
        frames.listen<Frame>([&](const Frame&) {
            // The channels are counted after each frame and then silenced, so a long sound counts
            // once and not in every frame that it lasts.
            for (int channel = 1; channel <= Sound::channelCount; ++channel) sounds += game.sound.isPlaying(channel);
            game.sound.stop();
        });
        playOn(text);
        return sounds;
    }

    /// Nothing of the screen may be left, and nothing of it may happen afterwards.
    void leave() {
        game.pages.closeAll();
        // Closing may still write something. What counts is that the next four seconds add nothing
        // to it.
        const std::string before = out.str();
        EXPECT_EQ(soundsIn("4000 end"), 0);
        EXPECT_EQ(out.str(), before);
        EXPECT_EQ(textsIn(*game.stage.root), "");
        EXPECT_EQ(count("error"), 0) << before;
    }
};

} // namespace

TEST(OlderScreens, TheStageSelectGoesFromThePhotographToTheMapAndBack) {
    // The rank is pressed twice within 150 ms, and the second press must be ignored, or the panel
    // would have turned back again.
    Walk walk("stageSelect", R"(
        box criticalSave gold 1234
        box progress 1-2-1 {"stars":2}
        1500 press energy
        1600 press level
        1750 press level
        2300 end)");
    EXPECT_EQ(walk.count("openBuyEnergyOverlay"), 1);
    EXPECT_TRUE(walk.says("5/5") && walk.says("2")) << "The second tap came while the rank was moving.";
    EXPECT_FALSE(walk.says("1234") || walk.says("Locked") || walk.says("99:99"));

    walk.profile().cashInGold(5);
    EXPECT_EQ(walk.soundsIn("0 touch began 45 45\n 100 touch cancelled 45 45\n 200 end"), 2);
    // The exit comes 150 ms after the play button, while the screen is still busy with it.
    EXPECT_EQ(walk.soundsIn("0 press level\n 500 press play\n 650 press exit\n 2500 end"), 0);
    EXPECT_TRUE(walk.says("1234") && walk.says("0/0"));
    EXPECT_FALSE(walk.says("2") || walk.says("Play"));
    EXPECT_EQ(walk.count("enterPolaroid"), 1);
    EXPECT_EQ(walk.count("pressExit"), 0) << "The play button had made the screen busy.";

    walk.playOn("0 addMapStats stars 1\n 0 addMapStats chest 2\n 0 addMapStats crowns 1\n 0 addMapStats crowns 9");
    // The area has 18 levels with three stars each, hence 54. The second message about crowns
    // leaves the count at 1/18.
    EXPECT_TRUE(walk.says("1/54") && walk.says("0/3") && walk.says("1/18"));
    walk.playOn("0 press exit\n 150 addMapStats stars 1");
    // The total is made of the two stored stars and the two added during the walk. 270 is five
    // times 54.
    EXPECT_TRUE(walk.says("4/270"));

    walk.playOn("1000 showLockedButton\n 1100 showPlayButton\n 2500 end");
    EXPECT_TRUE(walk.answers("play") && walk.answers("exit")) << "The play button was raised again while it dropped.";
    EXPECT_FALSE(walk.says("Locked") || walk.says("1/18"));
    // Ends 150 ms after the presses, so that leave() meets running animations.
    walk.playOn("0 press level\n 0 press play\n 150 end");
    walk.leave();
}

TEST(OlderScreens, AnAreaThatIsNotOpenShowsALockedButtonThatTakesNoTouch) {
    Walk walk("stageSelect", "box profile area 2\n 1500 tap 320 825\n 2200 end");
    EXPECT_TRUE(walk.says("Locked"));
    EXPECT_FALSE(walk.says("Play"));
    EXPECT_EQ(walk.count("enterPolaroid"), 0);
    walk.leave();
}

TEST(OlderScreens, ALevelOfTheMapGoesFromLockedToCrowned) {
    // Level 2 is pressed once while locked and once after it was unlocked. Just the second press
    // may enter it, and the press of level 1 soon after is ignored.
    Walk walk("map", R"(
        box progress 1-1-1 {"unlocked":true,"passed":true,"stars":1}
        300 press 2
        400 awardStars 1 3
        1000 unlockButton 2
        2000 press 2
        2200 press 1
        2700 clearButton 2
        2700 awardCrown 2
        2720 awardCrown 2
        2900 awardCrown 2
        3500 end)");
    // One star was there already, so an award of three adds two. They land 250 and 500 ms after
    // the award at 400.
    EXPECT_EQ(walk.all("addMapStats", "time"), "650 900");
    EXPECT_EQ(walk.all("enterLevel", "value"), "2");
    // The crown is awarded three times in quick succession but counted once.
    EXPECT_EQ(walk.count("addCrownCount"), 1);
    EXPECT_EQ(walk.profile().getCurrentPosition().level, "2");
    EXPECT_TRUE(walk.profile().getProgress({.area = 1, .level = "2"}).unlocked);

    walk.playOn("0 touch began 210 470\n 50 touch moved 210 500\n 100 touch ended 210 500\n 700 end");
    EXPECT_EQ(walk.all("enterLevel", "value"), "2 1") << "A dragged touch still starts the level.";
    EXPECT_EQ(walk.soundsIn("0 swipe 320 900 320 800\n 300 swipe 320 800 320 1100\n 900 end"), 1) << "one rustle a second";
    walk.playOn("0 animate_closed\n 600 end");
    EXPECT_FALSE(walk.answers("1"));
    // Starts an unlocking, an award and a closing within 50 ms of each other, so that leave() cuts
    // into all of them.
    walk.playOn("0 animate_open\n 600 press 2\n 600 unlockButton 3\n 600 awardStars 2 3\n 650 animate_closed\n 750 end");
    walk.leave();
}

TEST(OlderScreens, TheScrollHidesItsContentsOnlyWhenItHasClosed) {
    Walk walk("scroll", "1000 press rollUp\n 1600 end");
    // Closing takes more than 600 ms, so the text is still there. 100 ms later it has gone.
    EXPECT_TRUE(walk.says("Roll up"));
    walk.playOn("100 end");
    EXPECT_FALSE(walk.says("Roll up"));
    // Each of the three commands makes its sound, even the opening that cuts the closing short.
    EXPECT_EQ(walk.soundsIn("0 animate_open\n 600 animate_closed\n 800 animate_open\n 1500 end"), 3);
    EXPECT_TRUE(walk.answers("rollUp")) << "An opening takes the place of a closing.";
    walk.playOn("0 press rollUp\n 200 end");
    walk.leave();
}

TEST(OlderScreens, FriendsAreTickedSinglyAndAllAtOnce) {
    Walk walk("friends", R"(setting social {"pictureAddress":"https://example.com/{id}.png"}
                            2000 end)");
    EXPECT_NE(walk.all("port", "value").find("https://example.com/7007.png"), std::string::npos);
    EXPECT_TRUE(walk.says("Invite 3 more Friends and") && walk.says("Earn 5000 gold!"));
    EXPECT_FALSE(walk.says("Agatha Amber"));

    walk.playOn("200 route 7002 7012 7006 7012 invite sendRequest\n 1500 print friends");
    // 7012 was pressed twice and is unticked again, which leaves 7002 and 7006.
    EXPECT_EQ(walk.all("print friends", "selected"), R"(["7002","7006"])");
    EXPECT_TRUE(walk.says("Agatha Amber") && walk.says("Wilma Winch"));
    EXPECT_FALSE(walk.says("Kovalt"));

    // Empties the output, since all() would otherwise also return the earlier print.
    walk.out.str("");
    walk.playOn("0 route selectAll 7012 7002 7012\n 1000 print friends");
    const Value selected = decode(walk.all("print friends", "selected")).value();
    const auto ids = selected.as<std::vector<std::string>>();
    ASSERT_EQ(ids.size(), 16u);
    // After selectAll, 7002 is unticked for good and is missing from the list. 7012 is unticked
    // and ticked again, which puts it at the end.
    EXPECT_EQ(ids.front() + ' ' + ids.back(), "7006 7012");

    walk.out.str("");
    walk.playOn("0 press selectAll\n 200 print friends\n 200 swipe 300 700 300 500\n 350 end");
    // The button is pressed while 16 friends are ticked and must untick them. Every id here starts
    // with 70, so none may be found.
    EXPECT_EQ(walk.all("print friends", "selected").find("70"), std::string::npos);
    walk.leave();
}

TEST(OlderScreens, TheRankingOpensBetweenTheBarsAndComesBackFromAShop) {
    Walk walk("social", "1000 key back\n 1000 route leaderboard inbox\n 3000 end");
    EXPECT_EQ(walk.all("hudState", "state"), "socialMenu") << "The HUD is busy until the panel has grown.";
    EXPECT_TRUE(walk.says("Friend Ranking") && walk.says("Kovalt") && walk.says("Invite 3 more Friends and"));
    EXPECT_FALSE(walk.says("SEND REQUEST"));

    walk.playOn("0 route goldButton back back\n 5000 end");
    // The output was not emptied, so the list starts with the earlier state. The first back leaves
    // the shop for the ranking, the second closes the ranking.
    EXPECT_EQ(walk.all("hudState", "state"), "socialMenu buyGoldMenu socialMenu nonInteractive");
    EXPECT_FALSE(walk.says("Friend Ranking"));
    walk.playOn("0 hud socialMenu\n 500 end");
    walk.leave();
}
