// A visit to a level as the player has it: fingers on the screen, overlays, lives, pay.
#include "app/visit.h"
#include "films.h"
#include "log.h"
#include "play/gameScene.h"
#include "sound/cue.h"
#include "textsIn.h"

#include <gtest/gtest.h>

namespace {

// Each piece starts with a space because the time goes in front of it: "2000" + undo gives the
// line "2000 tap 590 60".
const std::string undo = " tap 590 60\n", stepBack = " tap 80 1050\n", goOn = " tap 320 1050\n";
const std::string resume = " route resume\n", retry = " route retry\n";
const std::string quit = " route exitGame\nbox profile firstPlay false\n"; // The button is off until a first win.
const std::string undoDeath = " tap 320 840\n";
// He walks in from column 1 to 2 by himself, and T stands in column 3, so one press to the right
// is his death.
const std::string trapped = "level\nD.T...E\nsssssss\n\n";

/// Where a text stands on the screen, in units. An unknown text stands nowhere.
Box placeOf(const DisplayObject& object, const std::string& wanted) {
    Box place;
    if (const auto* text = dynamic_cast<const Text*>(&object); text && text->text() == wanted) {
        const Box box = text->bounds();
        const Point from = text->toContent({box.left, box.top}), to = text->toContent({box.right, box.bottom});
        return {from.x, from.y, to.x, to.y};
    }
    if (const auto* group = dynamic_cast<const Group*>(&object)) {
        group->forEachChild([&](const DisplayObject& child) {
            // Children are all visited, so where the same text stands twice the last one found
            // wins. An empty box counts as not found and doesn't wipe out an earlier find.
            if (const Box found = placeOf(child, wanted); !found.isEmpty()) place = found;
        });
    }
    return place;
}

} // namespace

TEST(GameScene, aWinIsPaidOnceKeptAndLeadsToTheNextLevel) {
    const TinyFilms films; // A first win leads through the title.
    const Visit visit("level 1 1 1\n600 skip lessons\n600 way DRRRRDLLLL\n15000 route ok\n"
                      "37000 route colorCard colorCard colorCard 2\n60000 end", {}, films.folder);
    EXPECT_EQ(visit.states(), "Playing Tutorial Playing Victory Playing Tutorial");
    EXPECT_EQ(visit.profile().getCurrentPosition().level, "2");
    const LevelProgress progress = visit.profile().getProgress({});
    EXPECT_TRUE(progress.passed && progress.isPerfect);
    EXPECT_EQ(progress.stars, 3);
    // A visit that ends after 1 ms gives the gold of a new player. What remains after taking that
    // off must be one payment of the score.
    EXPECT_EQ(visit.profile().getGoldTotal() - Visit("1 end").profile().getGoldTotal(), progress.highScore);
    EXPECT_FALSE(visit.profile().checkForUpdates());
}

TEST(GameScene, keysOfOneRunAreNotPaidAgainInTheNext) {
    const std::string way = " way RRDDLL_LRRRR_LDDLL_LRRRRR\n";
    const Visit once("level 1 1 2a\n600 skip lessons\n600" + way + "30000 end");
    // The same way is won twice here, the second time after a retry from the victory screen, yet
    // the gold must equal that of the single win.
    const Visit twice("level 1 1 2a\n600 skip lessons\n600" + way + "30000" + retry + "36000" + way + "66000 end");
    EXPECT_EQ(twice.states(), "Playing Tutorial Playing Victory Playing Victory");
    EXPECT_EQ(twice.profile().getGoldTotal(), once.profile().getGoldTotal());
}

TEST(GameScene, whoHasReachedTheExitCanNeitherPauseNorUndo) {
    // From column 3 he walks in to 4, and R takes him into the exit in 5. The back key, the tap at
    // 50 50 and the undo button come 200 to 350 ms after that order and must all be ignored.
    const Visit visit("level\n..D.E..\nsssssss\n\n1000 way R\n1200 key back\n1250 tap 50 50\n1350" + undo + "4000 end");
    EXPECT_EQ(visit.states(), "Playing Victory");
    EXPECT_EQ(visit.profile().getUndoTokens(), 5);
}

TEST(GameScene, nothingComesDueUnderThePause) {
    // He digs d away and O loses its support, but the pause comes before it falls. The first
    // print, 3.5 s later, still shows O in the top row; the second, after the resume, shows it one
    // row lower beside him.
    const Visit visit("level\n..O....\nD.d....\nsssssss\nssssssE\n\n1000 press right\n1500 key back\n5000 print grid\n5100" +
                      resume + "8000 print grid");
    EXPECT_EQ(visit.states(), "Playing Pause Playing");
    EXPECT_EQ(visit.all("print grid", "value"),
              R"(["..O....",".D.....","sssssss","ssssssE"] [".......",".DO....","sssssss","ssssssE"])");
}

TEST(GameScene, undoCostsATokenAndPlayGoesOnFromWhatItShows) {
    // The command takes him from 2 to 3, and undo brings him back to 2. The press to the left then
    // checks more than the picture: the grid must know him in the same place, so that he ends in
    // cell 1 1.
    const Visit visit("level\nD......\nsssEsss\n\n1000 command moveRight\n2000" + undo + "2600" + stepBack + "3400" + goOn +
                      "4000 print player\n4000 press left 500\n4600 print player\n4600 print cell 1 1");
    EXPECT_EQ(visit.states(), "Playing Rewind Playing");
    EXPECT_EQ(visit.all("print player", "posX"), "2 1");
    EXPECT_EQ(visit.all("print cell 1 1", "occupants"), "D");
    EXPECT_EQ(visit.profile().getUndoTokens(), 4);
}

TEST(GameScene, aLifeIsLostUnlessTheShieldRunsOrTheDeathIsTakenBack) {
    // Lives start at 5 unless a box says otherwise. At 1000 the shield still runs, and a death or
    // a quit is Free; at 7000 it has ended, and the same costs one. An undo at 10000 turns 4 back
    // into 5, whereas at 12450 the tap comes too late.
    const struct {
        const char* rule;
        std::string script;
        const char* states;
        int lives;
        const char* reports;
    } cases[] = {
        {"death", "7000 press right\n", "Playing Died Playing", 4, "Start Death"},
        {"the last life", "box criticalSave energyPoints 1\n7000 press right\n", "Playing Died GetEnergy", 0, "Start Death"},
        {"early death", "1000 press right\n", "Playing Died Playing", 5, "Start Free Death"},
        {"no undo is offered without one", "box criticalSave undoTokens 0\n7000 press right\n10000" + undoDeath, "Playing Died Playing", 4, "Start Death"},
        {"taken back", "7000 press right\n10000" + undoDeath + "12500" + goOn, "Playing Died Rewind Playing", 5, "Start Death"},
        {"too late for that", "7000 press right\n12450" + undoDeath, "Playing Died Playing", 4, "Start Death"},
        {"retry", "7000 key back\n8000" + retry, "Playing Pause Playing", 4, "Start"},
        {"quit", "7000 key back\n8000" + quit, "Playing Pause", 4, "Start Quit"},
        {"early quit", "1000 key back\n8000" + quit, "Playing Pause", 5, "Start Free Quit"},
    };
    for (const auto& [rule, script, states, lives, reports] : cases) {
        SCOPED_TRACE(rule);
        const Visit visit(trapped + script + "20000 end");
        EXPECT_EQ(visit.states(), states);
        EXPECT_EQ(visit.profile().getPlayerEnergy(), lives);
        EXPECT_EQ(visit.all("analyticsEvent", "enterExitState"), reports);
        // One case starts without tokens and must stay at 0; the others start with 5, and a visit
        // to Rewind leaves 4 of them.
        const int tokens = script.starts_with("box criticalSave undo") ? 0 : 5;
        EXPECT_EQ(visit.profile().getUndoTokens(), visit.states().find("Rewind") == std::string::npos ? tokens : 4);
    }
}

TEST(GameScene, aLevelWaitsWhileNobodyIsThere) {
    // The clock of the level kills him, so a death needs no press. In 2000000 ms, about 33
    // minutes, one life also comes back by itself: 5 - 1 + 1 makes 5, and 0 + 1 makes 1. In the
    // case of 130 s there is no time for that, so two deaths leave 5 - 2 = 3.
    const struct {
        const char* rule;
        std::string script;
        const char* states;
        int lives;
    } cases[] = {
        {"after a death without a move", "2000000 end", "Playing Died Pause", 5},
        {"he comes back", "100000" + resume + "130000 end", "Playing Died Pause Playing Died Pause", 3},
        {"a press in the opening walk is a move", "700 press right\n30000 end", "Playing Died Playing", 4},
        {"after a life that came by waiting", "box criticalSave energyPoints 1\n2000000 end", "Playing Died GetEnergy Pause", 1},
        {"but not after one that was bought", "box criticalSave energyPoints 1\nbox criticalSave diamonds 80\n60000 route refill\n80000 end", "Playing Died GetEnergy Playing", 5},
    };
    for (const auto& [rule, script, states, lives] : cases) {
        SCOPED_TRACE(rule);
        const Visit visit("level\nD......\nsssssss\n...E...\nsssssss\nmode time\n\n" + script);
        EXPECT_EQ(visit.states(), states);
        EXPECT_EQ(visit.profile().getPlayerEnergy(), lives);
    }
}

TEST(GameScene, whoTapsOnAsAMenuOpensByItselfBuysLosesAndLeavesNothing) {
    const std::string untouched = "level\nD......\nsssssss\n...E...\nsssssss\nmode time\n\n19000 end";
    // He can afford things and the exit button is on, so a button that answered a stray tap would
    // show in the sums or the states below.
    const std::string rich = "box profile firstPlay false\nbox criticalSave gold 1000\nbox criticalSave diamonds 1000\n";
    for (const int lives : {5, 1}) {
        const std::string menu = lives == 1 ? "buyEnergyOverlay" : "pauseOverlay";
        for (const std::string place : {"60 1100", "180 1100", "390 1100", "540 1100", "500 620", "500 740", "300 25"}) {
            SCOPED_TRACE(place);
            Visit visit(rich + "box criticalSave energyPoints " + std::to_string(lives) + '\n' + untouched);
            const auto tap = [&] { visit.playOn("0 tap " + place + "\n300 end"); };
            // The taps go on every 300 ms, for up to 30 s, so that they run right into the opening
            // of the menu.
            for (int i = 0; i < 100 && visit.game.pages.currentOverlay() != menu; ++i) tap();
            for (int i = 0; i < 5; ++i) tap(); // He needs a moment to notice.
            visit.playOn("2000 end");
            EXPECT_EQ(visit.states(), lives == 1 ? "Playing Died GetEnergy" : "Playing Died Pause");
            EXPECT_EQ(visit.profile().getPlayerEnergy(), lives - 1);
            EXPECT_EQ(visit.profile().getDiamondTotal() + visit.profile().getGoldTotal(), 2000);
            EXPECT_TRUE(visit.game.sound.isPlaying(channels::music.first));
            // The menu has to be usable after the taps it ignored, or he would be stuck in it.
            visit.playOn("0 route exitGame\n8000 end");
            EXPECT_EQ(visit.game.pages.currentScene(), "mainMenu");
        }
    }
}

TEST(GameScene, theMusicComesBackWithAnUndoneDeath) {
    const Visit visit(trapped + "1000 press right\n4000" + undoDeath + "6500" + goOn + "30000 end");
    EXPECT_EQ(visit.states(), "Playing Died Rewind Playing");
    EXPECT_TRUE(visit.game.sound.isPlaying(channels::music.first));
}

TEST(GameScene, anUndoForAVideoStartsAtOnceAndIsKeptIfNothingWasTakenBack) {
    // He goes on without a step back, so the one token from the video is unspent and must still be
    // there.
    const Visit visit("box criticalSave undoTokens 0\nlevel\nD......\nsssssEs\nlssssss\n\n900 press right\n1000 route undoButton free\n9000" + goOn + "11000 end");
    EXPECT_EQ(visit.states(), "Playing BuyUndo Rewind Playing");
    EXPECT_EQ(visit.profile().getUndoTokens(), 1);
    EXPECT_TRUE(visit.game.sound.isPlaying(channels::music.first));
    EXPECT_TRUE(visit.game.sound.isPlaying(channels::tileAmbient.first));
}

TEST(GameScene, theWordsOfAnEffectAreInThePlayersLanguage) {
    const Visit visit("box settings language \"pt_br\"\nlevel\nD......\nssssssE\n\n1500 way r\n1750 end");
    // The bars in the search below make it match a whole text, not a part of a longer one.
    const std::string texts = textsIn(*visit.game.stage.root);
    EXPECT_NE(texts.find("|VUPT|"), std::string::npos) << texts;
}

TEST(GameScene, whereTheCaveFallsInTheTitleStandsBetweenTheCountersAndTheDigger) {
    constexpr double countersEnd = 100, diggersCell = 345; // units from the top
    const std::string standing = "1500 end", fallen = "600 taps _D\n2600 end";
    const std::pair<std::string, std::string> openings[] = {
        {"1 18", standing}, {"2 18", standing}, {"3 18", standing}, {"3 18", fallen}, {"4 14", standing}, {"4 18", standing}};
    for (const std::string language : {"en_us", "pt_br"}) {
        for (const auto& [level, play] : openings) {
            SCOPED_TRACE(language + ' ' + level + ' ' + play);
            const Visit visit("box settings language \"" + language + "\"\nlevel 1 " + level + "\n\n" + play);
            const ProfileManager& profile = visit.profile();
            const DisplayObject& scene = *visit.game.stage.scenes;
            // The first character of the level is its area and the rest its number: "4 18" looks
            // for the name of "1-4" and for "18". placeOf compares whole texts, so the two spaces
            // before the number are part of what is sought.
            const Box name = placeOf(scene, profile.getText({"areaNames", "1-" + level.substr(0, 1)}));
            const Box number = placeOf(scene, profile.getText({"level"}) + "  " + level.substr(2));
            EXPECT_GT(name.top, countersEnd);
            EXPECT_LE(name.bottom, number.top);
            EXPECT_LT(number.bottom, diggersCell);
        }
    }
}

TEST(GameScene, aLevelThatCannotBePlayedLeadsBackToTheMenu) {
    for (const char* level : {"level\n......E\n\n", "level\nD......\n\n", "level\nD.E\n\n", "level 1 1 99\n"}) {
        EXPECT_EQ(Visit(level + std::string("1000 end")).game.pages.currentScene(), "mainMenu") << level;
    }
    // Four bad levels give five lines, as the missing file is reported once by its path and once
    // as a level. The whole log is compared, so an extra complaint fails too.
    EXPECT_EQ(takeLog(), "level 1-1-: there is no startTile\n"
"level 1-1-: there is no exitTile\n"
"level 1-1-: cells are missing\n"
"cannot read the file data/levels/world1/area1/99.json\n"
"level 1-1-99: it can't be read\n");
}
